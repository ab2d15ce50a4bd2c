/*
 * Applies the saved volumes at the start and keeps later changes in the farm's state, along with
 * the town's name.
 */
#include "game/player/GameSettingsManager.h"

#include <fmt/format.h>

#include "engine/core/Random.h"
#include "game/core/SoundEngine.h"
#include "game/player/PlayerState.h"

namespace game {

void GameSettingsManager::Initialize(PlayerState& state) {
    _state = &state.GameSettingsState;
    // Goes through the setter to reach the sound engine; the state gets its own value back.
    SetSfxVolume(_state->SfxVolume);
    SetMusicVolume(_state->MusicVolume);
}

void GameSettingsManager::SetSfxVolume(float value) {
    _state->SfxVolume = value;
    SoundEngine::SetSfxVolume(value);
}

void GameSettingsManager::SetMusicVolume(float value) {
    _state->MusicVolume = value;
    SoundEngine::SetMusicVolume(value);
}

const std::string& GameSettingsManager::CityName() {
    // Padded to four digits, so 7 gives "Ostrevan_0007". Setting both names alike makes
    // `HasChosenName` false until another name is set.
    if (_state->CityName.empty())
        _state->DefaultCityName = _state->CityName = fmt::format("Ostrevan_{:04}", Random::Shared().Range(0, 1000));
    return _state->CityName;
}

void GameSettingsManager::SetCityName(std::string name) {
    _state->CityName = name;
    OnCityNameChanged.Raise(name);
}

const std::string& GameSettingsManager::DefaultCityName() const {
    return _state->DefaultCityName;
}

bool GameSettingsManager::HasChosenName() {
    // Typing in exactly the default name counts as not having chosen.
    return CityName() != DefaultCityName();
}

}  // namespace game
