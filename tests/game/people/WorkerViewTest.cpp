/*
 * Follows one worker's view on a shown farm: the clip it plays, the orb that holds him up and the
 * end of both. The steps build on each other, since the walk that is begun must still be under way
 * when the orb appears, and must end only after the tap.
 */
#include "game/interface/UIManager.h"
#include "game/people/orbs/WorkerOrbs.h"
#include "game/people/spare/WorkerStatusOrbs.h"
#include "game/people/workers/FarmWorkerView.h"
#include "game/people/workers/WorkersManager.h"
#include "tests/support/FarmWorkers.h"
#include "tests/support/ShownFarm.h"

namespace tests {
namespace {

TEST(WorkerView, ShowsWhatHeIsToldAndGoesOnAfterBeingHeldUp) {
    ShownFarm farm;
    FarmWorker& worker = AddWorker();
    RunFrames(3);
    auto& view = dynamic_cast<FarmWorkerView&>(worker.View());

    // A clip that was asked for by name gives way to the state that he had before.
    worker.Idle();
    view.PlayAnimationForced("work_shovel");
    // He is idle already, so a view that skipped an unchanged state would go on shovelling.
    worker.Idle();
    EXPECT_EQ(view.GetClip(), "hand_wave");

    const Vec3 goal(236, 0, 202);
    worker.Teleport(goal - Vec3(2, 0, 0));
    bool hasArrived = false;
    worker.MoveToPoint(goal, {&worker, [&] { hasArrived = true; }});
    RunSeconds(1);
    EXPECT_EQ(view.GetClip(), "walk");

    UIOrbWorkerUINode* node = UIManager::instance->CreateOrb<UIOrbWorkerUINode>(view.GetNode());
    node->SetWorker(worker);
    node->SetVisibility(true);
    const Vec3 heldAt = worker.Position();
    // The same stretch of time is enough for him to arrive after the tap, so standing still here
    // is not for want of time.
    RunQuarters(20);
    EXPECT_THAT(worker.Position(), IsNear(heldAt));
    EXPECT_FALSE(hasArrived);

    Tap({100, 450});
    RunQuarters(20);
    EXPECT_TRUE(hasArrived);
    EXPECT_THAT(worker.Position(), IsNear(goal, 0.11f));
    EXPECT_FALSE(node->IsVisible());

    // A Ref turns empty when its object is destroyed, so it can still be asked once the worker is
    // deleted.
    const Ref<UIOrbWorkerInteract> orb = view.InteractOrb;
    ASSERT_TRUE(orb);
    WorkersManager::instance->DeleteWorker(worker);
    RunFrames(2);
    EXPECT_FALSE(orb) << "his orb goes with him";
}

}  // namespace
}  // namespace tests
