#include "engine/scene/Scene.h"
#include "game/configuration/DB.h"
#include "game/economy/InventoryManager.h"
#include "game/fair/FairManager.h"
#include "game/fair/merge/MergeViews.h"
#include "game/fair/windows/UIWindowSchedule.h"
#include "game/interface/UIManager.h"
#include "game/player/state/FairState.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

using namespace game;

const Words fairWords([](Script& script, Player& player) {
    // Whatever the day, and with a ticket on the house.
    script.Register("start_game", [&player](std::string id) {
        FairManager& fair = *FairManager::instance;
        if (!fair.IsGameActivated(id))
            fair.UnlockFutureGame(id);
        if (!fair.TrySelectGame(id))
            throw std::runtime_error("the fair has no game " + id);
        InventoryManager::instance->Put(InventoryManager::FairTicket(), FairManager::GamePrice());
        fair.Start();
        player.Wait(0.2f);
    });
    script.Register("pastry_at", [](int column, int row) {
        for (const auto* tile : FindAllAnywhere<MergeElement>()) {
            if (tile->IsRunning() &&
                glm::distance(tile->GetNode()->LocalPosition(), Vec3(column - 2.5f, 0, row - 2.5f)) < 0.1f)
                return tile->Value;
        }
        return 0;
    });
    script.Register("show_tokens", [](int count) {
        UIManager::instance->ActivatePopup<UIPopupFairReward>()->SetContent(
            DB::instance->GameData.GetItem("FairToken0"), count);
    });
    script.Register("mark_fair_opened", [] { FairManager::instance->State().FairOpen = true; });
    script.Register("is_playing", [] { return FairManager::instance->IsPlaying(); });
});

}  // namespace
}  // namespace play
