/*
 * Checks how the field is shown: the stage of growth that belongs to a progress, the worker who
 * harvests ripe cells, and the exchange of an old crop for a new one. Crops are made ripe at once
 * through the model, and then frames run so that worker and view can react.
 */
#include <gtest/gtest.h>

#include "game/configuration/documents/Production.h"
#include "game/core/EventAggregator.h"
#include "game/production/field/FarmFieldCellView.h"
#include "game/production/field/FieldView.h"
#include "game/production/models/FarmField.h"
#include "tests/support/FarmObjects.h"
#include "tests/support/FarmWorkers.h"
#include "tests/support/ShownFarm.h"

namespace tests {
namespace {

// The members depend on their order: the view and the worker's assignment both need the field,
// which must be created before them.
struct StaffedField : ShownFarm {
    FarmField& Field = dynamic_cast<FarmField&>(PutOnFarm("Field"));
    FieldView& View = dynamic_cast<FieldView&>(*Field.View());
    FarmWorker& Worker = Assign(AddWorker(), Field);

    void Sow(int cell) { ASSERT_EQ(Field.TryStartNew(*Field.Recipes().front(), cell), ProductionResult::Done); }
    FarmFieldCellView& Cell(int cell) { return *View.FieldCells()[cell]; }
};

}  // namespace

TEST(FieldView, ACropGrowsInThirds) {
    // A full progress stays in the third stage, although multiplying by three would lead to a
    // fourth.
    for (const auto& [progress, stage] : {std::pair{0.0f, 1}, {0.33f, 1}, {0.34f, 2}, {0.67f, 3}, {1.0f, 3}})
        EXPECT_EQ(FarmFieldCellVisual::GrowingState(progress), stage) << progress;
}

// Cell 2 is sown first, yet cell 0 must be harvested first. The wait is half the time after which
// a crop harvests itself, so the events can come only from a worker who took up his task again.
TEST(FieldView, TheWorkerHarvestsInTheOrderOfTheCellsEvenIfHisCommandsAreDropped) {
    StaffedField farm;
    std::vector<int> harvested;
    EventAggregator::instance->OnFieldCellReady.Add(&farm.View,
                                                    [&](FarmField*, int cell) { harvested.push_back(cell); });
    farm.Sow(2);
    farm.Sow(0);
    farm.Field.SetTimeLeft(0);
    RunSeconds(1);
    farm.Worker.ClearActiveCommandsQueue(false, false);

    RunSeconds(FarmField::HarvestsItselfAfter / 2);
    EXPECT_EQ(harvested, (std::vector{0, 2}));
}

TEST(FieldView, ACropSownWhileTheLastIsPulledOutStays) {
    StaffedField farm;
    farm.Sow(0);
    farm.Field.SetTimeLeft(0);
    farm.Field.Harvest(0);
    // This pointer is read again four seconds later, so a crop that was pulled out has to be
    // switched off, not destroyed.
    const FarmFieldCellVisual* old = farm.Cell(0).Visual();
    ASSERT_TRUE(farm.View.HandleCollect(farm.Cell(0), false));
    farm.Sow(0);

    RunSeconds(4);
    EXPECT_FALSE(old->GetNode()->IsActive());
    EXPECT_EQ(farm.Cell(0).Status(), FieldCellStatus::Growing);
    EXPECT_EQ(farm.Cell(0).Visual()->Phase(), FarmFieldCellVisual::AnimState::Grow_1);
}

}  // namespace tests
