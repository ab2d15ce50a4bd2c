#include "game/community/MailManager.h"
#include "game/community/mail/MailSources.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Quests.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "tests/support/InterfaceFarm.h"
#include "tests/support/TestFarm.h"
#include "tests/support/TestServer.h"

namespace tests {
namespace {

using namespace std::chrono_literals;

struct Mailbox : testing::Test {
    ~Mailbox() override { TimeUtils::Reset(); }

    InterfaceFarm Farm;
    MailManager& Mail = *MailManager::instance;
};

TEST_F(Mailbox, DeliversOneLetterATickEarliestFirst) {
    for (const auto& [link, delay] : {std::pair{"late", 60'002}, {"early", 60'001}})
        Mail.AddLocalMessage({.Link = link}, delay);
    EventAggregator::instance->OnSecondTick.Raise(1);
    EXPECT_FALSE(Mail.HasNewMail);

    Farm.Time.Advance(61s);
    EventAggregator::instance->OnSecondTick.Raise(1);
    ASSERT_EQ(Mail.GetMessages().size(), 1u);
    EXPECT_EQ(Mail.GetMessages()[0]->Link, "early");
    EventAggregator::instance->OnSecondTick.Raise(1);
    EXPECT_EQ(Mail.GetMessagesCount(), 2);
}

TEST_F(Mailbox, ALetterReplacesItsCopiesWhoseGiftsAreTaken) {
    const auto send = [&](const char* text, const char* link) {
        Mail.AddLocalMessage({.Items = {{"Coin", 1}}, .Texts = {.Description = {.En = text}}, .Link = link});
    };
    send("Weekly", "emptied");
    send("Other", "other");
    for (MailMessage* letter : Mail.GetMessages())
        letter->RewardReceived = true;
    send("Weekly", "unopened");
    send("Weekly", "new");

    std::vector<std::string> left;
    for (const MailMessage* letter : Mail.GetMessages())
        left.push_back(letter->Link);
    EXPECT_EQ(left, (std::vector<std::string>{"other", "unopened", "new"}));
}

TEST_F(Mailbox, GreetsAfterEachAbsenceButPraisesAttendanceOnce) {
    struct Visit {
        int Away, InARow, GiftsSoFar;
    };
    for (const Visit& visit : {Visit{2, 0, 0}, {3, 0, 1}, {3, 0, 1}, {0, 3, 2}, {0, 4, 2}, {4, 0, 3}, {0, 3, 3}}) {
        Farm.State.ActivityState.InactiveDaysCounter = visit.Away;
        Farm.State.ActivityState.ActiveDaysCounter = visit.InARow;
        Mail.Sources().CheckPlayerProgress();
        EXPECT_EQ(Mail.StoredItemsCount(), visit.GiftsSoFar) << visit.Away << " away, " << visit.InARow << " in a row";
    }
}

TEST_F(Mailbox, ALetterOnItsWayTurnsBackOnceItsTimeIsOver) {
    Farm.State.LevelManagerState.Level = 16;
    Mail.Sources().CheckPlayerProgress();
    const size_t onTheirWay = Mail.GetDelayMessages().size();
    Farm.State.NarrativeState.PreviousArcOrder = DB::instance->GameData.GetNarrativeArc("Chapter5").Order;
    Mail.Sources().CheckPlayerProgress();
    EXPECT_EQ(Mail.GetDelayMessages().size(), onTheirWay - 1) << "the band has asked whether it may play at the feast";
}

TEST_F(Mailbox, KeepsPresetsApartAndTheirDelayRunningThroughReloads) {
    TestServer server({{"presets.json", R"([
        {"id": 0, "attributes": {"type": "mail_reward", "data": {"Items": {"Coin": 7}}}},
        {"id": 1, "attributes": {"type": "mail_news", "data": {"DelaySeconds": 3000000}}},
        {"id": 2, "attributes": {"type": "mail_reward", "data": {"Items": {"Unicorn": 1}}}},
        {"id": 3, "attributes": {"type": "mail_news", "data": "no JSON"}}])"}});
    server.LogIn();
    const auto load = [&] { Mail.Sources().LoadMailPresets(), server.Settle(); };
    Mail.AddLocalRewardMessage({.Items = {{"Coin", 100}}});
    load();
    const int64_t due = Mail.GetDelayMessages().at(0)->Date;
    const int coins = InventoryManager::instance->Count("Coin");
    EXPECT_TRUE(Mail.TryTakeMailReward("0", MailCacheTypes::Preset));

    Farm.Time.Advance(30s);
    load();
    EXPECT_FALSE(Mail.TryTakeMailReward("0", MailCacheTypes::Preset));
    EXPECT_EQ(InventoryManager::instance->Count("Coin"), coins + 7);
    EXPECT_EQ(Mail.GetRewards().size(), 1u);
    ASSERT_EQ(Mail.GetDelayMessages().size(), 1u);
    EXPECT_EQ(Mail.GetDelayMessages()[0]->Date, due);
}

TEST_F(Mailbox, TakesEachIncomeOnceAndLeavesTheUnknownOnTheServer) {
    TestServer server({{"incomes.json", R"([
        {"id": "a", "Type": "item", "items": {"Coin": 7}, "msg": "no JSON"},
        {"id": "b", "Type": "building", "items": {"Bench": 2}},
        {"id": "c", "Type": "mail", "items": {}},
        {"id": "d", "Type": "item", "items": {"Unicorn": 1}}])"}});
    server.LogIn();
    int loaded = 0;
    const auto load = [&] {
        server.TakePaths();
        Mail.Sources().LoadIncomes({&server, [&] { ++loaded; }});
        server.Settle();
    };
    server.SetTrouble({.Path = "/income/list", .Status = 503});
    load();
    server.SetTrouble({.Path = "/income/accept", .HangsUp = true});
    server.Wait(61);
    EXPECT_EQ(loaded, 3);
    server.SetTrouble({});
    load();
    load();
    EXPECT_EQ(server.TakePaths(), "/income/list");
    EXPECT_EQ(loaded, 3);
    EXPECT_EQ(Mail.GetRewards().size(), 1u);
    EXPECT_EQ(Mail.GetSORewards().size(), 2u);
    EXPECT_EQ(Mail.GetMessages().size(), 1u);
    EXPECT_FALSE(std::ranges::count(Farm.State.MailState.ReceivedIncomes, "d"));
}

}  // namespace
}  // namespace tests
