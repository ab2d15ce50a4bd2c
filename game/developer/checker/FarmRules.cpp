// What the farm and its economy take for granted.

#include <algorithm>
#include <set>

#include "engine/core/Parse.h"
#include "engine/scene/Template.h"
#include "game/configuration/ContentChecker.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Expansions.h"
#include "game/configuration/documents/Levels.h"
#include "game/configuration/documents/Orders.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/configuration/documents/Trucks.h"
#include "game/people/jobs/FarmHouse.h"

namespace game {
namespace {

using Type = cfg::SceneObjectType;

/// Far more tiles than any map has from edge to edge.
constexpr int WidestMap = 1000;

// Both limits are included: 1000 fits and 1001 does not. Serves for positions as well as sizes,
// and bounds the tile loops of CheckFootprints.
bool FitsOnAMap(int x, int y) {
    return std::min(x, y) >= -WidestMap && std::max(x, y) <= WidestMap;
}

/// Lists are sorted by id as text, so "slot10" comes before "slot2" unless the numbers are padded.
template <class T>
void CheckPadding(ContentChecker& check, ReadOnlyList<T> documents) {
    // Counts the digits at the end: in "slot10" the last other character is at 3, so 6 - 4 gives
    // 2. If the id has only digits, npos + 1 wraps to 0 and the whole length counts.
    const auto digits = [](const std::string& id) { return id.size() - (id.find_last_not_of("0123456789") + 1); };
    for (const T& document : documents) {
        // All are measured against the first document, so if that one is the odd one out, the
        // others are reported.
        check.Expect(digits(document.Id) == digits(documents.front().Id), {document, "Id"},
                     "the position among the sorted ids counts, so all need the same number of digits");
    }
}

const ContentRule boardAndTrucksAreServed([](ContentChecker& check) {
    constexpr size_t PlacesOnBoard = 9, BoxesOfTruck = 6;
    const ReadOnlyList<cfg::OrderSlot> slots = check.Documents().GetOrderSlots();
    check.Expect(slots.size() <= PlacesOnBoard, {"configuration/"},
                 fmt::format("the board has room for {} of OrderSlot", PlacesOnBoard));
    for (const cfg::OrderSlot& slot : slots) {
        // An order serves a slot if the slot's id is among its Slots. A slot that no order lists
        // would stay empty on the board.
        const auto serves = [&](const cfg::Order& order) {
            return std::ranges::any_of(order.Slots, [&](const auto& served) { return served.Id == slot.Id; });
        };
        check.Expect(std::ranges::any_of(check.Documents().GetOrders(), serves), slot, "no Order may fill it");
    }
    for (const cfg::TruckStartRequest& load : check.Documents().GetTruckStartRequests())
        check.Expect(load.Recipes.size() <= BoxesOfTruck, {load, "Recipes"},
                     fmt::format("a truck has room for {} kinds", BoxesOfTruck));
});

const ContentRule pagesAndAnimalsAreKnown([](ContentChecker& check) {
    // The name has to be that of a ShopPage. The opposite, that certain pages have a category, is
    // checked by shopHasItsPages.
    for (const cfg::ShopCatergory& category : check.Documents().GetShopCatergories())
        check.Expect(EnumByName<ShopPage>(category.Name).has_value(), {category, "Name"}, "the shop has no such page");
    // An animal with several views has numbered templates, and only the first is asked for: the
    // AnimalId "Cow" needs "Prefabs/Items/Animal/Cow_0" then, and "Prefabs/Items/Animal/Cow"
    // otherwise.
    for (const cfg::PastureData& pasture : check.Documents().GetPastureDatas())
        check.Need<Template>({pasture, "AnimalId"}, fmt::format("Prefabs/Items/Animal/{}{}", pasture.AnimalId,
                                                                pasture.HaveSeveralView ? "_0" : ""));
});

const ContentRule ratingsRiseWithTheTown([](ContentChecker& check) {
    std::vector<const cfg::CityRatingLevel*> levels;
    for (const cfg::CityRatingLevel& level : check.Documents().GetCityRatingLevels())
        levels.push_back(&level);
    // The documents come in the order of their ids, so they are sorted by Level before neighbours
    // are compared. Pointers are sorted, as the list itself is read-only.
    std::ranges::stable_sort(levels, {}, &cfg::CityRatingLevel::Level);
    // The rise must be strict: ratings of 0, 50 and 50 get a report on the third. With fewer than
    // two levels there is nothing to compare.
    for (size_t index = 1; index < levels.size(); ++index)
        check.Expect(levels[index]->CityRating > levels[index - 1]->CityRating, {*levels[index], "CityRating"},
                     "must be more than on the level before");
});

const ContentRule levelsAreEarned([](ContentChecker& check) {
    // The top level may have 0, since no level follows that its experience would have to earn.
    for (const cfg::Level& level : check.Documents().GetLevels())
        check.Expect(level.Experience > 0 || level.LevelNum >= TopLevel(check.Documents()), {level, "Experience"},
                     "must be above 0 below the top level");
});

const ContentRule positionsMeanLevels([](ContentChecker& check) {
    int position = 0;
    for (const cfg::Level& level : check.Documents().GetLevels()) {
        // Counting starts at 0 and position is raised by the comparison itself, hence the position
        // - 1 in the report. The LevelNums 0, 1, 3 give "must be 2" for the third.
        if (level.LevelNum != position++) {
            check.Report({level, "LevelNum"},
                         fmt::format("must be {}, its position among the sorted ids", position - 1));
            // One gap shifts all later levels, so further reports would only repeat the first.
            break;
        }
    }
    CheckPadding(check, check.Documents().GetTruckRequests());
    CheckPadding(check, check.Documents().GetOrderSlots());

    const ReadOnlyList<cfg::InventoryUpgrade> upgrades = check.Documents().GetInventoryUpgrades();
    // Ids may not leave a gap: after 1 and 2, an id of 4 is reported, as 4 - 1 is more than 2. The
    // first upgrade may have any id. 1LL makes the subtraction wide enough for the smallest int.
    for (size_t index = 1; index < upgrades.size(); ++index)
        check.Expect(upgrades[index].Id - 1LL <= upgrades[index - 1].Id, {upgrades[index], "Id"},
                     "the level before has no upgrade");

    const ReadOnlyList<cfg::OrdersProgress> stages = check.Documents().GetOrdersProgresses();
    // An empty list is reported too, because none_of is true for it.
    if (std::ranges::none_of(stages, [](const auto& stage) { return stage.Level <= 1; }))
        check.Report("configuration/: the game needs an OrdersProgress for level 1");
});

const ContentRule pricesAreComplete([](ContentChecker& check) {
    for (const cfg::ExpansionSettings& settings : check.Documents().GetExpansionSettings()) {
        check.Expect(std::ranges::count(settings.CostGroups, 0, &cfg::ExpansionCostEntry::Count) > 0,
                     {settings, "CostGroups"}, "needs an entry with Count 0, or the first plots are free");
    }
    for (const cfg::ProductionSettings& settings : check.Documents().GetProductionSettings()) {
        check.Expect(settings.StartingSlotCount >= 2, {settings, "StartingSlotCount"}, "must be at least 2");
        // The prices are a text that is parsed only here. A text that does not parse throws, and
        // catching it turns the error into a report, so that the remaining checks still run.
        try {
            check.Expect(!ParseAs<std::vector<int>>(settings.QueueSlotCost).empty(), {settings, "QueueSlotCost"},
                         "needs at least one price");
        } catch (const ContentError& error) {
            check.Report({settings, "QueueSlotCost"}, error.what());
        }
    }
    for (const cfg::SceneObject& object : check.Documents().GetSceneObjects()) {
        // Only the price of slot 0 is asked for, as a sign that the object has prices at all.
        if (object.FieldData || object.PastureData)
            check.Expect(check.Configuration().GetBuildingSlotPrices(object, 0), object,
                         "no BuildingSlotPrices price its slots");
    }
});

const ContentRule shopHasItsPages([](ContentChecker& check) {
    // Only these two pages must have a category. Their names are compared without regard to case.
    for (const ShopPage page : {ShopPage::Houses, ShopPage::Communal}) {
        const auto isPage = [&](const cfg::ShopCatergory& category) {
            return EqualsIgnoringCase(category.Name, NameOf(page));
        };
        if (std::ranges::none_of(check.Documents().GetShopCatergories(), isPage))
            check.Report(fmt::format("configuration/: the game needs a ShopCatergory named '{}'", NameOf(page)));
    }
    for (const cfg::ShopItem& item : check.Documents().GetShopItems()) {
        // Items that place no scene object need no preview.
        if (item.SceneObject)
            check.Expect(!item.PreviewSceneObject.Id.empty(), {item, "PreviewSceneObject"},
                         "is needed to place what is bought");
    }
});

const ContentRule rolesHaveTheirItems([](ContentChecker& check) {
    const cfg::CurrencySettings& roles = check.Documents().CurrencySettings();
    check.Expect(roles.ExperienceItem->Id == "Experience", {roles, "ExperienceItem"}, "orders know it as 'Experience'");
    int digit = 0;
    // The order of the list matters: digit counts along with it and gives both the member's name
    // in the report and the ending of the id. FairToken1Item, for example, needs an id that ends
    // in 1.
    for (const auto& token : {roles.FairToken0Item, roles.FairToken1Item, roles.FairToken2Item}) {
        check.Expect(token->Id.ends_with(std::to_string(digit)), {roles, fmt::format("FairToken{}Item", digit)},
                     fmt::format("its id must end in {}", digit));
        ++digit;
    }

    const cfg::StartSettings& start = check.Documents().StartSettings();
    // The pile has to hold more than 0; an entry for the space item with Count 0 would still leave
    // the storage without room.
    const auto isSpace = [&](const cfg::ItemPile& pile) {
        return pile.Item.Id == roles.InventorySpaceItem->Id && pile.Count > 0;
    };
    check.Expect(std::ranges::any_of(start.Inventory, isSpace), {start, "Inventory"}, "gives the storage no space");
});

const ContentRule objectsFitTheirType([](ContentChecker& check) {
    for (const cfg::SceneObject& object : check.Documents().GetSceneObjects()) {
        // The pointers go to the common base of the blocks, so that blocks of different types fit
        // in one table. They point into the object at hand, so the table is made anew for each.
        const std::tuple<Type, const char*, const cfg::AnyEmbedded*> blocks[] = {
            {Type::Academy, "AcademyData", &object.AcademyData},
            {Type::Communal, "CommunalData", &object.CommunalData},
            {Type::ConstructionSpot, "ConstructionData", &object.ConstructionData},
            {Type::Factory, "FactoryData", &object.FactoryData},
            {Type::Field, "FieldData", &object.FieldData},
            {Type::House, "HouseData", &object.HouseData},
            {Type::Pasture, "PastureData", &object.PastureData},
            {Type::SocialConstruction, "SocialConstructionData", &object.SocialConstructionData},
            {Type::Trash, "BlockerData", &object.BlockerData},
        };
        for (const auto& [type, name, block] : blocks) {
            // Works in one direction only: a type needs its block, but a block in an object of
            // another type is not reported. Types without a row need none.
            if (object.Type == type && !*block)
                check.Report({object, name}, fmt::format("is missing in a {}", NameOf(type)));
        }

        if (object.Size)
            check.Expect(FitsOnAMap(object.Size->Width, object.Size->Height), {object, "Size"}, "fits on no map");

        const bool evolves = !object.EvolutionObject.Id.empty();
        // These three must not evolve, while the two kinds of construction below must, as evolving
        // is how they end.
        if (object.Type == Type::Factory || object.Type == Type::Field || object.Type == Type::Pasture)
            check.Expect(!evolves, {object, "EvolutionObject"}, "evolving would lose its queue, crops or animals");
        // A social construction is recognised by its data, so an object of another type that
        // carries the block needs an evolution as well.
        if (object.Type == Type::ConstructionSpot || object.SocialConstructionData)
            check.Expect(evolves, {object, "EvolutionObject"}, "is missing, so the construction would end in nothing");
        check.Expect(object.Id != "OrderBoard", {object, "Id"},
                     "objects of this id are removed when a save is repaired");
    }
});

const ContentRule recipesHaveABeginning([](ContentChecker& check) {
    const ReadOnlyList<cfg::Recipe> recipes = check.Documents().GetRecipes();
    for (const cfg::Recipe& recipe : recipes) {
        // Gathers all that the recipe needs, directly or through the recipes of its ingredients.
        std::set<const cfg::Item*> needed;
        for (std::vector open{&recipe}; !open.empty();) {
            const cfg::Recipe* next = open.back();
            open.pop_back();
            for (const cfg::ItemPile& pile : next->Content) {
                // Each item is followed only once, which is what ends the search when recipes form
                // a circle.
                if (!needed.insert(&*pile.Item).second)
                    continue;
                // Every recipe with this result is followed, not just one. A circle is therefore
                // reported even if another recipe could make the item without it.
                for (const cfg::Recipe& other : recipes) {
                    if (other.Result == pile.Item)
                        open.push_back(&other);
                }
            }
        }
        // If bread needs flour, flour needs wheat and wheat needs bread, each of the three recipes
        // finds its own result and is reported.
        check.Expect(!needed.contains(recipe.Result), {recipe, "Content"}, "needs the recipe's own result");
    }
});

const ContentRule plotsCanBeReached([](ContentChecker& check) {
    const ReadOnlyList<cfg::Expansion> plots = check.Documents().GetExpansions();
    std::set<int> reached;
    // All plots of one list must be reached. An empty list is met at once.
    const auto isMet = [&](const cfg::ExpansionList& list) {
        return std::ranges::all_of(list.Expansions, [&](const auto& plot) { return reached.contains(plot->Id); });
    };
    // The exchange tests the flag and clears it in one step, so another pass follows only if the
    // last one reached a new plot. If plot 1 requires 2, 2 requires 3 and 3 requires nothing, the
    // passes add 3, then 2, then 1, and the fourth adds nothing and ends the loop.
    for (bool hasGrown = true; std::exchange(hasGrown, false);) {
        for (const cfg::Expansion& plot : plots) {
            // One met list is enough, and a plot without requirements is where the growth begins.
            // Plots that wait only for each other are never added.
            if (plot.RequiredExpansions.empty() || std::ranges::any_of(plot.RequiredExpansions, isMet))
                hasGrown |= reached.insert(plot.Id).second;
        }
    }
    for (const cfg::Expansion& plot : plots)
        check.Expect(reached.contains(plot.Id), {plot, "RequiredExpansions"}, "can never be met");
});

void CheckStartObjects(ContentChecker& check, const std::string& place, const SceneData& scene) {
    std::set<int> ids;
    for (const StartSceneObject& object : scene.StartObjects) {
        const std::string at = fmt::format("{}, start object {}", place, object.Id);
        check.Expect(ids.insert(object.Id).second, at, "an earlier one has this id too");
        // Ids from StartIdForDynamicObjects on belong to objects made later, so a start object
        // with that very number is already too high.
        check.Expect(object.Id < scene.StartIdForDynamicObjects, at, "its id must be below StartIdForDynamicObjects");
        check.Expect(FitsOnAMap(object.Position.X, object.Position.Y), at, "stands far off the map");
    }
}

void CheckFootprints(ContentChecker& check, const std::string& place, const SceneData& scene) {
    // Locked tiles count as taken from the beginning, so one set finds both kinds of overlap.
    std::set<Point> taken(scene.LockedTails.begin(), scene.LockedTails.end());
    for (const StartSceneObject& object : scene.StartObjects) {
        const cfg::Size& size = *check.Documents().GetSceneObject(object.SceneObject).Size;
        // Both cases have their own report, from objectsFitTheirType and CheckStartObjects.
        // Skipping them here keeps the loops below from running over a huge area.
        if (!FitsOnAMap(size.Width, size.Height) || !FitsOnAMap(object.Position.X, object.Position.Y))
            continue;
        bool isFree = true;
        for (int x = 0; x < size.Width; ++x) {
            // The position is the corner with the lowest coordinates: a 2 by 2 object at (3, 4)
            // takes (3, 4), (3, 5), (4, 4) and (4, 5). Tiles are still inserted after a clash, so
            // later objects are compared with the whole footprint, and each object gets at most
            // one report.
            for (int y = 0; y < size.Height; ++y)
                isFree &= taken.insert(object.Position + Point{x, y}).second;
        }
        check.Expect(isFree, fmt::format("{}, start object {}", place, object.Id),
                     "stands on a locked tile or on an earlier object");
    }
}

void CheckPlots(ContentChecker& check, const std::string& place, const SceneData& scene) {
    // The member's name is passed along because three members of the scene name plots, and the
    // report has to tell which one is wrong.
    const auto needPlot = [&](const char* member, const std::string& name) {
        if (!scene.Expansions.Find(name))
            check.Report(fmt::format("{}.{}: there is no plot '{}'", place, member, name));
    };
    const auto& versions = scene.UnlockExpansionsByVersion;
    check.Expect(!versions.empty() && std::ranges::is_sorted(versions), place + ".UnlockExpansionsByVersion",
                 "needs at least one entry, and must ascend");
    for (const auto& [version, plots] : versions) {
        for (const std::string& plot : plots)
            needPlot("UnlockExpansionsByVersion", plot);
    }
    for (const auto& [owned, plots] : scene.UnlockExpansionsByOldPurchase) {
        for (const std::string& plot : plots)
            needPlot("UnlockExpansionsByOldPurchase", plot);
    }
    // A scene may do without a tutorial plot, so an empty name is not looked up.
    if (!scene.TutorialExpansion.empty())
        needPlot("TutorialExpansion", scene.TutorialExpansion);
}

const ContentRule scenesArePlayable([](ContentChecker& check) {
    const ScenesRegistry& registry = check.Configuration().Scenes;
    check.Expect(registry.Scenes.Find(registry.DefaultScene), fmt::format("{}: DefaultScene", registry.Path),
                 "names no scene");
    for (const auto& [name, scene] : registry.Scenes) {
        const std::string place = fmt::format("{}: scene '{}'", registry.Path, name);
        check.Expect(scene.TileSize == 1, place + ".TileSize", "must be 1");
        CheckStartObjects(check, place, scene);
        CheckFootprints(check, place, scene);
        CheckPlots(check, place, scene);
        // What follows is needed only in the scene the game falls back on by default; other scenes
        // may lack the zones and the first house.
        if (name != registry.DefaultScene)
            continue;

        check.Expect(scene.Zones.Find("City") && scene.Zones.Find("Farm"), place + ".Zones", "needs 'City' and 'Farm'");
        // Both must hold for the same object: the fixed id, by which the house is found, and a
        // scene object with HouseData.
        const auto isFirstHouse = [&](const StartSceneObject& object) {
            return object.Id == FarmHouse::FirstHouseId &&
                   check.Documents().GetSceneObject(object.SceneObject).HouseData;
        };
        check.Expect(std::ranges::any_of(scene.StartObjects, isFirstHouse), place + ".StartObjects",
                     fmt::format("{} must be a house, for the first worker", FarmHouse::FirstHouseId));
    }
});

}  // namespace
}  // namespace game
