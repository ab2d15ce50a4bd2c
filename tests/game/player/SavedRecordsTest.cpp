#include "game/configuration/DB.h"
#include "game/configuration/documents/Fair.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/SoundEngine.h"
#include "game/player/GameSettingsManager.h"
#include "game/player/save/SaveFormat.h"
#include "tests/support/TestFarm.h"

namespace tests {
namespace {

using namespace std::chrono_literals;

TEST(TimerState, CountsDownAsItIsTold) {
    TestFarm farm;
    TimerState timer;
    EXPECT_TRUE(timer.IsDone());
    EXPECT_EQ(timer.Progress(), 1);

    const auto wait = [&](auto time) { farm.Time.Advance(time); };
    struct Case {
        const char* What;
        std::function<void()> Do;  // when 40 of 100 seconds have passed
        float Remaining;
    };
    for (const Case& c : {
             Case{"runs on", [&] { wait(10s); }, 50},
             Case{"paused", [&] { timer.Pause(), wait(10s), timer.Pause(), timer.Resume(), wait(1s); }, 59},
             Case{"sped up", [&] { timer.SetTimeMod(0.5f); }, 30},
             Case{"sped up and back", [&] { timer.SetTimeMod(0.5f), wait(10s), timer.SetTimeMod(1); }, 40},
             Case{"sped up while paused", [&] { timer.Pause(), wait(10s), timer.SetTimeMod(0.5f); }, 30},
             Case{"by way of no time at all", [&] { timer.SetTimeMod(0), timer.SetTimeMod(1); }, 60},
             Case{"new target", [&] { timer.SetTimeMod(0.5f), timer.SetTargetWithoutResetPause(200, false); }, 80},
             Case{"pushed on", [&] { timer.Delta(59.5f); }, 0.5f},
             Case{"three periods taken", [&] { EXPECT_EQ(timer.Iterate(10.0f, 3), 3); }, 90},
             Case{"periods without length", [&] { EXPECT_EQ(timer.Iterate(0.0f, 3), 0); }, 60},
             Case{"trimmed", [&] { wait(1h), timer.TrimElapsedTime(), timer.Delta(-5.0f); }, 5},
             Case{"forced", [&] { timer.ForceComplete(); }, 0},
             Case{"forced and started anew", [&] { timer.Pause(), timer.SetTarget(30.0f), wait(1s); }, 29},
             Case{"clock set back", [&] { timer.SetElapsedSeconds(-20); }, 120},
         }) {
        SCOPED_TRACE(c.What);
        timer.SetTarget(100.0f);
        wait(40s);
        c.Do();
        EXPECT_NEAR(timer.Remaining(), c.Remaining, 0.1f);
        EXPECT_EQ(timer.IsDone(), c.Remaining == 0);
        EXPECT_GE(timer.Progress(), 0);
    }
}

TEST(PlayerState, GoesBackWithAClockThatHasBeenPutBackSinceTheSave) {
    TestFarm farm;
    farm.State.GameQuestsState.DailyQuest = Make<SavedDailyQuest>();
    farm.State.GameQuestsState.DailyQuest->ActivationTime = TimeUtils::CurrentUnixTimeSeconds();
    farm.State.MailState.LastMessageDate = TimeUtils::CurrentUnixTime();
    farm.State.RewardState.FreeTimestamps = {{"gift", TimeUtils::ServerDateTime()}, {"other", MinDateTime}};
    TimerState& visit = farm.State.DirectorEventManagerState.CurrentTruckTimer;
    TimerState& paused = farm.State.DirectorEventManagerState.NextTruckTimer;
    visit.SetTarget(100.0f), paused.SetTarget(100.0f);
    farm.Time.Advance(40s);
    paused.Pause();
    farm.State.Meta.TimeStamp = TimeUtils::CurrentUnixTime();
    const std::string save = SaveFormat::ToBson(farm.State);
    for (const auto& [passed, remaining] : {std::pair(10s, 50), {-10s, 60}, {-24h * 30, 60}}) {
        farm.Time.Advance(passed);
        // A save that is migrated is read twice.
        const PlayerState state = SaveFormat::FromBson(SaveFormat::ToBson(SaveFormat::FromBson(save)));
        const DirectorEventManagerState& read = state.DirectorEventManagerState;
        EXPECT_NEAR(read.CurrentTruckTimer.Remaining(), remaining, 0.1f);
        EXPECT_NEAR(read.NextTruckTimer.Remaining(), 60, 0.1f);

        const int64_t since = 100 - remaining;
        EXPECT_EQ(TimeUtils::CurrentUnixTimeSeconds() - state.GameQuestsState.DailyQuest->ActivationTime, since);
        EXPECT_EQ(TimeUtils::CurrentUnixTime() - state.MailState.LastMessageDate, since * 1000);
        const IdMap<DateTime>& taken = state.RewardState.FreeTimestamps;
        EXPECT_EQ(TimeUtils::ServerDateTime() - taken.at("gift"), std::chrono::seconds(since));
        EXPECT_EQ(taken.at("other"), MinDateTime);
    }
}

TEST(ActivityState, CountsDaysByTheCalendar) {
    struct Case {
        std::chrono::hours Later;  // than a launch at noon
        int Active, Inactive;
    };
    for (const Case& c : {Case{3h, 5, 0}, Case{20h, 6, 0}, Case{30h, 6, 0}, Case{50h, 0, 2}}) {
        SCOPED_TRACE(c.Later.count());
        TestFarm farm;
        ActivityState activity{.ActiveDaysCounter = 5};
        activity.TryIncreaseCounters();
        farm.Time.Advance(c.Later);
        activity.TryIncreaseCounters();
        EXPECT_EQ(activity.LaunchCounter, 2);
        EXPECT_EQ(activity.ActiveDaysCounter, c.Active);
        EXPECT_EQ(activity.InactiveDaysCounter, c.Inactive);
    }
}

TEST(SubscriptionsState, GoesFromPurchaseThroughRewardsToItsEnd) {
    const TestFarm farm;
    SubscriptionsState all;
    const SubscriptionState& week = all.Create("Week", {}, 168h, 24h);
    EXPECT_EQ(all.GetFirst(), nullptr);

    EXPECT_EQ(&all.Buy("Week", 600, 60, {{"Gem", 5}}), &week);
    EXPECT_TRUE(all.CanCollect("Week"));
    EXPECT_FALSE(all.Collect("Week").CanCollect());
    EXPECT_EQ(all.SetCanCollect("Week", 60).CompleteRewardsAmount, 1);
    EXPECT_EQ(week.PrevStatus, SubscriptionStatus::WaitForNextReward);
    EXPECT_EQ(all.GetFirst(), &week);

    EXPECT_TRUE(all.Complete("Week").EndTimer.IsDone());
    EXPECT_TRUE(all.CanBuy("Week"));
}

TEST(SalesTruckState, KnowsItsBoxes) {
    const InventoryState inventory{.Inventory = {{"Egg", 2}}};
    SalesTruckState truck;
    truck.Status = SalesStatus::Waiting;
    EXPECT_TRUE(truck.AllBoxesEmpty() && truck.AllBoxesFull());
    EXPECT_FALSE(truck.CanFillOneBox(inventory));

    truck.CurrentRequest = Make<RequestState>();
    truck.CurrentRequest->RequestItems = {{"Egg", 1}, {"Egg", 2}, {"Egg", 4}, {"Egg", 1}};
    truck.CurrentRequest->RewardItems = {{"Coin", 1}, {"Coin", 1}, {"Coin", 1}};
    truck.FilledBoxes = {true, false, false, true};
    EXPECT_EQ(truck.GetNext(inventory), 1);
    EXPECT_EQ(truck.CurrentRequest->GetProgress(inventory), 0.75f);
    EXPECT_FALSE(truck.HaveReward());

    truck.Status = SalesStatus::Arrived;
    EXPECT_EQ(truck.FullBoxesAmount(), 1);

    truck.CurrentRequest->RewardItems.resize(9);
    EXPECT_EQ(truck.CurrentBoxCount(), 6);
}

TEST(TutorialState, ListsEachSequenceAndPartOnce) {
    TutorialState tutorial;
    tutorial.ActivateSequence("Eggs");
    for (int time = 0; time < 2; ++time) {
        tutorial.CompletePart("Eggs", "Feed");
        tutorial.CompleteSequence("Eggs");
    }
    ASSERT_EQ(tutorial.Sequences.size(), 1u);
    EXPECT_THAT(tutorial.Sequences[0]->CompletedParts, testing::ElementsAre("Feed"));
    EXPECT_TRUE(tutorial.SequenceIsCompleted("Eggs") && !tutorial.SequenceIsActive("Eggs"));

    tutorial.UnCompleteSequence("Eggs");
    EXPECT_FALSE(tutorial.SequenceIsCompleted("Eggs") || tutorial.HasCompletedParts("Eggs"));
}

TEST(FairState, BeginsEachDayOnceAndGivesTicketsOnlyOnTheFirst) {
    const TestFarm farm;
    FairState fair{.Score = {{"Tractor", 70, 2}}};
    EXPECT_EQ(fair.RefreshTime(3, 0, false, 1), DB::instance->GameData.FairSettings().MaxTickets - 1);
    EXPECT_EQ(fair.RefreshTime(3, 0, true, 0), 0);
    EXPECT_EQ(fair.GetScore("Tractor")->Score, 70);
    EXPECT_EQ(fair.RefreshTime(4, 1, true, 0), 0);
    EXPECT_EQ(fair.GetScore("Tractor")->Score, 0);
    EXPECT_EQ(fair.GetScore("Tractor")->ScoreCounter, 0);

    const DateTime lateEvening = TestFarm::StartDate + 12h - 30s;
    EXPECT_EQ((BoughtMiniGame{"Slice", lateEvening}.Remaining(lateEvening)), 30);
}

TEST(SceneObjectState, NewProducersAreAsTheirDocumentsSay) {
    TestFarm farm;
    const GameData& data = DB::instance->GameData;
    const auto create = [&](std::string_view key) {
        return SceneObjectState::CreateDefaultState(1, data.GetSceneObject(key), {});
    };

    const auto bakery = create("Bakery");
    FarmDeviceSlotState& slot = dynamic_cast<FarmFactoryState&>(*bakery).Slot;
    EXPECT_EQ(slot.FreeSlots(), bakery->SceneObject()->FactoryData->StartingSlotCount);
    slot.Queue.resize(slot.CurrentQueueSlots + 1);
    EXPECT_EQ(slot.FreeSlots(), 0);

    const auto henhouse = create("Henhouse");
    EXPECT_EQ(std::ranges::count(dynamic_cast<FarmPastureState&>(*henhouse).Animals, AnimalStatus::WaitingForCollect,
                                 &AnimalSaveState::status),
              henhouse->SceneObject()->PastureData->StartAnimals);

    const auto field = create("Field");
    auto& beds = dynamic_cast<FarmFieldState&>(*field);
    FarmFieldCellState& cell = *beds.Cells.at(0);
    cell.StartNew(field->SceneObject()->FieldData->Recipes[0].Id, 0.5f);
    const auto growingTime = std::chrono::milliseconds(std::lround(cell.RecipeTime() * 500));
    for (const bool hasWorker : {false, true}) {
        beds.UpdateProgress(hasWorker);
        farm.Time.Advance(growingTime);
        EXPECT_EQ(cell.IsReadyToHarvest(), hasWorker);
    }
}

TEST(PlayerState, ANewFarmHasItsStartValuesAndOneWorkerAtHome) {
    const TestFarm farm;
    const PlayerState state = PlayerState::LoadDefault();
    EXPECT_GT(state.InventoryState.Count("Coin"), 0);

    ASSERT_EQ(state.WorkerState.Workers.size(), 1u);
    const WorkerState& worker = *state.WorkerState.Workers[0];
    EXPECT_LT(worker.id, state.WorkerState.WorkerCounter);
    EXPECT_TRUE(worker.Data() && worker.Skills.at(0).Skill() && !worker.UniqueName.empty());

    const ScenesRegistry& scenes = DB::instance->Scenes;
    const auto& startObjects = scenes.Scenes.Find(scenes.DefaultScene)->StartObjects;
    EXPECT_EQ(std::ranges::count(startObjects, worker.HouseId, &StartSceneObject::Id), 1);
}

TEST(GameSettings, NamesTheTownOnceAndAppliesTheSavedVolumes) {
    PlayerState quiet;
    quiet.GameSettingsState.MusicVolume = 0;
    TestFarm farm(std::move(quiet));
    GameSettingsManager& settings = *GameSettingsManager::instance;
    EXPECT_EQ(SoundEngine::MusicVolume(), 0);
    settings.SetMusicVolume(1);

    const std::string first = settings.CityName();
    EXPECT_THAT(first, testing::MatchesRegex("Ostrevan_0[0-9]{3}"));
    EXPECT_EQ(settings.CityName(), first);

    std::string heard;
    settings.OnCityNameChanged.Add(&farm, [&](std::string name) { heard = name; });
    settings.SetCityName("Brookside");
    EXPECT_EQ(heard, "Brookside");
    EXPECT_EQ(settings.DefaultCityName(), first);
}

}  // namespace
}  // namespace tests
