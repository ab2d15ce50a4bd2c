#include <deque>
#include <map>

#include <gtest/gtest.h>

#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/farm/naming/ProfanityDetector.h"
#include "game/farm/shop/ShopManager.h"
#include "game/farm/shop/ShopOffer.h"
#include "game/farm/shop/UnlockManager.h"
#include "game/farm/skins/UIContextMenuSocialSkin.h"
#include "tests/support/InterfaceFarm.h"
#include "tests/support/StandingFarm.h"

namespace tests {
namespace {

std::string SoldBy(const cfg::ShopItem* good) {
    return good ? good->PreviewSceneObject.Id : "";
}

TEST(Shop, SortsItsCardsByLevelAroundThosePinnedToAPlace) {
    using Names = std::vector<std::string>;
    struct Case {
        std::map<std::string, int> Pinned;
        Names Cards;
    };
    const StandingFarm farm;
    for (const Case& c : {
             Case{{}, {"EggFabric", "Windmill", "Bakery", "Cheesemaker", "Knittery", "SweetShop"}},
             Case{{{"SweetShop", 0}, {"Knittery", 2}},
                  {"SweetShop", "EggFabric", "Knittery", "Windmill", "Bakery", "Cheesemaker"}},
             Case{{{"Knittery", 1}, {"Bakery", 1}, {"EggFabric", 40}},
                  {"Windmill", "Bakery", "Knittery", "Cheesemaker", "SweetShop", "EggFabric"}},
         }) {
        std::deque<cfg::ShopItem> copies;
        std::vector<const cfg::ShopItem*> goods;
        for (const cfg::ShopItem* good : DB::GetShopData(ShopPage::Devices)) {
            goods.insert(goods.begin(), &copies.emplace_back(*good));
            if (c.Pinned.contains(SoldBy(good)))
                copies.back().Order = c.Pinned.at(SoldBy(good));
        }
        Names cards;
        std::ranges::transform(InShopOrder(goods), std::back_inserter(cards), SoldBy);
        EXPECT_EQ(cards, c.Cards);
    }
}

TEST(Shop, SuggestsWhatThePlayerMayStillBuild) {
    struct Case {
        int Level, Coins;
        ShopPage Page;
        bool First, ByCost;
        const char* Suggested;
    };
    for (const Case& c : {
             Case{1, 0, ShopPage::Communal, false, false, ""},
             Case{7, 0, ShopPage::Communal, false, false, "PetsShop"},  // the cheaper of two
             Case{7, 0, ShopPage::Communal, false, true, ""},
             Case{11, 0, ShopPage::Houses, true, false, "House_01_small"},
             Case{11, 0, ShopPage::Houses, false, false, "House_03_medium"},  // the fewest steps
             Case{11, 1000, ShopPage::Houses, false, true, "House_01_small"},
         }) {
        SCOPED_TRACE(testing::Message() << "level " << c.Level << ", " << c.Coins << " coins");
        StandingFarm farm(c.Level);
        farm.Give("Coin", c.Coins);
        EXPECT_EQ(SoldBy(ShopManager::GetObjectToBuy(c.Page, c.First, c.ByCost)), c.Suggested);
    }
}

TEST(Shop, CountsAGoodAsNewEachTimeItBecomesBuildable) {
    StandingFarm farm(5);
    UnlockManager& unlocks = *UnlockManager::instance;
    const auto counts = [&] {
        const auto goods = DB::GetShopData(ShopPage::Devices);
        return std::pair(unlocks.GetNewItemsCount(goods), unlocks.GetAvailableItemsCount(goods));
    };
    farm.Give("CityRating", 40);
    EXPECT_EQ(counts(), std::pair(3, 3)) << "windmill, bakery and dairy";

    unlocks.AddShownNewItem("Construction_Cheesemaker", 5);
    unlocks.AddShownByRequirement("Construction_Cheesemaker");
    EXPECT_EQ(counts(), std::pair(2, 3)) << "the dairy was seen";
    farm.Give("CityRating", 39);
    EXPECT_EQ(counts(), std::pair(2, 2)) << "the dairy needs more rating";
    farm.Give("CityRating", 40);
    EXPECT_EQ(counts(), std::pair(3, 3)) << "the dairy is back";
    PutOnFarm("Construction_Windmill");
    EXPECT_EQ(counts(), std::pair(2, 2)) << "the only windmill is being built";
}

TEST(Shop, CompletesARequestAlsoWhileTheGameIsAway) {
    TestFarm farm;
    farm.State.ShopState.RequestInProgress = true;
    farm.State.ShopState.Timer.Reset();
    for (const auto& [seconds, isReady] : {std::pair(80, false), std::pair(20, true)}) {
        farm.Time.Advance(std::chrono::seconds(seconds));
        RunFrames();
        EXPECT_EQ(ShopManager::instance->IsRequestReady(), isReady);
        EXPECT_EQ(ShopManager::instance->IsRequestInProgress(), !isReady);
    }
}

TEST(CommunalLooks, TheFirstIsShownAtOnceAndAnotherIsAppliedByItsButton) {
    InterfaceFarm farm;
    Files::MountText("prefabs/Characters/Mayor.xml", "<Node/>");
    std::vector<cfg::CommunalChoice> choices(2);
    for (size_t index = 0; index < choices.size(); ++index) {
        choices[index].Character = "Mayor";
        choices[index].Skin = Document("House_01_small").SkinData->AvailableSkins[index];
    }
    std::string heard;
    const Ref menu = farm.Manager.ActivateContextMenu<UIContextMenuSocialSkin>();
    menu->SetContent(choices, {&farm, [&](const cfg::CommunalChoice& look) { heard += look.Skin.Id + "? "; }},
                     {&farm, [&](const cfg::CommunalChoice& look) { heard += look.Skin.Id + "!"; }});
    farm.Settle();

    const auto cards = menu->GetNode()->GetAllBelow<UISocialSkinChoice>();
    ASSERT_EQ(cards.size(), 2u);
    farm.TapOn(cards[1], "_skinIcon");
    farm.Settle();
    farm.TapOn(cards[1], "_applyButton");
    EXPECT_EQ(heard, "Cottage_Poppy? Cottage_Seaside? Cottage_Seaside!");
}

TEST(TownName, IsRefusedForAListedWordUnlessThatHidesOnceInAnother) {
    const ProfanityDetector filter("bad\r\n\nwolf\nплохо\nböse\n[x");
    for (const char* name : {"Sunny Farm", "Abadon", "Неплохое", "x", ""})
        EXPECT_FALSE(filter.CheckProfanity(name).IsOffensive()) << name;
    for (const char* name : {"Bad Farm", "b@d farm", "B.A.D farm", "Badlands", "Sinbad", "bad bad", "Abadon Abadon",
                             "Baaaad", "I3ad", "VV0lph", "ПЛОХО", "плoxo", "BÖSE", "b\u200Bad", "[x"})
        EXPECT_TRUE(filter.CheckProfanity(name).IsOffensive()) << name;
}

TEST(TownName, LosesWhatCannotBeSeenAtItsEnds) {
    EXPECT_EQ(TrimName(" \u00A0Öd land\u200B "), "Öd land");
    EXPECT_EQ(TrimName("\u3000\t\u200B"), "");
}

}  // namespace
}  // namespace tests
