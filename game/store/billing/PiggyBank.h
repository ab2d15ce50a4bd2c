#pragma once

#include "game/store/billing/OfferData.h"

namespace game {

/// An offer of the server that fills with gems while the player works, and is sold for what it holds then.
class PiggyBank : public Object {
public:
    /// The offers are the loaded ones.
    PiggyBank(BillingState& state, std::vector<OfferData>& offers);

    int Accumulated() const { return _state.Accumulated; }
    /// None until the server has first offered a piggy bank.
    const std::optional<PiggyBankData>& CurrentData() const { return _state.PiggyData; }
    /// That of the present period, if it is loaded.
    const OfferData* CurrentPiggyOffer() const { return FindOffer(); }
    bool IsFull() const { return _state.PiggyData && _state.Accumulated == _state.PiggyData->Max; }
    bool HasMinimum() const { return _state.PiggyData && _state.Accumulated >= _state.PiggyData->MinToBuy; }
    /// A full one has a product of its own.
    std::string CurrentProductId() const;

    /// For each piggy offer that is loaded. True where it begins a new period, with an empty bank.
    bool TryInitializePiggyOffer(OfferData& offer, const PiggyBankData& data);
    void UpdateAccumulated(int delta);
    /// Begins to buy what it holds.
    OfferResult TryBuyPiggyBank(const OfferData& offer);
    /// Takes out what was sold. What came in since the purchase began stays.
    void HandleOfferBuy(int offerId, const std::vector<ItemPileState>& goods);

private:
    OfferData* FindOffer() const;

    PiggyBankState& _state;
    std::vector<OfferState>& _offerStates;
    std::vector<OfferData>& _offers;
};

}  // namespace game
