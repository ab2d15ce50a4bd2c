#pragma once

#include <functional>
#include <string_view>

#include <boost/describe/enum.hpp>

#include "engine/core/Callback.h"
#include "game/core/BaseManager.h"

namespace cfg {
struct Item;
}

namespace game {

class UIWindowBase;

/// What time is skipped for.
BOOST_DEFINE_ENUM_CLASS(SpeedUpTypes, Blocker, BoardOrder, TruckOrder, Building, FieldProduction, PastureProduction,
                        FactoryProduction, HouseTask, WorkerHireSlot);

/// Prices and charges the skipping of any timer. Times are seconds.
class SpeedupManager : public BaseManager<SpeedupManager> {
public:
    /// Turns the usual price into the one to pay.
    using CustomPrice = std::function<int(int)>;

    static constexpr int MinPriceValue = 1;
    /// As during a lesson.
    bool AllFree = false;

    static const cfg::Item& SpeedupItem();
    static int GetPrice(float time, const CustomPrice& customSpeedupPrice = {});
    /// -1 while all is free.
    static int GetPriceVisual(float time, const CustomPrice& customSpeedupPrice = {});
    static bool CanSpeedUp(float time, const CustomPrice& customSpeedupPrice = {});
    /// Only charges: ending the timer is up to the caller. `id` names what is sped up, for analytics.
    static bool TrySpeedUp(float time, std::string_view id, SpeedUpTypes type,
                           const CustomPrice& customSpeedupPrice = {});

    /// Asks the player first, unless it is free or a lesson runs. `onConfirm` pays; the two functions are called only
    /// while its owner lives. With `showBuyCurrency`, one who has too few gems is led to the bank instead.
    void ShowSpeedupConfirm(std::function<float()> getTimeLeft, Callback<> onConfirm, bool closeOnTimerEnd = true,
                            std::string_view customDescription = "", bool showBuyCurrency = true,
                            CustomPrice customSpeedupPrice = {}, UIWindowBase* parentWindow = nullptr);
};

}  // namespace game
