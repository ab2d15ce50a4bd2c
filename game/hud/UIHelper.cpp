#include "game/hud/UIHelper.h"

#include "engine/input/Input.h"
#include "engine/ui/RectFrame.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/hud/UIHUD.h"
#include "game/interface/UIManager.h"
#include "game/interface/popups/Notices.h"
#include "game/network/ConnectivityManager.h"
#include "game/network/NetworkEngine.h"
#include "game/store/BillingManager.h"
#include "game/store/SubscriptionManager.h"
#include "game/store/bank/UIWindowBank.h"
#include "game/tutorial/TutorialManager.h"

namespace game::UIHelper {
namespace {

/// None on the loading screen, and in a scene without one.
UIHUD* Display() {
    return UIManager::instance ? UIManager::instance->HUD.Get() : nullptr;
}

void ShowAtPixel(Vec2 pixel, std::string_view term, std::vector<std::string> parameters = {}) {
    if (Display())
        Display()->ShowBubbleInfoUi(pixel, term, std::move(parameters));
}

}  // namespace

void Refuse(std::string_view term) {
    ShowAtPixel(Input::PointerPosition(), term);
    SoundEngine::PlaySound("not_enough_things");
}

void ShowNotEnoughResourcesUI() {
    Refuse("Menu_not_enough_resources_message");
}

void ShowNotEnoughCityRating() {
    Refuse("Tip_not_enough_rating");
}

void ShowNotEnoughStoryCurrencyUI() {
    Refuse("Menu_not_enough_story_currency_message");
}

void ShowNotEnoughHeroesUI() {
    Refuse("Menu_no_free_heroes");
}

void ShowNoWorkerUI() {
    Refuse("Menu_no_worker_message");
}

void ShowQueueIsFullUI() {
    Refuse("Menu_queue_is_full_message");
}

void ShowNotEnoughIngredientsUI() {
    Refuse("Menu_not_enough_ingredients_message");
}

void ShowInventoryAtMaxLevelUI() {
    Refuse("Menu_inventory_upgrade_max_level_hint");
}

void ShowNotEnoughStorageUI() {
    ShowNotEnoughStorageUI(Input::PointerPosition());
}

void ShowNotEnoughStorageUI(Vec2 pixel) {
    ShowAtPixel(pixel, "Menu_storage_is_full_message");
    EventAggregator::instance->HandleNotEnoughStorageShow();
}

void ShowRequiredLevelUI(int level) {
    ShowLowLevelUI(Input::PointerPosition(), "Menu_required_level_to_unlock_message", level);
}

void ShowRequiredLevelUI(const RequirementStringBuilder::BuildStringResult& locale) {
    ShowAtPixel(Input::PointerPosition(), locale.Locale, locale.Parameters);
}

void ShowLowLevelUI(Vec2 pixel, std::string_view term, int level) {
    ShowAtPixel(pixel, term, {std::to_string(level)});
}

void ShowWorkerLockedReason(const Localization* reason) {
    if (reason)
        ShowAtPixel(Input::PointerPosition(), reason->Id);
}

void ShowLowLevelWorld(Vec3 position, std::string_view term, int level) {
    ShowRequirementWorld(position, term, {std::to_string(level)});
}

void ShowRequirementWorld(Vec3 position, std::string_view term, std::vector<std::string> parameters) {
    if (Display())
        Display()->ShowBubbleInfoWorld(position, term, std::move(parameters));
}

void ShowNewHero(Vec3 position, std::string_view nameLocale) {
    ShowRequirementWorld(position, "Menu_new_hero.message", {LocalizationEngine::GetTerm(nameLocale)});
}

Localization FreeWorkersLock() {
    return LocalizationEngine::GetLocalization(DB::WorkerSettings().FreeLeftWorkerLock);
}

void ShowResourceDrop(const cfg::Item& item, int quantity, const Node* target) {
    if (Display())
        Display()->ShowResourceDrop(item, quantity, target);
}

void ShowTooltip(Node* target, const cfg::TooltipData* data, std::string_view title, int rating, bool upgrade,
                 Callback<> onUpgradeClick) {
    if (Display())
        Display()->ShowTooltip(target, data, title, rating, upgrade, std::move(onUpgradeClick));
}

bool ShowBank(bool isSoftCurrency, bool openManually, bool showReward, bool closeOnPurchase, Callback<> onPurchaseDone,
              PrevWindow prevWindow) {
    const auto open = [=] {
        const Ref bank = UIManager::instance->ActivatePopup<UIWindowBank>();
        if (!bank)
            return onPurchaseDone();
        bank->OpenFrom = prevWindow;
        bank->OnDone = onPurchaseDone;
        bank->SetContent(isSoftCurrency, openManually, showReward, closeOnPurchase);
        SubscriptionManager::instance->NewDealViewed();
    };
    // The lesson needs only the gift, which needs neither store nor server.
    if (!TutorialManager::instance->IsInactiveOrCompleted("TutorialSequenceBankGift")) {
        open();
        return true;
    }
    if (!BillingManager::instance->IsInitialized()) {
        if (const Ref popup = UIManager::instance->ActivatePopup<UIPopupBankError>())
            popup->SetContent("menu_billing_error", UIPopupBankError::BankErrorType::BillingInitializationError);
        return false;
    }
    ConnectivityManager::instance->CheckConnection(UIManager::instance, NetworkEngine::PingRequest, open,
                                                   [=] { onPurchaseDone(); }, ConnectionCheckType::OpenDisposable,
                                                   {.BlockGame = true, .ShowRetry = true});
    return true;
}

Vec3 GetGlobalPosition(const RectFrame& target) {
    return target.GetNode()->ToWorld(Vec3(target.Area().Center(), 0));
}

Vec3 GetLocalRelativePosition(const RectFrame& target, const RectFrame& relativeTo) {
    return relativeTo.GetNode()->ToLocal(Vec3(target.Corners().front(), 0));
}

}  // namespace game::UIHelper
