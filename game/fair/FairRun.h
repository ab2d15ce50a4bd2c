#pragma once

#include <string_view>

#include "engine/core/Event.h"
#include "engine/time/Routine.h"
#include "game/fair/minigame/MiniGameController.h"

namespace cfg {
struct Music;
}

namespace game {

/// What becomes of the farm while a fair game is played: it is out of sight and its tune rests, and the gems that the
/// game spends are taken from the player's. The game may go to the bank and back. It is unloaded with this.
class FairRun : public Object {
public:
    /// The game is over, and the farm is in sight again.
    Event<const ResultData&> OnComplete;
    /// So many gems were taken before the game is over.
    Event<int> OnPaid;
    /// The game could not be loaded.
    Event<> OnFailed;

    explicit FairRun(std::string_view gameId) : _game(Make<MiniGameController>(gameId)) {}
    /// Loads the game, which then waits at its start screen. The gems are added to the input here.
    void Start(InputData input);

private:
    void OnMiniGameLoaded();
    void OnShopRequest(int hardValue);
    Routine ResumeAfterTheBank();
    void ResumeMiniGame();
    void OnMiniGameComplete(const ResultData& result);
    int PayForPlayOns(int hardLeft);

    Own<MiniGameController> _game;
    const cfg::Music* _farmMusic = nullptr;
    int _hardHandedIn = 0;
};

}  // namespace game
