#include <stdexcept>

#include "game/core/Unasked.h"
#include "game/economy/SpeedupManager.h"
#include "game/farm/SceneManager.h"
#include "game/guidance/lessons/AbstractTutorialSequence.h"
#include "game/hud/UIHUD.h"
#include "game/tutorial/TutorialManager.h"
#include "tests/support/InterfaceFarm.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using testing::ElementsAre;

/// A lesson whose parts are written by the test.
class FirstLesson : public AbstractTutorialSequence {
public:
    static inline std::function<void(AbstractTutorialSequence&)> Write;

private:
    void CreateSequence() override { Write(*this); }
};
LESSON(FirstLesson)

class EndlessLesson : public AbstractTutorialSequence {
    void CreateSequence() override {
        Part("Wait").Until([] { return false; });
    }
};
LESSON(EndlessLesson)

class Classroom : public InterfaceFarm {
public:
    Classroom() {
        Unasked::Lesson = [](std::string_view name) { return name.ends_with("Lesson"); };
        Teacher.RunStartTutorial();
    }

    /// An action that leaves its letter in `Fired`.
    StepAction Note(char letter) {
        return [this, letter] { Fired += letter; };
    }

    TutorialManager& Teacher = *TutorialManager::instance;
    std::string Fired;
};

TEST(Lessons, FireOneStepAFrameAndDropTheDelaysOfTheStepBefore) {
    Classroom farm;
    FirstLesson::Write = [&](AbstractTutorialSequence& lesson) {
        lesson.Part("One")
            .Do(farm.Note('a'))
            .Do([&] { lesson.DelayCall(0.1f, farm.Note('x')); })
            .Do([&] { farm.Fired.size() < 2 ? lesson.FallbackSequencePart(0) : lesson.ForwardSequencePart(4); })
            .Do(farm.Note('y'))
            .Do([&] { farm.Fired += lesson.IsPartCompleted("One") ? 'b' : 'z'; });
        lesson.Part("Two").After(1, farm.Note('c'));
    };
    farm.Teacher.RunSequence("FirstLesson");
    EXPECT_EQ(farm.Fired, "a");
    RunFrames(3);
    EXPECT_EQ(farm.Fired, "aa");
    RunFrames(30);
    EXPECT_EQ(farm.Fired, "aab");
    RunFrames(60);
    EXPECT_EQ(farm.Fired, "aabc");
    EXPECT_TRUE(farm.Teacher.SequenceIsCompleted("FirstLesson"));
    EXPECT_FALSE(farm.Teacher.IsActiveAny());
}

TEST(Lessons, OneThatWasInterruptedGoesOnWithItsOpenPartAndWhatItRemembered) {
    Classroom farm;
    FirstLesson::Write = [&](AbstractTutorialSequence& lesson) {
        farm.Fired += lesson.IsAfterReload() ? std::to_string(lesson.GetNumber("device").value()) : "";
        lesson.SetData("device", int64_t{7});
        lesson.Part("One").Do(farm.Note('a'));
        lesson.Part("Two", AbstractTutorialSequence::Ending::ByName).Do(farm.Note('b'));
    };
    farm.Teacher.RunSequence("FirstLesson");
    RunFrames(5);
    farm.Teacher.RunSequence("EndlessLesson");
    RunFrames(5);
    farm.Teacher.Current()->Finish();
    EXPECT_EQ(farm.Fired, "ab7b");

    farm.Teacher.RunSequence("FirstLesson", true);
    EXPECT_EQ(farm.Fired, "ab7ba");
}

TEST(Lessons, OneThatMissesItsWindowBeginsItsOpenPartAgain) {
    Classroom farm;
    const CaughtLog log;
    FirstLesson::Write = [&](AbstractTutorialSequence& lesson) {
        const auto pointAtButton = [&] {
            if (farm.Fired.size() < 3)
                throw std::runtime_error("the window has closed");
        };
        lesson.Part("One").Do(farm.Note('a'));
        lesson.Part("Two").Do(farm.Note('b')).Do(pointAtButton).Do(farm.Note('c'));
    };
    farm.Teacher.RunSequence("FirstLesson");
    RunFrames(10);
    EXPECT_EQ(farm.Fired, "abbc");
    EXPECT_TRUE(farm.Teacher.SequenceIsCompleted("FirstLesson") && log.Lines.empty());
}

TEST(Lessons, EveryKindOfStopGivesTheFarmBack) {
    struct Case {
        const char* Stop;
        std::function<void(AbstractTutorialSequence&)> Cause;
        bool IsCompleted;
        size_t Errors;
    };
    for (const Case& c : {
             Case{"finished", [](auto& lesson) { lesson.Finish(); }, true, 0},
             Case{"postponed", [](auto& lesson) { lesson.Postpone(); }, false, 0},
             Case{"interrupted", [](auto&) { TutorialManager::instance->RunSequence("EndlessLesson"); }, false, 0},
             Case{"failed", [](auto&) { throw std::runtime_error("no hens"); }, true, 1},
             Case{"target gone", [](auto& lesson) { lesson.SetClickTarget(nullptr); }, true, 1},
         }) {
        SCOPED_TRACE(c.Stop);
        Classroom farm;
        UIHUD& hud = *farm.Manager.HUD;
        CaughtLog log;
        FirstLesson::Write = [&](AbstractTutorialSequence& lesson) {
            lesson.DefaultLocks();
            lesson.Override(&hud, hud.HudTopPanelLocked, true);
            lesson.Part("One").After(1, [&] { c.Cause(lesson); }).Until([] { return false; });
        };
        farm.Teacher.RunSequence("FirstLesson");
        ASSERT_TRUE(farm.Manager.IsEverythingDisabled() && FarmCamera::Instance->IsLocked());

        RunFrames(260, Clock::LongestFrame);  // enough to fail twice
        EXPECT_FALSE(farm.Manager.IsClickDisabled(nullptr));
        EXPECT_FALSE(FarmCamera::Instance->IsLocked());
        EXPECT_FALSE(hud.HudTopPanelLocked);
        EXPECT_TRUE(SceneManager::instance->LongTapEnabled);
        EXPECT_EQ(SpeedupManager::instance->AllFree, farm.Teacher.IsActive("EndlessLesson"));
        EXPECT_EQ(farm.Teacher.SequenceIsCompleted("FirstLesson"), c.IsCompleted);
        EXPECT_EQ(log.Lines.size(), c.Errors);
    }
}

TEST(Lessons, MakeSpeedupsFreeOnlyWhileTheyHoldTheScreen) {
    Classroom farm;
    FirstLesson::Write = [&](AbstractTutorialSequence& lesson) {
        const auto ask = [&] { farm.Fired += SpeedupManager::instance->AllFree ? "free " : "dear "; };
        lesson.DefaultLocks();
        lesson.Part("One").Do(ask).Do([&] { lesson.UiUnlocks(); }).Do(ask).Do([&] { lesson.DefaultLocks(); }).Do(ask);
    };
    farm.Teacher.RunSequence("FirstLesson");
    RunFrames(5);
    EXPECT_EQ(farm.Fired, "free dear free ");
}

TEST(Lessons, TheQueueTakesEachOnceAndOnlyWhatIsStillToLearn) {
    Classroom farm;
    FirstLesson::Write = [&](AbstractTutorialSequence& lesson) { lesson.Part("One").Do(farm.Note('a')); };
    farm.Teacher.RunSequence("EndlessLesson");
    for (const char* name : {"FirstLesson", "EndlessLesson", "UnknownLesson", "FirstLesson"})
        farm.Teacher.AddToQueue(name);
    EXPECT_THAT(farm.State.TutorialState.SequencesToRun, ElementsAre("FirstLesson"));

    farm.Teacher.Current()->Finish();
    RunFrames(2);
    farm.Teacher.AddToQueue("FirstLesson");
    EXPECT_FALSE(farm.Teacher.IsActiveAny());
    EXPECT_EQ(farm.Fired, "a");
}

TEST(Lessons, ALevelBringsItsOwnAndTheEarliestThatWasMissed) {
    using namespace Lessons;
    static constexpr std::string_view ByLevel[] = {Trucks, BankGift, Expansions, HouseTask};
    const struct {
        std::vector<int> Levels;
        std::vector<std::string_view> Queued;
    } cases[] = {
        {{2}, {}},
        {{4, 5}, {Expansions, HouseTask, Trucks}},
        {{6}, {BankGift, Expansions}},
        {{20, 21}, {Expansions, HouseTask}},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(&each - cases);
        Classroom farm;
        Unasked::Lesson = [](std::string_view name) { return std::ranges::count(ByLevel, name) > 0; };
        for (const int level : each.Levels)
            farm.Hub.HandleLevelUp(level);
        EXPECT_THAT(farm.State.TutorialState.SequencesToRun, testing::ElementsAreArray(each.Queued));
    }
}

}  // namespace
}  // namespace tests
