#include "bench/Bench.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/player/PlayerState.h"
#include "game/player/save/SaveEngine.h"
#include "game/player/save/SaveFormat.h"

namespace bench {
namespace {

using namespace game;

/// Every kind of object in turn, which is heavier than a real farm with its many flowers and fences.
PlayerState FarmOf(int objectCount) {
    PlayerState state = PlayerState::LoadDefault();
    const auto kinds = DB::instance->GameData.GetSceneObjects();
    auto& objects = state.ScenesState.ScenesDiff["Farm"].SceneObjects;
    for (int id = 0; id < objectCount; ++id)
        objects[id] = SceneObjectState::CreateDefaultState(id, kinds[id % kinds.size()], {id % 64, id / 64});
    return state;
}

const Measurement save("save", [] {
    DB::Load();
    const PlayerState state = FarmOf(2000);

    std::vector<double> inFrame, inBackground;
    for (int run = 0; run < 21; ++run) {
        inFrame.push_back(MedianMilliseconds(1, [&] { SaveEngine::Save(state, false); }));
        inBackground.push_back(MedianMilliseconds(1, SaveEngine::Flush));
    }
    std::ranges::sort(inFrame);
    std::ranges::sort(inBackground);
    Report("save.frame_cost", inFrame[inFrame.size() / 2], "ms");
    Report("save.background", inBackground[inBackground.size() / 2], "ms");
    Report("save.server_copy_text", MedianMilliseconds(21, [&] { SaveFormat::ToJson(state); }), "ms");
    Report("save.load", MedianMilliseconds(11, [] { SaveEngine::Load(""); }), "ms");
    Report("save.size", static_cast<double>(SaveFormat::ToBson(state).size()) / 1000, "kB");
});

}  // namespace
}  // namespace bench
