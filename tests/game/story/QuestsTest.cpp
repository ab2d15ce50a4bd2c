/*
 * Plays story and daily quests on a farm whose content is patched down to a few small ones, from
 * unlocking to the completion window and the payment. Begin must come first in a test that uses
 * the patched quests, since it writes the content and then opens a new farm on it. Inventory
 * changes and events drive the goals, and RunSeconds gives the windows time to appear. With coins
 * starting at zero, the balance tells which rewards have been paid, and how often.
 */
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Quests.h"
#include "game/core/EventAggregator.h"
#include "game/core/Unasked.h"
#include "game/economy/InventoryManager.h"
#include "game/farm/shop/PseudoQuestManager.h"
#include "game/interface/UIManager.h"
#include "game/player/save/SaveFormat.h"
#include "game/player/state/OrderStates.h"
#include "game/story/quests/DailyQuests.h"
#include "game/story/quests/QuestItems.h"
#include "game/story/quests/QuestManager.h"
#include "game/story/quests/QuestPresentation.h"
#include "game/story/quests/windows/UIWindowJournalComplete.h"
#include "tests/support/PatchedContent.h"
#include "tests/support/ShownFarm.h"

namespace tests {
namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;

// The first value doubles as the goal's id: GoalOf("Have", "Wheat", "2") gives the id "Wheat" with
// the parameters "Wheat" and "2". Doubled braces are how fmt writes a single one.
std::string GoalOf(std::string_view type, std::string_view first, std::string_view second) {
    return fmt::format(R"({{"Id": "{1}", "Type": "{0}",
                           "Parameters": [{{"Id": "a", "Value": "{1}"}}, {{"Id": "b", "Value": "{2}"}}]}})",
                       type, first, second);
}

/// A quest that pays 10 coins.
std::string QuestOf(std::string_view id, std::string_view goals, std::string_view condition = "") {
    // Gives a named member and not a whole object, so that several can be joined by commas inside
    // "Quest". Goals may be empty, which makes a quest that is done at once. Conditions use single
    // quotes, as they stand inside a JSON string.
    return fmt::format(
        R"("{}": {{"Disabled": false, "Journal": false, "Description": "Hud_journal", "CaseNum": 1,
                                  "Priority": 0, "Critical": false,
                                  "Reward1": {{"Item": "Coin", "Count": 10}}, "Goals": [{}], "UnlockCondition": "{}"}})",
        id, goals, condition);
}

/// A new farm whose only quests are these, and a daily one for levels 2 and 3: to have a sheaf of wheat.
struct Quests : testing::Test {
    // The order matters: the content is patched before the new game is made from it.
    void Begin(const std::vector<std::string>& quests) {
        // Read separately, just to learn the ids of the quests that the patch must switch off.
        const std::unique_ptr<const DB> content = DB::Read();
        std::string others, otherDays;
        for (const cfg::Quest& quest : content->GameData.GetQuests())
            others += fmt::format(R"("{}": {{"Disabled": true}},)", quest.Id);
        for (const cfg::DailyQuest& quest : content->GameData.GetDailyQuests())
            otherDays += fmt::format(R"("{}": null,)", quest.Id);
        // The daily quest pays 1 coin for its goal and 100 for the whole, 101 together, so the
        // balance shows which part has been paid.
        PatchContent(fmt::format(R"(
            "Quest": {{{}{}}},
            "DailyQuest": {{{}"Day": {{"Levels": {{"Min": 2, "Max": 3}}, "Goals": ["Sheaf"], "PerGoalReward": "Tip",
                                      "CompleteReward": "Box"}}}},
            "DailyQuestGoal": {{"Sheaf": {{"Goal": {}}}}},
            "DailyQuestGoalReward": {{"Tip": {{"Reward": {{"Item": "Coin", "Count": 1}}}}}},
            "DailyQuestReward": {{"Box": {{"Rewards": [{{"Id": 1, "Item": "Coin", "Count": 100}}]}}}})",
                                 others, fmt::join(quests, ","), otherDays, GoalOf("Have", "Wheat", "1")));
        PlayerState state = ShownFarm::NewGame();
        state.InventoryState.Inventory["Coin"] = 0;
        Unasked::Quests = true;
        Farm.emplace(std::move(state));
    }
    // The state is encoded and decoded before emplace destroys the farm that it comes from.
    void Reopen() { Farm.emplace(SaveFormat::FromBson(SaveFormat::ToBson(Farm->State))); }
    // Checks the unlocks at once, so that a test needn't wait for them. The level may also go
    // down, which the daily test uses.
    void Reach(int level) {
        Farm->State.LevelManagerState.Level = level;
        EventAggregator::instance->HandleLevelUp(level);
        Manager().CheckUnlocks();
    }

    static QuestManager& Manager() { return *QuestManager::instance; }
    static void Change(const char* item, int count) { InventoryManager::instance->Delta(item, count); }
    static int Coins() { return InventoryManager::instance->Count("Coin"); }
    // Each call lets a second of the game pass before it looks, and gives null if no such window
    // is on top. A test that calls it twice moves the game on twice.
    static UIWindowJournalComplete* AwaitWindow() {
        RunSeconds(1);
        return UIManager::instance->GetTop<UIWindowJournalComplete>();
    }

    // Optional, so that the content can be patched before there is a farm, and the farm replaced
    // on reopening.
    std::optional<ShownFarm> Farm;
    const std::string Wheat = GoalOf("Have", "Wheat", "2"), Eggs = GoalOf("Have", "Egg", "2");
};

TEST_F(Quests, OneIsCompletedOnlyWhileAllItsGoalsAreDone) {
    Begin({QuestOf("A", Wheat + "," + Eggs)});
    std::vector<std::string> news;
    // The handlers write into a local list, so the farm must not raise these events after the
    // test's body has ended.
    EventAggregator::instance->OnQuestCompleted.Add(&*Farm, [&] { news.emplace_back("quest"); });
    EventAggregator::instance->OnGoalCompleted.Add(&*Farm, [&](bool isLast, QuestItemBase*, AbstractGoal* goal) {
        news.push_back(fmt::format("goal {} {}", goal->GoalId(), isLast));
    });
    // Two eggs finish the second goal, index 1, while the other is still open, hence "false". The
    // wheat finishes index 0 as the last one, and the quest is announced before that goal is.
    Change("Egg", 2);
    Change("Wheat", 3);
    EXPECT_THAT(news, ElementsAre("goal 1 false", "quest", "goal 0 true"));

    // Leaves 1 of the 2 sheaves needed, so the finished quest is open again: no window comes and
    // the reward is refused. One more sheaf brings both back.
    Change("Wheat", -2);  // before its turn has come
    EXPECT_FALSE(AwaitWindow());
    EXPECT_FALSE(Manager().GiveQuestReward(*Manager().FindActive("A")));
    Change("Wheat", 1);
    EXPECT_TRUE(AwaitWindow());
}

TEST_F(Quests, SeveralArePresentedInTurnAndBringTheNext) {
    // A and B are finished by the same wheat and have to queue. C has no goals and waits only for
    // B.
    Begin({QuestOf("A", Wheat), QuestOf("B", Wheat), QuestOf("C", "", "questCompleted('B')")});
    Change("Wheat", 2);
    for (const int paid : {0, 10, 20}) {
        // An open window alone pays nothing, however long it stays: the balance grows by 10 only
        // after Close, which gives 0, 10 and 20 at the three windows.
        RunSeconds(2);
        // Asserted, because the window is used just below.
        ASSERT_TRUE(AwaitWindow());
        EXPECT_EQ(Coins(), paid);
        AwaitWindow()->Close();
    }
    EXPECT_FALSE(AwaitWindow() || Manager().Presentation().ActiveOrAwaiting());
    EXPECT_THAT(Farm->State.GameQuestsState.CompletedSequenceQuests, ElementsAre("A", "B", "C"));
}

TEST_F(Quests, OnePaysOnceWhateverBecomesOfItsWindow) {
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"the game closes as the window does", [&] { AwaitWindow()->Close(), Change("Wheat", -2), Reopen(); }},
        {"it is taken out of the queue",
         [] {
             Manager().Presentation().ShowCompletion(*Manager().FindActive("A"));
             UIManager::instance->DeactivateAllTop(true);
         }},
        {"it is ended behind it", [] { AwaitWindow(), Manager().ForceCompleteQuests(), AwaitWindow()->Close(); }},
        {"a script begins it anew", [] { AwaitWindow(), Manager().PopulateQuest("A"), AwaitWindow()->Close(); }},
    };
    Begin({QuestOf("A", Wheat)});
    // Saved before any wheat comes in, so each case starts with no coins and an unfinished quest.
    const std::string start = SaveFormat::ToBson(Farm->State);
    for (const auto& [what, happen] : cases) {
        SCOPED_TRACE(what);
        Farm.emplace(SaveFormat::FromBson(start));
        Change("Wheat", 2);
        happen();
        // Whichever way the window went, it must not return: a second showing could pay another
        // 10.
        EXPECT_FALSE(AwaitWindow());
        EXPECT_TRUE(Manager().IsQuestCompleted("A"));
        EXPECT_EQ(Coins(), 10);
    }
}

TEST_F(Quests, ABrokenOneIsLeftOutAndStopsNoOther) {
    // Must exist before Begin, which loads the broken quest and so may already log it.
    const CaughtLog log;
    Begin({QuestOf("A", GoalOf("Have", "Egg", "ten")), QuestOf("B", Wheat, "count('Egg') > 0")});
    Change("Egg", 1);
    // B's condition holds only since the egg came, so there has to be time for it to be noticed.
    // The same seconds show that A isn't reported again and again.
    RunSeconds(5);
    EXPECT_TRUE(Manager().IsCurrentlyInProgress("B"));
    EXPECT_THAT(log.Lines, testing::Contains(testing::HasSubstr("'A' is left out")).Times(1));
}

TEST_F(Quests, EarlyOnesMoveIntoTheJournalAndMarkTheirBuilding) {
    const auto isBakeryMarked = [] { return PseudoQuestManager::instance->NeedShowNotify("Bakery"); };
    Begin(
        {QuestOf("Quests03_Bakery", Wheat), QuestOf("Short", Eggs), QuestOf("Next", Eggs, "questCompleted('Short')")});
    EXPECT_TRUE(isBakeryMarked());
    // Finishes Short but not the bakery's quest, which wants wheat. ForceCompleteQuests therefore
    // ends the one and leaves the other, and CheckUnlocks then lets Next begin.
    Change("Egg", 2);
    Manager().ForceCompleteQuests();
    Manager().CheckUnlocks();
    EXPECT_TRUE(Manager().IsQuestCompleted("Short") && Manager().IsCurrentlyInProgress("Next"));
    EXPECT_TRUE(isBakeryMarked()) << "other quests end and begin beside it";
    EXPECT_FALSE(PseudoQuestManager::instance->HasTarget()) << "the journal calls only for the newest one";
    // The two eggs are still there, so Next is done as well and ends here. Only the bakery's quest
    // is left to move into the journal.
    Manager().ForceCompleteQuests();
    EXPECT_EQ(Manager().NewQuestsCount(), 0);
    // The level comes from the content, so the test holds if that setting changes.
    Reach(DB::instance->GameData.QuestSettings().JournalActivationLevel);
    ASSERT_EQ(Manager().NewQuestsCount(), 1);
    // QuestOf gives no icon, so this one was filled in along the way.
    EXPECT_NE(Manager().GetJournalQuests()[0]->Saved().JournalIcon, "");
    Manager().FinalizeQuest(*Manager().FindActive("Quests03_Bakery"));
    EXPECT_FALSE(isBakeryMarked());
}

TEST_F(Quests, AnOldOneShowsItsGiverAsHeLooksNow) {
    std::string quest = QuestOf("A", Eggs);
    // Goes in before the last closing brace, and so becomes the quest's final member.
    quest.insert(quest.rfind('}'), R"(, "JournalIcon": "Faces/Granny")");
    Begin({quest});
    // Stands for a save with another picture. Loading must prefer the one in the content.
    Manager().FindActive("A")->Saved().JournalIcon = "emoji/1f475";
    Reopen();
    EXPECT_EQ(Manager().FindActive("A")->Saved().JournalIcon, "Faces/Granny");
}

TEST_F(Quests, ThoseOfTheCleanUpComeAgainAndKeepAnEarnedReward) {
    // One cleaning and one order finish Clean, and leave Unfinished and Orders at 1 of 2. Other
    // has no goals and belongs to no contest, so a reset must not touch it.
    Begin({QuestOf("Clean", GoalOf("LeaderboardCleanObject", "1", "")),
           QuestOf("Unfinished", GoalOf("LeaderboardCleanObject", "2", "")),
           QuestOf("Orders", GoalOf("LeaderboardRequest", "2", ""), "count('Egg') < 1"), QuestOf("Other", "")});
    RequestState order;
    // It needs a name, since an order without one doesn't count for a contest.
    order.LeaderboardRequestId = "Easy";
    EventAggregator::instance->HandleRequestCompleted(&order);
    EventAggregator::instance->HandleCleanObject(nullptr);
    Manager().ResetLeaderboardQuests();
    EXPECT_TRUE(Manager().IsQuestReadyToComplete("Clean"));
    EXPECT_FALSE(Manager().IsCurrentlyInProgress("Unfinished"));
    // Pays the finished ones, so that the second reset meets Clean among the completed. It is
    // struck off there and can come again, while Other stays.
    Manager().ForceCompleteQuests();
    Manager().ResetLeaderboardQuests();
    EXPECT_THAT(Farm->State.GameQuestsState.CompletedSequenceQuests, ElementsAre("Other"));

    // The one for a contest's orders keeps what was delivered, and is out of sight while there are none.
    Manager().ActivateJournal();
    EXPECT_EQ(Manager().GetJournalQuests().size(), 1);
    // Breaks the condition of Orders, which wants no eggs, and so hides it at 1 of 2. The next
    // order makes it 2 of 2 and brings it back, which also shows that the first one outlived both
    // resets.
    Change("Egg", 1);
    EXPECT_TRUE(Manager().GetJournalQuests().empty());
    EventAggregator::instance->HandleRequestCompleted(&order);
    EXPECT_EQ(Manager().GetJournalQuests().size(), 1) << "its reward is due";
}

TEST_F(Quests, TheDailyOneStaysFinalizedUntilTheNextDayThatHasOne) {
    Begin({QuestOf("A", Eggs)});
    EXPECT_FALSE(Manager().Daily().DailyQuest());
    Reach(2);
    Change("Wheat", 1);
    EXPECT_TRUE(Manager().Daily().DailyQuest()->FirstGoal()->CollectReward());
    // The goal's own coin is paid once; a second try reports false.
    EXPECT_FALSE(Manager().Daily().DailyQuest()->FirstGoal()->CollectReward());
    // The 100 coins of the whole quest are still due when the farm is reopened, and have to be in
    // the balance afterwards.
    Manager().Presentation().ShowCompletion(*Manager().Daily().DailyQuest());
    Reopen();  // with the chest open
    Change("Wheat", -1);
    EXPECT_FALSE(Manager().Daily().HasDailyQuest());
    EXPECT_EQ(Coins(), 101);

    const std::chrono::seconds untilRefresh(Manager().Daily().GetNextRefreshTime() -
                                            TimeUtils::CurrentUnixTimeSeconds());
    // Noon plus 16 hours is four in the morning, when the next daily quest is due.
    EXPECT_EQ(untilRefresh, 16h);  // from noon
    // One second early, even a fitting level brings nothing.
    Farm->Time.Advance(untilRefresh - 1s);
    Reach(3);
    EXPECT_FALSE(Manager().Daily().HasDailyQuest());
    Farm->Time.Advance(1s);
    // The time has come, but level 4 lies outside 2 to 3. That must not use up the day: back at
    // level 3, the quest appears.
    Reach(4);
    EXPECT_FALSE(Manager().Daily().HasDailyQuest());
    Reach(3);
    EXPECT_TRUE(Manager().Daily().HasDailyQuest() && !Manager().Daily().DailyQuest()->IsOutDated());
}

TEST_F(Quests, NoDailyOneComesTwiceInARow) {
    PatchContent("");
    Farm.emplace(ShownFarm::NewGame());
    const auto dailyQuests = DB::instance->GameData.GetDailyQuests();
    // Starts at the lowest level of the first daily quest, which must therefore have a range of
    // levels.
    for (int level = static_cast<int>(dailyQuests[0].Levels->Min); level <= TopLevel(DB::instance->GameData); ++level) {
        Farm->State.LevelManagerState.Level = level;
        // Empty again for each level, so its first day is compared with no other.
        std::string yesterdays;
        for (int day = 0; day < 8; ++day) {
            Manager().Daily().ResetDailyQuest();
            const std::string todays = Manager().Daily().DailyQuest()->Id();
            EXPECT_NE(todays, yesterdays) << "level " << level << ", day " << day;
            // A second reset on the same day must choose the same quest, so the choice has to
            // follow from the day and not from how often it is made.
            Manager().Daily().ResetDailyQuest();
            EXPECT_EQ(todays, Manager().Daily().DailyQuest()->Id());
            yesterdays = todays;
            Farm->Time.Advance(24h);
        }
    }
}

}  // namespace
}  // namespace tests
