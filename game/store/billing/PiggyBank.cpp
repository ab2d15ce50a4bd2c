#include "game/store/billing/PiggyBank.h"

#include <algorithm>

#include "game/configuration/DB.h"
#include "game/configuration/documents/Store.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/network/NetworkEngine.h"
#include "game/store/BillingManager.h"

namespace game {

PiggyBank::PiggyBank(BillingState& state, std::vector<OfferData>& offers)
    : _state(state.PiggyBankState), _offerStates(state.OffersStates), _offers(offers) {
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnRequestCompleted.Add(this, [this] { UpdateAccumulated(DB::PiggyBankSettings().BoardAccumulation); });
    hub.OnSalesTruckSent.Add(this, [this] { UpdateAccumulated(DB::PiggyBankSettings().TruckAccumulation); });
    hub.OnHeroTaskRewarded.Add(this, [this] { UpdateAccumulated(DB::PiggyBankSettings().TaskAccumulation); });
}

OfferData* PiggyBank::FindOffer() const {
    const auto offer = std::ranges::find(_offers, _state.OfferId, &OfferData::OfferId);
    return offer != _offers.end() && _state.LastCompletion >= offer->EndTime ? &*offer : nullptr;
}

std::string PiggyBank::CurrentProductId() const {
    if (_state.PiggyData && !IsFull() && !_state.PiggyData->MinProductId.empty())
        return _state.PiggyData->MinProductId;
    return FindOffer() ? FindOffer()->ProductId : "";
}

bool PiggyBank::TryInitializePiggyOffer(OfferData& offer, const PiggyBankData& data) {
    const bool isNewPeriod = _state.LastCompletion < TimeUtils::ServerDateTime();
    if (isNewPeriod) {
        _state = {.OfferId = offer.OfferId};
        const auto known = std::ranges::find(_offerStates, offer.OfferId, &OfferState::OfferId);
        if (known != _offerStates.end())
            known->Type = OfferStateType::Initial;
    }
    if (offer.OfferId == _state.OfferId) {
        _state.PiggyData = data;
        _state.LastCompletion = offer.EndTime;
        UpdateAccumulated(0);
    }
    return isNewPeriod;
}

void PiggyBank::UpdateAccumulated(int delta) {
    if (!_state.PiggyData)
        return;
    _state.Accumulated = std::max(0, std::min(_state.Accumulated + delta, _state.PiggyData->Max));
    if (OfferData* offer = FindOffer()) {
        const ItemPileState gems{InventoryManager::HardCurrency().Id};
        ItemPileUtils::AddRewardToPileList(offer->Drops, gems).Count = _state.Accumulated;
    }
    EventAggregator::instance->HandlePiggyBankIncome();
}

OfferResult PiggyBank::TryBuyPiggyBank(const OfferData& offer) {
    if (!HasMinimum())
        return OfferResult::NotForSale;
    if (!NetworkEngine::IsConnectedToInternet())
        return OfferResult::Offline;
    BillingManager::instance->BuyProduct(CurrentProductId(), PurchaseSource::Offer, offer.ExclusiveId, offer.OfferId);
    return OfferResult::SentToStore;
}

void PiggyBank::HandleOfferBuy(int offerId, const std::vector<ItemPileState>& goods) {
    const auto gems = std::ranges::find(goods, InventoryManager::HardCurrency().Id, &ItemPileState::ItemName);
    if (offerId != BillingManager::NoneOfferId && offerId == _state.OfferId && gems != goods.end())
        UpdateAccumulated(-gems->Count);
}

}  // namespace game
