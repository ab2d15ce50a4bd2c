#pragma once

#include "engine/core/Object.h"
#include "game/Game.h"

namespace game {

/// Gives the controller class T its one instance. Unlike a manager, it stays through every restart.
template <class T>
class BaseController : public Object {
public:
    /// None before `Create`.
    static inline Ref<T> Instance;

    /// Makes the instance unless there is one.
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
