#pragma once

#include "game/economy/rewards/UIWindowReward.h"

namespace engine {
class Text;
}

namespace game {

class ProgressBar;

/// Shows how far the next level is, and what it will bring.
class UIWindowNextLevelReward : public UIWindowReward {
public:
    void SetContent(const RewardObject& reward) override;
    /// Lets nothing fly, because nothing has been given yet.
    void ShowAnimation() override {}

private:
    void Initialize() override;
    bool NeedToPlayRewardSound() const override { return false; }
    bool MarksUnlocks() const override { return false; }

    Ref<ProgressBar> _expProgress;
    Ref<Text> _levelCaption, _levelProgressCaption, _subtitle;

    BOOST_DESCRIBE_CLASS(UIWindowNextLevelReward, (UIWindowReward), (), (),
                         (_expProgress, _levelCaption, _levelProgressCaption, _subtitle))
};

}  // namespace game
