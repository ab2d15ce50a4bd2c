/*
 * Decides whether a typed name becomes the town's name. It is trimmed, compared with the present
 * one, checked against the word list and only then stored, in its trimmed form.
 */
#include "game/farm/naming/TownName.h"

#include "engine/assets/Assets.h"
#include "game/farm/naming/ProfanityDetector.h"
#include "game/player/GameSettingsManager.h"

namespace game {
namespace {

bool IsRude(std::string_view name) {
    const Asset<TextAsset> words = Load<TextAsset>("Text/profanity");
    // Without the list no name is refused.
    return words && ProfanityDetector(words->Text).CheckProfanity(name).IsOffensive();
}

}  // namespace

NamingResult TryNameTown(std::string_view name) {
    GameSettingsManager& settings = *GameSettingsManager::instance;
    std::string trimmed = TrimName(name);
    // Comparing the trimmed text means that added blanks alone do not count as a new name.
    if (trimmed.empty() || trimmed == settings.CityName())
        return NamingResult::Unchanged;
    if (IsRude(trimmed))
        return NamingResult::Rude;
    settings.SetCityName(std::move(trimmed));
    return NamingResult::Named;
}

}  // namespace game
