#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "engine/time/Clock.h"
#include "game/Game.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class MiniGameBase;
class UIButton;
class UIEndGameItem;
struct PlayOnOffer;

/// The interface of a fair game, "UI/Fair/Screens": the main screen, and at most one other over it. The farm's window
/// manager has no part in it.
class MiniGameScreens : public Component {
public:
    /// Follows the game, and shows its start screen.
    void Init(MiniGameBase& game);

    void ShowMain();
    void ShowPlayOn(const PlayOnOffer& offer, float delay);
    void ShowScore(float delay);
    /// Lets a token of this kind fly to its counter, which then shows the tally.
    void ShowTokens(int kind, Vec2 pixel);
    void ShowBubble(std::string_view text, Vec2 pixel, std::string_view picture);
    void ShowNotice(std::string_view term, Vec2 pixel, std::vector<std::string> parameters);

private:
    void ShowStart();
    void ShowExit();
    /// Shows this screen over the main one; null leaves only the main one.
    void ShowOverMain(Node* screen);
    void ShowAfter(float delay, std::function<void()> show);
    void ShowPoints();
    void ShowGems();
    void ShowTokenCount(int kind);
    /// Shows a bubble for so many seconds, in which it rises; at the end it fades.
    static void Float(Node* bubble, Vec2 pixel, float rise, float seconds);

    Ref<Node> _main, _shade, _startScreen, _exitScreen, _playOnScreen, _scoreScreen, _bubble, _notice;
    Ref<UIButton> _exitButton, _playButton, _stayButton, _leaveButton, _playOnButton, _giveUpButton, _continueButton;
    Ref<Text> _scoreText, _hardText, _exitScoreText, _playOnScoreText, _playOnTitle, _gainText, _costText;
    Ref<Image> _gainPicture, _flyingToken;
    std::vector<Ref<Node>> _tokenCounters;
    Ref<UIEndGameItem> _items;

    Ref<MiniGameBase> _game;
    Ref<Node> _shownNotice;
    PendingCall _nextScreen;
    int _shownScore = 0;

    BOOST_DESCRIBE_CLASS(MiniGameScreens, (Component), (), (),
                         (_main, _shade, _startScreen, _exitScreen, _playOnScreen, _scoreScreen, _bubble, _notice,
                          _exitButton, _playButton, _stayButton, _leaveButton, _playOnButton, _giveUpButton,
                          _continueButton, _scoreText, _hardText, _exitScoreText, _playOnScoreText, _playOnTitle,
                          _gainText, _costText, _gainPicture, _flyingToken, _tokenCounters, _items))
};

}  // namespace game
