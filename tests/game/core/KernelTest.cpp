/*
 * Checks how events and timed calls reach their listeners, and how the game's clock follows the
 * server. A TestFarm stands for one run of the game: the managers behind `instance` live as long
 * as it does. TimeManager turns frames into ticks of EventAggregator and into delayed calls, and
 * both tie a handler to an owner whose end silences it. Frames and time move just when a test
 * moves them, so exact counts can be expected.
 */
#include "game/core/EventAggregator.h"
#include "game/core/time/TimeManager.h"
#include "game/core/time/TimeUtils.h"
#include "tests/support/TestFarm.h"

namespace tests {
namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::FloatEq;

TEST(Managers, NothingOfOneRunReachesTheNext) {
    Object listener;
    int calls = 0;
    {
        TestFarm farm;
        const Ref hub = EventAggregator::instance;
        // Create gives back the hub that stands already, so handlers can't end up on a second one.
        EXPECT_EQ(EventAggregator::Create(), hub.Get());
        hub->OnFrameTick.Add(&listener, [&] { ++calls; });
        TimeManager::instance->RepeatCall(&listener, 0, [&] { ++calls; });
        RunFrames();
    }
    EXPECT_EQ(EventAggregator::instance, nullptr);

    TestFarm next;
    RunFrames();
    // One tick and one repeated call came from the single frame of the first run. The listener is
    // still alive here, so it is the end of the run that has stopped both.
    EXPECT_EQ(calls, 2);
}

/// Three listeners of one event. The first meddles with the others when it hears level 1.
struct Listeners {
    Own<Object> A = Make<Object>(), B = Make<Object>(), C = Make<Object>();
    Subscription OfB;
    std::string Heard;

    // The result may be dropped without ending the subscription; it is needed just for removal.
    // The handler keeps `this`, so the struct must stay where it is while events are raised.
    Subscription Listen(const Own<Object>& owner, char name) {
        return EventAggregator::instance->OnLevelUp.Add(
            owner.Get(), [this, name](int level) { Heard += fmt::format("{}{} ", name, level); });
    }
};

TEST(EventAggregator, ARaiseSurvivesWhateverItsHandlersDo) {
    struct Case {
        const char* Name;
        void (*Meddle)(Listeners&);
        const char* Heard;
    };
    // Removal and the death of an owner work at once, even within the raise under way, while a new
    // handler waits for the next raise. A nested raise runs to its end before the outer one goes
    // on, hence 9 before 1. An exception stops its own handler and no other.
    const Case cases[] = {
        {"handler removed", [](Listeners& all) { all.OfB.Remove(); }, "b1 c1 c2 "},
        {"handler added", [](Listeners& all) { all.Listen(all.A, 'a'); }, "b1 c1 b2 c2 a2 "},
        {"owner gone", [](Listeners& all) { all.B.Reset(); }, "c1 c2 "},
        {"nested raise", [](Listeners&) { EventAggregator::instance->HandleLevelUp(9); }, "b9 c9 b1 c1 b2 c2 "},
        {"handler fails", [](Listeners&) { throw std::runtime_error("stung"); }, "b1 c1 b2 c2 "},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.Name);
        TestFarm farm;
        CaughtLog log;
        Listeners all;
        // Handlers are called in the order they were added, so the meddler comes before b and c.
        // AddOnce also keeps the nested raise from calling it again without end.
        EventAggregator::instance->OnLevelUp.AddOnce(all.A.Get(), [&] { c.Meddle(all); });
        all.OfB = all.Listen(all.B, 'b');
        all.Listen(all.C, 'c');

        EventAggregator::instance->HandleLevelUp(1);
        EventAggregator::instance->HandleLevelUp(2);
        EXPECT_EQ(all.Heard, c.Heard);
    }
}

TEST(EventAggregator, SomeRaisersChooseAmongSeveralEvents) {
    TestFarm farm;
    EventAggregator& hub = *EventAggregator::instance;
    std::string heard;
    const auto listen = [&](auto& event, const char* name) { event.Add(&farm, [&heard, name] { heard += name; }); };
    listen(hub.OnEnterGameMode, "enter ");
    listen(hub.OnExitGameMode, "exit ");
    listen(hub.OnGameModeChanged, "mode ");
    listen(hub.OnNewSceneObjectViewCreated, "new ");
    listen(hub.OnSceneObjectViewCreated, "view ");

    // Leaving GameMode::Game is the exit and coming back to it the enter, both after the general
    // mode event. A new view raises the general view event first and then the one for new views.
    hub.HandleGameModeChanged(GameMode::BuildFromShop);
    hub.HandleObjectViewCreated(nullptr, nullptr, true);
    hub.HandleGameModeChanged(GameMode::Game);
    hub.HandleObjectViewCreated(nullptr, nullptr, false);
    EXPECT_EQ(heard, "mode exit view new mode enter view ");
}

TEST(TimeManager, TurnsFrameTimesIntoTicks) {
    struct Case {
        Event<float> EventAggregator::*Tick;
        int Frames;
        float FrameTime;
        size_t Ticks;
        float Delta;
    };
    // At 0.2 seconds a frame the half second is reached in the third frame with 0.6, and counting
    // starts again from 0: 11 frames give 3 ticks, where keeping the excess would give 4. The 359
    // frames make 89.75 seconds, one frame short of a third half minute.
    for (const Case& c : {Case{&EventAggregator::OnFrameTick, 3, 0, 3, 0},
                          Case{&EventAggregator::OnHalfSecondTick, 11, 0.2f, 3, 0.6f},  // the excess is dropped
                          Case{&EventAggregator::OnSecondTick, 8, 0.25f, 2, 1},
                          Case{&EventAggregator::OnHalfMinuteTick, 359, 0.25f, 2, 30},
                          Case{&EventAggregator::OnMinuteTick, 240, 0.25f, 1, 60}}) {
        SCOPED_TRACE(testing::Message() << c.Frames << " frames of " << c.FrameTime);
        TestFarm farm;
        std::vector<float> deltas;
        (EventAggregator::instance->*c.Tick).Add(&farm, [&](float delta) { deltas.push_back(delta); });
        RunFrames(c.Frames, c.FrameTime);
        EXPECT_EQ(deltas.size(), c.Ticks);
        EXPECT_THAT(deltas, testing::Each(FloatEq(c.Delta)));
    }
}

TEST(TimeManager, MakesCallsInTheFramesTheyAreDue) {
    struct Case {
        float Time;
        int Count;
        bool SkipFrames;
        std::vector<int> Frames;
    };
    // With frames of 0.2 seconds, a call due after 0.5 comes in the third. The next wait starts
    // from that frame and not from the due time, so the second call is in frame 6 and not 5.
    // Skipping leaves out all calls but the last, and a count of 0 is complete before any frame.
    for (const Case& c : {Case{0, 3, false, {1, 2, 3}}, Case{0, 3, true, {3}}, Case{0.5f, 3, false, {3, 6, 9}},
                          Case{0.5f, 3, true, {9}}, Case{0, 0, true, {}}}) {
        SCOPED_TRACE(testing::Message() << c.Count << " times " << c.Time << ", skipping " << c.SkipFrames);
        TestFarm farm;
        const int64_t start = Clock::FrameNumber();
        std::vector<int> frames;
        const auto note = [&] { frames.push_back(static_cast<int>(Clock::FrameNumber() - start)); };
        const DelayedAction action = TimeManager::instance->RepeatCall(&farm, c.Time, c.Count, note, c.SkipFrames);
        EXPECT_EQ(action.IsCompleted(), c.Frames.empty());
        // These 3 seconds outlast the longest case, which ends at 1.8, so a surplus call would be
        // noticed.
        RunFrames(15, 0.2f);
        EXPECT_EQ(frames, c.Frames);
        EXPECT_TRUE(action.IsCompleted());
    }
}

TEST(TimeManager, ACallEndsWhenItIsCancelledOrItsOwnerGoes) {
    TestFarm farm;
    TimeManager& clock = *TimeManager::instance;
    Own<Object> leaving = Make<Object>();
    DelayedAction cancelled;
    std::vector<std::string> calls;
    // This call is registered first and so runs first, while the two it stops are due in the same
    // frame. It takes `cancelled` by reference, because that is assigned afterwards.
    clock.NextFrameCall(&farm, [&] {
        cancelled.Cancel();
        leaving.Reset();
    });
    cancelled = clock.RepeatCall(&farm, 0, [&] { calls.push_back("cancelled"); });
    clock.NextFrameCall(leaving.Get(), [&] { calls.push_back("orphaned"); });
    clock.DelayedCall(&farm, 0.1f, [&] { calls.push_back("kept"); });
    RunSeconds(1);
    EXPECT_THAT(calls, ElementsAre("kept"));
}

TEST(TimeUtils, FollowsTheServerAndNotTheDevicesDate) {
    constexpr int64_t ServerTime = 1'000'000'000'250;
    TestFarm farm;
    EXPECT_EQ(TimeUtils::ServerDateTime(), TestFarm::StartDate);

    TimeUtils::UpdateToServerTime(ServerTime);
    farm.Time.Advance(2s);
    // The device's date jumps two days and must not matter: from the first answer of the server
    // on, elapsed time alone is added.
    farm.Time.SetDate(TestFarm::StartDate + 48h);
    // The same server time again is ignored; taking it would set the clock back by the 2 seconds
    // that have passed.
    TimeUtils::UpdateToServerTime(ServerTime);
    EXPECT_EQ(TimeUtils::CurrentUnixTime(), ServerTime + 2000);
    EXPECT_EQ(TimeUtils::CurrentUnixTimeSeconds(), 1'000'000'002);
    EXPECT_EQ(TimeUtils::CurrentUnixTimePlusSeconds(1.5f), ServerTime + 3500);
    // Ticks are 100 nanoseconds long, and this is their number between the start of year 1 and
    // that of 1970.
    EXPECT_EQ(TimeUtils::CurrentDateTicks() - TimeUtils::CurrentEpochTicks(), 621'355'968'000'000'000);
}

TEST(TimeUtils, StandsStillWhileLockedAndThenCatchesUp) {
    TestFarm farm;
    TimeUtils::SetLockTime(true);
    farm.Time.Advance(1min);
    // Locking again neither moves the frozen moment nor asks for a second unlock.
    TimeUtils::SetLockTime(true);
    TimeUtils::UpdateToServerTime(5000);
    farm.Time.Advance(1min);
    EXPECT_EQ(TimeUtils::ServerDateTime(), TestFarm::StartDate);

    TimeUtils::SetLockTime(false);
    // The server time that came during the lock was kept back, not lost: 5000 plus the minute
    // since then is 65,000.
    EXPECT_EQ(TimeUtils::CurrentUnixTime(), 65'000);
}

TEST(TimeUtils, SurvivesAbsurdTimes) {
    TestFarm farm;
    // Milliseconds become ticks by a factor of 10,000, which would overflow here; the result has
    // to stay positive.
    TimeUtils::UpdateToServerTime(INT64_MAX);
    EXPECT_GT(TimeUtils::CurrentDateTicks(), 0);
    EXPECT_EQ(TimeUtils::GetDateLogString(INT64_MIN), "couldn't parse date to string");
    // The moment is 01:46:40 UTC on 9 September. The local zone may shift the day, hour and
    // minute, so just the seconds are fixed.
    EXPECT_THAT(TimeUtils::GetDateLogString(1'000'000'000'000), testing::MatchesRegex(R"(0[89]\.09\.2001 ..:..:40)"));
}

}  // namespace
}  // namespace tests
