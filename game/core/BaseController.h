#pragma once

#include "engine/core/Object.h"
#include "game/Game.h"

namespace game {

/// The base of a controller T, of which there is one. Unlike a manager, it stays through every restart of the game.
template <class T>
class BaseController : public Object {
public:
    /// The controller. Null before `Create`.
    static inline Ref<T> Instance;

    /// Makes the controller, unless it exists.
    static T* Create() {
        static const Own<T> holder = Make<T>();
        return Instance = holder.Get();
    }

    virtual void Initialize() {}
    virtual void TearDown() {}
    virtual void Pause() {}
    virtual void Resume() {}
    virtual void Update(float /*deltaTime*/) {}
    virtual void SceneLoaded() {}
};

}  // namespace game
