// What the lessons about heroes and workers have in common.

#pragma once

#include "game/guidance/lessons/AbstractTutorialSequence.h"

namespace game {

class FarmCharacter;
class UIContextMenuHeroes;
class UIOrbSpeedupTimer;
class SceneObjectView;

/// How long a hero works at what a lesson gives him to do.
constexpr float SecondsOfTaughtJob = 3;

/// The first in the heroes' menu who has nothing to do, or none.
FarmCharacter* FirstIdleHero();
/// None unless it is on top.
UIContextMenuHeroes* HeroesMenu();

/// The hand goes to the orb's bubble, which floats above the orb's own point.
void PointAtMarker(AbstractTutorialSequence& lesson, const Component& orb, int bubble);

/// In the open menu: the hero's card, then the button that sends him off, until he `isSent`.
void SendHero(LessonScript& script, const FarmCharacter* hero, std::optional<int> onCard, int onButton,
              StepCondition isSent);
/// Frames the work until it `isDone`, and has the player tap the place or its orb. Any such tap counts, so that a full
/// storage holds nobody up.
void WatchAndCollect(LessonScript& script, Ref<SceneObjectView> place, std::function<UIOrbSpeedupTimer*()> orb,
                     int bubble, StepCondition isDone);

}  // namespace game
