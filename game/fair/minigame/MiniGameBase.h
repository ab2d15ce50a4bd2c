#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "game/fair/minigame/EventProperty.h"
#include "game/fair/minigame/MiniGameData.h"

namespace game {

class MiniGameScreens;

/// What the player is asked when a run would be over.
struct PlayOnOffer {
    std::string Title;    ///< a term: why it is over
    std::string Picture;  ///< of what the gems buy
    std::string Gain;     ///< the same in words, as "+5 turns"
    int Cost = 0;
    std::vector<std::string> TitleParameters = {};
};

/// The controller of a fair game, and all that the games do alike: the tally, the start, leaving, playing on with its
/// trip to the bank, and the score. All else about a game is found by its name. The game "Ring" needs
///
///   - a FairGames document with its ladder: add the name to `Games` in tools/economy/Fair.mjs, and derive the tables
///   - one of the week's seven days in configuration/fair.json, which also says what an average run scores
///   - a title, the text "Fair_Ring_title", and a picture, "Sprites/fair_previews/Ring" in pictures/fair.links
///   - a poster for its booth, "UI/Fair/Posters/Ring": a "UI/Fair/Poster" with three things that it is played with
///   - the scene "scenes/RingScene":
///
///     <Node>
///       <RingGame>                                  derives from this; stays at the origin, unturned
///         <Camera far="120"/> <Sunlight/> …         the farm goes on beneath, from 190 units away: don't see so far
///         <Use template="UI/Fair/Screens" title="Fair_Ring_title" rules="Fair_Ring_rules">
///           <Set node="Touch Area"> …               under all buttons; feels touches with an <Add.HitArea/>
///           <Set node="Main"> …                     its own counters; score, tokens, gems and exit are there
///           <Set node="Explanation"> …              the start screen's picture, 900 by 380
///           <Set node="Tally"> …                    below the score that the exit screen tells
///
/// Nodes without a parent belong to the farm: give a parent to all that the game makes.
class MiniGameBase : public Component {
public:
    EventProperty<float> Score;
    /// True until the start screen is left, and while the exit or the score screen shows.
    EventProperty<bool> IsPaused{true};

    Event<> OnResourcesChanged;
    Event<> OnShopRequest;
    Event<> OnCloseRequest;

    const GameResources& Resources() const { return _resources; }
    int PlayOnCount() const { return _playOnCount; }
    /// What the run pays if it ends now.
    virtual int FinalScore() const { return static_cast<int>(Score.Value()); }

    // For the fair

    void Begin(const InputData& input);
    /// Called when the player is back from the bank. The offer still stands.
    void ResumeMiniGame(int hardAmountNew);
    /// Called as the game closes. Stores what analytics tells of the run, with `UnlockManager::SaveMiniGameState`.
    virtual void SaveAnalyticsData() {}

    // For the screens

    void BeginPlay();
    /// Pays for the open offer. If there are too few gems, it asks for the bank and returns false.
    bool PlayOnRequest();

protected:
    /// Prepares the run, behind the start screen. All of the scene is created, but nothing has `Started`.
    virtual void StartNewGame(const InputData& input) = 0;
    /// Called when the player has pressed play.
    virtual void OnTutorEnd() {}
    /// Called when an offer is paid, and its screen gone. `playOnIndex` is the `PlayOnCount` for which it was made.
    virtual void PlayOn(int playOnIndex) = 0;

    /// Offers to play on, after `delay` seconds in which the player cannot leave. Declining leads to the score screen.
    void OfferPlayOn(PlayOnOffer offer, float delay = 0);
    /// The run is over: after `delay` seconds, in which the player cannot leave, the score screen counts `FinalScore`.
    void ShowScore(float delay = 0);
    /// Adds tokens to the tally. They fly from that pixel to their counter.
    void WinTokens(TokenPrize prize, Vec2 pixel);
    /// What something has brought or cost, as "+10", rises from a pixel and fades. A picture may say of what.
    void ShowBubble(std::string_view text, Vec2 pixel, std::string_view picture = {});
    /// A term to be read: it stands there for a moment, on a dark panel.
    void ShowNotice(std::string_view term, Vec2 pixel, std::vector<std::string> parameters = {});

private:
    Ref<MiniGameScreens> _screens;
    GameResources _resources;
    int _playOnCount = 0;
    int _playOnCost = 0;

    BOOST_DESCRIBE_CLASS(MiniGameBase, (Component), (), (), ())
};

}  // namespace game
