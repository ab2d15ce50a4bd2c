#include "game/configuration/documents/Orders.h"

#include "bench/Bench.h"
#include "game/configuration/DB.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/farm/SceneManager.h"
#include "game/orders/board/OrderGenerator.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/production/ProductionManager.h"
#include "game/start/Session.h"

namespace bench {
namespace {

using namespace game;

// At the top level, beside a full board, on a crowded farm that makes every good.
const Measurement generate("orders.generate", [] {
    DB::Load();
    const GameData& documents = DB::instance->GameData;
    Session session;
    PlayerState& state = session.Detach(PlayerState::LoadDefault());
    state.LevelManagerState.Level = TopLevel(documents);
    state.requestManagerState.CompletedRequestCount = 100;
    GameController::Instance->Initialize();

    SceneManager& scene = *SceneManager::instance;
    for (const cfg::RequestOrderData& good : documents.GetRequestOrderDatas()) {
        const cfg::SceneObject& building = *ProductionManager::GetBuildingByProduct(good.TargetItem.Id);
        scene.AddObject(scene.GetNextDynamicId(), building, {222, 196}, RotationType::Left);
    }

    while (scene.SceneObjects().size() < 2000)
        scene.AddObject(scene.GetNextDynamicId(), documents.GetSceneObject("Haystack"), {222, 196}, RotationType::Left);

    const cfg::Order& pattern = documents.GetOrder("OrderLarge");
    const double microseconds = Microseconds([&] { OrderGenerator::Create(pattern, state.requestManagerState); });
    Report("orders.generate", microseconds / 1000, "ms");
});

}  // namespace
}  // namespace bench
