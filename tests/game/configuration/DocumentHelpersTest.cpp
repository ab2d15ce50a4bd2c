/*
 * Checks the helpers that derive something from documents: evolution chains, slot prices, script
 * text, shop pages, picture paths and loaded assets. Tests that need linked documents publish a
 * small GameData with DB::Publish and then read it through DB::instance; the others build single
 * documents in place or read the content. The loading helpers take a target and a callback, and
 * what they load arrives while RunFrames runs, so the checks come after it.
 */
#include "engine/assets/Assets.h"
#include "engine/draw/textures/Texture.h"
#include "game/configuration/DB.h"
#include "game/configuration/Evolution.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Expansions.h"
#include "game/configuration/documents/Lessons.h"
#include "game/configuration/documents/Levels.h"
#include "game/configuration/documents/Presentation.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/configuration/documents/Tutorials.h"
#include "game/configuration/spare/AssetLoads.h"
#include "tests/support/Documents.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using namespace game;
using testing::ElementsAre, testing::HasSubstr;

TEST(DocumentHelpers, WalksEvolutionChains) {
    // One chain runs site, frame, house, second, third, where the last two are levels of the
    // house. 'hen' and 'egg' lead to each other, so a walk without a check for loops would not
    // end, and 'well' has no successor.
    DB::Publish(GameData(FileOf(R"("SceneObject": [
        {"Id": "site", "Name": "Site", "EvolutionObject": "frame"}, {"Id": "frame", "EvolutionObject": "house"},
        {"Id": "house", "Name": "House", "EvolutionObject": "second", "IsLevel": false},
        {"Id": "second", "IsLevel": true, "EvolutionObject": "third"}, {"Id": "third", "IsLevel": true},
        {"Id": "hen", "Name": "Hen", "IsLevel": true, "EvolutionObject": "egg"},
        {"Id": "egg", "IsLevel": true, "EvolutionObject": "hen"}, {"Id": "well", "Name": "Well"}])")));
    struct Case {
        std::string Id, Building, End, FirstGrade, Label;
        int Grade;
    };
    // From 'site' the walk stops at 'house', as what follows are levels, and goes on to 'third'
    // when the second argument is false. Back from 'third' the first grade is 'house', and
    // counting house, second, third gives grade 3. The label comes from the nearest named
    // successor: 'site' skips the unnamed 'frame' and gets "House", while 'house' gets nothing
    // because its levels have no names.
    for (const Case& c :
         {Case{"site", "house", "third", "site", "House", 1}, Case{"house", "house", "third", "house", "", 1},
          Case{"third", "third", "third", "house", "", 3}, Case{"hen", "hen", "hen", "hen", "Hen", 3},
          Case{"well", "well", "well", "well", "Well", 1}}) {
        SCOPED_TRACE(c.Id);
        const cfg::SceneObject& object = DB::instance->GameData.GetSceneObject(c.Id);
        EXPECT_EQ(GetEndChildResult(object).Id, c.Building);
        EXPECT_EQ(GetEndChildResult(object, false).Id, c.End);
        EXPECT_EQ(GetFirstGrade(object).Id, c.FirstGrade);
        EXPECT_EQ(GetClosestChildLabel(object), c.Label);
        EXPECT_EQ(CountGrade(object), c.Grade);
        // Looks forwards only, starting with the object itself: 'site' and 'house' contain "house"
        // but 'third' does not. In these rows that agrees with Building being "house".
        EXPECT_EQ(HasInEvolution(object, "house"), c.Building == "house");
    }
}

TEST(DocumentHelpers, DerivesSlotPricesAliasesAndShopPages) {
    DB::Publish(GameData(FileOf(R"(
        "SceneObject": [{"Id": "field"}, {"Id": "coop"}],
        "BuildingSlotPrices": [
            {"Id": "b", "SceneObject": "field", "Building1Prices": [{"Count": 4}]}, {"Id": "c", "SceneObject": "coop"},
            {"Id": "a", "SceneObject": "field", "Building1Prices": [{"Count": 1}], "Building3Prices": [{"Count": 3}]}],
        "Aliases": [{"Id": "b", "AliasesList": [{"Id": "rich", "Lua": "coins() > 9"}, {"Id": "blank"}]},
                    {"Id": "a", "AliasesList": [{"Id": "rich", "Lua": "outdated"}]}],
        "AliasItem": [{"Id": "loose", "Lua": "true"}],
        "ShopCatergory": [{"Id": 1, "Name": "HOUSES"}, {"Id": 2, "Name": "Animals", "CategoryType": "Houses"}],
        "ShopItem": [{"Id": 9, "Category": 1}, {"Id": 5, "Category": 2}, {"Id": 3, "Category": 1}])")));
    const GameData& data = DB::instance->GameData;

    // The prices of one object are joined in order of document Id, not of the file, and empty
    // lists are skipped. Document a gives 1 and 3, then b gives 4, so buildings 0, 1 and 2 cost 1,
    // 3 and 4. Any later one, such as 7, keeps the last price.
    for (const auto& [building, price] : {std::pair{0, 1}, {1, 3}, {2, 4}, {7, 4}})
        EXPECT_EQ(DB::instance->GetBuildingSlotPrices(data.GetSceneObject("field"), building)->at(0).Count, price);
    // 'coop' has a document but no prices in it, which counts as having none.
    EXPECT_FALSE(DB::instance->GetBuildingSlotPrices(data.GetSceneObject("coop"), 0));

    // Words are replaced only on an exact match, so 'Rich' stays, as do 'blank', which has no Lua,
    // and 'loose', which is in no AliasesList. Of the two entries for 'rich' the one in document b
    // wins. Any run of white space becomes one space, and one more is added at the end.
    EXPECT_EQ(DB::instance->ReplaceAliases("((rich  or blank) and\nloose or ( Rich ) or rich)"),
              "((coins() > 9 or blank) and loose or ( Rich ) or coins() > 9) ");

    // A page finds its category by Name regardless of case, and its items come in order of Id.
    // GetShopCategory goes by CategoryType instead, so the same word leads to category 2 and item
    // 5.
    EXPECT_THAT(DB::GetShopData(ShopPage::Houses), ElementsAre(data.FindShopItem(3), data.FindShopItem(9)));
    EXPECT_THAT(DB::GetShopData(ShopPage::Later), ElementsAre());
    EXPECT_THAT(GetShopCategory(data, cfg::ShopCatergoryCategoryType::Houses), ElementsAre(data.FindShopItem(5)));
}

TEST(DocumentHelpers, FallsBackToTheUsualPictures) {
    const cfg::SceneObject bakery{.Id = "bakery_premium_narrative", .Type = cfg::SceneObjectType::Factory};
    // An item without an icon gets a path from its type and Id, and a type with no name appears as
    // its number, 42. A CustomIcon is taken as it stands, whereas the Icon of a SceneObject goes
    // below Sprites/Items.
    const std::pair<std::string, std::string> cases[] = {
        {GetIconPath(cfg::Item{.Id = "coins", .Type = cfg::ItemType::Currency}), "Sprites/Items/Currency/coins.png"},
        {GetIconPath(cfg::Item{.Id = "odd", .Type = cfg::ItemType{42}}), "Sprites/Items/42/odd.png"},
        {GetIconPath(cfg::Item{.Id = "egg", .CustomIcon = "Other/egg"}), "Other/egg"},
        {GetIconPath(cfg::SceneObject{.Icon = "Decor/Well"}), "Sprites/Items/Decor/Well"},
        {GetIconPath(cfg::BuildingSkin{.Id = "red"}), "Sprites/Items/Skins/red.png"},
        {GetShopIconPath({.SceneObject = &bakery}), "Sprites/Items/Factory/bakery_premium_narrative.png"},
        {GetAssignBgPath(bakery), "Sprites/Items/WorkerTargets/bg/bakery"},
        {GetLockedBack(cfg::Expansion{}), ""},
    };
    for (const auto& [path, expected] : cases)
        EXPECT_EQ(path, expected);
}

TEST(DocumentHelpers, GivesATargetOnlyThePictureThatItAskedForLast) {
    const Object cell;
    std::vector<std::string> answers;
    const auto note = [&](Asset<Texture> picture) { answers.push_back(picture ? picture->Name() : "none"); };
    const cfg::Item egg{.CustomIcon = "emoji/1f95a"}, milk{.CustomIcon = "emoji/1f95b"};

    GetIconAsync(egg, &cell, note);
    GetIconAsync(cfg::TutorialHint{}, &cell, note);
    // No frame has run yet, so a document without a picture is answered within the call.
    EXPECT_THAT(answers, ElementsAre("none"));
    RunFrames();
    GetIconAsync(milk, &cell, note);
    GetIconAsync(cfg::Recipe{.Result = &egg}, &cell, note);
    RunFrames();
    // A late answer for the first egg or for the milk would make the list longer than two. The
    // picture that does arrive is that of the recipe's Result.
    EXPECT_THAT(answers, ElementsAre("none", HasSubstr("1f95a")));
}

TEST(DocumentHelpers, LoadsTheAssetsThatDocumentsName) {
    const std::unique_ptr<const DB> content = DB::Read();
    const GameData& data = content->GameData;
    // Pictures need targets of their own, since a second request for the same one would drop the
    // first.
    const std::array<Object, 4> targets;
    int loaded = 0;
    const auto count = [&](auto asset) { loaded += asset != nullptr; };

    Files::MountText("SceneObjects/Skins/red.xml", "<Node/>");
    GetPrefabAsync(cfg::BuildingSkin{.Prefab = "red"}, &targets[0], count);
    GetBuyIconAsync(&targets[1], count);
    GetAssignBgAsync(data.GetSceneObject("Bakery"), &targets[2], count);
    GetAudioClipAsync(data.GetSfx("button_tap"), &targets[3], count);
    // Uses the same target as the clip before and both are counted, so clips do not displace each
    // other as pictures do. That makes five: prefab, buy icon, background and two clips.
    GetAudioClipAsync(data.GetSfx("window_open"), &targets[3], count);
    RunFrames();
    EXPECT_EQ(loaded, 5);
}

}  // namespace
}  // namespace tests
