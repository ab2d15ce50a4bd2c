#pragma once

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
    /// Coins or gems.
    static bool IsSoldInBank(const ItemPileState& pile);

    /// Shows this amount. For what the bank doesn't sell it closes at once.
    void SetContent(const ItemPileState& currency);
    /// Shows what is missing of the first of the two that is short, and closes at once if neither is.
    void SetContent(const std::vector<cfg::ItemPile>& fullPrice);

private:
    void Initialize() override;
    void GoToBank();

    Ref<Text> _title, _description, _amount;
    Ref<Image> _currencyImage;
    Ref<UIButton> _toBankButton;
    bool _isSoft = false;

    BOOST_DESCRIBE_CLASS(UiPopupCurrencyPurchase, (UIPopupBase), (), (),
                         (_title, _description, _amount, _currencyImage, _toBankButton))
};

}  // namespace game
