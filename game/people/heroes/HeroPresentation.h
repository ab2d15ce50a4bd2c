#pragma once

#include <deque>
#include <string_view>
#include <vector>

#include "engine/time/Routine.h"
#include "game/Game.h"

namespace game {

class FarmCharacter;
struct ItemPileState;
struct SceneCharactersState;

/// The scene in which a new hero arrives: the camera flies to him, he appears and waves, his card joins the others,
/// and he says hello. Heroes are presented one at a time, and only while nothing else occupies the player.
class HeroPresentation : public Object {
public:
    /// Set by a lesson that needs the newcomer: he comes although it is running.
    bool IsInvited = false;

    /// Nobody is presented before the player has the farm.
    explicit HeroPresentation(SceneCharactersState& state);

    /// Until his turn comes he is not to be seen.
    void AddToShowQueue(FarmCharacter& character);
    /// Begins with the queue as soon as the screen is free.
    void TryShowNewHero();
    /// All who wait, and the one who is being presented, simply walk to their places.
    void SkipPresentation();
    bool ShowHeroInProgress() const { return _scene; }
    /// Somebody is being presented, or waits for that.
    bool IsAnybodyArriving() const { return _showing.IsRunning(); }

    /// Plays the cut scene of the first hero among an offer's `drops`, once in a game. True if it has begun.
    bool TryShowOfferCutscene(const std::vector<ItemPileState>& drops);
    bool WasOfferHeroPresented(std::string_view heroId) const;

private:
    bool IsScreenFree() const;
    Routine ShowQueue();
    Routine ShowHeroAsNew(FarmCharacter& character);
    Routine Introduce(FarmCharacter& character);

    SceneCharactersState& _state;
    std::deque<Ref<FarmCharacter>> _newHeroesShowQueue;
    RunningRoutine _showing;
    /// Both are there only during a presentation.
    Ref<Object> _scene;
    Ref<FarmCharacter> _presented;
    bool _playerHasControl = false;
};

}  // namespace game
