#include "game/store/rating/UIWindowRate.h"

#include "engine/scene/ComponentClass.h"
#include "game/economy/items/RewardInfo.h"
#include "game/economy/rewards/RewardObject.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

COMPONENT(UIWindowRate)

void UIWindowRate::Initialize() {
    UIWindowBase::Initialize();
    ComesUnasked = true;
    _yesButton->OnClick.Add(this, [this] { Answer(_onRate); });
    _noButton->OnClick.Add(this, [this] { Answer(_onCancel); });
}

void UIWindowRate::SetContent(Callback<> handleCancelClick, Callback<> handleRateClick,
                              const std::optional<RewardObject>& skipReward,
                              const std::optional<RewardObject>& rateReward) {
    _onCancel = std::move(handleCancelClick);
    _onRate = std::move(handleRateClick);
    RewardInfo::Fill({_skipRewardGroup}, skipReward.value_or(RewardObject()).ItemsRewards, "");
    RewardInfo::Fill({_rateRewardGroup}, rateReward.value_or(RewardObject()).ItemsRewards, "");
}

void UIWindowRate::Answer(const Callback<>& answer) {
    // A second tap while it closes would be rewarded again.
    if (!IsShowing())
        return;
    Close();
    answer();
}

}  // namespace game
