#include "game/production/staff/ProductionPerk.h"

#include <ctime>

#include "engine/core/Random.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/time/TimeUtils.h"
#include "game/core/utils/ParseUtils.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/SpeedupManager.h"
#include "game/people/workers/FarmWorker.h"
#include "game/production/models/FarmFactory.h"

namespace game {
namespace {

using CollectedPiles = std::vector<ProductionPileState>;

/// The whole number that a text spells; 0 for any other text.
int64_t WholeNumberIn(std::string_view text) {
    return engine::NumberIn<int64_t>(text).value_or(0);
}

/// A perk's configured values, by their position. One that is missing or unreadable is 0.
struct PerkParameters {
    const cfg::WorkerPerk& Perk;

    size_t Count() const { return Perk.Parameters.size(); }
    std::string Text(size_t index) const { return index < Count() ? Perk.Parameters[index].Value : ""; }
    int Whole(size_t index) const { return static_cast<int>(WholeNumberIn(Text(index))); }
    float Decimal(size_t index) const { return ParseUtils::InvariantTryParseFloat(Text(index)); }
    bool Flag(size_t index) const { return strcasecmp(Text(index).c_str(), "true") == 0; }
};

/// The list's pile of the item, which is added empty if there is none.
ProductionPileState& PileOf(CollectedPiles& piles, const std::string& itemId) {
    const auto found = std::ranges::find(piles, itemId, &ItemPileState::ItemName);
    return found != piles.end() ? *found : piles.emplace_back(ProductionPileState{{itemId, 0}});
}

/// A perk that does nothing in fields and pastures.
class FactoryOnlyPerk : public ProductionPerk {
    using ProductionPerk::ProductionPerk;

    virtual void FactoryOnlyAssign(FarmFactory& target) = 0;
    virtual void FactoryOnlyFree(FarmFactory& target) = 0;

    void OnAssignWorker(ProductionObjectBase& target, FarmWorker& /*worker*/) final {
        if (auto* factory = dynamic_cast<FarmFactory*>(&target))
            FactoryOnlyAssign(*factory);
    }
    void OnFreeWorker(ProductionObjectBase& target, FarmWorker& /*worker*/) final {
        if (auto* factory = dynamic_cast<FarmFactory*>(&target))
            FactoryOnlyFree(*factory);
    }
};

/// Gives the factory a longer queue. Value: by how many places.
class BonusSlotPerk : public FactoryOnlyPerk {
    using FactoryOnlyPerk::FactoryOnlyPerk;

    void FactoryOnlyAssign(FarmFactory& target) override { target.ChangeTempSlotNumber(BonusSlots()); }
    void FactoryOnlyFree(FarmFactory& target) override { target.ChangeTempSlotNumber(-BonusSlots()); }
    int BonusSlots() const { return PerkParameters{Data()}.Whole(0); }
};

/// Lets products share a place on the factory's table. Values: how high a stack gets; the number of stacks at which the
/// worker stops, or 1.
class StorageStackingPerk : public FactoryOnlyPerk {
    using FactoryOnlyPerk::FactoryOnlyPerk;

    void FactoryOnlyAssign(FarmFactory& target) override {
        target.AddToStorageModifier = {this, [this, &target](const std::string& id) { OnProductionAdd(target, id); }};
    }
    void FactoryOnlyFree(FarmFactory& target) override { target.AddToStorageModifier = {}; }

    void OnProductionAdd(FarmFactory& factory, const std::string& id) const {
        const PerkParameters values{Data()};
        int stacksLeft = values.Count() > 1 ? values.Whole(1) : 1;
        FinishedProductWrapper* chosen = nullptr;
        for (FinishedProductWrapper& place : factory.BuildingState().ProductWrappers) {
            const bool isStack = place.Count > 1;
            if (isStack && --stacksLeft <= 0)
                break;
            if (place.ItemId == id && place.Count < values.Whole(0) && (isStack || !chosen))
                chosen = &place;
        }
        if (chosen)
            ++chosen->Count;
        else
            factory.DefaultProductionAdd(id);
    }
};

/// Adds items to each collection. Values, in threes: the item; a count, or a share of what is collected of it; whether
/// it is a share.
class AdditionalRewardPerk : public ProductionPerk {
    using ProductionPerk::ProductionPerk;

    void OnAssignWorker(ProductionObjectBase& target, FarmWorker& /*worker*/) override {
        target.CollectModifier.Add(this, &AdditionalRewardPerk::CollectOverride);
    }

    void CollectOverride(CollectedPiles& input) {
        const PerkParameters values{Data()};
        for (size_t first = 0; first + 3 <= values.Count(); first += 3) {
            const std::string itemId = values.Text(first);
            const float count = values.Decimal(first + 1);
            const bool fromExisting = values.Flag(first + 2);
            if (fromExisting && std::ranges::count(input, itemId, &ItemPileState::ItemName) == 0)
                continue;
            ProductionPileState& pile = PileOf(input, itemId);
            pile.Count += static_cast<int>(fromExisting ? count * pile.Count : count);
        }
    }
};

/// Now and then brings coins for each kind of item that is collected. Values: the chance; the share of its sale price.
class MoneyBonusPerk : public ProductionPerk {
    using ProductionPerk::ProductionPerk;

    void OnAssignWorker(ProductionObjectBase& target, FarmWorker& /*worker*/) override {
        target.CollectModifier.Add(this, &MoneyBonusPerk::CollectOverride);
    }

    void CollectOverride(CollectedPiles& input) {
        const PerkParameters values{Data()};
        if (!Random::Shared().Chance(values.Decimal(0)))
            return;
        int coins = 0;
        for (const ProductionPileState& pile : input) {
            if (const cfg::Item* item = pile.Item(); item && item->SalePrice >= 1)
                coins += static_cast<int>(std::max(1.0f, values.Decimal(1) * item->SalePrice));
        }
        if (coins > 0)
            PileOf(input, InventoryManager::SoftCurrency().Id).Count += coins;
    }
};

/// Shortens production. Value: the share of the time that it saves.
class BonusEfficiencyPerk : public ProductionPerk {
    using ProductionPerk::ProductionPerk;

    void OnAssignWorker(ProductionObjectBase& /*target*/, FarmWorker& worker) override {
        worker.BonusEfficiency += PerkParameters{Data()}.Decimal(0);
    }
    void OnFreeWorker(ProductionObjectBase& /*target*/, FarmWorker& worker) override {
        worker.BonusEfficiency -= PerkParameters{Data()}.Decimal(0);
    }
};

/// Makes the first speed-ups of each day free. Value: how many. The perk saves how many were made on the day of the
/// last one, and that one's time in seconds since 1970.
class FreeSpeedupPerk : public ProductionPerk {
    using ProductionPerk::ProductionPerk;

    void OnAssignWorker(ProductionObjectBase& target, FarmWorker& /*worker*/) override {
        target.SpeedupPriceModifier.Add(this, &FreeSpeedupPerk::SpeedUpPriceOverride);
        target.AfterSpeedupModifier.Add(this, &FreeSpeedupPerk::OnSpeedUp);
    }

    void SpeedUpPriceOverride(int& price) {
        if (TodayTimes() < std::max(1, PerkParameters{Data()}.Whole(0)))
            price = 0;
    }

    void OnSpeedUp() {
        if (!SpeedupManager::instance->AllFree)
            State.Parameters = {std::to_string(TodayTimes() + 1), std::to_string(TimeUtils::CurrentUnixTimeSeconds())};
    }

    int64_t TodayTimes() const {
        const std::vector<std::string>& saved = State.Parameters;
        const bool wasToday =
            saved.size() >= 2 && LocalDay(WholeNumberIn(saved[1])) == LocalDay(TimeUtils::CurrentUnixTimeSeconds());
        return wasToday ? WholeNumberIn(saved[0]) : 0;
    }

    static std::pair<int, int> LocalDay(std::time_t time) {
        std::tm local{};
        localtime_r(&time, &local);
        return {local.tm_year, local.tm_yday};
    }
};

}  // namespace

const cfg::WorkerPerk& ProductionPerk::Data() const {
    return DB::instance->GameData.GetWorkerPerk(State.Id);
}

void ProductionPerk::OnFreeWorker(ProductionObjectBase& target, FarmWorker& /*worker*/) {
    target.CollectModifier.RemoveAll(this);
    target.SpeedupPriceModifier.RemoveAll(this);
    target.AfterSpeedupModifier.RemoveAll(this);
}

Own<ProductionPerk> ProductionPerkGetter::GetPerkAction(PerkState& perkState) {
    using enum cfg::WorkerPerkType;
    switch (DB::instance->GameData.GetWorkerPerk(perkState.Id).Type) {
        case BonusSlot: return Make<BonusSlotPerk>(perkState);
        case StorageStacking: return Make<StorageStackingPerk>(perkState);
        case AdditionalReward: return Make<AdditionalRewardPerk>(perkState);
        case MoneyBonus: return Make<MoneyBonusPerk>(perkState);
        case BonusEfficiency: return Make<BonusEfficiencyPerk>(perkState);
        case FreeSpeedup: return Make<FreeSpeedupPerk>(perkState);
        default: throw std::invalid_argument("Couldn't create perk object, wrong perk type");
    }
}

}  // namespace game
