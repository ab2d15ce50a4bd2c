#include "game/configuration/DB.h"
#include "game/configuration/documents/Hiring.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/EventAggregator.h"
#include "game/people/workers/NewWorkers.h"
#include "game/people/workers/WorkerGenerator.h"
#include "game/people/workers/WorkersManager.h"
#include "tests/support/TestFarm.h"

namespace tests {
namespace {

WorkerPreview& AddCandidate(WorkerManagerState& workers) {
    return *(workers.HiringSlots.emplace_back(Make<WorkerHiringState>())->WorkerPreview = Make<WorkerPreview>());
}

TEST(WorkerGenerator, TakesTheBandThatBeganLast) {
    const TestFarm farm;
    const auto& bands = DB::instance->GameData.WorkerGenerator().SettingsByLevels;
    const int second = bands.at(1).Levels->Min;
    for (const auto& [level, band] :
         {std::pair{0, &bands[0]}, {second - 1, &bands[0]}, {second, &bands[1]}, {999, &bands.back()}})
        EXPECT_EQ(&WorkerGenerator::GetSettingsForLevel(level), band) << level;
}

TEST(WorkerGenerator, OffersEverySkillBeforeItRepeatsOne) {
    const TestFarm farm;
    WorkerManagerState workers;
    std::set<std::string> offered;
    const size_t skillCount = WorkerGenerator::GetSettingsForLevel(1).Skills.size();
    for (size_t count = 1; count <= skillCount + 1; ++count) {
        const WorkerGenerator::Candidate candidate = WorkerGenerator::GenerateWorker(1, workers);
        EXPECT_TRUE(candidate.Cost);
        AddCandidate(workers).GeneratedSkills = candidate.Skills;
        offered.insert(candidate.Skills.at(0).SkillId);
        EXPECT_EQ(offered.size(), std::min(count, skillCount));
    }
}

TEST(WorkerGenerator, EveryTradeHasItsTurnHoweverFewThePlaces) {
    const TestFarm farm;
    for (const cfg::WorkerGenSettingsByLevel& band : DB::instance->GameData.WorkerGenerator().SettingsByLevels) {
        WorkerManagerState workers;
        IdSet trades, offered;
        for (const auto& skill : band.Skills)
            trades.insert(skill.Id);
        for (int place = 0; place < band.HireSlotsNumber; ++place)
            AddCandidate(workers);
        for (int visit = 0; visit < 100; ++visit) {
            for (const auto& slot : workers.HiringSlots) {
                slot->WorkerPreview->GeneratedSkills =
                    WorkerGenerator::GenerateWorker(band.Levels->Min, workers).Skills;
                offered.insert(slot->WorkerPreview->GeneratedSkills.at(0).SkillId);
            }
        }
        EXPECT_EQ(offered, trades) << "from level " << band.Levels->Min;
    }
}

TEST(NewWorkers, LooksAndNamesRepeatOnlyWhenAllAreTaken) {
    const TestFarm farm;
    WorkerManagerState state;
    NewWorkers newWorkers(state);
    const auto& pregen = DB::instance->GameData.StartingSkillSets().StartingWorkers.at(0);
    const auto looks = NewWorkers::GetPoolConfig();

    std::set<std::string> usedLooks, usedNames;
    while (state.Workers.size() < looks.size()) {
        const WorkerState& worker = newWorkers.AddNewWorkerState(*newWorkers.CreatePreview(pregen), 1);
        EXPECT_TRUE(usedLooks.insert(worker.dataId).second);
        EXPECT_TRUE(usedNames.insert(worker.UniqueName).second);
    }

    // Every look is on the farm now, so the one that is not on offer is the rarest.
    for (const cfg::Worker* look : std::span(looks).subspan(1))
        AddCandidate(state).GeneratedWorkerId = look->Id;
    EXPECT_EQ(newWorkers.GetRandomWorker(), looks[0]);

    for (int count = 0; count < 50; ++count)
        EXPECT_NE(newWorkers.GetNextNameKey(*looks[0]), "");
}

TEST(NewWorkers, ACandidateKeepsHisNameToHimselfAfterARestart) {
    const TestFarm farm;
    const std::vector<std::string> names = NewWorkers::GetNamesByGender(cfg::GenderType::Female);
    WorkerManagerState saved;
    for (const std::string& name : std::span(names).subspan(1))
        AddCandidate(saved).GeneratedName = name;
    EXPECT_EQ(NewWorkers(saved).GetNamesPool(cfg::GenderType::Female), std::vector{names[0]});
}

TEST(WorkersManager, ANewWorkerGetsTheNextIdAndAHouseBeforeAnybodyHearsOfIt) {
    TestFarm farm;
    farm.State.WorkerState.WorkerCounter = 5;
    WorkersManager& workers = *WorkersManager::instance;
    int told = 0;
    EventAggregator::instance->OnWorkerCountChanged.Add(&farm, [&](int count) {
        told = count;
        EXPECT_TRUE(workers.HouseHasWorker(77));
    });
    EXPECT_EQ(workers.AddNewPregenWorker(1, 1, 1, 77, {.Spawn = false}).id, 5);
    EXPECT_EQ(told, 1);
}

}  // namespace
}  // namespace tests
