#include "game/store/offers/OfferPanel.h"

#include <algorithm>

#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "game/configuration/AssetLoads.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/Evolution.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Buildings.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/texts/GroupDigits.h"
#include "game/core/time/TimeManager.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/interface/ShowCopies.h"
#include "game/network/NetworkEngine.h"
#include "game/people/cards/UIWorkerHireInfo.h"
#include "game/player/state/WorkerStates.h"
#include "game/production/ProductionManager.h"
#include "game/store/BillingManager.h"

namespace game {
namespace {

/// More than these shrink to fit their well.
constexpr float CellsAtFullSize = 4;

bool IsMoney(const ItemPileState& pile) {
    return pile.Type == ItemPileType::Items && IsCurrency(DB::instance->GameData.FindItem(pile.ItemName));
}

/// Money first, then goods, heroes and buildings.
std::vector<ItemPileState> OrderDrop(std::vector<ItemPileState> drop) {
    std::erase_if(drop, [](const ItemPileState& pile) { return pile.Count < 1; });
    std::ranges::stable_sort(drop, {}, [](const ItemPileState& pile) { return std::pair(!IsMoney(pile), pile.Type); });
    return drop;
}

}  // namespace

COMPONENT(OfferShowcase)
COMPONENT(UIWindowOfferPanelBase)

bool OfferShowcase::TryPresent(const ItemPileState& pile) {
    const GameData& data = DB::instance->GameData;
    if (const cfg::Hero* hero = data.FindHero(pile.ItemName); hero && pile.Type == ItemPileType::Heroes) {
        Describe(GameDataItemWrapper::Of(*hero), hero->Description);
        _icon->SetPicture(GetHeroCardPortraitPath(*hero, false));
        return true;
    }
    const cfg::SceneObject* object = data.FindSceneObject(pile.ItemName);
    // It has no place for a count, so several of a kind stay in a cell.
    if (!object || pile.Type != ItemPileType::SceneObjects || pile.Count != 1)
        return false;
    const cfg::SceneObject& finished = GetEndChildResult(*object);
    Describe(GameDataItemWrapper::Of(finished), "Offers_building");
    ShowBenefits(finished);
    return true;
}

void OfferShowcase::Present(const WorkerOfferStats& worker, UITextPopup& tooltip) {
    _thing->SetActive(false);
    _workerCard->SetActive(true);
    _workerInfo->SetContent(*BillingManager::GetWorkerFromStats(worker), WorkerIconClicks::ExplainedIn(tooltip));
    _kind->SetTerm("Offers_worker");
    Show(true);
}

void OfferShowcase::Describe(const GameDataItemWrapper& thing, std::string_view kindTerm) {
    _thing->SetActive(true);
    _workerCard->SetActive(false);
    _icon->SetPicture(thing.IconPath);
    _name->SetTerm(thing.NameLocale);
    _kind->SetTerm(kindTerm);
    _communalCaptionObject->SetActive(false);
    for (UIResourceItem* cell : _benefits)
        cell->Show(false);
    Show(true);
}

void OfferShowcase::ShowBenefits(const cfg::SceneObject& object) {
    size_t used = 0;
    const auto add = [&](const GameDataItemWrapper& benefit, std::string_view caption) {
        if (used == _benefits.size())
            return;
        UIResourceItem& cell = *_benefits[used++];
        cell.Show(true);
        cell.SetContent(benefit);
        cell.SetText(caption);
    };
    if (const int rating = RewardManager::GetCityRating(object); rating > 0)
        add(GameDataItemWrapper::Of(InventoryManager::instance->CityRating(), rating), fmt::format("+{}", rating));
    if (const auto& pasture = object.PastureData)
        add(GameDataItemWrapper::OfAnimal(pasture->AnimalId, pasture->AnimalName, pasture->AnimalDescription), "");
    for (const cfg::Recipe* recipe : ProductionManager::RecipesOf(object))
        add(GameDataItemWrapper::Of(*recipe->Result, 1), "");
    if (object.CommunalData) {
        _communalCaptionObject->SetActive(true);
        _communalCount->SetText(fmt::format("+{}", object.CommunalData->CommunalCapacity));
    }
}

void UIWindowOfferPanelBase::Initialize() {
    UIBase::Initialize();
    _defaultBanner = _bannerImage->Picture();
}

void UIWindowOfferPanelBase::CollectParts(std::vector<Object*>& parts) {
    UIBase::CollectParts(parts);
    if (_whileShown)
        parts.push_back(_whileShown.Get());
}

void UIWindowOfferPanelBase::SetContent(const OfferData& offer, UITextPopup& tooltip) {
    _whileShown.Reset();
    _description->SetTerm(offer.Description);
    SetPrice(offer);
    SetReward(offer, tooltip);
    ListenToCells();
    SetBanner(offer);
    SetTimer(offer);
}

void UIWindowOfferPanelBase::SetPrice(const OfferData& offer) {
    const std::string oldPrice = BillingManager::instance->GetPriceString(offer.OldOfferProductId);
    _priceText->SetText(BillingManager::instance->GetPriceString(offer.ProductId));
    _priceOldText->SetText(oldPrice);
    _priceOldText->GetNode()->SetActive(!oldPrice.empty());
    _localPrice->GetNode()->SetActive(false);
    _pernectObject->SetActive(!oldPrice.empty() && offer.SalePercents > 0);
    _percentOfferText->SetTerm("Unit_percent", {fmt::format("-{}", offer.SalePercents)});
}

void UIWindowOfferPanelBase::SetLocalPrice(const cfg::ItemPile& price) {
    _localPrice->GetNode()->SetActive(true);
    _localPrice->SetPicture(GetIconPath(*price.Item));
    _priceText->SetText(GroupDigits(price.Count));
    _priceOldText->GetNode()->SetActive(false);
}

void UIWindowOfferPanelBase::SetReward(const OfferData& offer, UITextPopup& tooltip) {
    if (_showcase)
        _showcase->Show(false);
    if (_showcase && offer.WorkerReward)
        _showcase->Present(*offer.WorkerReward, tooltip);

    std::vector<std::pair<GameDataItemWrapper, std::string_view>> goods;
    for (const ItemPileState& pile : OrderDrop(offer.Drops)) {
        if (!_showcase || _showcase->IsVisible() || !_showcase->TryPresent(pile))
            goods.emplace_back(GameDataItemWrapper::Of(pile), IsMoney(pile) ? "" : "x");
    }
    if (!_showcase && offer.WorkerReward)
        goods.emplace_back(GameDataItemWrapper::Of(*DB::instance->GameData.FindWorker(offer.WorkerReward->VisualId)),
                           "x");

    const size_t large = _mainItem && !goods.empty() ? 1 : 0;
    std::vector<UIResourceItem*> cells = ShowCopies(*_itemView, *_rewardsRow, goods.size() - large);
    _rewardsGroup->SetActive(!cells.empty());
    _rewardsRow->SetLocalScale(Vec3(CellsAtFullSize / std::max<float>(CellsAtFullSize, cells.size())));
    if (large)
        cells.insert(cells.begin(), _mainItem);
    for (size_t i = 0; i < cells.size(); ++i)
        cells[i]->SetContent(goods[i].first, goods[i].second);
}

void UIWindowOfferPanelBase::ListenToCells() {
    for (UIResourceItem* cell : GetNode()->GetAllBelow<UIResourceItem>(Search::All))
        cell->OnDragStart.Add(OwnerIn(_whileShown), [this, cell] { OnItemClick.Raise(cell); });
}

void UIWindowOfferPanelBase::SetBanner(const OfferData& offer) {
    _bannerImage->SetPicture(_defaultBanner);
    if (!offer.Image.empty()) {
        NetworkEngine::GetTexture(OwnerIn(_whileShown), offer.Image, [this](Asset<Texture> picture) {
            if (picture)
                _bannerImage->SetTexture(picture);
        });
    }

    if (_currentAnimatedObject)
        _currentAnimatedObject->Destroy();
    if (const cfg::Billing* product = BillingManager::GetProductData(offer.ProductId)) {
        GetInappAnimatedObject(*product, OwnerIn(_whileShown), [this](Asset<Template> animation) {
            if (animation)
                _currentAnimatedObject = animation->Instantiate(_animatedObjectParent);
        });
    }
}

void UIWindowOfferPanelBase::SetTimer(const OfferData& offer) {
    _timer->SetActive(offer.SecondsLeft() > 0);
    const auto update = [this, offer] { _timerCaption->SetText(TimeUtils::GetTimeCaption(offer.SecondsLeft())); };
    TimeManager::instance->RepeatCall(OwnerIn(_whileShown), 0.8f, update);
    update();
}

}  // namespace game
