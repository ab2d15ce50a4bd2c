// Production and the storage. Harvests are too many for an event each, and are summed.

#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/time/TimeManager.h"
#include "game/economy/InventoryManager.h"
#include "game/farm/SceneManager.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/people/workers/FarmWorker.h"
#include "game/production/ProductionManager.h"
#include "game/production/factory/UIWindowMix.h"
#include "game/production/models/FarmFactory.h"
#include "game/production/models/FarmField.h"
#include "game/production/models/FarmPasture.h"
#include "game/production/models/ItemProductionInfo.h"
#include "game/reports/analytics/Reporting.h"

namespace game::Reports {
namespace {

constexpr float SendEventDelay = 30;

/// How often each item has come, in the order of their first coming.
class Tally {
public:
    bool IsEmpty() const { return _counts.empty(); }
    int Kinds() const { return SizeOf(_counts); }

    void Count(const std::string& itemId) {
        const auto known = std::ranges::find(_counts, itemId, &ItemPileState::ItemName);
        ++(known == _counts.end() ? _counts.emplace_back(itemId, 0) : *known).Count;
    }
    /// Hands the tally out, which is empty afterwards.
    Report& MoveInto(Report& report) {
        for (const ItemPileState& pile : std::exchange(_counts, {}))
            report.Add({{pile.ItemName, std::to_string(pile.Count)}});
        return report;
    }

private:
    std::vector<ItemPileState> _counts;
};

/// A tally that is sent half a minute after its first item.
class Summary : public std::enable_shared_from_this<Summary> {
public:
    /// `finish` adds the totals, and sends.
    Summary(const Object* group, std::function<void(Report&)> finish) : _group(group), _finish(std::move(finish)) {}

    void Count(const std::string& itemId) {
        if (_tally.IsEmpty())
            TimeManager::instance->DelayedCall(_group, SendEventDelay, [self = shared_from_this()] { self->Flush(); });
        _tally.Count(itemId);
    }
    void Flush() {
        if (Report report; !_tally.IsEmpty())
            _finish(_tally.MoveInto(report));
    }

private:
    const Object* _group;
    std::function<void(Report&)> _finish;
    Tally _tally;
};

template <class Building>
int SumOver(auto count) {
    int sum = 0;
    for (const Building* building : SceneManager::instance->GetObjectsByType<Building>())
        sum += std::invoke(count, *building);
    return sum;
}

int One(const SceneObjectBase& /*building*/) {
    return 1;
}

int ProductsReady(const ProductionObjectBase& building) {
    return SizeOf(building.FinishedProducts());
}

Report& AddWorkerOf(const BuildingObjectBase& building, Report& report) {
    const FarmWorker* worker = building.Worker();
    if (!worker || worker->Skills().empty())
        return report.Add({{"WorkerSkill", {}}, {"WorkerLevel", {}}});
    return report.Add(
        {{"WorkerSkill", worker->Skills().front().SkillId}, {"WorkerLevel", worker->Skills().front().Level}});
}

/// What the orders and the waiting trucks ask for.
int OpenDemand(std::string_view itemId) {
    int demand = 0;
    for (const Own<RequestSlot>& slot : BoardRequestsManager::instance->State().RequestSlots)
        demand += slot->Request ? SumIn(slot->Request->RequestItems, itemId) : 0;
    for (const Own<SalesTruckState>& truck : SalesTruckManager::instance->Trucks()) {
        if (truck->Status == SalesStatus::Waiting && truck->CurrentRequest)
            demand += SumIn(truck->CurrentRequest->RequestItems, itemId);
    }
    return demand;
}

void LogPastures(EventAggregator& hub, const Object* group) {
    const auto collected = std::make_shared<Summary>(group, [](Report& report) {
        report
            .Add({{"ProductsReady", SumOver<FarmPasture>(ProductsReady)},
                  {"AnimalsCount", SumOver<FarmPasture>(&FarmPasture::AnimalCount)}})
            .Send("ProductsCollected");
    });
    hub.OnGameQuit.Add(group, [collected] { collected->Flush(); });
    hub.OnPastureCollectProduction.Add(group,
                                       [collected](std::string, const cfg::Item* item) { collected->Count(item->Id); });
    hub.OnAnimalUpgrade.Add(group, [](FarmPasture* pasture, const AnimalDataContainer* animal) {
        const auto isAlike = [pasture](const FarmPasture& other) { return other.AnimalId() == pasture->AnimalId(); };
        Report report;
        report.Add({{"AnimalName", animal->AnimalName},
                    {"AnimalsUpgradedAll", SumOver<FarmPasture>(&FarmPasture::UpgradedAnimalsCount)},
                    {"AnimalsUpgradedCur", pasture->UpgradedAnimalsCount()},
                    {"BuildingsCount", SumOver<FarmPasture>(isAlike)}});
        AddWorkerOf(*pasture, report).Send("AnimalUpgrade");
    });
}

void SendCraftStart(FarmFactory* factory, std::string recipeId, const std::vector<ItemPileState>& missing) {
    const auto& documents = DB::instance->GameData;
    const std::string& itemId = documents.GetRecipe(recipeId).Result->Id;
    int gems = 0;
    for (const ItemPileState& pile : missing)
        gems += documents.GetItem(pile.ItemName).PurchaseCost * pile.Count;

    Report report;
    AddWorkerOf(*factory, report.Add({{"ItemName", itemId}, {"SlotsCount", factory->Slot().FreeSlots()}}))
        .Add({{"ItemsNeed", OpenDemand(itemId)}, {"FactoryName", factory->Data().Id}, {"BucksSpent", gems}});
    for (const ItemPileState& pile : missing)
        report.Add({{"Surch" + pile.ItemName, std::to_string(pile.Count)}});
    report.Send("CraftStart");
}

void LogDevices(EventAggregator& hub, const Object* group) {
    const auto collected = std::make_shared<Tally>();
    hub.OnDeviceRecipeDrop.Add(group, SendCraftStart);
    hub.OnDeviceProductionCollected.Add(
        group, [collected](FarmFactory*, const cfg::Item* item) { collected->Count(item->Id); });
    hub.OnDeEnqueueWindow.Add(group, [collected](UIWindowBase* window) {
        const auto* mix = dynamic_cast<UIWindowMix*>(window);
        if (!mix || !mix->Device() || collected->IsEmpty())
            return;
        const int ready = ProductsReady(*mix->Device()) + collected->Kinds();
        Report report;
        collected->MoveInto(report.Add({{"FactoryName", mix->Device()->Data().Id}}));
        AddWorkerOf(*mix->Device(), report).Add({{"ProductionsReady", ready}}).Send("ProductionsCollected");
    });
}

Report& AddFields(Report& report) {
    return report.Add({{"BuildingsCount", SumOver<FarmField>(One)},
                       {"SeedBedsCount", SumOver<FarmField>(&FarmField::FinishedProductionMaxCount)}});
}

void LogFields(EventAggregator& hub, const Object* group) {
    const auto harvested = std::make_shared<Summary>(group, [](Report& report) {
        AddFields(report).Add({{"PlantsReady", SumOver<FarmField>(ProductsReady)}}).Send("PlantsCollected");
    });
    // What the seeds of this summary have cost.
    const auto paid = std::make_shared<int>(0);
    const auto planted = std::make_shared<Summary>(group, [paid](Report& report) {
        AddFields(report).Add({{"CoinsSum", std::exchange(*paid, 0)}}).Send("PlantedField");
    });
    hub.OnGameQuit.Add(group, [harvested] { harvested->Flush(); });
    hub.OnFieldCollected.Add(group,
                             [harvested](FarmField*, int, const cfg::Item* item) { harvested->Count(item->Id); });
    hub.OnFieldPlant.Add(group, [paid, planted](FarmField*, const cfg::Recipe* recipe) {
        for (const cfg::ItemPile& pile : recipe->Content)
            *paid += pile.Count;
        planted->Count(recipe->Result->Id);
    });
}

void LogExp(EventAggregator& hub, const Object* group) {
    const auto bySource = std::make_shared<std::map<std::string, int>>();
    const auto collect = [group, bySource](const char* type, const std::string& source, const cfg::Item* item) {
        if (!bySource->contains(source)) {
            TimeManager::instance->DelayedCall(group, SendEventDelay, [=] {
                Send(EventsData::ExpCollected{
                    .SourceName = source, .SourceType = type, .Exp = bySource->extract(source).mapped()});
            });
        }
        (*bySource)[source] += item->RewardExp;
    };
    hub.OnPastureCollectProduction.Add(
        group, [collect](std::string id, const cfg::Item* item) { collect("Pasture", id, item); });
    hub.OnDeviceProductionCollected.Add(group, [collect](FarmFactory* factory, const cfg::Item* item) {
        collect("Factories", factory->Data().Id, item);
    });
    hub.OnFieldCollected.Add(
        group, [collect](FarmField* field, int, const cfg::Item* item) { collect("Plants", field->Data().Id, item); });
}

Report AddStorage(Report report) {
    const ProductionManager& production = *ProductionManager::instance;
    return report
        .Add({{"Plants", production.CountItemFromSources({SourceType::Farm})},
              {"Products", production.CountItemFromSources({SourceType::Pasture})},
              {"Food", production.CountItemFromSources({SourceType::Factory})}})
        .AddHoldings({"Axe", "Bricks", "Paintbrush", "Nails", "Pickaxe", "Planks", "Shovel", "Wallpapers", "Waxpolish"})
        .Add({{"StorageLevel", InventoryManager::instance->Level()}});
}

}  // namespace

void FarmEvents(EventAggregator& hub, const Object* group) {
    for (Group* part : {LogPastures, LogDevices, LogFields, LogExp})
        part(hub, group);
}

void InventoryEvents(EventAggregator& hub, const Object* group) {
    hub.OnInventoryFull.Add(group, [] { AddStorage(Report()).Send("StorageFull"); });
    hub.OnInventoryUpgraded.Add(group, [](const std::vector<cfg::ItemPile>& price) {
        AddStorage(Report().AddPiles(ItemPileState::Create(price), {}, "Spent")).Send("StorageExpanded");
    });
}

}  // namespace game::Reports
