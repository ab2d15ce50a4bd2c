#include "game/store/bank/BankLayout.h"

#include "game/configuration/documents/Store.h"

namespace game {

BankLayout BankLayout::Fit(const std::vector<const cfg::Billing*>& products, int slots) {
    BankLayout layout;
    for (const cfg::Billing* product : products) {
        const bool isBig = product->Pack || product->BluePack;
        (isBig ? layout.Big : layout.Small).push_back(product);
        slots -= isBig ? 2 : 1;
        if (slots < 1)
            break;
    }
    return layout;
}

}  // namespace game
