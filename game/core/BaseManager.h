#pragma once

#include "engine/core/Object.h"
#include "game/Game.h"

namespace game {

struct PlayerState;

/// The calls through which all managers are driven, one pass after the other (see `GameController`).
class IManager : public Object {
public:
    /// The first pass. All managers exist, but only those before this one are initialised.
    virtual void Initialize(PlayerState& /*state*/) {}
    /// The second pass. All managers are initialised.
    virtual void PostInitialize() {}
    /// The third pass. The farm's objects stand.
    virtual void HandleSceneObjectsLoad() {}
    /// The game quits or restarts. The managers before this one, the hub among them, are gone already.
    virtual void TearDown() = 0;
};

/// The base of a manager T, of which there is one. A restart of the game makes a new one.
template <class T>
class BaseManager : public IManager {
public:
    /// The manager. Empty before `Create` and after `TearDown`: a call that comes then throws, and is logged.
    static inline Ref<T> instance;

    /// Makes the manager, unless it exists.
    static T* Create() {
        if (!instance) {
            _holder = Make<T>();
            instance = _holder.Get();
        }
        return instance;
    }

    /// Ends the manager's registrations at once. Its memory stays until the end of the frame, so an override may go on
    /// after calling this.
    void TearDown() override {
        instance = nullptr;
        _holder.Reset();
    }

private:
    static inline Own<T> _holder;
};

}  // namespace game
