#include "game/fair/minigame/MiniGameScreens.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/core/texts/GroupDigits.h"
#include "game/fair/FairIcons.h"
#include "game/fair/minigame/MiniGameBase.h"
#include "game/fair/minigame/UIEndGameItem.h"
#include "game/interface/Fades.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

COMPONENT(MiniGameScreens)

void MiniGameScreens::Init(MiniGameBase& game) {
    _game = &game;
    game.Score.OnValueChange.Add(this, [this] { ShowPoints(); });
    game.OnResourcesChanged.Add(this, &MiniGameScreens::ShowGems);

    _playButton->OnClick.Add(this, [this] {
        ShowMain();
        _game->BeginPlay();
    });
    _exitButton->OnClick.Add(this, &MiniGameScreens::ShowExit);
    _stayButton->OnClick.Add(this, [this] {
        ShowMain();
        _game->IsPaused.Set(false);
    });
    _playOnButton->OnClick.Add(this, [this] { _game->PlayOnRequest(); });
    for (UIButton* button : {_leaveButton, _giveUpButton})
        button->OnClick.Add(this, [this] { ShowScore(0); });
    _continueButton->OnClick.Add(this, [this] { _game->OnCloseRequest.Raise(); });

    ShowGems();
    ShowStart();
}

void MiniGameScreens::ShowMain() {
    ShowOverMain(nullptr);
}

void MiniGameScreens::ShowStart() {
    constexpr float TimeToLook = 1;
    ShowOverMain(_startScreen);
    DelayedCall(this, TimeToLook, [this] { PopUp(this, _playButton->GetNode()); });
}

void MiniGameScreens::ShowExit() {
    _game->IsPaused.Set(true);
    _exitScoreText->SetText(GroupDigits(_game->FinalScore()));
    ShowOverMain(_exitScreen);
}

void MiniGameScreens::ShowPlayOn(const PlayOnOffer& offer, float delay) {
    ShowAfter(delay, [this, offer] {
        // A last move may have ended the run behind the exit screen, which this one replaces.
        if (_exitScreen->IsActive())
            _game->IsPaused.Set(false);
        _playOnTitle->SetTerm(offer.Title, offer.TitleParameters);
        _gainPicture->SetPicture(offer.Picture);
        _gainText->SetText(offer.Gain);
        _costText->SetText(GroupDigits(offer.Cost));
        _playOnScoreText->SetText(GroupDigits(_game->FinalScore()));
        ShowOverMain(_playOnScreen);
        UIManager::instance->ExpectNoTap();
    });
}

void MiniGameScreens::ShowScore(float delay) {
    ShowAfter(delay, [this] {
        _game->IsPaused.Set(true);
        SoundEngine::StopLoopSound();
        SoundEngine::PlaySound("reward");
        _main->SetActive(false);
        ShowOverMain(_scoreScreen);
        _items->SetContent(_game->FinalScore());
        _items->AnimShow(_game->Resources().Tokens, _continueButton->GetNode());
        // The run is over, and pays also if the player leaves without a tap.
        EventAggregator& hub = *EventAggregator::instance;
        for (Event<>* leaving : {&hub.OnGamePaused, &hub.OnGameQuit})
            leaving->AddOnce(this, [this] { _game->OnCloseRequest.Raise(); });
    });
}

/// The score screen is the last: nothing that was still under way replaces it.
void MiniGameScreens::ShowAfter(float delay, std::function<void()> show) {
    if (_scoreScreen->IsActive())
        return;
    _nextScreen.Cancel();
    _exitButton->Show(false);
    if (delay > 0)
        _nextScreen = DelayedCall(this, delay, std::move(show));
    else
        show();
}

void MiniGameScreens::ShowOverMain(Node* screen) {
    for (Node* each : {_startScreen, _exitScreen, _playOnScreen, _scoreScreen})
        each->SetActive(each == screen);
    _exitButton->Show(!screen && !_nextScreen.IsPending());
    _shade->SetActive(screen);
    if (!screen)
        return;
    SoundEngine::PlaySound("window_open");
    screen->SetLocalScale(Vec3(0.8f));
    TweenScale(this, screen, 1, 0.35f).With(Ease::OutBack);
    for (Node* fading : {screen, _shade.Get()}) {
        SetOpacity(fading, 0);
        Fade(this, fading, 1, 0.15f);
    }
}

void MiniGameScreens::ShowPoints() {
    const int score = static_cast<int>(_game->Score.Value());
    _scoreText->SetText(GroupDigits(score));
    if (std::exchange(_shownScore, score) < score)
        BumpUp(this, _scoreText->GetNode());
}

void MiniGameScreens::ShowGems() {
    _hardText->SetText(GroupDigits(_game->Resources().HardAmount));
}

void MiniGameScreens::ShowTokens(int kind, Vec2 pixel) {
    Node* counter = _tokenCounters.at(kind);
    counter->SetActive(true);
    LayOutNow(counter->Parent());
    SoundEngine::PlaySound("reward");
    RectFrame::Of(_flyingToken).MoveToPixel(pixel);
    FlyIcon(this, *_flyingToken, FairTokenIcon(kind), _flyingToken->GetNode()->Position(),
            counter->Find("Icon")->Position(), [this, kind] { ShowTokenCount(kind); });
}

void MiniGameScreens::ShowTokenCount(int kind) {
    _tokenCounters[kind]->GetBelow<Text>()->SetText(std::to_string(_game->Resources().Tokens[kind]));
    BumpUp(this, _tokenCounters[kind]);
}

void MiniGameScreens::ShowBubble(std::string_view text, Vec2 pixel, std::string_view picture) {
    Node* bubble = _bubble->Clone();
    bubble->GetBelow<Text>()->SetText(text);
    auto* image = bubble->GetBelow<Image>();
    image->SetPicture(picture);
    image->GetNode()->SetActive(!picture.empty());
    Float(bubble, pixel, 110, 1.1f);
}

void MiniGameScreens::ShowNotice(std::string_view term, Vec2 pixel, std::vector<std::string> parameters) {
    Node* notice = _notice->Clone();
    notice->GetBelow<Text>()->SetTerm(term, std::move(parameters));
    if (_shownNotice)
        _shownNotice->Destroy();
    _shownNotice = notice;
    Float(notice, pixel, 30, 2.2f);
}

void MiniGameScreens::Float(Node* bubble, Vec2 pixel, float rise, float seconds) {
    constexpr float FadeSeconds = 0.3f;
    RectFrame::Of(bubble).MoveToPixel(pixel);
    PopUp(bubble, bubble);
    TweenLocalMoveBy(bubble, bubble, Axis::Up * rise, seconds);
    Fade(bubble, bubble, 0, FadeSeconds).Delay(seconds - FadeSeconds);
    bubble->DestroyAfter(seconds);
}

}  // namespace game
