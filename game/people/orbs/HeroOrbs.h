#pragma once

#include "game/farm/orbs/UIOrbSpeedupTimer.h"

namespace cfg {
enum class Specialization;
}

namespace game {

class RewardIcons;
struct ItemPileState;

/// The orb over a place that has a job for a hero.
class UIOrbNewTask : public UIOrbAbstractForBuilding {
public:
    /// Shows what help is asked for. Help that the configuration doesn't list changes nothing.
    void SetTaskIcon(cfg::Specialization specialization);

private:
    Ref<Image> _icon;
    Ref<Graphic> _background;

    BOOST_DESCRIBE_CLASS(UIOrbNewTask, (UIOrbAbstractForBuilding), (), (), (_icon, _background))
};

/// The orb over a place at which a hero works.
class UIOrbTaskTimer : public UIOrbSpeedupTimer {
public:
    bool IsSpecial = false;

    /// Shows a hero and his timer. An unknown hero has no portrait.
    void SetContent(std::string_view heroId, const TimerState* timer, Callback<> handleSpeedup, bool isSpecial);
    void SetReward(const std::vector<ItemPileState>& items);

private:
    Ref<Image> _portraitImage;
    Ref<Graphic> _bubbleBackgroundImage;
    std::vector<Ref<RewardIcons>> _rewardImages;

    BOOST_DESCRIBE_CLASS(UIOrbTaskTimer, (UIOrbSpeedupTimer), (), (),
                         (_portraitImage, _bubbleBackgroundImage, _rewardImages))
};

/// The bubble with thanks for a job that is done. It destroys itself after some seconds.
class UIOrbTaskComplete : public UIOrbAbstractForBuilding {
public:
    void SetContent(std::string_view endMessage);

private:
    Ref<Node> _endOrb;
    Ref<Text> _endDescription;

    BOOST_DESCRIBE_CLASS(UIOrbTaskComplete, (UIOrbAbstractForBuilding), (), (), (_endOrb, _endDescription))
};

/// The orb over a hero who can rise a level.
class UIOrbHeroLevelUp : public UIWorldAttachableForMoving {
    bool ShrinksWithTheFarm() const override { return true; }

    BOOST_DESCRIBE_CLASS(UIOrbHeroLevelUp, (UIWorldAttachableForMoving), (), (), ())
};

}  // namespace game
