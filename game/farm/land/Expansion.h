#pragma once

#include <string>
#include <vector>

#include "engine/core/Object.h"
#include "game/Game.h"
#include "game/core/EventPayloads.h"

namespace game {

struct SceneExpansionData;

/// One plot of land, for as long as it is locked.
class Expansion : public Object {
public:
    /// `data` outlives the plot.
    Expansion(std::string id, const SceneExpansionData& data) : _id(std::move(id)), _data(data) {}

    const std::string& Id() const { return _id; }
    const SceneExpansionData& Data() const { return _data; }

    /// Unlocks the plot for the current price of land, or for nothing. False, and nothing changes, if it is unlocked
    /// already or the player cannot pay.
    bool Unlock(bool free);
    /// Whether the player has paid for the plot.
    bool IsBought() const { return _isBought; }

private:
    bool Pay() const;

    std::string _id;
    const SceneExpansionData& _data;
    bool _isUnlocked = false;
    bool _isBought = false;
};

}  // namespace game
