// Every "show me" of the documents leads somewhere.

#include <algorithm>

#include "game/configuration/ContentChecker.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/core/utils/ParseUtils.h"
#include "game/guidance/finders/Finding.h"
#include "game/production/ProductionManager.h"
#include "game/production/models/ItemProductionInfo.h"

namespace game::Finding {
namespace {

using Lookup = bool (*)(const GameData& documents, const std::string& target);

// The documents are not needed for an enumerator, but the parameter gives each instance the
// signature of `Lookup`, so it can stand in `Targets` beside the others.
template <class E>
bool IsNamed(const GameData& /*documents*/, const std::string& target) {
    return ParseUtils::EnumeratorNamed<E>(target).has_value();
}

bool IsObject(const GameData& documents, const std::string& target) {
    return documents.HasSceneObject(target);
}

/// For kinds that look for any such object where none is named.
bool IsObjectOrAny(const GameData& documents, const std::string& target) {
    return target.empty() || documents.HasSceneObject(target);
}

// Either the object sold or the one shown as its preview is enough, so a target may name whichever
// of the two the item carries.
bool IsSold(const GameData& documents, const std::string& target) {
    return std::ranges::any_of(documents.GetShopItems(), [&](const cfg::ShopItem& item) {
        return item.SceneObject.Id == target || item.PreviewSceneObject.Id == target;
    });
}

// A product counts as made if a pasture yields it or a recipe results in it; recipes are searched
// only when no pasture matches.
bool IsMade(const GameData& documents, const std::string& target) {
    const auto gives = [&](const cfg::PastureData& pasture) { return pasture.ProducedItem.Id == target; };
    return std::ranges::any_of(documents.GetPastureDatas(), gives) ||
           std::ranges::any_of(documents.GetRecipes(),
                               [&](const cfg::Recipe& recipe) { return recipe.Result.Id == target; });
}

bool IsHeroOrAny(const GameData& documents, const std::string& target) {
    return target.empty() || documents.HasHero(target);
}

// Accepts the same three forms that `IsRequestWanted` tells apart: empty, a hero's id, or the name
// of a specialization.
bool IsWishForJob(const GameData& documents, const std::string& target) {
    return IsHeroOrAny(documents, target) || IsNamed<cfg::Specialization>(documents, target);
}

// Compares with the pasture's `AnimalId`, as `UpgradeAnimalFinder` does, and not with the id of a
// scene object.
bool IsPastureAnimalOrAny(const GameData& documents, const std::string& target) {
    return target.empty() || std::ranges::any_of(documents.GetPastureDatas(), [&](const cfg::PastureData& pasture) {
               return pasture.AnimalId == target;
           });
}

/// What the target of each kind names. The other kinds read none.
constexpr std::pair<cfg::FindTarget, Lookup> Targets[] = {
    {cfg::FindTarget::OnHud, IsNamed<TargetButton>},
    {cfg::FindTarget::Window, IsNamed<WindowType>},
    {cfg::FindTarget::Production, IsNamed<SourceType>},
    {cfg::FindTarget::InShop, IsSold},
    {cfg::FindTarget::InShopFullPath, IsSold},
    {cfg::FindTarget::Product, IsMade},
    {cfg::FindTarget::Device, IsObject},
    {cfg::FindTarget::WorkerTargetWithSkill, IsObject},
    {cfg::FindTarget::Building, IsObject},
    {cfg::FindTarget::SceneObject, IsObject},
    {cfg::FindTarget::BuyAnimal, IsObjectOrAny},
    {cfg::FindTarget::BuyFieldCell, IsObjectOrAny},
    {cfg::FindTarget::CollectResources, IsObject},
    {cfg::FindTarget::UpgradeBuilding, IsObjectOrAny},
    {cfg::FindTarget::HeroTask, IsWishForJob},
    {cfg::FindTarget::UpgradeHero, IsHeroOrAny},
    {cfg::FindTarget::UpgradeAnimal, IsPastureAnimalOrAny},
};

// Goes through all `FindData` and reports each bad target against its own document, rather than
// stopping at the first.
const ContentRule findsLeadSomewhere([](ContentChecker& check) {
    for (const cfg::FindData& find : check.Documents().List<cfg::FindData>()) {
        // A portrait's find has its target in the id.
        const std::string& target = find.Target.empty() ? find.Id : find.Target;
        // Kinds without a row give the end of the table, which the check below lets pass.
        const auto row = std::ranges::find(Targets, find.Type, &std::pair<cfg::FindTarget, Lookup>::first);
        // The test for the end must stay on the left, since there is no row to call through there.
        // A `Trash` find passes with any target, while a `Production` find with target "Foo" is
        // reported as "'Foo' leads nowhere" unless `SourceType` has such an enumerator.
        check.Expect(row == std::end(Targets) || row->second(check.Documents(), target), {find, "Target"},
                     fmt::format("'{}' leads nowhere", target));
    }
});

}  // namespace
}  // namespace game::Finding
