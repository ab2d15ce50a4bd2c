#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "engine/script/Script.h"
#include "tests/play/driver/Ears.h"
#include "tests/play/driver/Player.h"

namespace play {

/// A fresh game, and the words with which a Lua scenario plays it. tests/play/README.md lists them.
class Scenario : public Object {
public:
    /// `errors` are those that the game has logged and no scenario has expected; screenshots go into `shots`.
    Scenario(std::vector<std::string>& errors, std::filesystem::path shots);

    /// Throws when a check fails or something cannot be done.
    void Play(const std::filesystem::path& file);
    /// What `check` throws fails the scenario at that step.
    void AfterEachStep(std::function<void()> check) { _player.AfterEachStep = std::move(check); }
    /// Saves a screenshot, and prints the things on it.
    void ShowFailure(const std::string& name);

private:
    void TeachBeginnings();
    void TeachHands();
    void TeachEyesAndEars();
    void TeachProbes();

    std::vector<std::string>& _errors;
    std::filesystem::path _shots;
    std::vector<std::string> _sounds;
    Player _player;
    std::optional<Ears> _ears;
    Script _script;
};

}  // namespace play
