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

/// The kinds of waiting that can be skipped, as analytics knows them.
BOOST_DEFINE_ENUM_CLASS(SpeedUpTypes, Blocker, BoardOrder, TruckOrder, Building, FieldProduction, PastureProduction,
                        FactoryProduction, HouseTask, WorkerHireSlot);

/// Prices and charges the skipping of any wait. Times are in seconds, prices in gems.
class SpeedupManager : public BaseManager<SpeedupManager> {
public:
    /// Turns the usual price into the one that the player pays.
    using CustomPrice = std::function<int(int)>;

    static constexpr int MinPriceValue = 1;
    /// While true, nothing is charged: a lesson lets the player try it out.
    bool AllFree = false;

    static const cfg::Item& SpeedupItem();
    static int GetPrice(float time, const CustomPrice& customSpeedupPrice = {});
    /// The price for a button to show, or -1 for "free".
    static int GetPriceVisual(float time, const CustomPrice& customSpeedupPrice = {});
    static bool CanSpeedUp(float time, const CustomPrice& customSpeedupPrice = {});
    /// Takes the price, and nothing more: the caller ends the wait. `id` names for analytics what was sped up.
    static bool TrySpeedUp(float time, std::string_view id, SpeedUpTypes type,
                           const CustomPrice& customSpeedupPrice = {});

    /// Asks the player whether to pay for skipping a wait. `onConfirm`, which pays and skips, is called at once if it
    /// costs nothing. With `showBuyCurrency`, a player who has too few gems is led to the bank instead. The functions
    /// are called only while the owner of `onConfirm` lives.
    void ShowSpeedupConfirm(std::function<float()> getTimeLeft, Callback<> onConfirm, bool closeOnTimerEnd = true,
                            std::string_view customDescription = "", bool showBuyCurrency = true,
                            CustomPrice customSpeedupPrice = {}, UIWindowBase* parentWindow = nullptr);
};

}  // namespace game
