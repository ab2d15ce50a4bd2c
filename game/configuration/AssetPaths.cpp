/*
 * Builds paths from plain strings in the documents and never looks whether the file exists. Most
 * functions pass a folder, a name and an ending to `Path`, which lets an empty name through as an
 * empty path. `Either` chains such results, so that a picture of the document's own wins over one
 * derived from its id or type. Some documents delegate to another: a recipe to its result, a shop
 * entry to its scene object. Members differ in what they hold: some are whole paths, some names
 * without an ending, some names that bring their own.
 */
#include "game/configuration/AssetPaths.h"

#include <fmt/format.h>

#include "engine/core/Strings.h"
#include "game/Game.h"
#include "game/configuration/documents/Characters.h"
#include "game/configuration/documents/Expansions.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Hiring.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/configuration/documents/Store.h"
#include "game/configuration/documents/Tutorials.h"
#include "game/configuration/documents/Workers.h"

namespace game {
namespace {

/// No name, no path.
std::string Path(std::string_view folder, std::string_view name, std::string_view extension = ".png") {
    // `Path("Sprites/Bank/", "gift")` gives "Sprites/Bank/gift.png". Callers that pass an empty
    // extension get the name's own ending or none.
    return name.empty() ? "" : fmt::format("{}{}{}", folder, name, extension);
}

// Idle falls to the default and has no suffix. The views point at literals, so they stay valid
// after the return.
std::string_view EndingFor(WorkerMood mood) {
    switch (mood) {
        case WorkerMood::Happy: return "_happy.png";
        case WorkerMood::Asleep: return "_asleep.png";
        default: return ".png";
    }
}

// Both arguments are built before the call, so the fallback must be computable even when it is not
// used.
std::string Either(std::string path, std::string fallback) {
    return path.empty() ? std::move(fallback) : std::move(path);
}

// The last resort for items and scene objects. It does not go through `Path`, so it never gives an
// empty path.
template <class Document>
std::string IconByType(const Document& document) {
    // A type value for which `NameOf` gives nothing is written as its number: value 7 leads to the
    // folder "Sprites/Items/7/".
    const std::string type =
        Either(std::string(NameOf(document.Type)), std::to_string(static_cast<int>(document.Type)));
    return fmt::format("Sprites/Items/{}/{}.png", type, document.Id);
}

// Removes every occurrence that the scan meets, going on from where the last one was cut. The
// piece must not be empty: an empty one is found again at the same position, and the loop would
// not end.
std::string Without(std::string text, std::string_view piece) {
    for (size_t at = text.find(piece); at != text.npos; at = text.find(piece, at))
        text.erase(at, piece.size());
    return text;
}

}  // namespace

std::string GetIconPath(const cfg::AnimalSkinChange& change) {
    // `Icon` is a whole path here, while `Skin` is only a name.
    return Either(change.Icon, Path("Sprites/Items/Animal/skins/", change.Skin));
}

std::string GetIconPath(const cfg::Billing& product) {
    return Path("Sprites/Bank/", product.InAppImageId);
}

std::string GetIconPath(const cfg::BuildingSkin& skin) {
    // The two folders differ: a named icon lies directly under Items, one found by id under
    // Items/Skins.
    return Either(Path("Sprites/Items/", skin.Icon), Path("Sprites/Items/Skins/", skin.Id));
}

std::string GetIconPath(const cfg::FreeBankOptions& option) {
    return Path("Sprites/Bank/", option.InAppImage);
}

std::string GetIconPath(const cfg::Hero& hero) {
    return Path("", hero.Portrait);
}

std::string GetIconPath(const cfg::HeroSpecialization& specialization) {
    return specialization.Image;
}

std::string GetIconPath(const cfg::Item& item) {
    return Either(item.CustomIcon, IconByType(item));
}

std::string GetIconPath(const cfg::Recipe& recipe) {
    // `Result` may be null; then the recipe has no picture.
    return recipe.Result ? GetIconPath(*recipe.Result) : "";
}

std::string GetIconPath(const cfg::SceneObject& object) {
    // `Icon` brings its own ending here, unlike that of a building skin or a shop item.
    return Either(Path("Sprites/Items/", object.Icon, ""), IconByType(object));
}

std::string GetIconPath(const cfg::Subscriptions& subscription) {
    return Path("", subscription.Icon);
}

std::string GetIconPath(const cfg::TutorialHint& hint) {
    return Path("Sprites/Hints/", hint.Icon, "");
}

std::string GetIconPath(const cfg::WorkerPerk& perk) {
    return Path("Sprites/Items/WorkerPerks/", perk.Id);
}

std::string GetIconPath(const cfg::WorkerSkill& skill) {
    return Path("Sprites/Items/WorkerSkill/", skill.Id);
}

std::string GetBuyIconPath() {
    return "Sprites/Shop/buy_field.png";
}

std::string GetAssignIconPath(const cfg::SceneObject& object) {
    return Path("Sprites/Items/WorkerTargets/", object.Id, "");
}

std::string GetAssignBgPath(const cfg::SceneObject& object) {
    // Variants of an object share one background: "cafe_premium" and "cafe_narrative" both lead to
    // "Sprites/Items/WorkerTargets/bg/cafe".
    return Path("Sprites/Items/WorkerTargets/bg/", Without(Without(object.Id, "_premium"), "_narrative"), "");
}

std::string GetShopIconPath(const cfg::ShopItem& item) {
    // The object is followed only if there is one. With neither an icon nor an object, the path is
    // empty.
    return Either(Path("Sprites/Items/", item.Icon), item.SceneObject ? GetIconPath(*item.SceneObject) : "");
}

std::string GetLockedBack(const cfg::Expansion& plot) {
    return Path("Sprites/Expansions/", plot.LockedBack);
}

std::string GetUnlockedBack(const cfg::Expansion& plot) {
    return Path("Sprites/Expansions/", plot.UnlockedBack);
}

std::string GetPortraitPath(const cfg::Worker& worker, WorkerMood mood) {
    // The portrait "anna" gives "Sprites/anna_happy.png" when happy and "Sprites/anna.png" when
    // idle.
    return Path("Sprites/", worker.WorkerPortrait, EndingFor(mood));
}

std::string GetPortraitIconPath(const cfg::Worker& worker, WorkerMood mood) {
    return Path("Sprites/Items/Worker/", worker.Id, EndingFor(mood));
}

std::string GetListIconPath(const cfg::Worker& worker) {
    return Path("Sprites/Workers/", worker.Id);
}

std::string GetPremiumWorkerPortraitPath(const cfg::PremiumWorker& worker) {
    return Either(Path("Sprites/", worker.HireIcon), Path("Sprites/Items/PremiumWorkers/", worker.Id));
}

std::string GetHeroCardPortraitPath(const cfg::Hero& hero, bool locked) {
    return Path("Sprites/Items/Heroes/", hero.Id, locked ? "_locked.png" : ".png");
}

std::string GetHeroListIconPath(const cfg::Hero& hero) {
    return Path("Sprites/Characters/HeroList/", hero.Id);
}

std::string PrefabPath(const cfg::Recipe& recipe) {
    // The id is lowered, so the templates must be named in lower case: "Wheat" leads to
    // "Prefabs/Recipes/wheat".
    return Path("Prefabs/Recipes/", ToLower(recipe.Id), "");
}

std::string PrefabPath(const cfg::TriggerOffer& offer) {
    return Path("Prefabs/offers/trigger/", offer.Prefab, "");
}

std::string PrefabPath(const cfg::BuildingSkin& skin) {
    return Path("SceneObjects/Skins/", skin.Prefab, ".prefab");
}

std::string GetPrefabPath(const cfg::Worker& worker) {
    // The path is stored whole in the linked `Chibi`; a worker without one has no template.
    return worker.Chibi ? worker.Chibi->PrefabPath : "";
}

std::string GetInappAnimatedObjectPath(const cfg::Billing& product) {
    return Path("Prefabs/OffersAnimationObjects/", product.InappAnimatedObjectId, ".prefab");
}

}  // namespace game
