#pragma once

#include <string_view>
#include <vector>

#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"

namespace game {

struct UnlockState;

/// Listens to the hub and turns what happens into events. The groups stand in `reports/`.
class AnalyticsEventBase : public Object {
public:
    bool IsLogging() const { return _isLogging; }
    /// An override calls its base, then subscribes.
    virtual void Start() { _isLogging = true; }
    virtual void Stop() { _isLogging = false; }

    /// Counts 1, 2, 3 … for each id, across all runs of the game.
    static int GetSequenceNumber(const std::string& id);

private:
    bool _isLogging = false;
};

/// The way in for what features report themselves, and the keeper of the groups that report the rest.
class AnalyticsManager : public BaseManager<AnalyticsManager> {
public:
    /// Takes the groups. The first one starts at once, to time the loading; the others start with the managers.
    void StartLog(std::vector<Own<AnalyticsEventBase>> groups);
    void Initialize(PlayerState& state) override;
    void TearDown() override;

    /// Reports a purchase for coins or gems; any other currency is left out.
    void SpendCurrency(std::string_view currencyId, std::string_view sourceType, std::string_view purchasedItemId,
                       int spentCount, std::string_view spentGroup = "Undefined");
    void SpendCurrency(std::string_view currencyId, CurrencySource sourceType, std::string_view purchasedItemId,
                       int spentCount, std::string_view spentGroup = "Undefined");
    void AddPaymentEvent(std::string_view productId, int quantity, double price);

private:
    friend AnalyticsEventBase;

    std::vector<Own<AnalyticsEventBase>> _events;
    UnlockState* _counters = nullptr;
};

}  // namespace game
