#include "bench/Bench.h"
#include "game/configuration/DB.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/scripting/LuaExtension.h"
#include "game/start/Session.h"

namespace bench {
namespace {

using namespace game;

const Measurement condition("economy.condition", [] {
    DB::Load();
    Session session;
    session.Detach(PlayerState::LoadDefault());
    GameController::Instance->Initialize();

    // As most goods have it, with both halves asked.
    constexpr std::string_view Usual = "level('player') >= 1 and have_building('Field')";
    Report("economy.condition", Microseconds([&] { LuaExtension::IsTrue(Usual); }), "us");
});

}  // namespace
}  // namespace bench
