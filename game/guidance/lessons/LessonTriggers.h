#pragma once

#include <string_view>

#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"

namespace game {

/// Hears of the moments at which lessons are due, and puts these into the queue of `TutorialManager`. The lessons on
/// mail, fair, contests, the visiting truck and daily quests are queued by their own rooms.
class LessonTriggers : public BaseManager<LessonTriggers> {
public:
    void Initialize(PlayerState& state) override;

private:
    void CatchUpOnTrucks();
    void TryStartByLevel(int level);
    void TryStartByRequirement();
    void StartIfFree(std::string_view name);
    void TryStartInventorySellTutorial(const UIWindowBase* window);
    void TryStartTruckAd(const UIOverlayBase* overlay);
    void TryStartInventoryUpgradeTutorial();
    void TryStartBuildSocial(const SceneObjectBase* site);
    void TryStartSlotTutorial(const FarmFactory& factory);
    void TryStartHeroLevelUpTutorial();
};

}  // namespace game
