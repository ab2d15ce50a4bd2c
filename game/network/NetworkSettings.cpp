#include "game/network/NetworkSettings.h"

#include "engine/assets/Files.h"
#include "engine/core/Errors.h"
#include "game/configuration/ContentChecker.h"
#include "game/network/Wire.h"

namespace game {
namespace {

const ContentRule networkSettingsAreReadable([](ContentChecker& check) {
    try {
        NetworkSettings::CreateInstance();
    } catch (const ContentError& error) {
        check.Report(error.what());
    }
});

}  // namespace

NetworkSettings& NetworkSettings::Instance() {
    static NetworkSettings settings = CreateInstance();
    return settings;
}

NetworkSettings NetworkSettings::CreateInstance() {
    const std::optional<ContentFile> file = Files::Find("NetworkSettings.json");
    if (!file)
        return {};
    try {
        auto settings = Wire::Read<NetworkSettings>(Wire::Parse(file->Read()));
        settings.CurrentBuild = settings.Production;
        return settings;
    } catch (const Wire::Malformed& error) {
        throw ContentError("{}: {}", file->Path, error.what());
    }
}

void NetworkSettings::UseServer(const std::string& address) {
    DefinesPage& page = Instance().CurrentBuild;
    page.Network_AppServerHost = page.Network_CdnServerHost = address.substr(0, address.find_last_not_of('/') + 1);
}

}  // namespace game
