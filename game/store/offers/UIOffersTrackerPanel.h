#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "game/interface/UIBase.h"
#include "game/store/billing/OfferData.h"

namespace game {

class UIOfferIcon;

/// The icons of the server's offers on the heads-up display. Two are seen: one stays, which is the piggy bank's where
/// there is one, and the others take turns beside it.
class UIOffersTrackerPanel : public UIBase {
public:
    /// The offer to which an arrow of an offer's window leads, or null if there is no other. It never leads to the
    /// piggy bank.
    static const OfferData* GetNextOffer(const OfferData& offer, bool forward);

    UIOfferIcon* GetOfferIcon(int offerId) const;

    // Nothing calls this at present.

    const std::vector<Ref<UIOfferIcon>>& OfferIcons() const { return _activeOffers; }

private:
    void Initialize() override;
    /// Adds the icons of new offers. At the start only the offer that ends soonest opens by itself; later each new one
    /// does.
    void Init(bool onStart);
    void AddOfferIcon(const OfferData& offer, bool needDialogue);
    void RemoveOfferItem(int offerId);
    void UpdateOfferIcons();
    void Rotate();

    std::vector<Ref<UIOfferIcon>> _activeOffers;
    /// The icons that take turns. Only the first of them is seen.
    std::vector<Ref<UIOfferIcon>> _dynamicOfferIcons;
    RunningTween _turn;

    BOOST_DESCRIBE_CLASS(UIOffersTrackerPanel, (UIBase), (), (), ())
};

}  // namespace game
