#include "game/start/GameRunnerSettings.h"

#include "engine/assets/Files.h"
#include "engine/core/Errors.h"
#include "engine/scene/Template.h"
#include "game/configuration/ContentChecker.h"
#include "game/network/Wire.h"

namespace game {
namespace {

const ContentRule runnerSettingsNameTemplates([](ContentChecker& check) {
    const GameRunnerSettings settings = GameRunnerSettings::Read();
    for (const auto* paths : {&settings.InstantiateBeforeLoad, &settings.InstantiateAfterLoad}) {
        for (const std::string& path : *paths)
            check.Need<Template>({GameRunnerSettings::SettingsPath}, path);
    }
});

}  // namespace

GameRunnerSettings GameRunnerSettings::Read() {
    const std::optional<ContentFile> file = Files::Find(SettingsPath);
    if (!file)
        throw ContentError("{} is missing", SettingsPath);
    try {
        return Wire::Read<GameRunnerSettings>(Wire::Parse(file->Read()));
    } catch (const Wire::Malformed& error) {
        throw ContentError("{}: {}", file->Path, error.what());
    }
}

}  // namespace game
