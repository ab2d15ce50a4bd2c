#include "tests/support/TestFarm.h"

#include "game/configuration/DB.h"

namespace tests {

TestFarm::TestFarm(PlayerState state) : State(std::move(state)) {
    if (!DB::instance) {
        static const std::unique_ptr<const DB> content = DB::Read();
        DB::instance = content.get();
    }
    _session.StartManagers(State);
}

}  // namespace tests
