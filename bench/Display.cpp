#include "bench/Bench.h"
#include "engine/app/Frame.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/economy/InventoryManager.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/start/Session.h"

namespace bench {
namespace {

using namespace game;

/// Coins and goods in turn, ten changes to a frame. The frames, in which the counters move, are not in the figure.
const Measurement change("economy.change", [] {
    DB::Load();
    Session session;
    session.Detach(PlayerState::LoadDefault());
    GameController::Instance->Initialize();
    session.EnterAtOnce("MainScene");

    const cfg::Item* items[] = {DB::CurrencySettings().SoftCurrencyItem, &DB::instance->GameData.GetItem("Wheat")};
    constexpr int Frames = 200, Changes = 10;
    double milliseconds = 0;
    for (int frame = 0; frame < Frames; ++frame) {
        RunFrame(1.0f / 60);
        milliseconds += MedianMilliseconds(1, [&] {
            for (int turn = 0; turn < Changes; ++turn)
                InventoryManager::instance->Delta(items[turn % 2]->Id, frame % 2 ? -1 : 1, true, false);
        });
    }
    Report("economy.change", milliseconds * 1000 / (Frames * Changes), "us");
});

}  // namespace
}  // namespace bench
