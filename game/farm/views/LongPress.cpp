/*
 * Times a press on an object and turns it into a pick-up. Each frame adds to the held time, shows
 * an arrow once the press is long enough, and lifts the object when the arrow is nearly full. An
 * overlay, a second finger or a mode other than play ends the hold. An object that can't be moved
 * gets a refusal instead.
 */
#include "game/farm/views/LongPress.h"

#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/core/EventAggregator.h"
#include "game/farm/SceneManager.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/farm/views/UIOrbEditModeArrow.h"
#include "game/farm/views/components/MovableComponentView.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"

namespace game {
namespace {

/// A shorter press shows no arrow, or every tap would flash one.
constexpr float ShowEditArrowDelay = 0.3f;
/// The object lifts just before the arrow is full.
constexpr float PickLead = 0.1f;
constexpr int RefusalFontSize = 70;

}  // namespace

LongPress::LongPress(SceneObjectView& view) : _view(view) {
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnFrameTick.Add(this, &LongPress::Hold);
    // Behind a window that comes up meanwhile, the press neither lifts the object nor ends as a tap.
    hub.OnSomeOverlayActivate.Add(this, [this] {
        _view.IsLongTap = true;
        _view.StopHolding();
    });
}

void LongPress::Hold(float deltaTime) {
    _heldSeconds += deltaTime;
    // Set before any way out of this method, so the view knows the kind of press even if holding
    // stops on this frame.
    _view.IsLongTap = _heldSeconds >= DB::UiSettings().LongTapTime;
    if (UIManager::IsMultitouch() || SceneManager::instance->CurrentGameMode() != GameMode::Game)
        return _view.StopHolding();

    if (IsArrowFull())
        Lift();
    else if (_heldSeconds >= ShowEditArrowDelay && !_arrow)
        ShowArrow();
}

bool LongPress::IsArrowFull() const {
    // With a clip of 1 second the object lifts at 0.3 + 1 - 0.1 = 1.2 seconds.
    return _heldSeconds >= ShowEditArrowDelay + _pickDelay - PickLead;
}

void LongPress::PickUp(MovableByGridComponentView& movable) {
    movable.NeedBounceEffect = true;
    movable.PickUp();
    SceneManager::instance->SetGameMode(GameMode::SingleEdit);
}

void LongPress::Lift() {
    // Taken from the view before holding stops, so nothing after that call needs the state of this
    // press.
    if (MovableByGridComponentView* movable = _view.Movable) {
        _view.StopHolding();
        return PickUp(*movable);
    }
    if (_arrow)
        _arrow->StopClip();
    // The hold goes on after a refusal, so this is reached again on the following frames; hence
    // the call with an interval.
    UIHelper::ShowBubbleInfoWorldWithInterval(_view.OffsetTransform()->Position(), "cannot_be_moved_message",
                                              RefusalFontSize);
}

void LongPress::ShowArrow() {
    constexpr std::string_view AnchorName = "EditModeArrowOrbAnchor";
    Node* anchor = _view.GetNode()->Find(AnchorName);
    if (!anchor)
        anchor = Node::Create(std::string(AnchorName), _view.GetNode());
    // One unit in from the far corner: a size of 3 by 2 puts the anchor at (2, 1, 1).
    anchor->SetLocalPosition({_view.GetSize().X - 1, 1, _view.GetSize().Y - 1});

    _arrow = UIManager::instance->CreateOrb<UIOrbEditModeArrow>(anchor);
    // Without an arrow the delay stays as it was, and the next frame of the hold may try again.
    if (!_arrow)
        return;
    _pickDelay = _arrow->GetClipDuration();
    _arrow->PlayClip();
}

void LongPress::HideArrow() {
    if (_arrow)
        _arrow->GetNode()->Destroy();
}

}  // namespace game
