/*
 * Checks the way from a price that cannot be paid to the windows that offer the rest, and back to
 * the action that wanted it. Buyer stocks a farm, presses buttons of the top window and logs into
 * News what callbacks tell. OfferMissing picks a window by what is missing, the spend window leads
 * to such offers itself, and the speed-up and queue offers ask for gems. Most tests compare the
 * top window's name, News and the stock left, which together show where the player ends up and
 * what was paid.
 */
#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/SpeedupManager.h"
#include "game/economy/spending/MissingItems.h"
#include "game/economy/spending/UIWindowResourcesBuy.h"
#include "game/economy/spending/UIWindowResourcesSpendBuild.h"
#include "game/farm/SceneManager.h"
#include "game/farm/shop/ShopManager.h"
#include "game/production/ProductionManager.h"
#include "game/production/ProductionOffers.h"
#include "game/production/models/FarmFactory.h"
#include "tests/support/InterfaceFarm.h"
#include "tests/support/RecordedAnalytics.h"

namespace tests {
namespace {

using Piles = std::vector<ItemPileState>;

struct Buyer : InterfaceFarm {
    explicit Buyer(const Piles& stock) {
        for (const ItemPileState& pile : stock)
            Inventory.Put(pile.ItemName, pile.Count);
    }

    // An empty name means that no window is open, which many cases expect.
    std::string Top() const { return Manager.GetTop() ? Manager.GetTop()->GetNode()->Name() : ""; }
    // Settles before the tap, so that a window opened by the step before is ready to be pressed.
    void Press(std::string_view button) {
        Settle();
        TapOn(Manager.GetTop(), button);
    }
    // Needs an open window, as it does not check for one the way Top does.
    std::string Reads(std::string_view text) const {
        return Manager.GetTop()->GetNode()->FindDeep(text)->Get<Text>()->GetText();
    }
    // Stands in for a feature that sells something: yes takes the price and logs whether that
    // worked, then closes the window.
    void AskFor(SpendCost cost) {
        const Ref popup = Manager.ActivatePopup<UIWindowResourcesSpendBuild>();
        // The price is copied, because the callback runs after this method and its parameter are
        // gone.
        const auto pay = [this, popup, price = cost.Price] {
            News += Inventory.Take(price) ? "paid " : "unpaid ";
            popup->Close();
        };
        popup->SetContent({.Cost = cost,
                           .OnYesClick = {this, pay},
                           .OnManuallyClose = {this, [this] { News += "gave up "; }},
                           .Label = "Popup_confirm_title"});
    }

    InventoryManager& Inventory = *InventoryManager::instance;
    std::string News;
};

TEST(Spending, WhatIsMissingDecidesWhatIsOffered) {
    // Against 4 planks, 50 coins and 2 gems. Piles of one item are added up, so 3 and 3 planks are
    // too many. Missing gems come before missing goods, and the amount shown is the gap, 7 - 2 =
    // 5. Where something cannot be bought, such as city rating or an unknown item, nothing is
    // offered, not even the plank that could be.
    const std::pair<Piles, std::string> cases[] = {
        {{{"Planks", 4}, {"Coin", 50}}, ""},
        {{{"Planks", 5}, {"Coin", 50}}, "UIWindowResourcesBuy"},
        {{{"Planks", 3}, {"Planks", 3}}, "UIWindowResourcesBuy"},
        {{{"FairTicket", 6}}, "UIWindowResourcesBuy"},
        {{{"Planks", 5}, {"Coin", 50}, {"Boost", 7}}, "UiPopupCurrencyPurchase"},
        {{{"Planks", 5}, {"CityRating", 1}}, ""},
        {{{"NoSuchThing", 1}}, ""},
    };
    for (const auto& [price, popup] : cases) {
        SCOPED_TRACE(price.back().ItemName);
        Buyer farm({{"Planks", 4}, {"Coin", 50}, {"Boost", 2}});
        OfferMissing(price);
        ASSERT_EQ(farm.Top(), popup);
        if (popup == "UiPopupCurrencyPurchase")
            EXPECT_EQ(farm.Reads("_amount"), "5");
    }
}

TEST(Spending, TheActionIsTriedAgainOnlyAfterAPurchase) {
    struct Case {
        int Gems;
        const char* Button;
        int Planks, GemsLeft;
        std::string News, Top;
    };
    // The 6 missing planks cost 4 gems each, 24 in all. One gem less leads to the bank error, with
    // the stock unchanged and no retry.
    for (const Case& c : {Case{24, "_yesButton", 10, 0, "retry", ""}, Case{24, "_closeButton", 4, 24, "", ""},
                          Case{23, "_yesButton", 4, 23, "", "UIPopupBankError"}}) {
        SCOPED_TRACE(testing::Message() << c.Gems << c.Button);
        Buyer farm({{"Planks", 4}, {"Boost", c.Gems}});
        // The name of the top window is added to the log, so the expected bare "retry" also proves
        // that the offer is closed before the action is tried again.
        OfferMissing(Piles{{"Planks", 10}}, {.Retry = {&farm, [&] { farm.News += "retry" + farm.Top(); }}});
        farm.Press(c.Button);
        EXPECT_EQ(farm.Inventory.Count("Planks"), c.Planks);
        EXPECT_EQ(farm.Inventory.Count("Boost"), c.GemsLeft);
        EXPECT_EQ(farm.News, c.News);
        EXPECT_EQ(farm.Top(), c.Top);
    }
}

TEST(Spending, APurchaseIsAnsweredOnceAndReportedThingByThing) {
    // Bought as materials, the planks go into the storage; bought for field cells, they are paid
    // for but not stored.
    for (const auto& [type, stored] : {std::pair(ResourceType::Materials, 3), {ResourceType::FieldCells, 0}}) {
        Buyer farm({{"Boost", 20}});
        const auto& events = RecordedAnalytics::Start();
        const Ref popup = farm.Manager.ActivatePopup<UIWindowResourcesBuy>();
        for (const std::string buyer : {"first", "second"}) {
            // Setting new content answers the earlier buyer with a no. The callback therefore has
            // to be set after it: set before, it would be the one turned down.
            popup->SetContent(Piles{{"Wheat", 2}, {"Planks", 3}}, type, PrevWindow::MainScreen);
            popup->OnTransactionCompleted = {&farm,
                                             [&, buyer](bool isPaid) { farm.News += buyer + (isPaid ? "+" : "-"); }};
        }
        farm.Press("_yesButton");
        // A second click on the same offer must neither charge nor answer again.
        popup->HandleOkClick();
        EXPECT_EQ(farm.News, "first-second+");
        // Two wheat for 2 gems and three planks for 12 leave 6 of 20. Each item gets an event of
        // its own.
        EXPECT_EQ(farm.Inventory.Count("Boost"), 6);
        EXPECT_EQ(farm.Inventory.Count("Planks"), stored);
        EXPECT_THAT(events, testing::ElementsAre(testing::EndsWith("SpentName=Wheat SpentGroup=Undefined Value=2"),
                                                 testing::EndsWith("SpentName=Planks SpentGroup=Undefined Value=12")));
    }
}

TEST(Spending, ASpendWindowLeadsToWhatIsMissing) {
    struct Case {
        const char* Name;
        SpendCost Cost;
        std::vector<const char*> Buttons;
        std::string Top, News;
    };
    const std::string itself = "UIWindowResourcesSpendBuild";
    const Piles stocked = {{"Planks", 4}, {"Coin", 50}}, planksShort = {{"Planks", 10}, {"Coin", 50}};
    const Piles rating = {{"CityRating", 30}};
    // A cost holds the price to pay, then the rating that must be there but is not taken, then a
    // further condition. Buying the last missing row pays at once, without another yes. If a row,
    // the rating or the houses are still lacking, the window stays. Short coins lead to the bank,
    // but short coins and goods together leave the window on top.
    const Case cases[] = {
        {"all there", {stocked, {{"CityRating", 20}}}, {"_yesButton"}, "", "paid "},
        {"closed", {stocked}, {"_closeButton"}, "", "gave up "},
        {"the rest bought", {planksShort}, {"_yesButton", "_yesButton"}, "", "paid "},
        {"the rest not bought", {planksShort}, {"_yesButton", "_closeButton"}, itself, ""},
        {"the last row bought", {planksShort}, {"_resourceButton", "_yesButton"}, "", "paid "},
        {"one of two rows bought", {{{"Planks", 5}, {"Nails", 1}}}, {"_resourceButton", "_yesButton"}, itself, ""},
        {"bought, but rated too low", {planksShort, rating}, {"_resourceButton", "_yesButton"}, itself, ""},
        {"coins short", {{{"Coin", 100}}}, {"_yesButton"}, "UiPopupCurrencyPurchase", ""},
        {"coins and goods short", {{{"Planks", 10}, {"Coin", 100}}}, {"_yesButton"}, itself, ""},
        {"rated too low", {stocked, rating}, {"_yesButton"}, "UIWindowRatingHint", ""},
        {"too few houses", {stocked, {}, ShopManager::NeedHouses(3)}, {"_yesButton"}, itself, ""},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.Name);
        Buyer farm({{"Planks", 4}, {"Coin", 50}, {"Boost", 100}, {"CityRating", 20}});
        // Nothing of an earlier opening may linger.
        farm.AskFor({{}, rating, ShopManager::NeedHouses(9)});
        // This is not the player closing the window, so it logs no "gave up" and News is still
        // empty for the real case.
        farm.Manager.DeactivateTopPopup();
        farm.AskFor(c.Cost);
        for (const char* button : c.Buttons)
            farm.Press(button);
        EXPECT_EQ(farm.Top(), c.Top);
        EXPECT_EQ(farm.News, c.News);
    }
}

TEST(Spending, WhoHasGotHisTicketMeanwhileHasGivenNothingUp) {
    // If the tickets arrive while the offer is open, it closes by itself and nobody is told of a
    // purchase given up. Only the close button counts as that.
    for (const bool hasCome : {true, false}) {
        Buyer farm({});
        farm.Hub.OnPurchaseGivenUp.Add(&farm, [&] { farm.News = "gave up"; });
        OfferMissing(Piles{{"FairTicket", 6}}, {.Type = ResourceType::FairTicket});
        farm.Settle();
        if (hasCome)
            farm.Inventory.Put("FairTicket", 6);
        else
            farm.Press("_closeButton");
        farm.Settle();
        EXPECT_EQ(farm.Top(), "");
        EXPECT_EQ(farm.News, hasCome ? "" : "gave up");
    }
}

TEST(Spending, ASpeedUpAsksOnlyWhenItCostsGemsThatAreThere) {
    struct Case {
        int Gems, Price;
        bool AllFree;
        std::string Top, News;
    };
    // Nothing to pay, by price or because everything is free, runs the action at once with no
    // window. With 4 gems for a price of 5, the bank opens for the 1 that is missing.
    for (const Case& c :
         {Case{5, 5, false, "UIWindowSpeedupConfirm", ""}, Case{4, 5, false, "UiPopupCurrencyPurchase", ""},
          Case{0, 0, false, "", "done"}, Case{0, 5, true, "", "done"}}) {
        Buyer farm({{"Boost", c.Gems}});
        SpeedupManager::instance->AllFree = c.AllFree;
        // The last argument replaces the computed price, so the 60 seconds do not matter for the
        // cases.
        SpeedupManager::instance->ShowSpeedupConfirm([] { return 60.f; }, {&farm, [&] { farm.News += "done"; }}, true,
                                                     "", true, [&](int) { return c.Price; });
        EXPECT_EQ(farm.Top(), c.Top);
        EXPECT_EQ(farm.News, c.News);
        if (c.Top == "UiPopupCurrencyPurchase")
            EXPECT_EQ(farm.Reads("_amount"), "1") << "what is missing";
    }
}

TEST(Spending, TheSpeedUpQuestionFollowsItsTimer) {
    for (const std::string end : {"confirmed", "time is up", "asker is gone"}) {
        SCOPED_TRACE(end);
        // Two gems are fewer than the opening price of 4, yet the question opens. By 360 seconds
        // the price has fallen to 2, which the stock just covers.
        Buyer farm({{"Boost", 2}});
        Own<Object> asker = Make<Object>();
        float seconds = 600;
        // The time is read again while the window is open, and the price function is applied each
        // time: it takes one gem off, so 4 is shown for a computed 5.
        SpeedupManager::instance->ShowSpeedupConfirm([&] { return seconds; },
                                                     {asker.Get(), [&] { farm.News += "confirmed"; }}, true, "", false,
                                                     [](int price) { return price - 1; });
        EXPECT_EQ(farm.Reads("_priceText"), "4");
        seconds = 360;
        farm.Settle();
        EXPECT_EQ(farm.Reads("_priceText"), "2");

        if (end == "confirmed")
            farm.Press("_yesButton");
        else if (end == "time is up")
            seconds = -0.1f;
        else
            asker.Reset();
        farm.Settle();
        EXPECT_EQ(farm.Top(), "");
        EXPECT_EQ(farm.News, end == "confirmed" ? end : "");
    }
}

TEST(Spending, APlaceInAQueueIsAddedOnlyWhenPaid) {
    // A place costs 5 gems here and the bakery starts with 2. Four gems change nothing unless a
    // free slot is allowed, which adds the place and leaves the gems.
    const std::tuple<int, bool, int, int> cases[] = {{5, false, 0, 3}, {4, true, 4, 3}, {4, false, 4, 2}};
    for (const auto& [gems, isFree, gemsLeft, places] : cases) {
        Buyer farm({{"Boost", gems}});
        const cfg::SceneObject& bakery = DB::instance->GameData.GetSceneObject("Bakery");
        // The cast throws if the object is not a factory, so a change in the content fails here
        // and not later.
        auto& factory = dynamic_cast<FarmFactory&>(SceneManager::instance->AddObject(1000, bakery, {}, {}));
        if (isFree)
            ProductionManager::instance->AllowFreeSlot();
        OfferQueueSlot(factory);
        farm.Press("_accept");
        EXPECT_EQ(farm.Inventory.Count("Boost"), gemsLeft);
        EXPECT_EQ(factory.Slot().CurrentQueueSlots, places);
        // Also after the free slot: the permission is used up by it, and the next place costs gems
        // again.
        EXPECT_GT(factory.NextSlotCost(), 0);
    }
}

}  // namespace
}  // namespace tests
