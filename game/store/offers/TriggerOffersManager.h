#pragma once

#include <cstdint>
#include <string_view>

#include "engine/core/Event.h"
#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/core/time/TimeManager.h"
#include "game/interface/overlays/PrevWindow.h"
#include "game/player/state/StoreStates.h"

namespace cfg {
enum class OfferTriggerTypeType;
}

namespace game {

enum class OfferResult;

/// Makes an offer at a moment of need, once the screen has been free for a while. Each offer has a limit and a pause of
/// its own, and all share another pause.
class TriggerOffersManager : public BaseManager<TriggerOffersManager> {
public:
    void Initialize(PlayerState& state) override;

    /// Chooses the first offer for that moment, and returns whether it is going to be shown.
    bool TryShowOffer(cfg::OfferTriggerTypeType type, PrevWindow source);
    void HandleFailedBuyFairTickets();
    void HandleFailedUpgradeHero();
    void HandleFailedUpgradeWorker();
    void HandleFailedUpgradeInventory();
    void HandleFailedBuildSocial();
    void HandleFailedBuyExpansion();
    void HandleExpansionBought();

    // For the window

    void HandleOfferShown(const cfg::TriggerOffer& offer);
    /// Buys the offer that is shown, with the game's own money or through the store.
    OfferResult TryBuyOffer();
    void HandleOfferRejected() { Answer(TriggeredOfferActions::Rejected); }

    bool HasSeen(std::string_view id) const { return FindRecord(id); }
    int GetShowCount(std::string_view id) const;
    /// How long the offer, or any offer, still has to pause, in milliseconds. A pause is over when less than 1 is left.
    int64_t OfferCoolDownLeft(const cfg::TriggerOffer& offer) const;
    int64_t CommonCoolDownLeft() const;

private:
    void HandlePurchaseGivenUp(PrevWindow source);
    void HandleBankDeactivation(bool openedManually, bool purchaseCompleted, BillingType type, PrevWindow openFrom,
                                bool offersExpanded);
    void HandleOfferBought();
    void Answer(TriggeredOfferActions action);
    bool MayShow(const cfg::TriggerOffer& offer) const;
    void WaitForFreeScreen(const cfg::TriggerOffer& offer, PrevWindow source);
    void StopDelay();
    TriggeredOffer* FindRecord(std::string_view id) const;

    TriggerOfferState* _state = nullptr;
    /// True while an offer waits to be shown.
    bool _offerActive = false;
    /// The offer that is shown and not yet answered.
    const cfg::TriggerOffer* _currentOffer = nullptr;
    DelayedAction _delayedOffer;
};

}  // namespace game
