#include "game/orders/spare/FarmRequests.h"

#include <algorithm>
#include <map>

#include "game/configuration/DB.h"
#include "game/configuration/documents/Requests.h"
#include "game/core/utils/Sequences.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/orders/Drops.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/orders/spare/RequestQueueManager.h"
#include "game/player/state/OrderStates.h"

namespace game {
namespace {

using FarmRecipes = std::vector<const cfg::RequestRecipe*>;

std::vector<std::string> GoodsAskedOnTheBoard() {
    std::vector<std::string> goods;
    for (const auto& slot : BoardRequestsManager::instance->State().RequestSlots) {
        if (!slot->Request)
            continue;
        for (const ItemPileState& pile : slot->Request->RequestItems)
            goods.push_back(pile.ItemName);
    }
    return goods;
}

/// Draws recipes, of which one may come several times, and puts the dearest first. Those to leave out are taken only if
/// no other fits the budget.
FarmRecipes PickFarmRecipes(const std::vector<cfg::RequestRecipe>& recipes, int budget, int count,
                            const std::vector<std::string>& itemsToLeaveOut) {
    FarmRecipes affordable, wanted, picks;
    for (const cfg::RequestRecipe& recipe : recipes) {
        // A recipe that costs nothing would never use the budget up.
        if (recipe.Price < 1 || recipe.Price > budget)
            continue;
        affordable.push_back(&recipe);
        if (std::ranges::count(itemsToLeaveOut, recipe.Item.Id) == 0)
            wanted.push_back(&recipe);
    }
    while (std::ssize(picks) < count && !affordable.empty())
        picks.push_back(GetRandomItem(wanted.empty() ? affordable : wanted));
    std::ranges::stable_sort(picks, std::greater(), &cfg::RequestRecipe::Price);
    return picks;
}

}  // namespace

Own<RequestState> RequestManager::GenerateNewFarmRequest() {
    std::vector<const cfg::FarmRequestLevel*> levels;
    for (const cfg::FarmRequestLevel& level : DB::instance->GameData.GetFarmRequestLevels())
        levels.push_back(&level);
    std::ranges::stable_sort(levels, {}, &cfg::FarmRequestLevel::Level);
    const cfg::FarmRequestLevel* policy = AtOrLast(levels, LevelManager::instance->CurrentLevel() - 1);
    const cfg::GeneratedRequestType* next = RequestQueueManager::instance->GetNextRequestType();
    if (!policy || !next)
        return {};

    const auto type =
        std::ranges::find_if(policy->Types, [next](const auto& each) { return each.Type.Id == next->Id; });
    if (type == policy->Types.end())
        return {};
    return CreateRequest(*type, policy->Recipes, {}, DB::RequestGeneratorSettings().MaxRequestUniqueItemCount,
                         GoodsAskedOnTheBoard());
}

Own<RequestState> RequestManager::CreateRequest(const cfg::RequestPrice& type,
                                                const std::vector<cfg::RequestRecipe>& recipes,
                                                const std::vector<cfg::DropPile>& drop, int maxUniqueCount,
                                                const std::vector<std::string>& itemsToLeaveOut) {
    Own<RequestState> request = Make<RequestState>();
    std::map<const cfg::RequestRecipe*, int> units;
    int coins = 0, experience = 0;
    for (const cfg::RequestRecipe* pick : PickFarmRecipes(recipes, type.Price, maxUniqueCount, itemsToLeaveOut)) {
        for (int& count = units[pick]; coins + pick->Price <= type.Price && (pick->Max == 0 || count < pick->Max);
             ++count) {
            ItemPileUtils::AddRewardToPileList(request->RequestItems, ItemPileState{pick->Item.Id, 1});
            coins += pick->Price;
            experience += pick->Exp;
        }
    }

    if (experience > 0)
        request->RewardItems.push_back({InventoryManager::Experience().Id, experience});
    if (coins > 0)
        request->RewardItems.push_back({InventoryManager::SoftCurrency().Id, coins});
    if (const auto prize = DropManager::Roll(drop))
        request->RewardItems.push_back(*prize);
    return request;
}

}  // namespace game
