#include <gmock/gmock.h>

#include "engine/assets/Files.h"
#include "game/configuration/ContentChecker.h"
#include "game/configuration/documents/Characters.h"
#include "game/configuration/documents/Sounds.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/SoundEngine.h"
#include "game/economy/InventoryManager.h"
#include "game/people/bubbles/FarmBubbleDialogManager.h"
#include "game/story/conversation/ConversationManager.h"
#include "game/story/conversation/ConversationParser.h"
#include "game/story/narrative/NarrativeManager.h"
#include "tests/support/InterfaceFarm.h"
#include "tests/support/PatchedContent.h"

namespace tests {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

void WriteConversation(const std::string& name, const std::string& script) {
    Files::MountTemporary({{"conversations/" + name + ".txt", [script] { return script; }}});
}

struct Story : testing::Test {
    ~Story() override { Files::UnmountTemporary(); }
};

TEST_F(Story, WordsKeepTheirBlanksWithinQuotesAndParentheses) {
    EXPECT_THAT(ConversationParser::ParseArgs(R"x(  go  "Barn (1, 2)" f(a, (b c)) x)x"),
                ElementsAre("go", R"x("Barn (1, 2)")x", "f(a, (b c))", "x"));
}

TEST_F(Story, AScriptWithAMalformedLineIsRefusedWhole) {
    const auto refusalOf = [](const std::string& line) -> std::string {
        try {
            ConversationParser::ParseData("-- a comment\r\n\r" + line, "tale");
            return "";
        } catch (const ContentError& error) {
            return error.what();
        }
    };
    for (const char* line : {"SAY happy anybody 4 Term", "zoom 1 soon", "zoom 1 2 Wobbly", "fade in 1 Wobbly",
                             "sprite hide and more", "tap (1, 2, 3) Show"})
        EXPECT_EQ(refusalOf(line), "") << line;
    for (const char* line : {"say happy anybody 5 Term", "say happy anybody Left", "fade In soon", "sprite Show",
                             "zoom", "chibi_spawn anybody Barn", "move anybody (1, x) 1", "  "})
        EXPECT_THAT(refusalOf(line), HasSubstr("tale:3: ")) << line;
    EXPECT_EQ(refusalOf(" -- late"), "tale:3: Command <b>--</b> not found.");
}

TEST_F(Story, EveryLineMovesOnAndTheFarmComesBack) {
    struct Case {
        const char* Script;
        float Seconds;
        bool Complains = false;
    };
    InterfaceFarm farm;
    int ends = 0;
    farm.Hub.OnConversationEnd.Add(&farm, [&] { ++ends; });
    FarmCamera::Lock(&farm);
    for (const Case& c : {
             Case{"", 0},
             Case{"emote Granny happy\nname Granny Left\npanel Hide\nclear\nstop Sfx\nplay Music MainTheme", 0},
             Case{"show granny Left\nmove Granny (9, 0) 1\nhide all", 2},
             Case{"fade In 3\nwith\nwith\nwait 1\nwith\nzoom 1", 1.5f},
             Case{"background clear\nsprite Hide\nplay Sfx nothing\nfollow Camera", 2},
             Case{"background nowhere", 1, true},
             Case{"say happy Nobody Left Term\nlookat Nowhere\nchibi_move Nobody Run (0, 0)\nexecute fail(", 0, true},
             Case{"pause\ndance", 0, true},
         }) {
        SCOPED_TRACE(c.Script);
        const CaughtLog log;
        WriteConversation("Tale", c.Script);
        const double start = Clock::Time();
        ConversationManager::instance->Play("Tale");
        while (ConversationManager::instance->IsConversationActive() && Clock::Time() < start + 9)
            RunFrames();
        EXPECT_NEAR(Clock::Time() - start, c.Seconds, 0.15);
        EXPECT_EQ(std::exchange(ends, 0), 1);
        EXPECT_EQ(FarmCamera::Instance->LockCount(), 1);
        EXPECT_EQ(!log.Lines.empty(), c.Complains);
    }
}

TEST_F(Story, AConversationMayBeBegunByAnotherOrByItsEnd) {
    InterfaceFarm farm;
    ConversationManager& conversations = *ConversationManager::instance;
    WriteConversation("First", "execute playConv('Second')\nexecute narrative()");
    WriteConversation("Second", "pause");
    conversations.Play("First");
    RunFrames(3);
    EXPECT_TRUE(conversations.IsConversationActive());
    EXPECT_FALSE(NarrativeManager::instance->Started());

    farm.Hub.OnConversationEnd.AddOnce(&farm, [&] { conversations.Play("Second"); });
    conversations.Stop();
    EXPECT_TRUE(conversations.IsConversationActive());
    EXPECT_EQ(FarmCamera::Instance->LockCount(), 1);
}

TEST_F(Story, WhoSkipsASceneHearsTheMusicToWhichItLeads) {
    InterfaceFarm farm;
    WriteConversation("Theft", "play Music TenseTheme\npause\nplay Sfx coins\nplay Music FairTheme");
    ConversationManager::instance->Play("Theft");
    RunFrames(3);
    EXPECT_EQ(SoundEngine::CurrentMusic()->Id, "TenseTheme");
    ConversationManager::instance->Stop();
    EXPECT_EQ(SoundEngine::CurrentMusic()->Id, "FairTheme");
}

TEST_F(Story, NoMilestoneHoldsTheGameUp) {
    PatchContent(R"("NarrativeArc": {
        "Trial": {"Order": 97, "Milestones": [
            {"Id": "a", "CurrencyRequirement": 5, "CutsceneReward": "Lost", "Reward": [{"Id": 1, "Item": "Coin", "Count": 1}]},
            {"Id": "b", "CurrencyRequirement": 5, "Reward": [{"Id": 1, "Item": "Coin", "Count": 10}]}]},
        "Sequel": {"Order": 98, "Milestones": [
            {"Id": "a", "CurrencyRequirement": 2, "Reward": [{"Id": 1, "Item": "Coin", "Count": 100}]},
            {"Id": "b", "CurrencyRequirement": 9}]}})");
    const CaughtLog log;
    InterfaceFarm farm;
    NarrativeState& state = farm.State.NarrativeState;
    state = {.QueuedMilestones = {{"withdrawn"}}, .CurrentArc = "Trial", .IsActive = true};
    NarrativeManager& story = *NarrativeManager::instance;
    story.Initialize(farm.State);
    EXPECT_FALSE(story.CutscenePending());

    // The coins come without a flight, so that the bar hears nothing.
    InventoryManager::instance->Put("StoryPoint", 8);
    EXPECT_TRUE(farm.Manager.HasBlockingActivities());
    RunQuarters(80);
    EXPECT_EQ(InventoryManager::instance->Count("Coin"), 111);
    EXPECT_EQ(NarrativeManager::Progress(), 3);
    EXPECT_TRUE(story.IsArcCompleted("Trial"));
    EXPECT_FALSE(story.IsArcCompleted("Sequel") || story.IsArcCompleted("Unknown"));
    EXPECT_FALSE(farm.Manager.HasBlockingActivities());
    EXPECT_FALSE(farm.Manager.IsClickDisabled(farm.Manager.OrbsRoot));
}

TEST_F(Story, RemarksKeepTheirDistanceAndComeOnceBeforeAnyRepeats) {
    PatchContent(R"("BubblePool": {"Trial": {"Phrases": [
            {"Id": "a", "Message": "one two three four five"}, {"Id": "b", "Message": " one  two three four five"},
            {"Id": "never", "Message": "no", "Condition": "false"}]}},
        "BubbleDialogSettings": {"Bubbles": {"TimePerWord": "00:00:01", "DialogDelay": "00:00:02"}},
        "Worker": {"worker_1": {"BubblePool": ["Trial"]}})");
    TestFarm farm;
    const auto usedAfterTapIn = [&](int quarters) {
        RunQuarters(quarters);
        FarmBubbleDialogManager::instance->ShowBubbleDialog(*Node::Create("Worker"),
                                                            DB::instance->GameData.GetWorker("worker_1"));
        return farm.State.BubblePoolState.UsedPoolItems["Trial"];
    };
    EXPECT_EQ(usedAfterTapIn(0).size(), 1u);
    EXPECT_EQ(usedAfterTapIn(27).size(), 1u);
    EXPECT_THAT(usedAfterTapIn(2), testing::UnorderedElementsAre("a", "b"));
    EXPECT_EQ(usedAfterTapIn(29).size(), 1u);
}

TEST_F(Story, TheCheckerFollowsTheNamesInAConversation) {
    WriteConversation("Tale",
                      "say smug Granny Left Lost_term Halo\nshow Nobody Left\nplay Sfx hush\nexecute go(\n"
                      "chibi_spawn Scarlett \"Castle (0, 0)\"");
    const std::vector<std::string> problems = ContentChecker::Run();
    for (const char* name : {"smug", "Lost_term", "Halo", "Nobody", "hush", "Tale.txt:4", "Castle"})
        EXPECT_THAT(problems, testing::Contains(testing::AllOf(HasSubstr("Tale.txt"), HasSubstr(name))));
}

}  // namespace
}  // namespace tests
