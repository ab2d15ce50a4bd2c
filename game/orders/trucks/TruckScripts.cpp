// What conversations can do to the trucks.

#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {
namespace {

/// The first truck asks for two of each, and brings a brick for each box.
void SalesRequest(const std::vector<std::string>& itemIds) {
    Own<RequestState> request = Make<RequestState>();
    for (const std::string& id : itemIds) {
        request->RequestItems.push_back({DB::instance->GameData.GetItem(id).Id, 2});
        request->RewardItems.push_back({"Bricks", 1});
    }
    SalesTruckManager::instance->CreateNewRequest(0, std::move(request));
}

const LuaRegistrator truckFunctions([](Script& script) {
    script.Register("showTrucks", [] { SalesTruckManager::instance->HandleSalesTruckClicked(); });
    script.Register("unlockSales", [] { SalesTruckManager::instance->UnlockSalesTruck(); });
    script.Register("salesRequest", SalesRequest);
});

}  // namespace
}  // namespace game
