#pragma once

#include "engine/core/Callback.h"
#include "engine/time/Clock.h"
#include "game/farm/views/SceneObjectView.h"

namespace game {

class UIOrbEventDirector;

/// The truck that visits for an event. Its animator drives it in and out by "Show"; its orb waits until it has parked.
class EventDirectorTruckView : public SceneObjectView {
public:
    Ref<UIOrbEventDirector> Orb;

    void Initialize(SceneObjectBase& sceneObject, bool initialCreation) override;
    void Remove() override;
    void HandleClick() override;
    void EnterUi() override;
    void ExitUi() override;

    void SetVisible(bool visible);
    void MoveIn(Callback<> onComplete);
    void MoveOut() { SetVisible(false); }

private:
    PendingCall _arrival;
};

}  // namespace game
