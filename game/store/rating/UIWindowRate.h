#pragma once

#include <optional>

#include "engine/core/Callback.h"
#include "game/interface/overlays/UIWindowBase.h"

namespace game {

class RewardInfo;
class UIButton;
struct RewardObject;

/// Asks whether the player will rate the game. The close button counts as a no.
class UIWindowRate : public UIWindowBase {
public:
    /// Shows the question, with the first pile of each reward.
    void SetContent(Callback<> handleCancelClick, Callback<> handleRateClick,
                    const std::optional<RewardObject>& skipReward, const std::optional<RewardObject>& rateReward);

private:
    void Initialize() override;
    void HandleClose() override { Answer(_onCancel); }
    void Answer(const Callback<>& answer);

    Ref<UIButton> _yesButton, _noButton;
    Ref<RewardInfo> _skipRewardGroup, _rateRewardGroup;

    Callback<> _onCancel, _onRate;

    BOOST_DESCRIBE_CLASS(UIWindowRate, (UIWindowBase), (), (),
                         (_yesButton, _noButton, _skipRewardGroup, _rateRewardGroup))
};

}  // namespace game
