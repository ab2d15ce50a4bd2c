// What the heroes' menu shows without a job: experience that arrives, and a hero who does.

#include "engine/ui/scroll/ScrollView.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Heroes.h"
#include "game/core/SoundEngine.h"
#include "game/core/time/DateUtils.h"
#include "game/interface/UIManager.h"
#include "game/interface/flights/FlyAnimationsManager.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/window/UIContextMenuHeroes.h"
#include "game/people/heroes/window/UIHeroListItem.h"

namespace game {
namespace {

/// Far enough down to be out of sight.
constexpr Vec2 BelowScreen{0, -350};

/// Moves a rectangle between two offsets from the place where it is now.
RunningTween Shift(const Object* owner, Node* node, Vec2 from, Vec2 to, cfg::Duration time) {
    RectFrame& frame = RectFrame::Of(node);
    // The resting place is read when the tween is made, so both offsets count from where the node
    // is at this call. A node at (0, 40) that goes from BelowScreen to zero starts at (0, -310)
    // and ends at (0, 40).
    const Vec2 rest = frame.AnchoredPosition();
    return Tween(owner, rest + from, rest + to, DateUtils::SecondsIn(time),
                 [&frame](Vec2 now) { frame.SetAnchoredPosition(now); });
}

}  // namespace

void UIContextMenuHeroes::FlyExperience(const FarmCharacter& hero, Vec3 start, bool fromCanvas) {
    const Ref menu = UIManager::instance->ActivateContextMenu<UIContextMenuHeroes>();
    if (!menu)
        return;
    // The card has to be there before the flight is asked for, since a node on it is the target.
    // The callback's owner is likewise read only after the mode has begun.
    Node* dropPoint = menu->ShowHeroForExp(hero);
    const Callback<> arrive{menu->OwnerIn(menu->_showing), [menu] { menu->GlowThenClose(); }};
    FlyAnimationsManager::instance->RunAddHeroExpAnimation(dropPoint, start, fromCanvas, {.OnComplete = arrive});
}

Node* UIContextMenuHeroes::ShowHeroForExp(const FarmCharacter& hero) {
    BeginMode(Mode::Experience);
    // The list holds this one hero, which is why the first card is the right one both here and in
    // GlowThenClose.
    FillList({hero.HeroData->Id});
    return _cards.front()->ExpDropPoint();
}

void UIContextMenuHeroes::GlowThenClose() {
    constexpr float GlowSeconds = 1;
    _cards.front()->EnableGlowAnimation();
    DelayedCall(OwnerIn(_showing), GlowSeconds, [this] { Close(); });
}

void UIContextMenuHeroes::ShowNewHero(const cfg::Hero& newHero) {
    BeginMode(Mode::NewHero);
    std::vector<std::string> heroes = CharacterManager::instance->Heroes();
    // The newcomer is taken out in case the manager lists them already, and is put back at the
    // end. The first FillList thus shows only the others, while the delayed calls copy a list with
    // the new hero last, where RaiseNewCard looks for the card.
    std::erase(heroes, newHero.Id);
    FillList(heroes);
    heroes.push_back(newHero.Id);

    const cfg::HeroesSettings& times = DB::HeroesSettings();
    const Object* owner = OwnerIn(_showing);
    Node* row = _scroll->GetNode();
    Shift(owner, _scrollBack, BelowScreen, Vec2(0), times.NewHeroBackMoveTime);
    Shift(owner, row, BelowScreen, Vec2(0), times.NewHeroCardMoveTime);

    DelayedCall(owner, DateUtils::SecondsIn(times.NewHeroBackResizeDelayTime), [=, this, &times] {
        ResizeBack(heroes.size(), false);
        // With one card more, a centred row begins half a step further left. Three cards at -1, 0
        // and 1 steps move to -1.5, -0.5 and 0.5, which leaves 1.5 free for the newcomer.
        for (const UIHeroListItem* card : _cards)
            Shift(owner, card->Body(), Vec2(0), {-CardStep() / 2, 0}, times.NewHeroCardRepositionTime);
    });
    DelayedCall(owner, DateUtils::SecondsIn(times.NewHeroBackResizeDelayTime + times.NewHeroCardAppearDelayTime),
                [this, heroes] { RaiseNewCard(heroes); });
}

void UIContextMenuHeroes::RaiseNewCard(const std::vector<std::string>& heroes) {
    const cfg::HeroesSettings& times = DB::HeroesSettings();
    const Object* owner = OwnerIn(_showing);
    // From now on the strip itself holds the others where they have moved to.
    FinishTweens(owner);
    // The tweens are finished before this, as one still running could go on writing positions
    // after the list is laid out anew.
    FillList(heroes);
    _scroll->SetScrolled(_scroll->Range());

    UIHeroListItem* card = _cards.back();
    const Vec2 raised{0, times.NewHeroCardAppearExposure};
    // Both shifts must be made while the body is at rest, because each takes its origin when
    // called. With a glow delay of 1 second and a further 0.5, settling begins 1.5 seconds into
    // the sequence, half a second after the glow.
    const RunningTween settles = Shift(owner, card->Body(), raised, Vec2(0), times.NewHeroCardExtendToNormalTime);
    TweenSequence(owner)
        .Append(Shift(owner, card->Body(), BelowScreen, raised, times.NewHeroCardAppearTime))
        .Insert(DateUtils::SecondsIn(times.NewHeroCardGlowDelayTime + times.NewHeroCardExtendToNormalDelayTime),
                settles);
    DelayedCall(owner, DateUtils::SecondsIn(times.NewHeroCardGlowDelayTime), [card] {
        card->EnableGlowAnimation();
        SoundEngine::PlaySound("reward");
    });
}

}  // namespace game
