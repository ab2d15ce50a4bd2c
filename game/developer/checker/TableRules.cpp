// What the game takes for granted about single members, as tables.

#include <algorithm>

#include "engine/core/Errors.h"
#include "engine/core/Parse.h"
#include "game/configuration/ContentChecker.h"
#include "game/configuration/Document.h"
#include "game/configuration/Schema.h"

namespace game {
namespace {

using cfg::Data, cfg::DocumentType, cfg::Kind, cfg::Member;
using enum cfg::DocumentType;

/// A number or time, a list's length, or where a range begins.
double NumberOf(const Member& member, const Data& document) {
    if (member.Holder->IsList || member.Count(document) == 0)
        return static_cast<double>(member.Count(document));
    switch (member.Kind) {
        case Kind::Integer: return member.Get<int>(document);
        case Kind::Number: return member.Get<float>(document);
        case Kind::Time: return member.Get<cfg::Duration>(document).count();
        case Kind::Document:
            return NumberOf(cfg::SchemaOf(member.Target).MemberNamed("Min"), member.Get<Data>(document));
        default: throw std::logic_error(fmt::format("{} holds no number", member.Name));
    }
}

struct Of {
    DocumentType Type;
    const char* Name;

    const cfg::Member& Member() const { return cfg::SchemaOf(Type).MemberNamed(Name); }
};

/// Calls `visit` with the member and each document that has it.
template <class Visit>
void ForEach(ContentChecker& check, Of of, Visit visit) {
    const Member& member = of.Member();
    for (const Data* document : check.Documents().List(of.Type))
        visit(member, *document, ContentChecker::Place(*document, of.Name));
}

/// Lists that may not be empty: the game takes entries by their position, or draws one.
constexpr std::pair<Of, size_t> ShortestLists[] = {
    {{AdsSettings, "RequestAdRewardPool"}, 1},
    {{DirectorEventSettings, "ArrivalTimeForNonPayingPlayer"}, 1},
    {{DirectorEventSettings, "ArrivalTimeForPayingPlayer"}, 1},
    {{FairGames, "Rewards"}, 1},
    {{FieldData, "FieldCells"}, 1},
    {{NarrativeArc, "Milestones"}, 1},
    {{AnimalUpgradeLevel, "Prices"}, 1},
    {{OrderUniqueItems, "NumberOfUniques"}, 1},
    {{QualitySettings, "Levels"}, 1},
    {{RequestVisualSettings, "PortraitBackgrounds"}, 1},
    {{SalesConfiguration, "Delays"}, 1},
    {{SalesConfiguration, "TruckSettings"}, 3},
    {{ShopItem, "Price"}, 1},
    {{StartingSkillSets, "GameStartWorkers"}, 3},
    {{TruckRequest, "Recipes"}, 1},
    {{TruckRequest, "Types"}, 1},
    {{WorkerGenerator, "SettingsByLevels"}, 1},
    {{WorkerGenSettingsByLevel, "SkillPoints"}, 1},
    {{WorkerGenSettingsByLevel, "Skills"}, 1},
    {{WorkerSettings, "SkillModifiers"}, 1},
};

const ContentRule listsAreLongEnough([](ContentChecker& check) {
    for (const auto& rule : ShortestLists) {
        ForEach(check, rule.first, [&](const Member& list, const Data& document, const auto& place) {
            check.Expect(list.Count(document) >= rule.second, place,
                         fmt::format("needs {} or more entries", rule.second));
        });
    }
});

/// Members that must be above 0: divisors, and sizes.
constexpr Of Positive[] = {
    {FactoryData, "FinishedProductionMaxCount"},
    {FactoryData, "StartingSlotCount"},
    {HeroesSettings, "TaskRewardPeriod"},
    {Level, "RequestsOnLevel"},
    {PastureData, "MaxAnimals"},
    {Size, "Height"},
    {Size, "Width"},
    {SpeedUp, "PricePeriod"},
    {Subscriptions, "ResetTime"},
};

const ContentRule numbersAreAboveZero([](ContentChecker& check) {
    for (const Of of : Positive) {
        ForEach(check, of, [&](const Member& member, const Data& document, const auto& place) {
            check.Expect(NumberOf(member, document) > 0, place, "must be above 0");
        });
    }
});

/// Members that may not be negative. A negative price, for one, would pay the player.
constexpr Of NeverNegative[] = {
    {Item, "PurchaseCost"},      {Item, "SalePrice"},        {ItemPile, "Count"}, {Recipe, "MinimalProductionTime"},
    {RequestOrderPile, "Count"}, {SceneObjectPile, "Count"},
};

const ContentRule amountsAreNotNegative([](ContentChecker& check) {
    for (const Of of : NeverNegative) {
        ForEach(check, of, [&](const Member& member, const Data& document, const auto& place) {
            check.Expect(NumberOf(member, document) >= 0, place, "cannot be negative");
        });
    }
});

/// Pairs of members of which the first may not exceed the second.
constexpr std::pair<Of, const char*> Bounded[] = {
    {{AcademyData, "DefaultSlots"}, "AcademySlots"},
    {{FieldData, "StartCellsCount"}, "FieldCells"},
    {{HeroTaskOrder, "MinTime"}, "MaxTime"},
    {{MovingCarsSettings, "MinCarSpawnDelay"}, "MaxCarSpawnDelay"},
    {{PastureData, "MaxAnimals"}, "WaitPoints"},
    {{PastureData, "StartAnimals"}, "MaxAnimals"},
    {{RangeInteger, "Min"}, "Max"},
    {{RangeNumber, "Min"}, "Max"},
    {{TimeCappedOrders, "MinTime"}, "TimeCap"},
};

const ContentRule numbersKeepTheirBounds([](ContentChecker& check) {
    for (const auto& rule : Bounded) {
        const Member& bound = Of{rule.first.Type, rule.second}.Member();
        ForEach(check, rule.first, [&](const Member& member, const Data& document, const auto& place) {
            check.Expect(NumberOf(member, document) <= NumberOf(bound, document), place,
                         fmt::format("is more than {} allows", bound.Name));
        });
    }
});

/// Calls `expect` with a member's numbers in the entries of each such list.
template <class Expect>
void ForEachColumn(ContentChecker& check, std::span<const std::pair<Of, const char*>> columns, Expect expect) {
    for (const auto& [list, name] : columns) {
        const Member& column = Of{list.Member().Target, name}.Member();
        ForEach(check, list, [&](const Member& entries, const Data& document, const auto& place) {
            std::vector<double> numbers;
            for (size_t index = 0; index < entries.Count(document); ++index)
                numbers.push_back(NumberOf(column, entries.Get<Data>(document, index)));
            expect(numbers, column.Name, place);
        });
    }
}

/// Lists that must rise: the game walks them until it meets an entry that is too high.
constexpr std::pair<Of, const char*> Ascending[] = {
    {{NarrativeArc, "Milestones"}, "CurrencyRequirement"},
    {{QualitySettings, "Levels"}, "MinSystemMemorySize"},
    {{SceneObject, "LevelRequirements"}, "Level"},
    {{WorkerGenerator, "SettingsByLevels"}, "Levels"},
};

const ContentRule listsAscend([](ContentChecker& check) {
    ForEachColumn(check, Ascending, [&](const auto& numbers, std::string_view column, const auto& place) {
        check.Expect(std::ranges::is_sorted(numbers), place, fmt::format("must ascend by {}", column));
    });
});

constexpr std::pair<Of, const char*> Weighted[] = {
    {{AdsSettings, "RequestAdRewardPool"}, "DropWeight"},
    {{OrderUniqueItems, "NumberOfUniques"}, "Weight"},
    {{TruckRequest, "Drop"}, "Rate"},
    {{WorkerGenSettingsByLevel, "SkillPoints"}, "Weight"},
};

const ContentRule drawsHaveAWinner([](ContentChecker& check) {
    ForEachColumn(check, Weighted, [&](const auto& weights, std::string_view column, const auto& place) {
        check.Expect(weights.empty() || std::ranges::max(weights) > 0, place,
                     fmt::format("no entry has a {} above 0", column));
    });
});

/// Ids that the code spells out.
constexpr std::pair<DocumentType, const char*> KnownIds[] = {
    {Item, "Axe"},
    {Item, "Bricks"},
    {Item, "Egg"},
    {Item, "EggBoiled"},
    {Item, "Experience"},
    {Item, "Nails"},
    {Item, "Paintbrush"},
    {Item, "Pickaxe"},
    {Item, "Planks"},
    {Item, "Shovel"},
    {Item, "Wallpapers"},
    {Item, "Waxpolish"},
    {Music, "MainTheme"},
    {PredefinedRequest, "requestTutorial"},
    {PredefinedRequest, "tutorialBigRequest"},
    {Recipe, "Recipe_EggBoiled"},
    {Recipe, "Recipe_Wheat"},
    {SceneObject, "Barbershop"},
    {SceneObject, "CityHall"},
    {SceneObject, "Cowshed"},
    {SceneObject, "EggFabric"},
    {SceneObject, "Field"},
    {SceneObject, "PetsShop"},
    {SceneObject, "post_new"},
    {SceneObject, "SalesTruck"},
    {Sfx, "not_enough_things"},
};

/// Types of which the game cannot do with fewer.
constexpr std::pair<DocumentType, size_t> FewestDocuments[] = {
    {Level, 2},   {Order, 1},        {OrderSlot, 1}, {OrderUniqueItems, 1}, {RequestOrderData, 1},
    {SpeedUp, 1}, {TruckRequest, 1}, {Worker, 3},
};

const ContentRule neededDocumentsExist([](ContentChecker& check) {
    for (const auto& [type, id] : KnownIds) {
        if (!check.Documents().Find(type, id))
            check.Report(fmt::format("configuration/: the game needs the {} '{}'", cfg::SchemaOf(type).Name, id));
    }
    for (const auto& [type, fewest] : FewestDocuments) {
        if (check.Documents().List(type).size() < fewest)
            check.Report(
                fmt::format("configuration/: the game needs at least {} of {}", fewest, cfg::SchemaOf(type).Name));
    }
});

/// Texts that are colours, and what the game puts before them.
constexpr std::pair<Of, const char*> Colors[] = {
    {{ChibiCharacter, "BlushColor"}, "#"},      {{ChibiCharacter, "EyeBrowsColor"}, "#"},
    {{ChibiCharacter, "LipsColor"}, "#"},       {{ChibiCharacter, "MainColor"}, "#"},
    {{ChibiCharacter, "PupilsColor"}, "#"},     {{UiSettings, "ClearTextColor"}, ""},
    {{UiSettings, "DefaultTextColor"}, ""},     {{UiSettings, "GreenTextColor"}, ""},
    {{UiSettings, "RatingDiffGreenColor"}, ""}, {{UiSettings, "RedTextColor"}, ""},
    {{UiSettings, "ShopGreenTextColor"}, ""},
};

const ContentRule colorsCanBeRead([](ContentChecker& check) {
    for (const auto& [of, prefix] : Colors) {
        ForEach(check, of, [&, prefix = prefix](const Member& member, const Data& document, const auto& place) {
            try {
                if (const std::string& color = member.Get<std::string>(document); !color.empty())
                    ParseAs<Color>(prefix + color);
            } catch (const ContentError& error) {
                check.Report(place, error.what());
            }
        });
    }
});

/// Texts that are the ids of other documents.
constexpr std::pair<Of, DocumentType> NamesOfDocuments[] = {
    {{AnimalUpgrades, "TargetName"}, SceneObject},
    {{FindData, "WorkerSkill"}, WorkerSkill},
    {{HintsTutorial, "Hint"}, TutorialHint},
};

const ContentRule namesLeadSomewhere([](ContentChecker& check) {
    for (const auto& rule : NamesOfDocuments) {
        ForEach(check, rule.first, [&](const Member& member, const Data& document, const auto& place) {
            check.NeedDocument(place, rule.second, member.Get<std::string>(document));
        });
    }
});

}  // namespace
}  // namespace game
