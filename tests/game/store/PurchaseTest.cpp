#include "engine/assets/Files.h"
#include "engine/core/Digest.h"
#include "engine/device/Device.h"
#include "engine/device/FileReplacement.h"
#include "engine/device/Preferences.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Store.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/network/NetworkEngine.h"
#include "game/player/save/SaveEngine.h"
#include "game/player/save/SaveFormat.h"
#include "game/store/BillingManager.h"
#include "game/store/SubscriptionManager.h"
#include "game/store/bank/BankLayout.h"
#include "game/store/billing/TestStore.h"
#include "tests/support/TestFarm.h"
#include "tests/support/TestServer.h"

namespace tests {
namespace {

using namespace std::chrono_literals;

// These offers begin ten minutes before the date to which each start sets the clock back.
constexpr const char* OffersOnSale = R"([{"id": 1, "start": 1906717800, "duration": 3600, "offers": [
    {"id": 5, "attributes": {"items": "{broken"}},
    {"id": 6, "attributes": {"purchaseID": "offer_199", "items": {"Worker": {"VisualId": "Nobody"}}}},
    {"id": 7, "attributes": {"purchaseID": "gems_handful", "items": {"reward": {"Items": {"Boost": 70}, "0": {"Boost": 7}}}}},
    {"id": 8, "attributes": {"purchaseID": "piggy_full",
                             "items": {"PiggyBankData": {"MinToBuy": 5, "Max": 40, "MinProductId": "piggy_small"}}}}]}])";

/// A device with a store and a server, on which the game can die and start again.
class Customer {
public:
    Customer() {
        Start({});
        GameController::Instance->SaveGame(false);
    }
    ~Customer() {
        GameController::Instance->IsDetached = true;
        TestStore::Habit = {};
    }

    /// Lets the game die and start again. Nothing is saved on the way out, and all troubles are over.
    void DieAndStartAgain(std::chrono::hours later = 0h) {
        GameController::Instance->IsDetached = true;
        Farm.reset();
        Server.SetTrouble({});
        Start(SaveEngine::Load(""), later);
    }
    static int Gems() { return InventoryManager::instance->Count("Boost"); }
    static void Buy(const char* productId, PurchaseSource source = PurchaseSource::Bank, int offerId = -1) {
        BillingManager::instance->BuyProduct(productId, source, 1, offerId);
        TestServer::Settle();
    }

    TestServer Server{{{"store.json", Files::Find(TestStore::ShelfPath)->Read()}, {"exclusives.json", OffersOnSale}}};
    std::optional<TestFarm> Farm;

private:
    void Start(PlayerState state, std::chrono::hours later = 0h) {
        TestStore::Habit = {.SkipsDialog = true};
        Farm.emplace(std::move(state)).Time.Advance(later);
        GameController::Instance->IsDetached = false;
        GameController::Instance->PlayerControl = true;
        TestServer::LogIn();
    }
};

struct PurchaseKind {
    const char* ProductId;
    PurchaseSource Source;
    int OfferId, Gems;
};
struct PurchaseMishap {
    const char* Name;
    TestStore::Habits Store;
    server::Trouble Server;
    bool BlocksTheSave = false;
};

TEST(Purchases, ArriveExactlyOnceWhereverTheGameDies) {
    const auto unreadable = [](std::string) { return std::string("?"); };
    const PurchaseMishap mishaps[] = {
        {"none"},
        {"paid, and not reported", {.Stalls = true}},
        {"the server hangs up", {}, {.Path = "verify", .HangsUp = true}},
        {"the server fails", {}, {.Path = "verify", .Answer = R"({"code": 500})"}},
        {"verified, and the answer lost", {}, {.Path = "verify", .Lie = unreadable}},
        {"granted, and not saved", {.Stalls = true}, {}, true},
        {"saved, and not confirmed", {.LosesConfirmations = true}},
    };
    Customer customer;
    using enum PurchaseSource;
    for (const PurchaseKind& kind : {PurchaseKind{"gems_handful", Bank, -1, 40},
                                     {"gems_handful", Offer, 7, 77},
                                     {"piggy_small", Offer, 8, 25},
                                     {"gems_week", Subscription, -1, 25}}) {
        for (const PurchaseMishap& mishap : mishaps) {
            SCOPED_TRACE(testing::Message() << kind.ProductId << " " << kind.OfferId << ": " << mishap.Name);
            const int before = Customer::Gems(), paid = std::ssize(customer.Farm->State.BillingState.SettledReceipts);
            customer.Farm->State.SubscriptionsState.Complete("GemWeek");
            BillingManager::instance->PiggyBank().UpdateAccumulated(kind.OfferId == 8 ? 25 : 0);
            TestStore::Habit = mishap.Store;
            TestStore::Habit.SkipsDialog = true;
            customer.Server.SetTrouble(mishap.Server);
            Customer::Buy(kind.ProductId, kind.Source, kind.OfferId);
            if (mishap.BlocksTheSave) {
                const CaughtLog log;
                const std::filesystem::path obstacle = customer.Server.Folder / "save.new";
                std::filesystem::create_directory(obstacle);
                TestStore::Habit = {};
                TestServer::LogIn();
                EXPECT_EQ(TestStore::OpenPurchases().size(), 1u);
                EXPECT_EQ(std::ssize(customer.Farm->State.BillingState.SettledReceipts), paid + 1);
                std::filesystem::remove(obstacle);
            }

            customer.DieAndStartAgain();
            customer.DieAndStartAgain();
            SubscriptionManager::instance->CollectReward(*DB::instance->GameData.GetSubscriptions().begin());
            EXPECT_EQ(Customer::Gems() - before, kind.Gems);
            EXPECT_EQ(std::ssize(customer.Farm->State.BillingState.SettledReceipts), paid + 1);
            EXPECT_EQ(BillingManager::instance->PiggyBank().Accumulated(), 0);
            EXPECT_TRUE(TestStore::OpenPurchases().empty());
        }
    }
    while (SaveEngine::TakeTrouble()) {
    }
}

TEST(Purchases, AnOfferThatIsOverStillBringsWhatItPromised) {
    Customer customer;
    const int before = Customer::Gems();
    EXPECT_EQ(BillingManager::instance->GetOffersData().size(), 2u) << "the unusable ones are left out";
    TestStore::Habit.Stalls = true;
    Customer::Buy("gems_handful", PurchaseSource::Offer, 7);
    customer.DieAndStartAgain(2h);
    EXPECT_TRUE(BillingManager::instance->GetOffersData().empty());
    EXPECT_EQ(Customer::Gems() - before, 77);
}

TEST(Purchases, AnUnpaidAttemptAtAnOfferDoesNotChangeTheNextPurchase) {
    Customer customer;
    const int before = Customer::Gems();
    customer.Farm->State.BillingState.OffersPendingPurchase = {{"gems_handful", 7, "", {{"Boost", 77}}}};
    Customer::Buy("gems_handful");
    EXPECT_EQ(Customer::Gems() - before, 40);
}

TEST(Purchases, TryingAgainWhileTheStoreIsSilentDoesNotLoseWhatWasPaidFor) {
    Customer customer;
    const int before = Customer::Gems();
    TestStore::Habit.Stalls = true;
    Customer::Buy("gems_handful", PurchaseSource::Offer, 7);
    Customer::Buy("gems_handful");
    customer.DieAndStartAgain();
    EXPECT_EQ(Customer::Gems() - before, 77);
    EXPECT_TRUE(customer.Farm->State.BillingState.OffersPendingPurchase.empty());
}

TEST(Purchases, WaitUntilThePlayerHasChosenBetweenTwoFarms) {
    Customer customer;
    for (const bool isAskedInTime : {true, false}) {
        SCOPED_TRACE(isAskedInTime ? "asked before the store reports" : "asked while the server verifies");
        const int before = Customer::Gems();
        TestStore::KeepOpen({{"gems_handful", TestStore::MakeReceipt("gems_handful", TestStore::ReadShelf().Key)}});
        NetworkEngine::HoldServerCopy(isAskedInTime);
        EventAggregator::instance->HandlePlayerControlReceived();
        NetworkEngine::HoldServerCopy(true);
        TestServer::Settle();
        EXPECT_EQ(Customer::Gems() - before, 0);
        NetworkEngine::HoldServerCopy(false);
        TestServer::Settle();
        EXPECT_EQ(Customer::Gems() - before, 40);
    }
}

TEST(Purchases, AnOpenOneGoesWithThePlayerToHisOtherFarm) {
    Customer customer;
    const std::string other = SaveFormat::ToJson(customer.Farm->State);
    const int before = Customer::Gems();
    TestStore::Habit.Stalls = true;
    Customer::Buy("gems_handful", PurchaseSource::Offer, 7);
    EXPECT_EQ(SaveEngine::Load(other, true).BillingState.OffersPendingPurchase.size(), 1u);
    ASSERT_TRUE(GameController::Instance->LoadAndRestartGame(other));
    GameController::Instance->SaveGame(false);
    customer.DieAndStartAgain();
    EXPECT_EQ(Customer::Gems() - before, 77);
}

TEST(Purchases, OneThatWasPaidBeforeTheAccountWasLostComesToItsFarmOrOnceThePlayerIsKnownAgain) {
    for (const bool isOnItsFarm : {true, false}) {
        SCOPED_TRACE(isOnItsFarm ? "on its farm" : "on another");
        Customer customer;
        const int before = Customer::Gems();
        const auto connect = [&] {
            NetworkEngine::StoreSocialLogin(Digest::Sha256("secret"), "secret");
            NetworkEngine::LinkSocial(&customer.Server, SocialLinkTypes::facebook, SocialResolveMethod::mine, "", {},
                                      {});
            TestServer::Settle();
        };
        connect();
        customer.Server.SetTrouble({.Path = "verify", .Lie = [](const std::string&) { return ""; }});
        Customer::Buy("gems_handful");
        if (!isOnItsFarm) {
            customer.Farm->State.BillingState.OffersPendingPurchase.clear();
            GameController::Instance->SaveGame(false);
        }

        Preferences::RemoveAll();
        customer.DieAndStartAgain();
        if (!isOnItsFarm) {
            Customer::Buy("gems_handful");
            EXPECT_EQ(Customer::Gems() - before, 0);
            EXPECT_EQ(TestStore::OpenPurchases().size(), 1u);
            connect();
            customer.DieAndStartAgain();
        }
        EXPECT_EQ(Customer::Gems() - before, 40);
        EXPECT_TRUE(TestStore::OpenPurchases().empty());
    }
}

TEST(Purchases, ASubscriptionThatIsPaidWhileItRunsBeginsAfterIt) {
    Customer customer;
    const cfg::Subscriptions& week = *DB::instance->GameData.GetSubscriptions().begin();
    Customer::Buy("gems_week", PurchaseSource::Subscription);
    TestStore::KeepOpen({{"gems_week", TestStore::MakeReceipt("gems_week", TestStore::ReadShelf().Key)}});
    customer.DieAndStartAgain();
    EXPECT_EQ(TestStore::OpenPurchases().size(), 1u);

    SubscriptionState& state = *customer.Farm->State.SubscriptionsState.GetById(week.Id);
    state.CompleteRewardsAmount = SubscriptionManager::GetRewardsCount(state) - 1;
    SubscriptionManager::instance->CollectReward(week);
    TestServer::Settle();
    EXPECT_TRUE(state.CanCollect());
    EXPECT_EQ(state.CompleteRewardsAmount, 0);
    EXPECT_TRUE(TestStore::OpenPurchases().empty());
}

TEST(Purchases, GoOnWhereTheStoresFileIsDamaged) {
    Customer customer;
    const std::filesystem::path file = Device::DataFolder() / "test-store.json";
    const int before = Customer::Gems();
    for (int bought = 0; const char* damaged : {"", "[{\"ProductId\": ", "[1]"}) {
        ReplaceFile(file, damaged);
        CaughtLog log;
        Customer::Buy("gems_handful");
        EXPECT_EQ(Customer::Gems() - before, ++bought * 40);
        EXPECT_THAT(log.Lines, testing::Contains(testing::HasSubstr("test-store.json.broken")));
        EXPECT_EQ(Files::ReadFromDisk(file.string() + ".broken"), damaged);
    }
}

TEST(Purchases, AForgedReceiptBringsNothingAndAReplayedOneNothingMore) {
    Customer customer;
    const int before = Customer::Gems();
    const StorePurchase forged{"gems_pouch", TestStore::MakeReceipt("gems_pouch", "a guess")};
    const StorePurchase real{"gems_handful", TestStore::MakeReceipt("gems_handful", TestStore::ReadShelf().Key)};
    const StorePurchase relabelled{"gems_crown", TestStore::MakeReceipt("gems_handful", TestStore::ReadShelf().Key)};
    for (int replay = 0; replay < 2; ++replay) {
        TestStore::KeepOpen({forged, real, relabelled});
        customer.DieAndStartAgain();
        EXPECT_EQ(Customer::Gems() - before, 40);
        EXPECT_TRUE(TestStore::OpenPurchases().empty());
    }
}

TEST(PiggyBank, FillsWithWorkAndIsAnotherProductWhenFull) {
    Customer customer;
    PiggyBank& bank = BillingManager::instance->PiggyBank();
    EventAggregator::instance->HandleSalesTruckSent(0);
    EXPECT_EQ(bank.Accumulated(), DB::PiggyBankSettings().TruckAccumulation);
    EXPECT_EQ(bank.CurrentProductId(), "piggy_small");
    bank.UpdateAccumulated(100);
    EXPECT_EQ(bank.Accumulated(), 40);
    EXPECT_EQ(bank.CurrentProductId(), "piggy_full");
}

TEST(BankLayout, TakesProductsUntilTheSlotsAreUsedUp) {
    cfg::Billing small, big;
    big.Pack = true;
    struct Case {
        std::vector<const cfg::Billing*> Products;
        int Slots;
        size_t Big, Small;
    };
    for (const Case& c : {Case{{&small, &small, &big, &small}, 2, 0, 2}, Case{{&big, &big, &big, &big, &big}, 7, 4, 0},
                          Case{{&big, &small}, 0, 1, 0}}) {
        const BankLayout layout = BankLayout::Fit(c.Products, c.Slots);
        EXPECT_EQ(std::pair(layout.Big.size(), layout.Small.size()), std::pair(c.Big, c.Small));
    }
}

}  // namespace
}  // namespace tests
