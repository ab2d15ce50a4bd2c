#pragma once

#include <vector>

#include "game/interface/tooltips/UITooltipBase.h"

namespace cfg {
struct ItemPile;
}

namespace engine {
class Text;
}

namespace game {

class RewardInfo;
struct ItemPileState;

/// Shows what a reward holds: "UI/Tooltips/Reward".
class UITooltipReward : public UIClickableTooltip {
public:
    void SetContent(const std::vector<ItemPileState>& reward, std::string_view prefix);
    void SetContent(const std::vector<cfg::ItemPile>& reward, std::string_view prefix);
    /// Places the tooltip anew. Call it after new content while the tooltip is shown.
    void UpdateLayout() { UpdatePosition(); }

private:
    std::vector<Ref<RewardInfo>> _rewardViews;

    BOOST_DESCRIBE_CLASS(UITooltipReward, (UIClickableTooltip), (), (), (_rewardViews))
};

/// Shows what a reward holds, below a title and a description. It stays until its owner hides it.
class UITooltipRewardCleanEvent : public UITooltipReward {
public:
    void SetLocales(std::string_view title, std::string_view description);

private:
    void ListenMissclicks(float /*deltaTime*/) override {}

    Ref<Text> _title, _description;

    BOOST_DESCRIBE_CLASS(UITooltipRewardCleanEvent, (UITooltipReward), (), (), (_title, _description))
};

}  // namespace game
