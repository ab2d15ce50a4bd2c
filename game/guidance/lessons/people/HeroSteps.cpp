/*
 * Appends shared hero steps to a lesson's script and finds the heroes and cards that they need.
 * The functions that take a script only queue callbacks, which run long after the call has
 * returned. The callbacks therefore own what they share, look up menu and card afresh, and refer
 * to the lesson itself, which has to outlive its script.
 */
#include "game/guidance/lessons/people/HeroSteps.h"

#include <algorithm>
#include <memory>

#include "engine/ui/paint/Panel.h"
#include "game/configuration/documents/Heroes.h"
#include "game/core/EventAggregator.h"
#include "game/farm/orbs/UIOrbSpeedupTimer.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/interface/UIManager.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/IHeroTarget.h"
#include "game/people/heroes/window/UIContextMenuHeroes.h"
#include "game/people/heroes/window/UIHeroListItem.h"

namespace game {
namespace {

// Searches the cards by the hero's id on every call, as the menu can close or change between two
// steps. Null stands for a closed menu, a missing hero or a hero without a card.
UIHeroListItem* CardInHeroesMenu(const FarmCharacter* hero) {
    const UIContextMenuHeroes* menu = HeroesMenu();
    if (!menu || !hero)
        return nullptr;
    const auto card = std::ranges::find(menu->Cards(), hero->HeroData->Id, &UIHeroListItem::CharacterId);
    return card != menu->Cards().end() ? *card : nullptr;
}

}  // namespace

FarmCharacter* FirstIdleHero() {
    CharacterManager& characters = *CharacterManager::instance;
    for (const std::string& id : characters.Heroes()) {
        // An id may have no character behind it, hence the null test before the question about
        // tasks.
        if (FarmCharacter* hero = characters.GetCharacter(id); hero && hero->HasNoTasks())
            return hero;
    }
    return nullptr;
}

Ref<UIContextMenuHeroes> HeroesMenu() {
    const UIManager& ui = *UIManager::instance;
    // The menu counts only while it is on top, so a window that covers it makes this null and
    // steps that wait for it keep waiting.
    return ui.IsTop<UIContextMenuHeroes>() ? ui.GetTop<UIContextMenuHeroes>() : nullptr;
}

void PointAtMarker(AbstractTutorialSequence& lesson, const Component& orb, int bubble) {
    lesson.PointAt(orb.GetNode()->GetBelow<Panel>(), bubble);
    lesson.AddClickTargets({&orb});
}

void HurryJobAt(AbstractTutorialSequence& lesson, const IHeroTarget& place) {
    constexpr float SecondsOfJob = 3;
    CharacterManager& characters = *CharacterManager::instance;
    // The place's id goes with the three seconds, to tell which job is meant.
    lesson.Override(&characters, characters.HurriedJob, CharacterManager::TaughtJob{place.Id(), SecondsOfJob});
}

void SendHero(LessonScript& script, const FarmCharacter* hero, std::optional<int> onCard, int onButton,
              StepCondition isSent) {
    AbstractTutorialSequence& lesson = script.Lesson;
    // Captures a `Ref` by value, since the `hero` parameter is gone by the time the step runs.
    const auto card = [hero = Ref(hero)] { return CardInHeroesMenu(hero); };
    // Runs only once `HeroesMenu` has returned a menu, so it may use the menu unchecked.
    const auto holdMenu = [&lesson] {
        lesson.KeepOpen(HeroesMenu());
        lesson.KeepInView(HeroesMenu()->JobDescription());
    };
    // The card step is over when the card is selected, so a hero who is selected already needs no
    // tap. The button step ends with the caller's own condition.
    script.When(HeroesMenu, holdMenu)
        .Tap(card, onCard, [card] { return card() && card()->IsSelected(); })
        .Tap([card] { return card() ? card()->BeginButton() : nullptr; }, onButton, std::move(isSent));
}

void WatchAndCollect(LessonScript& script, Ref<SceneObjectView> place, std::function<UIOrbSpeedupTimer*()> orb,
                     int bubble, StepCondition isDone) {
    AbstractTutorialSequence& lesson = script.Lesson;
    // Two callbacks need the same flag after this function has returned: one sets it, the other
    // waits for it. A plain local captured by value would give each its own copy.
    const auto wasTapped = std::make_shared<bool>(false);
    const auto askForTap = [=, &lesson] {
        lesson.HideFrames();
        lesson.PointAt(orb()->ButtonReady(), bubble);
        lesson.AddClickTargets({place, orb()});
        EventAggregator::instance->OnSceneObjectClick.AddOnce(&lesson, [wasTapped] { *wasTapped = true; });
    };
    // The order matters: `askForTap` uses `orb()` unchecked, which holds because the wait before
    // it asks for an orb as well as for the finished job.
    script.Do([&lesson] { lesson.ShowFrames(); })
        .When([=] { return isDone() && orb(); }, askForTap)
        .When([wasTapped] { return *wasTapped; }, [&lesson] { lesson.StopPointing(); });
}

}  // namespace game
