/*
 * Shows what the merging game decides, and turns drags into swipes. `Init` dresses a tile view for
 * its level, for a new tile as well as for a merged one. A price line stays without its highlight
 * until `AddStarEffect`. `SwipeCatcher` raises `OnSwipe` at most once per drag.
 */
#include "game/fair/merge/MergeViews.h"

#include "engine/draw/Screen.h"
#include "engine/draw/visuals/Body.h"
#include "engine/draw/visuals/Particles.h"
#include "engine/draw/visuals/Sprite.h"
#include "engine/motion/clips/Animator.h"
#include "engine/motion/clips/ClipPlayer.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/core/texts/GroupDigits.h"

namespace game {

COMPONENT(MergeElement)
COMPONENT(PrizeElement)
COMPONENT(SwipeCatcher)

void MergeElement::Init(int level, const MergeInfo& look) {
    Value = level;
    _paper->SecondTint = look.Paper;
    _item->Picture = look.Picture;
    GetNode()->SetActive(true);
    _animator->Play("appear");
}

// Call it after `Init`, which starts the `appear` clip itself.
void MergeElement::AddMergeEffect() {
    _animator->Play("merge");
    _dust->Play();
}

void PrizeElement::SetElement(const MergeInfo& level, bool isGift) {
    _icon->SetPicture(level.Picture);
    _worthText->SetText(GroupDigits(level.Score));
    _gift->SetActive(isGift);
    _highlight->SetActive(false);
}

void PrizeElement::AddStarEffect() {
    _highlight->SetActive(true);
    _star->Get<ClipPlayer>()->Play();
}

void SwipeCatcher::OnDrag(const PointerEvent& event) {
    const Vec2 way = event.Position - event.PressPosition;
    // The flag is cleared only once the way is long enough: 18 pixels on a screen 1000 high.
    if (glm::length(way) >= _minSwipeLength * Screen::Size().y && std::exchange(_isSwiping, false))
        OnSwipe.Raise(Merge2048::DirectionOf(way));
}

}  // namespace game
