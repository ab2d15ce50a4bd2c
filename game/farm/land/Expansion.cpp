#include "game/farm/land/Expansion.h"

#include "game/analytics/AnalyticsManager.h"
#include "game/configuration/ScenesRegistry.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/land/ExpansionsManager.h"

namespace game {

bool Expansion::Unlock(bool free) {
    if (_isUnlocked || (!free && !Pay()))
        return false;
    _isUnlocked = true;
    _isBought = !free;
    if (const cfg::SceneObject* waiting = _data.UnlockSceneObject()) {
        if (SceneObjectBase* object = SceneManager::instance->GetObjectByDataId(waiting->Id))
            object->Evolve();
    }
    EventAggregator::instance->HandleZoneUnlocked(this);
    return true;
}

bool Expansion::Pay() const {
    const std::vector<cfg::ItemPile>& price = ExpansionsManager::instance->GetCost();
    if (!InventoryManager::instance->Take(price))
        return false;
    for (const cfg::ItemPile& pile : price)
        AnalyticsManager::instance->SpendCurrency(pile.Item.Id, CurrencySource::BuyExpansion, _id, pile.Count);
    return true;
}

}  // namespace game
