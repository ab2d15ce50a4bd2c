// Steps that several lessons share: those about heroes and their jobs.

#pragma once

#include "game/guidance/lessons/AbstractTutorialSequence.h"

namespace game {

class FarmCharacter;
class IHeroTarget;
class UIContextMenuHeroes;
class UIOrbSpeedupTimer;
class SceneObjectView;

/// The first hero in the heroes' menu who has nothing to do. Null if all are busy.
FarmCharacter* FirstIdleHero();
/// The menu in which the player chooses a hero. Null unless it is on top.
Ref<UIContextMenuHeroes> HeroesMenu();

/// Points at an orb. The hand goes to the orb's bubble, which floats above the orb's own point.
void PointAtMarker(AbstractTutorialSequence& lesson, const Component& orb, int bubble);

/// Makes the one job that a lesson gives to a hero take a few seconds, until the lesson ends.
void HurryJobAt(AbstractTutorialSequence& lesson, const IHeroTarget& place);

/// Leads through the open menu of the heroes: to the hero's card, and to the button that sends him off, until he
/// `isSent`.
void SendHero(LessonScript& script, const FarmCharacter* hero, std::optional<int> onCard, int onButton,
              StepCondition isSent);
/// Shows the hero's work in frames until it `isDone`, and then has the player tap the place or its orb for the reward.
/// Any such tap counts, so that a full storage holds nobody up.
void WatchAndCollect(LessonScript& script, Ref<SceneObjectView> place, std::function<UIOrbSpeedupTimer*()> orb,
                     int bubble, StepCondition isDone);

}  // namespace game
