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

    // Volumes go from 0 to 1.
    void SetSfxVolume(float value);
    void SetMusicVolume(float value);

    /// The town's name. A town without one is given a name here, which is its default name from then on.
    const std::string& CityName();
    void SetCityName(std::string name);
    const std::string& DefaultCityName() const;
    /// Whether the player has named the town. Until then it goes by what its sign says, and the default name isn't
    /// shown.
    bool HasChosenName();

    Event<std::string> OnCityNameChanged;

private:
    GameSettingsState* _state = nullptr;
};

}  // namespace game
