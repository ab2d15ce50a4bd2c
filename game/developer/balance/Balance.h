#pragma once

#include <span>
#include <string>
#include <vector>

#include "game/developer/balance/Progression.h"

namespace game {

/// Judges the economy by its documents, for `hollowbeck --balance`. The configuration must outlive it.
class Balance {
public:
    explicit Balance(const DB& configuration);

    /// For each level: what is new, how long it takes and what it gains.
    std::string Report() const;

    /// A line for each level without something new, each good that can't be made or isn't worth making, and each
    /// order that can't be filled.
    std::vector<std::string> Faults() const;

private:
    using Lines = std::vector<std::string>;

    struct Town {
        int Workplaces = 0;
        int Beds = 0;
        int PlacesTaken = 0;  ///< by houses
        int Places = 0;
    };

    Town TownAt(int level) const;
    /// The shop cards that offer a further copy from this level on.
    std::vector<const cfg::ShopItem*> NewInShop(int level) const;
    int OrderCoins(const cfg::Item& item) const;
    /// What an order pays for the good, less what it would pay for the ingredients.
    int Gain(const Good& good) const;
    int AskedFromLevel(const cfg::Item& item, std::string_view condition) const;
    /// The experience that the board's orders aim at.
    float OrderSize(int level) const;

    std::string ReportLevel(int level) const;

    void CheckLevel(int level, Lines& faults) const;
    void CheckGoods(Lines& faults) const;
    void CheckRequests(Lines& faults) const;
    void CheckBoard(int level, Lines& faults) const;
    void CheckGeneratedOrder(const cfg::Order& order, int level, Lines& faults) const;

    const GameData& _data;
    Progression _progression;
};

}  // namespace game
