#include "game/orders/trucks/RequestManager.h"

#include <algorithm>

#include "game/configuration/DB.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Trucks.h"
#include "game/core/utils/Sequences.h"
#include "game/economy/LevelManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/scene/ObjectCounts.h"
#include "game/orders/Drops.h"
#include "game/player/state/OrderStates.h"
#include "game/production/ProductionManager.h"
#include "game/scripting/LuaExtension.h"

namespace game {
namespace {

using TruckGoods = std::vector<const cfg::TruckRequestData*>;

/// One box of a request that is being made up.
struct TruckRequestItem {
    const cfg::TruckRequestData* Good = nullptr;
    int Count = 1;
};

/// Spends one budget on goods.
class LoadPlanner {
public:
    LoadPlanner(TruckGoods goods, int budget) : _unused(std::move(goods)), _budget(budget) {
        DropGoodsWorthMoreThan(budget);
    }

    /// The boxes for the budget; none if it buys nothing.
    std::vector<TruckRequestItem> Plan(int minBoxes, int maxBoxes) && {
        // These come whatever they cost together, so the budget may be overdrawn.
        while (std::ssize(_boxes) < minBoxes && !_unused.empty())
            AddBox();
        while (_budget > 0 && (TryAddBox(maxBoxes) || TryAddUnit())) {
        }
        return std::move(_boxes);
    }

private:
    void DropGoodsWorthMoreThan(int limit) {
        std::erase_if(_unused, [limit](const cfg::TruckRequestData* good) { return GetExp(*good) > limit; });
    }

    void AddBox() {
        const cfg::TruckRequestData* good = GetRandomItem(_unused);
        std::erase(_unused, good);
        _boxes.push_back({good});
        _budget -= GetExp(*good);
    }

    /// Adds a box every other time, if there is one to be had.
    bool TryAddBox(int maxBoxes) {
        if (!Random::Shared().Chance(0.5f) || std::ssize(_boxes) >= maxBoxes)
            return false;
        DropGoodsWorthMoreThan(_budget - 1);
        if (_unused.empty())
            return false;
        AddBox();
        return true;
    }

    /// Adds a unit to any box, or else to the first that can take one.
    bool TryAddUnit() {
        const auto takesMore = [this](const TruckRequestItem& box) {
            return GetExp(*box.Good) <= _budget && box.Count < box.Good->MaximumPerBox;
        };
        TruckRequestItem* box = GetRandomItem(_boxes);
        if (!box || !takesMore(*box))
            box = ElementAt(_boxes, FindIndex(_boxes, takesMore));
        if (!box)
            return false;
        ++box->Count;
        _budget -= GetExp(*box->Good);
        return true;
    }

    TruckGoods _unused;
    std::vector<TruckRequestItem> _boxes;
    int _budget;
};

TruckGoods GoodsThatTrucksMayAskFor() {
    TruckGoods goods;
    for (const cfg::TruckRequestData& good : DB::instance->GameData.GetTruckRequestDatas()) {
        if (LuaExtension::IsTrue(good.Item->Requirement) && LuaExtension::IsTrue(good.SpecialCondition) &&
            RequestManager::IsReachable(good))
            goods.push_back(&good);
    }
    return goods;
}

/// Draws so many times. A drop of no units is a blank.
std::vector<ItemPileState> DrawTruckRewards(const std::vector<cfg::DropPile>& drops, size_t draws) {
    std::vector<ItemPileState> rewards;
    for (size_t i = 0; i < draws; ++i) {
        if (const auto drop = DropManager::Roll(drops); drop && drop->Count > 0)
            rewards.push_back(*drop);
    }
    if (!rewards.empty())
        return rewards;

    // No truck comes back with blanks alone.
    std::vector<cfg::DropPile> prizes = drops;
    std::erase_if(prizes, [](const cfg::DropPile& drop) { return drop.Count < 1; });
    if (const auto prize = DropManager::Roll(prizes))
        rewards.push_back(*prize);
    return rewards;
}

Own<RequestState> RequestByPolicy(const cfg::TruckRequest& policy, const TruckGoods& goods) {
    const cfg::RequestPrice* budget = GetRandomItem(policy.Types);
    if (!budget || policy.Recipes.empty())
        return {};
    const std::vector<TruckRequestItem> boxes =
        LoadPlanner(goods, budget->Price)
            .Plan(std::clamp(policy.Range->Min, 1, SalesTruckState::MaxBoxCount),
                  std::min(policy.Range->Max, SalesTruckState::MaxBoxCount));
    if (boxes.empty())
        return {};

    Own<RequestState> request = Make<RequestState>();
    for (const auto& [good, count] : boxes) {
        request->RequestItems.push_back({good->Item.Id, count});
        request->RequestExps.push_back(GetExp(*good) * count);
    }
    request->RewardItems = DrawTruckRewards(policy.Drop, boxes.size());
    if (request->RewardItems.empty())
        return {};
    return request;
}

}  // namespace

Own<RequestState> RequestManager::GenerateNewTruckRequest() {
    const TruckGoods goods = GoodsThatTrucksMayAskFor();
    const auto& policies = DB::instance->GameData.GetTruckRequests();
    for (int level = LevelManager::instance->CurrentLevel(); level > 0; --level) {
        if (Own<RequestState> request = RequestByPolicy(*AtOrLast(policies, level - 1), goods))
            return request;
    }
    return {};
}

Own<RequestState> RequestManager::GenerateNewTruckRequest(const cfg::TruckStartRequest& request) {
    Own<RequestState> made = Make<RequestState>();
    made->CanDecline = false;
    made->RewardItems = ItemPileState::Create(request.Drop);
    for (const cfg::RequestRecipe& box : request.Recipes) {
        made->RequestItems.push_back({box.Item.Id, box.Max});
        made->RequestExps.push_back(box.Exp);
    }
    return made;
}

bool RequestManager::IsReachable(const cfg::TruckRequestData& requestData) {
    const IdSet* makers = ProductionManager::instance->GetItemSourceId(requestData.Item.Id);
    return makers && std::ranges::any_of(*makers, [](const std::string& id) {
               const cfg::SceneObject* maker = SceneManager::GetDataByName(id);
               return maker && ObjectCounts::Count(*maker) > 0;
           });
}

}  // namespace game
