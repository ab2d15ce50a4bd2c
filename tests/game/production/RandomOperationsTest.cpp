/*
 * Plays thousands of random operations on a farm and checks after each one that no goods appeared
 * or vanished. The player keeps two books: what the storage must hold, and what is queued,
 * running, lying on a table or standing in the field. Each operation reads prices and amounts
 * first, then acts, then books the change if it succeeded. The books are then compared with the
 * farm's real state, and a failure names the seed and the operation with which it can be repeated.
 */
#include <random>

#include "game/economy/SpeedupManager.h"
#include "game/people/workers/WorkersManager.h"
#include "tests/game/production/WorkingFarm.h"

namespace tests {
namespace {

/// A player who does anything in any order, and keeps books of his own about what he must have.
class RestlessPlayer {
public:
    explicit RestlessPlayer(unsigned seed) : _dice(seed) {
        for (const char* kind : {"Windmill", "Bakery"})
            PutOnFarm(kind);
        for (const char* perk : {"Stacker", "Organiser", "Sprinter", "Haggler", "Nimble", "Lucky"})
            AddWorker(Roll(2) ? "Cook" : "Baker", 3 + Roll(3), perk);
        // The space is set before the first entries. Coins and gems are booked from the start, so
        // the book of the storage is never empty when an item is chosen from it.
        _farm.LeaveSpaceFor(150);
        Receive("Coin", 50'000);
        Receive("Boost", 200);
    }

    void DoSomething() {
        // Buildings and workers are looked up anew for each operation, so none of these references
        // has to outlive a reload.
        const auto buildings = _farm.Scene().GetObjectsByType<ProductionObjectBase>();
        ProductionObjectBase& building = *buildings[Roll(buildings.size())];
        const std::vector<FarmWorker*> workers = WorkersManager::instance->GetTotalWorkers();
        FarmWorker& worker = *workers[Roll(workers.size())];

        // About one operation in 500 reloads the farm, and 390 in 500 use the chosen building.
        // Letting time pass, moving people or moving a building changes no entry, so a difference
        // after one of these means that goods were lost or doubled.
        const int roll = Roll(500);
        if (roll == 0) {
            _farm->Time.Advance(std::chrono::seconds(Roll(3600)));
            _farm.Reopen();
        } else if (roll < 60) {
            // One half of the waits is shorter than 20 seconds and ends in the middle of tasks;
            // the others last up to 33 minutes and can fill tables.
            _farm.Pass(std::chrono::milliseconds(Roll(Roll(2) ? 20'000 : 2'000'000)));
        } else if (roll < 80) {
            Assign(worker, building);
        } else if (roll < 85) {
            Free(worker);
        } else if (roll < 90) {
            building.Reposition(building.Position());
        } else if (roll < 110) {
            SellSomething();
        } else if (auto* factory = dynamic_cast<FarmFactory*>(&building)) {
            Use(*factory);
        } else if (auto* field = dynamic_cast<FarmField*>(&building)) {
            Use(*field);
        } else {
            Use(dynamic_cast<FarmPasture&>(building));
        }
    }

    void ExpectBooksToAgree() {
        for (const auto& [item, count] : _held)
            ASSERT_EQ(InventoryManager::instance->Count(item), count) << item << " in the storage";
        // The farm's count has no entries of zero, and two maps that differ in such an entry are
        // unequal. Negative entries stay, so a product collected twice is noticed.
        std::erase_if(_begun, [](const auto& entry) { return entry.second == 0; });
        ASSERT_EQ(InProduction(), _begun);
    }

    // Counts successful collections, to show in the end that the run did not consist of refusals.
    int Collections = 0;

private:
    using Counts = std::map<std::string, int>;

    // Gives 0 to sides - 1; sides must not be zero.
    int Roll(size_t sides) { return static_cast<int>(_dice() % sides); }

    // A negative count takes away. Even a count of zero makes an entry, and from then on the item
    // is compared with the storage.
    void Receive(const std::string& item, int count) {
        InventoryManager::instance->Put(item, count);
        _held[item] += count;
    }

    void SellSomething() {
        const std::string item = std::next(_held.begin(), Roll(_held.size()))->first;
        // Coins and gems are kept, because purchases and speedups would stop without them.
        if (item != "Coin" && item != "Boost")
            Receive(item, -_held[item]);
    }

    /// Chooses something to make. Most of the time, the player then has the ingredients.
    const cfg::Recipe& ChooseRecipe(const ProductionObjectBase& building) {
        const cfg::Recipe& recipe = *building.Recipes()[Roll(building.Recipes().size())];
        // Each missing ingredient is supplied in four cases of five, so refusals for lack of items
        // are tried too.
        for (const ItemPileState& missing : InventoryManager::instance->GetMissingResources(recipe.Content))
            Receive(missing.ItemName, Roll(5) > 0 ? missing.Count : 0);
        return recipe;
    }

    // A refused start books nothing, so the comparison finds a refusal that still took
    // ingredients. Starts are booked under the product, not the recipe, because goods on a table
    // no longer name their recipe.
    void BookStart(const cfg::Recipe& recipe, ProductionResult result) {
        if (result != ProductionResult::Done)
            return;
        ++_begun[recipe.Result.Id];
        for (const cfg::ItemPile& ingredient : recipe.Content)
            _held[ingredient.Item.Id] -= ingredient.Count;
    }

    /// `units` of the first pile were in production; an animal's product never is.
    void BookCollection(const Collected& collected, int units, int gems = 0) {
        if (!collected)
            return;
        ++Collections;
        // More units than were in production may arrive, but not fewer. If one unit was begun and
        // two arrive, the one leaves production and both go into the storage.
        ASSERT_GE(collected.Piles.at(0).Count, std::max(units, 1));
        _begun[collected.Piles[0].ItemName] -= units;
        _held["Boost"] -= gems;
        for (const ItemPileState& pile : collected.Piles) {
            // Experience comes along with the goods but is not kept in the books.
            if (pile.Item() != &InventoryManager::Experience())
                _held[pile.ItemName] += pile.Count;
        }
    }

    // The price has to be read before the purchase, since afterwards the next one applies. It is
    // used only after a success, so it may be null when nothing is left to buy.
    void BookPurchase(const cfg::ItemPile* price, ProductionResult result) {
        if (result == ProductionResult::Done)
            _held[price->Item.Id] -= price->Count;
    }

    void Use(FarmFactory& factory) {
        const int roll = Roll(20), place = Roll(4);
        if (roll < 10) {
            const cfg::Recipe& recipe = ChooseRecipe(factory);
            BookStart(recipe, factory.TryQueue(recipe));
        } else if (roll < 17) {
            // Brings the factory up to the present first, so that the count read from the table is
            // the one that is collected. A place beyond the end of the table has no units.
            factory.Settle(TimeUtils::CurrentUnixTime());
            const int units = place < std::ssize(factory.Table()) ? factory.Table()[place].Count : 0;
            BookCollection(factory.TryCollect(place), units);
        } else if (roll < 19) {
            // The price depends on the time left, so it too is read from an up-to-date factory.
            factory.Settle(TimeUtils::CurrentUnixTime());
            const int gems = factory.SpeedupPrice();
            BookCollection(factory.TrySpeedup(), 1, gems);
        } else {
            const int gems = factory.NextSlotCost();
            _held["Boost"] -= factory.TryBuySlot() == ProductionResult::Done ? gems : 0;
        }
    }

    // Harvesting is not booked: a crop counts as in production until it is collected.
    void Use(FarmField& field) {
        const int roll = Roll(20), cell = Roll(field.CellsCount());
        if (roll < 8) {
            const cfg::Recipe& recipe = ChooseRecipe(field);
            BookStart(recipe, field.TryStartNew(recipe, cell));
        } else if (roll < 10) {
            field.Harvest(cell);
        } else if (roll < 18) {
            BookCollection(field.TryCollect(cell), 1);
        } else if (roll < 19) {
            const int gems = field.ProcessSpeedupPrice(SpeedupManager::GetPrice(field.Cell(cell).TimeLeft()));
            BookCollection(field.TrySpeedup(cell), 1, gems);
        } else {
            const cfg::ItemPile* price = field.GetCellPrice();
            BookPurchase(price, field.TryBuyCell());
        }
    }

    void Use(FarmPasture& pasture) {
        const int roll = Roll(20), animal = Roll(pasture.AnimalCount());
        if (roll < 17) {
            // An egg was never booked as begun, so no units leave production. Right afterwards the
            // same animal must refuse, whether it has just been fed, was not ready or found the
            // storage full.
            BookCollection(pasture.CollectFromAnimal(animal, Roll(2)), 0);
            EXPECT_FALSE(pasture.CollectFromAnimal(animal));
        } else if (roll < 18) {
            const float seconds = pasture.Animal(animal).fedTimer.Remaining();
            const int gems = pasture.ProcessSpeedupPrice(SpeedupManager::GetPrice(seconds));
            // Without a price there is no animal left to buy, and the variable is used again for
            // the upgrade.
            BookCollection(pasture.TrySpeedUp(animal), 0, gems);
        } else if (const cfg::ItemPile* price = pasture.GetAnimalBuyPrice()) {
            BookPurchase(price, pasture.TryBuyAnimal());
        } else {
            price = pasture.GetCurrentUpgradePrice();
            BookPurchase(price, pasture.TryUpgradeAnimal());
        }
    }

    // The queue holds the waiting recipes and not the running one, which is added separately. A
    // product is thus counted once at each stage, and the sums stay the same while it moves from
    // the queue to the table.
    static Counts InProduction() {
        Counts counts;
        for (const FarmFactory* factory : ProductionManager::instance->ProductionDevices()) {
            for (const std::string& recipe : factory->Slot().Queue)
                ++counts[DB::instance->GameData.GetRecipe(recipe).Result.Id];
            if (factory->Product())
                ++counts[factory->Product()->Id];
            for (const FinishedProductWrapper& product : factory->Table())
                counts[product.ItemId] += product.Count;
        }
        for (const auto& cell : WorkingFarm::Field().FieldState().Cells) {
            if (cell->CurrentRecipe())
                ++counts[cell->CurrentRecipe()->Result.Id];
        }
        return counts;
    }

    WorkingFarm _farm;
    std::mt19937 _dice;
    Counts _held, _begun;
};

class RandomProduction : public testing::TestWithParam<unsigned> {};

TEST_P(RandomProduction, NothingIsLostOrDoubled) {
    constexpr int OperationsOnOneFarm = 2500;
    // The long run covers seeds 1000 to 1199 and 2000 to 2199, so the two parameters do not
    // overlap.
    const unsigned farms = std::getenv("HOLLOWBECK_LONG_TESTS") ? 200 : 1;
    for (unsigned farm = 0; farm < farms; ++farm) {
        const unsigned seed = GetParam() + farm;
        RestlessPlayer player(seed);
        for (int operation = 0; operation < OperationsOnOneFarm; ++operation) {
            player.DoSomething();
            // An assertion in a helper leaves just that helper. This wrapper ends the test at the
            // first operation after which the books are wrong.
            ASSERT_NO_FATAL_FAILURE(player.ExpectBooksToAgree()) << "seed " << seed << ", operation " << operation;
        }
        EXPECT_GT(player.Collections, 50);
    }
}

INSTANTIATE_TEST_SUITE_P(Endurance, RandomProduction, testing::Values(1000u, 2000u));

}  // namespace
}  // namespace tests
