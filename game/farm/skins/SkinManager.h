#pragma once

#include <string>

#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"

namespace game {

struct SkinState;

/// Knows which looks for buildings the player owns.
class SkinManager : public BaseManager<SkinManager> {
public:
    /// A player without any gets those that every game begins with.
    void Initialize(PlayerState& state) override;

    /// Sells the look for coins. False, and nothing changes, if the player has too few.
    bool TryBuySkin(const cfg::BuildingSkin& skin);
    void UnlockSkin(const std::string& id);
    bool SkinUnlocked(const cfg::BuildingSkin& skin) const;

    /// Whether the look is still new to the player. `SetSkinNew` notes that he has seen it.
    bool IsNew(const cfg::BuildingSkin& skin) const;
    void SetSkinNew(const cfg::BuildingSkin& skin);

private:
    SkinState* _state = nullptr;
};

}  // namespace game
