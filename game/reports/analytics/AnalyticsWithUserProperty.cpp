#include "game/reports/analytics/AnalyticsWithUserProperty.h"

#include "game/community/LeaderboardManager.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/fair/FairManager.h"
#include "game/network/BundleDownloads.h"
#include "game/people/CharacterManager.h"
#include "game/people/workers/WorkersManager.h"
#include "game/player/GameController.h"
#include "game/reports/analytics/Reporting.h"
#include "game/store/BillingManager.h"

namespace game {

void AnalyticsWithUserProperty::Send(std::string_view name, const AnalyticsParameters& parameters) {
    if (GameController::Instance && GameController::Instance->IsGameLoaded)
        SetUserProperties();
    AnalyticsLogWrapper::Send(name, parameters);
}

void AnalyticsWithUserProperty::SetUserProperties() {
    using Reports::TextOf;
    using std::to_string;
    const InventoryManager& holdings = *InventoryManager::instance;
    const std::pair<const char*, std::string> properties[] = {
        {"Payer", TextOf(BillingManager::instance->IsPaying())},
        {"Level", to_string(std::max(LevelManager::instance->CurrentLevel(), 0))},
        {"CoinsBalance", to_string(holdings.Count(DB::CurrencySettings().SoftCurrencyItem.Id))},
        {"BucksBalance", to_string(holdings.Count(DB::CurrencySettings().HardCurrencyItem.Id))},
        {"FairTicket", to_string(FairManager::Tickets())},
        {"FairRed", to_string(FairManager::Tokens(0))},
        {"FairGreen", to_string(FairManager::Tokens(1))},
        {"FairBlue", to_string(FairManager::Tokens(2))},
        {"StorageCapacity", to_string(holdings.TotalSpace())},
        {"StorageUsed", to_string(holdings.UsedSpace())},
        {"Workers", to_string(WorkersManager::instance->WorkersCount())},
        {"Heroes", to_string(CharacterManager::instance->Heroes().size())},
        {"ABtest", AssetBundleLoader::VariantsCount() < 2 ? "False" : AssetBundleLoader::CurrentVariantName()},
        {"LeaderBoard", TextOf(LeaderboardManager::instance->LeaderboardInProgress())}};
    for (const auto& [name, value] : properties)
        SetUserProperty(name, value);
}

}  // namespace game
