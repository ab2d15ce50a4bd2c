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
    /// Set by a lesson that needs the newcomer: heroes then come although it is running.
    bool IsInvited = false;

    explicit HeroPresentation(SceneCharactersState& state);

    /// Hides a hero until his turn comes to be presented.
    void AddToShowQueue(FarmCharacter& character);
    /// Begins to present those who wait, as soon as the screen is free.
    void TryShowNewHero();
    /// Sends all who wait, and the one who is being presented, to their places without a scene.
    void SkipPresentation();
    bool ShowHeroInProgress() const { return _scene; }
    /// Whether somebody is being presented, or waits for that.
    bool IsAnybodyArriving() const { return _showing.IsRunning(); }

    /// Plays the cut scene of the first hero among the goods of an offer, once in a game. True if it has begun.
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
    /// The scene of the presentation that runs, and its hero. Null between presentations.
    Ref<Object> _scene;
    Ref<FarmCharacter> _presented;
    /// Nobody is presented before the player has the farm.
    bool _playerHasControl = false;
};

}  // namespace game
