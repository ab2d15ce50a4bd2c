// Script functions for testers and for support.

#include <system_error>

#include <fmt/chrono.h>
#include <spdlog/spdlog.h>

#include "engine/device/Device.h"
#include "engine/device/FileReplacement.h"
#include "game/core/AssetBundleLoader.h"
#include "game/core/CheatManager.h"
#include "game/core/time/DateUtils.h"
#include "game/economy/storage/UIWindowInventory.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/UIMultiIcon.h"
#include "game/network/NetworkEngine.h"
#include "game/orders/window/UIWindowRequestList.h"
#include "game/player/GameController.h"
#include "game/player/save/SaveFormat.h"
#include "game/scripting/LuaRegistrator.h"
#include "game/store/BillingManager.h"

namespace game {
namespace {

/// Writes the farm into the data folder as plain JSON, and puts what support needs to know on the clipboard.
void DumpSave() {
    GameController& game = *GameController::Instance;
    game.SaveGame(false);

    std::string shared = fmt::format("save id:'{}'", NetworkEngine::UserId());
    const std::tm now = fmt::gmtime(std::time_t{TimeUtils::TotalSeconds(DateUtils::LocalNow())});
    try {
        const std::filesystem::path file =
            Device::DataFolder() / fmt::format("dump_save_{:%Y-%m-%d_%H-%M-%S}.json", now);
        ReplaceFile(file, SaveFormat::ToJson(*game.PlayerState));
        shared += "\n" + file.string();
    } catch (const std::system_error& error) {
        spdlog::warn("The farm is not dumped: {}", error.what());
    }
    Device::SetClipboard(shared);
}

/// For measuring memory: the two windows with the most pictures let go of theirs as well.
void ClearGuiCache() {
    AssetBundleLoader::ClearGlobalCache();
    const UIManager& windows = *UIManager::instance;
    if (!windows.IsTopWindow<UIWindowRequestList>() && !windows.IsTopWindow<UIWindowInventory>())
        return;
    for (UIMultiIcon* icon : windows.TopWindow()->GetNode()->GetAllBelow<UIMultiIcon>(Search::All))
        icon->Clear();
}

/// Older scripts still call these, and must run on.
constexpr const char* RetiredFunctions[] = {"activateOffers", "addWorkerExp", "checkJournal", "showAd"};

const LuaRegistrator toolFunctions([](Script& script) {
    script.Register("dumpSave", DumpSave);
    script.Register("clearGuiCache", ClearGuiCache);
    script.Register("restorePurchases", [] { BillingManager::instance->RestorePurchases(); });
    script.Register("RestartGame", [] { GameController::Instance->RestartGame(); });
    for (const char* name : RetiredFunctions)
        script.Register(name, [] {});
    script.Register("delayedResourceLoad", [](float seconds) { CheatManager::ResourcesLoadDelay = seconds; });
    script.Register("setAdAvailable", [](bool isAvailable) { CheatManager::AdAvailable = isAvailable; });
    script.Register("DisableTimeLock", [](bool isDisabled) { CheatManager::DisableTimeLock = isDisabled; });
});

}  // namespace
}  // namespace game
