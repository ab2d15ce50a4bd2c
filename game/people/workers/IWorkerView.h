#pragma once

#include <string_view>

#include "engine/core/Math.h"
#include "game/Game.h"

namespace engine {
class Node;
}

namespace game {

class FarmWorker;

/// What a worker asks of the figure that shows him. The defaults are those of a worker whom nobody sees: he shows
/// nothing, and has arrived as soon as he sets out.
class IWorkerView {
public:
    virtual ~IWorkerView() = default;

    /// Called once, before anything else.
    virtual void Init(FarmWorker& /*worker*/) {}
    virtual Node* GetTransform() const { return nullptr; }

    /// Stands as suits the worker's situation.
    virtual void Idle() {}
    virtual void AttentionIdle() {}
    /// Works as suits the worker's building.
    virtual void Work() {}
    virtual void PlayAnimationForced(std::string_view /*animation*/) {}
    virtual void UpdateAnimationSpeed(float /*speed*/) {}

    /// Sets out for a point. `gait` is "feed", "feed_02" or "walk"; with any other he runs, and carries something if
    /// there is an `icon`.
    virtual void Run(Vec3 /*point*/, std::string_view /*icon*/, std::string_view /*gait*/) {}
    virtual void UpdateSpeed(float /*speed*/, bool /*walk*/) {}
    virtual bool IsReachTarget() const { return true; }
    virtual void Teleport(Vec3 /*position*/) {}
    virtual void ClearPath() {}
    virtual void MoveToLastPosition() {}

    virtual void Pause() {}
    virtual void Resume(bool /*moveToLastPosition*/) {}

    virtual void TogglePerk(bool /*hasPerk*/) {}
    /// Holds the picture of an item over his head.
    virtual void ShowDeliveryOrb(std::string_view /*icon*/) {}
    virtual void DisableDeliveryOrb() {}
    virtual void ShowCreateNewEffect() {}
    virtual void StartCapturingAttention() {}
};

}  // namespace game
