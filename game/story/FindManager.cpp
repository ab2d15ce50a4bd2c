/*
 * Leads the player to a target by opening the shop at the page that holds it. The overload for a
 * FindState only unpacks its type and target and passes them on.
 */
#include "game/story/FindManager.h"

#include "game/configuration/documents/Quests.h"
#include "game/core/NotYet.h"
#include "game/farm/shop/ShopManager.h"
#include "game/player/state/FindState.h"

namespace game {

void FindManager::FindTarget(cfg::FindTarget type, std::string_view id) {
    NotYet("story: point at a target");
    // Targets of other types open nothing here.
    if (type == cfg::FindTarget::InShop)
        ShopManager::OpenShopOnPage(ShopManager::GetPageToOpen(id), id);
}

void FindManager::FindTarget(const FindState& state) {
    FindTarget(state.Type, state.Target);
}

std::string_view FindManager::ShopId() const {
    NotYet("story: which card of the shop is looked for");
    return {};
}

void FindManager::CancelPoint() {
    NotYet("story: hide the finder's pointer");
}

}  // namespace game
