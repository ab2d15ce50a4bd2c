#pragma once

#include <functional>
#include <vector>

#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/overlays/UIPopupBase.h"
#include "game/player/ItemPileState.h"

namespace game {

/// Says how many coins or gems are missing, and leads to the bank.
class UiPopupCurrencyPurchase : public UIPopupBase {
public:
    static bool IsSoft(const ItemPileState& pile);
    /// Whether the pile is of coins or gems.
    static bool IsSoldInBank(const ItemPileState& pile);

    /// Says that there is too little of a currency, with this amount. The popup closes at once for an item that the
    /// bank doesn't sell.
    void SetContent(const ItemPileState& currency);
    /// Says how many coins, or else gems, are missing of a price. The popup closes at once if neither is short.
    void SetContent(const std::vector<cfg::ItemPile>& fullPrice);
    /// How much is missing by now, for a price that changes. If set after `SetContent`, the popup follows it, and
    /// closes as soon as nothing is missing.
    std::function<int()> StillMissing;

private:
    void Initialize() override;
    void PerSecondUpdate(float deltaTime) override;
    void GoToBank();

    Ref<Text> _title, _description, _amount;
    Ref<Image> _currencyImage;
    Ref<UIButton> _toBankButton;
    bool _isSoft = false;

    BOOST_DESCRIBE_CLASS(UiPopupCurrencyPurchase, (UIPopupBase), (), (),
                         (_title, _description, _amount, _currencyImage, _toBankButton))
};

}  // namespace game
