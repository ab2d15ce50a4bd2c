#include <map>

#include <spdlog/spdlog.h>

#include "engine/core/Background.h"
#include "engine/core/Errors.h"
#include "engine/core/Parse.h"
#include "engine/device/DataFolderLock.h"
#include "engine/device/Device.h"
#include "engine/sound/SoundDevice.h"
#include "game/configuration/ContentChecker.h"
#include "game/configuration/files/DocumentWriter.h"
#include "game/core/Content.h"
#include "game/core/logging/LogUtils.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/developer/balance/Balance.h"
#include "game/developer/devkeys/Devkey.h"
#include "game/network/NetworkSettings.h"
#include "game/start/GameRunner.h"
#include "game/start/KeepPictures.h"

namespace game {
namespace {

constexpr std::string_view Usage = R"(Hollowbeck, a farm game.

  --size=1600x900   the window's size
  --quality=NAME    best, good, fast or plain; otherwise the game chooses
  --server=ADDRESS  the game server, like http://localhost:7420; otherwise the game runs its own
  --notification=N  starts as if that one of the data folder's notifications.jsonl had been tapped
  --devkeys         F1 shows the developer keys
  --check           looks for faults in the content, and plays nothing
  --balance         shows what a player can make at each level, and plays nothing
  --merge           prints all documents as one GameData.gdjs, for a bundle
)";

const std::map<std::string_view, Quality> QualitiesByName = {
    {"best", Qualities::Best}, {"good", Qualities::Good}, {"fast", Qualities::Fast}, {"plain", Qualities::Plain}};

int Play(const Application::Options& options) {
    Device::SetDataFolder(Device::UserDataFolder("hollowbeck"));
    const DataFolderLock lock;
    if (lock.IsHeldByAnother()) {
        fmt::print(stderr, "Hollowbeck is running already.\n");
        return EXIT_FAILURE;
    }
    Application application(options);
    const SoundDevice loudspeakers;
    const GameRunner runner(application);
    KeepPictures(&runner);
    application.Run();
    return EXIT_SUCCESS;
}

int ShowBalance() {
    DB::Load();
    const Balance balance(*DB::instance);
    fmt::print("{}", balance.Report());
    const std::vector<std::string> faults = balance.Faults();
    for (const std::string& fault : faults)
        fmt::print(stderr, "{}\n", fault);
    return faults.empty() ? EXIT_SUCCESS : EXIT_FAILURE;
}

int Check() {
    std::vector<std::string> problems = ContentChecker::Run();
    // One slip in a document may upset a dozen prices.
    if (problems.empty()) {
        DB::Load();
        problems = Balance(*DB::instance).Faults();
    }
    for (const std::string& problem : problems)
        fmt::print("{}\n", problem);
    if (problems.empty())
        fmt::print("The content is sound.\n");
    return problems.empty() ? EXIT_SUCCESS : EXIT_FAILURE;
}

int Merge() {
    fmt::print("{}", WriteDocuments(DB::Read()->GameData));
    return EXIT_SUCCESS;
}

int Run(std::span<char*> arguments) {
    MountContent();
    Application::Options options{.Title = "Hollowbeck"};
    for (const std::string_view argument : arguments) {
        const std::vector<std::string_view> words = Split(argument, "=");
        const std::string_view value = words.size() == 2 ? words[1] : "";
        if (const auto sides = Split(value, "x"); argument.starts_with("--size=") && sides.size() == 2) {
            options.Size = {ParseAs<int>(sides[0]), ParseAs<int>(sides[1])};
        } else if (argument.starts_with("--quality=") && QualitiesByName.contains(value)) {
            options.Drawn = QualitiesByName.at(value);
        } else if (argument.starts_with("--server=") && Device::IsWebAddress(value)) {
            NetworkSettings::UseServer(std::string(value));
        } else if (argument.starts_with("--notification=")) {
            NotificationFile::Tapped = ParseAs<int>(value);
        } else if (argument == "--balance") {
            return ShowBalance();
        } else if (argument == "--devkeys") {
            Devkey::AreAllowed = true;
        } else if (argument == "--check") {
            return Check();
        } else if (argument == "--merge") {
            return Merge();
        } else {
            fmt::print("{}", Usage);
            return argument == "--help" ? EXIT_SUCCESS : EXIT_FAILURE;
        }
    }
    return Play(options);
}

/// The words stand here, since the game's own texts are among what it cannot read then.
void TellUnreadableContent() {
    const Localization message{.Ru = "Игра не может прочитать свои файлы. Пожалуйста, установите её заново.",
                               .En = "The game cannot read its own files. Please install it again.",
                               .De = "Das Spiel kann seine eigenen Dateien nicht lesen. Bitte installiere es neu."};
    Device::ShowMessage("Hollowbeck", message.In(LocalizationEngine::DefaultLang()));
}

}  // namespace
}  // namespace game

int main(int argc, char** argv) {
    game::LogUtils::Register();
    const engine::Background::Shift workers;
    try {
        return game::Run({argv + 1, argv + argc});
    } catch (const engine::ContentError& error) {
        spdlog::critical(error.what());
        game::TellUnreadableContent();
        return EXIT_FAILURE;
    } catch (const std::exception& error) {
        spdlog::critical(error.what());
        return EXIT_FAILURE;
    }
}
