#pragma once

#include "game/economy/counters/CountPanels.h"
#include "game/story/ReminderManager.h"

namespace game {

/// The counter of gems. With `UseReminder`, a hand points at it now and then while a subscription's reward waits.
class BoostCountPanel : public CurrencyCountPanel, public IReminderTarget {
public:
    bool UseReminder = false;

    std::string_view ItemName() const override;
    void ShowBank() override;
    bool NeedShowArrow() const override;
    int Priority() const override { return 50; }
    Node* PointerTarget() const override { return GetNode(); }
    float ShowTime() const override { return 10; }
    /// Keeps the hand away for a minute.
    void HandleShown() override;

private:
    void Initialize() override;

    int64_t _quietUntil = 0;

    BOOST_DESCRIBE_CLASS(BoostCountPanel, (CurrencyCountPanel), (UseReminder), (), ())
};

}  // namespace game
