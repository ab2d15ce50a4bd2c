#pragma once

#include <vector>

namespace cfg {
struct Billing;
}

namespace game {

/// The products that the bank shows, by the size of their cards.
struct BankLayout {
    std::vector<const cfg::Billing*> Big, Small;

    /// Takes products until the slots are used up, but at least one. A big card takes two slots.
    static BankLayout Fit(const std::vector<const cfg::Billing*>& products, int slots);
};

}  // namespace game
