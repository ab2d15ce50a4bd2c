#include "game/economy/rewards/UIWindowNextLevelReward.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/layout/GridLayout.h"
#include "engine/ui/text/Text.h"
#include "game/core/texts/GroupDigits.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/economy/LevelManager.h"
#include "game/economy/counters/CountPanels.h"
#include "game/economy/items/UIItemTooltip.h"
#include "game/economy/rewards/UIRewardResourceItem.h"
#include "game/interface/controls/bars/ProgressBar.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

COMPONENT(UIWindowNextLevelReward)

void UIWindowNextLevelReward::Initialize() {
    UIWindowReward::Initialize();
    CanBeClosed = true;
    ComesUnasked = false;
}

void UIWindowNextLevelReward::SetContent(const RewardObject& reward) {
    UIWindowReward::SetContent(reward);
    const LevelManager& levels = *LevelManager::instance;
    const bool isTopLevel = levels.IsTopLevel();
    _levelCaption->SetText(std::to_string(levels.CurrentLevel()));
    _subtitle->SetTerm(isTopLevel ? "Reward_top_level" : "Reward_next_level_brings",
                       {std::to_string(levels.CurrentLevel() + 1)});
    _levelProgressCaption->SetText(isTopLevel ? LocalizationEngine::GetTerm("Reward_highest_level")
                                              : GroupDigits(levels.Experience()) + "/" +
                                                    GroupDigits(levels.ExperienceRequired()));
    _expProgress->SetProgress(ExperienceCountPanel::FillFor(levels.ExperienceProgress()));
}

}  // namespace game
