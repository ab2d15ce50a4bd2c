#pragma once

#include "game/interface/controls/bars/ProgressBar.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

/// Shows how much the player has of one thing.
class CountPanel : public UIBase {
public:
    void ShowCount(int count);

protected:
    Ref<Text> _countText;

    BOOST_DESCRIBE_CLASS(CountPanel, (UIBase), (), (_countText), ())
};

/// A counter that leads to the bank.
class CurrencyCountPanel : public CountPanel {
public:
    void ShowBank();

protected:
    void Initialize() override;

private:
    Ref<UIButton> _button;

    BOOST_DESCRIBE_CLASS(CurrencyCountPanel, (CountPanel), (), (), (_button))
};

class CoinsCountPanel : public CurrencyCountPanel {
    BOOST_DESCRIBE_CLASS(CoinsCountPanel, (CurrencyCountPanel), (), (), ())
};

/// For gems.
class BoostCountPanel : public CurrencyCountPanel {
    BOOST_DESCRIBE_CLASS(BoostCountPanel, (CurrencyCountPanel), (), (), ())
};

class CityRatingCountPanel : public CountPanel {
    BOOST_DESCRIBE_CLASS(CityRatingCountPanel, (CountPanel), (), (), ())
};

class ExperienceCountPanel : public CountPanel {
public:
    Ref<Text> LevelText;
    Ref<ProgressBar> XPProgressBar;

    /// `required` is the experience at which the next level is reached.
    void ShowLevel(int level, int experience, int required);

    BOOST_DESCRIBE_CLASS(ExperienceCountPanel, (CountPanel), (LevelText, XPProgressBar), (), ())
};

}  // namespace game
