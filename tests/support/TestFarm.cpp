#include "tests/support/TestFarm.h"

#include "game/configuration/DB.h"
#include "game/core/time/TimeUtils.h"

namespace tests {

TestFarm::TestFarm(PlayerState state) : State(std::move(state)) {
    if (!DB::instance) {
        static const std::unique_ptr<const DB> content = DB::Read();
        DB::instance = content.get();
    }
    _managers.emplace().Initialize(State);
}

TestFarm::~TestFarm() {
    _managers.reset();
    // The managers' destructors run now, while the state that they point into is still there.
    Object::DestroyReleased();
    TimeUtils::Reset();
}

}  // namespace tests
