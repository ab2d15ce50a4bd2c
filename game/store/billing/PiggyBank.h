#pragma once

#include "game/store/billing/OfferData.h"

namespace game {

/// An offer of the server that fills with gems while the player works, and is sold for what it holds then.
class PiggyBank : public Object {
public:
    /// `offers` are the offers that the server has last sent.
    PiggyBank(BillingState& state, std::vector<OfferData>& offers);

    int Accumulated() const { return _state.Accumulated; }
    /// The server's terms: how much the bank holds, and from when on it can be bought. Null until the server first
    /// offers one.
    const std::optional<PiggyBankData>& CurrentData() const { return _state.PiggyData; }
    bool IsFull() const { return _state.PiggyData && _state.Accumulated == _state.PiggyData->Max; }
    bool HasMinimum() const { return _state.PiggyData && _state.Accumulated >= _state.PiggyData->MinToBuy; }
    /// The product that sells the bank as it is. A full bank is another product than one that isn't full.
    std::string CurrentProductId() const;

    /// Must be called for each piggy offer that is loaded. True if the offer begins a new period, with an empty bank.
    bool TryInitializePiggyOffer(OfferData& offer, const PiggyBankData& data);
    void UpdateAccumulated(int delta);
    /// Begins to buy the gems in the bank.
    OfferResult TryBuyPiggyBank(const OfferData& offer);
    /// Takes the gems out that were sold. Those that have come in since the purchase began stay.
    void HandleOfferBuy(int offerId, const std::vector<ItemPileState>& goods);

    // Only tests call this at present.

    /// The offer that sells the piggy bank in the present period. Null if it isn't loaded.
    const OfferData* CurrentPiggyOffer() const { return FindOffer(); }

private:
    OfferData* FindOffer() const;

    PiggyBankState& _state;
    std::vector<OfferState>& _offerStates;
    std::vector<OfferData>& _offers;
};

}  // namespace game
