#pragma once

#include "game/farm/orbs/UIOrbSpeedupTimer.h"

namespace cfg {
struct Item;
}

namespace engine {
class Image;
}

namespace game {

class RewardIcons;

/// Hangs over an obstacle that is being cleared. `SetContent` gets the obstacle's view as a further target.
class UIOrbBlockerTimer : public UIOrbSpeedupTimer {
public:
    /// Shows what the work will bring. Null if it brings nothing.
    void SetReward(const cfg::Item* item);
    /// Shows the tool that the work takes. It shows a hand's work otherwise.
    void SetTool(const cfg::Item& item);

private:
    Ref<Image> _toolIcon;
    std::vector<Ref<RewardIcons>> _rewardImages;

    BOOST_DESCRIBE_CLASS(UIOrbBlockerTimer, (UIOrbSpeedupTimer), (), (), (_toolIcon, _rewardImages))
};

}  // namespace game
