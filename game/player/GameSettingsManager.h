#pragma once

#include <string>

#include "engine/core/Event.h"
#include "game/core/BaseManager.h"

namespace game {

struct GameSettingsState;

/// The settings that travel with the farm: the two volumes and the town's name.
class GameSettingsManager : public BaseManager<GameSettingsManager> {
public:
    void Initialize(PlayerState& state) override;

    /// From 0 to 1.
    void SetSfxVolume(float value);
    void SetMusicVolume(float value);

    /// A town without a name is given one here, which is its default name from then on.
    const std::string& CityName();
    void SetCityName(std::string name);
    const std::string& DefaultCityName() const;
    /// Before that the town goes by what its sign says: the default name is not for the player's eyes.
    bool HasChosenName();

    Event<std::string> OnCityNameChanged;

private:
    GameSettingsState* _state = nullptr;
};

}  // namespace game
