#include "tests/support/TestFarm.h"

#include "game/configuration/DB.h"

namespace tests {

TestFarm::TestFarm(PlayerState state) : State(_session.Detach(std::move(state))) {
    if (!DB::instance) {
        static const std::unique_ptr<const DB> content = DB::Read();
        DB::instance = content.get();
    }
    GameController::Instance->Initialize();
    GameController::Instance->IsGameLoaded = true;  // or nothing could be clicked
}

}  // namespace tests
