#include "game/interface/display/UIHelper.h"

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "engine/ui/RectFrame.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/interface/UIManager.h"
#include "game/interface/orbs/UIOrbResourceDrop.h"

namespace game::UIHelper {
namespace {

Vec2 PixelOver(Vec3 farmPoint) {
    const Camera* camera = Camera::Main();
    return camera ? Vec2(camera->WorldToScreen(farmPoint)) : Vec2(0);
}

void ShowBubble(Vec2 pixel, std::string_view term, std::vector<std::string> parameters, BubbleTextAlign align,
                std::optional<float> fontSize) {
    Node* root = UIManager::instance ? UIManager::instance->OverlayRoot.Get() : nullptr;
    BubbleInfo* bubble = root ? Instantiate<BubbleInfo>("UI/Hud/BubbleInfo", root) : nullptr;
    if (!bubble)
        return;
    bubble->SetLocale(term, std::move(parameters));
    bubble->SetFontSize(fontSize);
    bubble->ShowAt(pixel, align);
    bubble->GetNode()->DestroyAfter(BubbleInfo::ShowDuration);
}

}  // namespace

void ShowBubbleInfoUi(Vec2 pixel, std::string_view term, std::vector<std::string> parameters, BubbleTextAlign align) {
    ShowBubble(pixel, term, std::move(parameters), align, std::nullopt);
}

void ShowBubbleInfoWorld(Vec3 position, std::string_view term, std::vector<std::string> parameters) {
    ShowBubbleInfoUi(PixelOver(position), term, std::move(parameters));
}

void ShowBubbleInfoWorldWithInterval(Vec3 position, std::string_view term, float fontSize) {
    constexpr float BubbleShowInterval = 1.5f;
    static PendingCall pause;
    if (pause.IsPending())
        return;
    pause = DelayedCall(UIManager::instance, BubbleShowInterval, [] {});
    ShowBubble(PixelOver(position), term, {}, BubbleTextAlign::Center, fontSize);
}

void Refuse(std::string_view term) {
    ShowBubbleInfoUi(Input::PointerPosition(), term);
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
    ShowBubbleInfoUi(pixel, "Menu_storage_is_full_message");
    EventAggregator::instance->HandleNotEnoughStorageShow();
}

void ShowRequiredLevelUI(int level) {
    ShowLowLevelUI(Input::PointerPosition(), "Menu_required_level_to_unlock_message", level);
}

void ShowRequiredLevelUI(const RequirementStringBuilder::BuildStringResult& locale) {
    ShowBubbleInfoUi(Input::PointerPosition(), locale.Locale, locale.Parameters);
}

void ShowLowLevelUI(Vec2 pixel, std::string_view term, int level) {
    ShowBubbleInfoUi(pixel, term, {std::to_string(level)});
}

void ShowWorkerLockedReason(const Localization* reason) {
    if (reason)
        ShowBubbleInfoUi(Input::PointerPosition(), reason->Id);
}

void ShowLowLevelWorld(Vec3 position, std::string_view term, int level) {
    ShowBubbleInfoWorld(position, term, {std::to_string(level)});
}

void ShowNewHero(Vec3 position, std::string_view nameLocale) {
    ShowBubbleInfoWorld(position, "Menu_new_hero.message", {LocalizationEngine::GetTerm(nameLocale)});
}

Localization FreeWorkersLock() {
    return LocalizationEngine::GetLocalization(DB::WorkerSettings().FreeLeftWorkerLock);
}

void ShowResourceDrop(const cfg::Item& item, int quantity, const Node* target) {
    constexpr float Seconds = 1.5f;
    // A place of its own: the thing that dropped it may go, as cleared rubbish does.
    Node* place = Node::Create("drop orb target");
    place->SetPosition(target->Position());
    place->DestroyAfter(Seconds);
    if (const Ref orb = UIManager::instance->CreateOrb<UIOrbResourceDrop>(place)) {
        orb->SetContent(item, quantity);
        orb->GetNode()->DestroyAfter(Seconds);
    }
}

bool ShowBank(bool isSoftCurrency, bool openManually, bool showReward, bool closeOnPurchase, Callback<> onPurchaseDone,
              PrevWindow prevWindow) {
    return UIManager::instance->OpenBank(isSoftCurrency, openManually, showReward, closeOnPurchase,
                                         std::move(onPurchaseDone), prevWindow);
}

Vec3 GetGlobalPosition(const RectFrame& target) {
    return target.GetNode()->ToWorld(Vec3(target.Area().Center(), 0));
}

Vec3 GetLocalRelativePosition(const RectFrame& target, const RectFrame& relativeTo) {
    return relativeTo.GetNode()->ToLocal(Vec3(target.Corners().front(), 0));
}

}  // namespace game::UIHelper
