/*
 * Keeps two sets of skin ids in the player's SkinState: the owned ones and the ones already seen.
 * Initialize has to run before the other methods, which reach the sets through its pointer.
 */
#include "game/farm/skins/SkinManager.h"

#include "game/analytics/AnalyticsManager.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Buildings.h"
#include "game/configuration/documents/Levels.h"
#include "game/economy/InventoryManager.h"
#include "game/player/PlayerState.h"

namespace game {

void SkinManager::Initialize(PlayerState& state) {
    _state = &state.SkinState;
    // Defaults are handed out only while the set is empty, so a player who owns a skin gets no
    // later additions to them.
    if (!_state->UnlockedSkins.empty())
        return;
    for (const auto& skin : DB::StartSettings().DefaultSkins)
        UnlockSkin(skin.Id);
}

bool SkinManager::TryBuySkin(const cfg::BuildingSkin& skin) {
    const cfg::Item& currency = InventoryManager::SoftCurrency();
    // Payment comes first: if it fails, nothing is reported to analytics and nothing is unlocked.
    if (!InventoryManager::instance->Take(currency, skin.Cost))
        return false;
    AnalyticsManager::instance->SpendCurrency(currency.Id, CurrencySource::SkinBuy, skin.Id, skin.Cost);
    UnlockSkin(skin.Id);
    return true;
}

void SkinManager::UnlockSkin(const std::string& id) {
    _state->UnlockedSkins.insert(id);
}

bool SkinManager::SkinUnlocked(const cfg::BuildingSkin& skin) const {
    return _state->UnlockedSkins.contains(skin.Id);
}

// NewUnlock holds the skins already seen, hence the negation.
bool SkinManager::IsNew(const cfg::BuildingSkin& skin) const {
    return !_state->NewUnlock.contains(skin.Id);
}

void SkinManager::SetSkinNew(const cfg::BuildingSkin& skin) {
    _state->NewUnlock.insert(skin.Id);
}

}  // namespace game
