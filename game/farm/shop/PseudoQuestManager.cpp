#include "game/farm/shop/PseudoQuestManager.h"

#include <algorithm>

#include "engine/core/Strings.h"
#include "game/core/EventAggregator.h"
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

void PseudoQuestManager::UpdateTarget(std::string_view questId, bool isRunning) {
    const QuestTarget* found = std::ranges::find(QuestTargets, questId, &QuestTarget::Quest);
    const std::string_view building = found != std::end(QuestTargets) ? found->Building : "";
    _currentTarget = isRunning ? building : "";
    if (HasTarget())
        _targets.insert(building);
    else
        _targets.erase(building);
}

bool PseudoQuestManager::NeedShowNotify(std::string_view building) const {
    return std::ranges::any_of(_targets, [=](std::string_view id) { return EqualsIgnoringCase(id, building); });
}

bool PseudoQuestManager::ShowNewQuestsNotify() const {
    return HasTarget() && TutorialManager::instance->IsTutorialCompleted();
}

}  // namespace game
