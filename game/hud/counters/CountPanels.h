#pragma once

#include "engine/core/Callback.h"
#include "game/hud/counters/CountPanel.h"
#include "game/story/ReminderManager.h"

// The kinds of counter. In a template: `<Use template="UI/Hud/Coins"/>`, and likewise "Gems" and "CityRating".

namespace game {

class ProgressBar;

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
    /// For the counter in the shop, which opens again after the bank.
    Callback<> OnBankClosed;

    std::string_view ItemName() const override;
    void ShowBank() override;

    BOOST_DESCRIBE_CLASS(CoinsCountPanel, (CurrencyCountPanel), (), (), ())
};

/// For gems. With `UseReminder`, a hand points at it now and then while a subscription's reward waits.
class BoostCountPanel : public CurrencyCountPanel, public IReminderTarget {
public:
    bool UseReminder = false;

    std::string_view ItemName() const override;
    void ShowBank() override;
    bool NeedShowArrow() const override;
    int Priority() const override { return 50; }
    Node* PointerTarget() const override { return GetNode(); }
    float ShowTime() const override { return 10; }
    /// The hand stays away for a minute.
    void HandleShown() override;

private:
    void Initialize() override;

    int64_t _quietUntil = 0;

    BOOST_DESCRIBE_CLASS(BoostCountPanel, (CurrencyCountPanel), (UseReminder), (), ())
};

/// Its icon grows with the town.
class CityRatingCountPanel : public CountPanel {
public:
    std::string_view ItemName() const override;

private:
    void Initialize() override;
    void HandleCountAnimChange() override;

    PendingCall _iconChange;

    BOOST_DESCRIBE_CLASS(CityRatingCountPanel, (CountPanel), (), (), ())
};

/// The level in its star, and the way to the next as a bar and as "1 280 / 2 000".
class ExperienceCountPanel : public CountPanel {
public:
    /// How far the bar is drawn: it looks full at the top level, and never before the next level is reached.
    static float FillFor(float progress);

    Ref<Text> LevelText;
    Ref<ProgressBar> XPProgressBar;

    std::string_view ItemName() const override;
    /// Takes over the player's level, and what that asks for.
    void ShowLevel();
    /// The bar lights up and the star jumps.
    void AnimStart();

private:
    void Initialize() override;
    bool ShouldUpdateView(const InventoryItemsEvent& change) const override;
    void AnimateIcon() override {}
    std::string TextFor(int count) const override;

    Ref<Node> XPBarLight;
    int _shownLevel = 0;
    int64_t _required = 0;

    BOOST_DESCRIBE_CLASS(ExperienceCountPanel, (CountPanel), (LevelText, XPProgressBar), (), (XPBarLight))
};

/// For any item: `<Add.ParametrizedCountPanel item-id="FairTicket"/>`.
class ParametrizedCountPanel : public CountPanel {
public:
    std::string_view ItemName() const override { return _itemId; }

private:
    std::string _itemId;

    BOOST_DESCRIBE_CLASS(ParametrizedCountPanel, (CountPanel), (), (), (_itemId))
};

class StarCountPanel : public CountPanel {
public:
    std::string_view ItemName() const override { return "star"; }

    BOOST_DESCRIBE_CLASS(StarCountPanel, (CountPanel), (), (), ())
};

}  // namespace game
