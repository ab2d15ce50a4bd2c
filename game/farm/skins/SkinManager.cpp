#include "game/farm/skins/SkinManager.h"

#include "game/configuration/DB.h"
#include "game/configuration/documents/Buildings.h"
#include "game/configuration/documents/Levels.h"
#include "game/player/PlayerState.h"

namespace game {

void SkinManager::Initialize(PlayerState& state) {
    _state = &state.SkinState;
    if (!_state->UnlockedSkins.empty())
        return;
    for (const auto& skin : DB::StartSettings().DefaultSkins)
        UnlockSkin(skin.Id);
}

void SkinManager::UnlockSkin(const std::string& id) {
    _state->UnlockedSkins.insert(id);
}

bool SkinManager::SkinUnlocked(const cfg::BuildingSkin& skin) const {
    return _state->UnlockedSkins.contains(skin.Id);
}

bool SkinManager::IsNew(const cfg::BuildingSkin& skin) const {
    return !_state->NewUnlock.contains(skin.Id);
}

void SkinManager::SetSkinNew(const cfg::BuildingSkin& skin) {
    _state->NewUnlock.insert(skin.Id);
}

}  // namespace game
