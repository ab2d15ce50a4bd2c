/*
 * Brings the director's truck in, talks beside it and ends when its window is open. Arrival is
 * signalled through _hasParked, which the callback of MoveIn sets and both parts wait for. Nothing
 * resets it, so within one run the second wait passes at once.
 */
#include "game/configuration/DB.h"
#include "game/guidance/lessons/events/WindowSteps.h"
#include "game/orders/trucks/TruckOrbs.h"
#include "game/orders/visitor/DirectorEventManager.h"
#include "game/orders/visitor/EventDirectorTruckView.h"
#include "game/orders/visitor/UIWindowEventDirector.h"

namespace game {

/// The first visit of the director's truck.
class TutorialSequenceDirector : public AbstractTutorialSequence {
    void Initialize() override {
        UseSettings(DB::instance->GameData.DirectorSequence());
        _view = Visits().View;
        if (!_view)
            return Finish();
        Override(&Visits(), Visits().IsPlayerLocked, true);
        // After a restart past the arrival, that part doesn't run again and _hasParked is false
        // anew. Without this drive the second part would have nothing to end its wait.
        if (IsPartCompleted("Arrive"))
            DriveIn();
    }

    void CreateSequence() override {
        const auto truck = [this] { return _view->OffsetTransform(); };
        const auto hasParked = [this] { return _hasParked; };
        LevelUpPart();
        Part("Arrive").Then(AwaitFreeScreen).Talk(0).LookAt(truck).Do([this] { DriveIn(); }).Until(hasParked);
        Part("Open")
            .Then(AwaitFreeScreen)
            .LookAt(truck)
            .Until(hasParked)
            .Talk(1)
            .Do([this] {
                PointAt(_view);
                AddClickTargets({_view->Orb});
            })
            .When([] { return UIManager::instance->IsTop<UIWindowEventDirector>(); }, BeginVisit);
    }

    static DirectorEventManager& Visits() { return *DirectorEventManager::instance; }

    /// Sends the truck again if the talking has used up its time.
    static void BeginVisit() {
        if (Visits().UntilTruckLeaves() <= 0)
            Visits().ShowNextTruck();
    }

    void DriveIn() {
        // The visit needs time left before the truck moves, so an expired one is renewed first.
        BeginVisit();
        Visits().MoveIn({this, [this] { _hasParked = true; }});
    }

    Ref<EventDirectorTruckView> _view;
    bool _hasParked = false;
};

LESSON(TutorialSequenceDirector)

}  // namespace game
