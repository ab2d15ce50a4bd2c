#pragma once

#include <functional>

#include "engine/core/Object.h"

/// Work off the frame thread that answers on it. Each program's `main` holds a `Shift`.
namespace engine::Background {

/// As it ends, so do the background threads: what they have begun is finished, and all else is dropped. After `main`,
/// the static objects go that their work uses.
class Shift {
public:
    Shift() = default;
    Shift(const Shift&) = delete;
    Shift& operator=(const Shift&) = delete;
    ~Shift();
};

/// Runs `work` on another thread and then `done` on the frame thread, in a later frame, unless its owner is gone.
/// `work` must not touch Objects. If it throws, that is logged and `done` is called all the same.
void Run(const Object* owner, std::function<void()> work, std::function<void()> done);

/// Called once a frame: gives the answers of all finished work, in the order in which it was asked for.
void DeliverAnswers();

/// Blocks until all work asked for so far is finished, for those who run frames faster than real time.
void WaitUntilIdle();

}  // namespace engine::Background
