#pragma once

#include "engine/core/Callback.h"
#include "engine/core/LinkTo.h"
#include "game/economy/counters/CountPanel.h"

// The kinds of counter. In a template: `<Use template="UI/Hud/Coins"/>`, and likewise "Gems"
// (store/bank/BoostCountPanel.h) and "CityRating".

namespace cfg {
struct Item;
}

namespace game {

class ProgressBar;
class UITextPopup;

/// A counter that leads to the bank, and catches up with the inventory whenever a flight lands.
class CurrencyCountPanel : public CountPanel {
public:
    virtual void ShowBank() = 0;

protected:
    void Initialize() override;
    void TryUpdateView() override;

    BOOST_DESCRIBE_CLASS(CurrencyCountPanel, (CountPanel), (), (), ())
};

class CoinsCountPanel : public CurrencyCountPanel {
public:
    /// Called once when the bank closes: the shop, which has such a counter, opens again then.
    Callback<> OnBankClosed;

    std::string_view ItemName() const override;
    void ShowBank() override;

    BOOST_DESCRIBE_CLASS(CoinsCountPanel, (CurrencyCountPanel), (), (), ())
};

/// The counter of city rating. Its icon grows with the town.
class CityRatingCountPanel : public CountPanel {
public:
    std::string_view ItemName() const override;

private:
    void Initialize() override;
    void HandleCountAnimChange() override;

    /// Tells what the rating is, where no window does.
    OptionalRef<UITextPopup> _tooltip;
    PendingCall _iconChange;

    BOOST_DESCRIBE_CLASS(CityRatingCountPanel, (CountPanel), (), (), (_tooltip))
};

/// The player's level in a star, and the way to the next level as a bar and as "1 280 / 2 000".
class ExperienceCountPanel : public CountPanel {
public:
    /// The share of the bar that is filled: all of it at the top level, but never quite all before the next level is
    /// reached.
    static float FillFor(float progress);

    Ref<Text> LevelText;
    Ref<ProgressBar> XPProgressBar;

    std::string_view ItemName() const override;
    /// Also begins to show a level-up that is due, as the flight sets out.
    Callback<> ExpectFlight() override;

    /// Moves the bar to its new value. With `reset` it first runs full and begins again.
    void UpdateExperiencePanel(bool reset, float progress);
    /// Lets the bar run full, then shows the new level in the star.
    void AnimateLevelUp(Callback<> onComplete);
    void HandleLevelUpWindowClose();

private:
    void Initialize() override;
    void InitExperiencePanel();
    void UpdateExperienceLevel();
    /// Reads the player's level, and the experience that the next one asks for.
    void ShowLevel();
    bool ShouldUpdateView(const InventoryItemsEvent& change) const override;
    void AnimateIcon() override {}
    std::string TextFor(int count) const override;

    Ref<Node> XPBarLight;
    PendingCall _barRestart;
    int _shownLevel = 0;
    int64_t _required = 0;

    BOOST_DESCRIBE_CLASS(ExperienceCountPanel, (CountPanel), (LevelText, XPProgressBar), (), (XPBarLight))
};

/// A counter of any item: `<Add.ParametrizedCountPanel item-id="FairTicket"/>`.
class ParametrizedCountPanel : public CountPanel {
public:
    std::string_view ItemName() const override { return _itemId; }

private:
    LinkTo<cfg::Item> _itemId;

    BOOST_DESCRIBE_CLASS(ParametrizedCountPanel, (CountPanel), (), (), (_itemId))
};

}  // namespace game
