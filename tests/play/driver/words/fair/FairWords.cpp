#include "engine/scene/Scene.h"
#include "game/configuration/DB.h"
#include "game/fair/merge/MergeViews.h"
#include "game/fair/spare/UIPopupFairReward.h"
#include "game/interface/UIManager.h"
#include "game/player/state/FairState.h"
#include "tests/play/driver/Words.h"
#include "tests/support/FairGame.h"

namespace play {
namespace {

using namespace game;

const Words fairWords([](Script& script, Player& player) {
    script.Register("start_game", [&player](std::string id) {
        tests::StartFairGame(id);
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
