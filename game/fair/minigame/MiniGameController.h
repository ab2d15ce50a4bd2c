#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Event.h"
#include "game/fair/minigame/MiniGameData.h"

namespace engine {
class Scene;
}

namespace game {

class MiniGameBase;

/// One run of a game, as the fair sees it: loads the game's scene beside the farm's, hands it the input, and brings
/// back the result. The scene goes with it.
class MiniGameController : public Object {
public:
    /// The game stands, and waits at its start screen.
    Event<> OnLoad;
    /// The game's scene is missing or broken, which is logged.
    Event<> OnFailed;
    /// The player wants more gems than the event says are left. The game is out of sight until it is resumed.
    Event<int> OnShopRequest;

    explicit MiniGameController(std::string_view gameId) : _sceneName(SceneName(gameId)) {}
    static std::string SceneName(std::string_view gameId) { return std::string(gameId) + "Scene"; }

    void StartMiniGame(const InputData& input, Callback<const ResultData&> onComplete);
    void ResumeMiniGame(int hardAmountNew);

private:
    void Load(const InputData& input);
    void SendShopRequest();
    void CloseMiniGame();
    void SetShown(bool isShown);
    void Unload();
    void Leave() override { Unload(); }

    std::string _sceneName;
    Ref<Scene> _scene;
    Ref<MiniGameBase> _controller;
    Callback<const ResultData&> _onComplete;
};

}  // namespace game
