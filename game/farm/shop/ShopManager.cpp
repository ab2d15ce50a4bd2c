#include "game/farm/shop/ShopManager.h"

#include "game/analytics/AnalyticsManager.h"
#include "game/configuration/DB.h"
#include "game/configuration/Evolution.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/core/CheatManager.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/spending/UIWindowResourceSpendBase.h"
#include "game/farm/BuildingsManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/hints/BuildingHints.h"
#include "game/farm/scene/ObjectCounts.h"
#include "game/farm/shop/ShopOffer.h"
#include "game/farm/shop/UIWindowShop2.h"
#include "game/interface/UIManager.h"
#include "game/interface/finding/FindManager.h"
#include "game/player/PlayerState.h"

namespace game {
namespace {

/// What will give the town more of something: a building that is on its way, else one to buy.
struct Remedy {
    Remedy(cfg::SceneObjectType type, ShopPage page)
        : Site(ObjectCounts::IsConstructionSpotExist(type, nullptr, false)),
          Good(ShopManager::GetObjectToBuy(page, false, false)),
          Page(page) {}

    void Show() const {
        if (Site)
            ShopManager::ShowItem(*Site);
        else if (Good)
            ShopManager::ShowItem(*Good);
        else
            ShopManager::OpenShopOnPage(Page);  // its cards say at which level the next one comes
    }

    void OfferIn(NeededBuildingHint* hint) const {
        if (hint && (Site || Good))
            hint->SetContent(Site ? *Site : *Good->PreviewSceneObject, {hint, [*this] { Show(); }});
        else if (hint)
            hint->SetDefaultContent();
    }

    const cfg::SceneObject* Site;
    const cfg::ShopItem* Good;
    ShopPage Page;
};

}  // namespace

void ShopManager::Initialize(PlayerState& state) {
    _state = &state.ShopState;
    _leaderboards = &state.LeaderboardState;
    EventAggregator::instance->OnFrameTick.Add(this, [this] { CompleteRequestWhenDue(); });
    UIWindowResourceSpendBase::ShowRatingHint = ShowRatingHint;
}

bool ShopManager::AreSightsOpen() const {
    return _leaderboards->Activated;
}

// Buying

const cfg::ItemPile* ShopManager::GetCurrentPrice(const cfg::ShopItem& shopItem) {
    if (shopItem.Price.empty())
        return nullptr;
    const size_t built = shopItem.SceneObject ? ObjectCounts::CountWithEvolve(*shopItem.SceneObject, false) : 0;
    return &shopItem.Price[std::min(built, shopItem.Price.size() - 1)];
}

bool ShopManager::IsEnoughMoney(const cfg::ShopItem& shopItem) {
    const cfg::ItemPile* price = GetCurrentPrice(shopItem);
    return price && InventoryManager::instance->CanTake(*price);
}

ActivateResult ShopManager::BuyBuilding(const cfg::ShopItem& shopData) {
    const cfg::SceneObject& sold = *shopData.SceneObject;
    const ActivateResult result =
        BuildingsManager::instance->TryActivateSceneObject(sold, shopData.PreviewSceneObject.Id, Sources::FromShop,
                                                           GetPriorityZone(shopData.Category->CategoryType), &shopData);
    if (result == ActivateResult::RequirementNotMet)
        EventAggregator::instance->HandleNotEnoughCityRating("Building_Start",
                                                             sold.EvolutionObject ? sold.EvolutionObject.Id : sold.Id,
                                                             ShopOffer(shopData).RatingRequired);
    return result;
}

void ShopManager::DebugBuyBuilding(const cfg::ShopItem& shopData) {
    if (auto* shop = UIManager::instance->GetTop<UIWindowShop2>())
        shop->CloseFromCard();
    SceneManager::instance->Edit().CreatePreviewSceneObject(
        shopData.SceneObject.Id, shopData.PreviewSceneObject.Id, {}, true, Vec3(0),
        GetPriorityZone(shopData.Category->CategoryType), Sources::FromShop);
}

bool ShopManager::TryBuy(const cfg::ShopItem& shopItem) {
    const cfg::ItemPile* price = GetCurrentPrice(shopItem);
    if (!price || !InventoryManager::instance->Take(*price))
        return false;
    AnalyticsManager::instance->SpendCurrency(price->Item.Id, CurrencySource::BuyBuilding, shopItem.SceneObject.Id,
                                              price->Count);
    EventAggregator::instance->HandleShopItemBuy(&shopItem);
    return true;
}

cfg::SceneZone ShopManager::GetPriorityZone(cfg::ShopCatergoryCategoryType type) {
    using enum cfg::ShopCatergoryCategoryType;
    if (type == Devices || type == Animals)
        return cfg::SceneZone::Farm;
    return type == SpecialBuildings || type > Communal ? cfg::SceneZone::None : cfg::SceneZone::City;
}

// Suggestions

const cfg::ShopItem* ShopManager::GetObjectToBuy(ShopPage category, bool first, bool byCost) {
    const auto isPayable = [](const cfg::ItemPile& price) { return InventoryManager::instance->CanTake(price); };
    std::vector<ShopOffer> candidates;
    for (const ShopOffer& offer : OffersOf(DB::GetShopData(category))) {
        if (offer.Good->PreviewSceneObject && offer.Levels && offer.Built < offer.Levels->Current.Count &&
            (!byCost || std::ranges::all_of(offer.Good->Price, isPayable)))
            candidates.push_back(offer);
    }
    if (candidates.empty())
        return nullptr;
    const auto rank = [](const ShopOffer& offer) {
        return std::pair(offer.Building->LevelRequirements.size(), offer.FirstPrice());
    };
    return first ? candidates.front().Good : std::ranges::min(candidates, {}, rank).Good;
}

const cfg::ShopItem* ShopManager::GetShopItemForRating(bool byCost) {
    for (const ShopPage page : {ShopPage::Communal, ShopPage::Houses, ShopPage::SpecialBuildings}) {
        if (const cfg::ShopItem* good = GetObjectToBuy(page, false, byCost))
            return good;
    }
    return nullptr;
}

const cfg::SceneObject* ShopManager::GetConstructionForRating() {
    using enum cfg::SceneObjectType;
    for (const cfg::SceneObjectType type : {Communal, House, Decor}) {
        if (const auto* site = ObjectCounts::IsConstructionSpotExist(type, &InventoryManager::CityRating(), false))
            return site;
    }
    return nullptr;
}

// Leading the player there

ShopPage ShopManager::GetPageToOpen(std::string_view id) {
    using enum ShopPage;
    const auto sellsIt = [&](const cfg::ShopItem* good) {
        return good->SceneObject && HasInEvolution(*good->SceneObject, id);
    };
    for (const ShopPage page : {Devices, Animals, Later, SpecialBuildings, Houses, Recreations, Communal}) {
        if (std::ranges::any_of(DB::GetShopData(page), sellsIt))
            return page;
    }
    return Later;
}

void ShopManager::OpenShopOnPage(ShopPage pageToOpen, std::string_view card, PrevWindow source) {
    UIManager& interface = *UIManager::instance;
    const Ref<UIWindowShop2> shop = interface.IsTopWindow<UIWindowShop2>()
                                        ? Ref(interface.GetTop<UIWindowShop2>())
                                        : interface.EnqueueWindow<UIWindowShop2>(source);
    if (shop)
        shop->OpenCategory(pageToOpen, std::string(card));
}

void ShopManager::ShowItem(const cfg::SceneObject& target) {
    UIManager::instance->DeactivateAllTop(false);
    FindManager::instance->FindTarget(cfg::FindTarget::Device, target.Id);
}

void ShopManager::ShowItem(const cfg::ShopItem& target) {
    FindManager::instance->FindTarget(cfg::FindTarget::InShop, target.PreviewSceneObject.Id);
}

void ShopManager::ShowHouseToBuy(PrevWindow source) {
    if (const cfg::ShopItem* house = GetObjectToBuy(ShopPage::Houses, true, false))
        ShowItem(*house);
    else
        OpenShopOnPage(ShopPage::Houses, {}, source);
}

HousesNeeded ShopManager::NeedHouses(int count) {
    return {.Count = count,
            .Built = ObjectCounts::GetCompletedHousesCount,
            .Find = {instance, [] { ShowHouseToBuy(PrevWindow::ResourceSpend); }}};
}

void ShopManager::ShowCommunalToBuy() {
    if (const cfg::ShopItem* good = GetObjectToBuy(ShopPage::Communal, false, false))
        ShowItem(*good);
}

void ShopManager::ShowHouseHint() {
    Remedy(cfg::SceneObjectType::House, ShopPage::Houses)
        .OfferIn(UIManager::instance->ActivatePopup<UIWindowHouseHint>());
}

void ShopManager::ShowCommunalHint() {
    Remedy(cfg::SceneObjectType::Communal, ShopPage::Communal)
        .OfferIn(UIManager::instance->ActivatePopup<UIWindowCommunalHint>());
}

void ShopManager::ShowRatingHint() {
    UIManager::instance->ActivatePopup<UIWindowRatingHint>();
}

void ShopManager::FollowRatingHint() {
    if (const cfg::SceneObject* site = GetConstructionForRating())
        return ShowItem(*site);
    if (!UIManager::instance->IsTopWindow<UIWindowShop2>())
        UIManager::instance->DeactivateAllTop(false);
    for (const bool byCost : {true, false}) {
        if (const cfg::ShopItem* good = GetShopItemForRating(byCost))
            return ShowItem(*good);
    }
    OpenShopOnPage(ShopPage::Communal);
}

void ShopManager::ShowInviteHouseHint() {
    UIManager::instance->DeactivateTop();
    Remedy(cfg::SceneObjectType::House, ShopPage::Houses).Show();
}

// The timed request

float ShopManager::ShopTimer() {
    return CheatManager::ShopTimeDecreased ? CheatManager::TestShopTime : DefaultShopTimer;
}

bool ShopManager::IsRequestInProgress() const {
    return _state->RequestInProgress;
}

bool ShopManager::IsRequestReady() const {
    return _state->RequestIsReady;
}

void ShopManager::CompleteRequestWhenDue() {
    if (!_state->RequestInProgress || !_state->Timer.IsDone(ShopTimer()))
        return;
    _state->Timer.SetElapsedSeconds(ShopTimer());
    _state->RequestInProgress = false;
    _state->RequestIsReady = true;
    EventAggregator::instance->HandleShopRequestCompleted();
}

}  // namespace game
