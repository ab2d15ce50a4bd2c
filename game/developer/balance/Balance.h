#pragma once

#include <set>
#include <span>
#include <string>
#include <vector>

#include "game/configuration/documents/Store.h"
#include "game/developer/balance/Progression.h"

namespace game {

/// Judges the economy by its documents, for `hollowbeck --balance` and `--check`. The configuration must outlive it,
/// and be the one that the game has loaded: it draws workers as the game does.
class Balance {
public:
    explicit Balance(const DB& configuration);

    /// For each level what is new, how long it takes and what it gains, and then what comes on which day.
    std::string Report() const;

    /// A line for each level and each two days without something new, each worker, good or help that can't be had, each
    /// order that can't be filled, and each pay that is out of all proportion.
    std::vector<std::string> Faults() const;

private:
    using Lines = std::vector<std::string>;
    using Items = std::set<const cfg::Item*>;

    /// In coins, where that isn't certain.
    struct Worth {
        double Least = 0, Most = 0;

        Worth& operator+=(const Worth& other) {
            Least += other.Least;
            Most += other.Most;
            return *this;
        }
    };

    /// Goods that somebody takes, and what the order board pays for them.
    struct Load {
        std::string Goods;
        double OnBoard = 0;

        void Add(const cfg::Item& item, int count, int coins);
    };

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

    std::string ReportLevel(int level) const;
    std::string ReportDays() const;

    void CheckLevel(int level, Lines& faults) const;
    void CheckGoods(Lines& faults) const;
    void CheckRequests(Lines& faults) const;
    void CheckBoard(int level, Lines& faults) const;
    void CheckGeneratedOrder(const cfg::Order& order, int level, Lines& faults) const;
    void CheckDays(Lines& faults) const;

    // BalancePromises.cpp
    void CheckTrades(Lines& faults) const;
    void CheckBuyers(Lines& faults) const;
    void CheckOffers(Lines& faults) const;
    /// What the player may lack at the moment of an offer. One of the sets is enough.
    std::vector<Items> LackedAt(cfg::OfferTriggerTypeType moment) const;

    // BalancePay.cpp
    void CheckStoragePay(Lines& faults) const;
    void CheckTruckPay(Lines& faults) const;
    void CheckJobsPay(Lines& faults) const;
    bool CheckJobPay(const cfg::HeroTaskOrder& job, const Load& load, Worth pay, Lines& faults) const;
    void CheckErrandsPay(Lines& faults) const;
    /// Whether the pay is in proportion; otherwise it is among the faults.
    bool CheckPay(std::string_view payer, const Load& load, Worth pay, Worth usual, Lines& faults) const;
    Worth WorthOf(const cfg::Item& item, double count) const;
    Worth WorthOf(std::span<const cfg::ItemPile> piles) const;
    /// The least that a house's job is worth at that level.
    int JobWorth(int level) const;

    const DB& _configuration;
    const GameData& _data;
    Progression _progression;
};

}  // namespace game
