#include "game/farm/shop/PseudoQuestManager.h"

#include <algorithm>

#include "engine/core/Strings.h"
#include "game/core/EventAggregator.h"
#include "game/hud/UIHUD.h"
#include "game/interface/UIManager.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

constexpr struct QuestTarget {
    std::string_view Quest, Building;
} QuestTargets[] = {
    {"Quests01_Cheesemaker", "cheesemaker"},
    {"Quests03_Bakery", "bakery"},
    {"Quests05_RestHouse", "resthouse"},
};

}  // namespace

void PseudoQuestManager::Initialize(PlayerState& /*state*/) {
    _checking = EventAggregator::instance->OnHalfSecondTick.Add(this, &PseudoQuestManager::CheckQuestMark);
}

void PseudoQuestManager::UpdateTarget(std::string_view questId) {
    const QuestTarget* found = std::ranges::find(QuestTargets, questId, &QuestTarget::Quest);
    _currentTarget = found != std::end(QuestTargets) ? found->Building : "";
    UpdateQuestMarker();
}

void PseudoQuestManager::UpdateQuestMarker() const {
    if (UIHUD* hud = UIManager::instance->HUD)
        hud->ShowNewQuestsNotify = HasTarget() && TutorialManager::instance->IsTutorialCompleted();
}

/// For a target that was set before the display existed, or during the first lessons.
void PseudoQuestManager::CheckQuestMark() {
    UpdateQuestMarker();
    if (UIManager::instance->HUD && TutorialManager::instance->IsTutorialCompleted())
        _checking.Remove();
}

bool PseudoQuestManager::NeedShowNotify(std::string_view building) const {
    return HasTarget() && EqualsIgnoringCase(_currentTarget, building);
}

}  // namespace game
