#include "game/story/conversation/ConversationPlayer.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/RectFrame.h"
#include "game/camera/FarmCamera.h"
#include "game/core/EventAggregator.h"
#include "game/interface/Fades.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/people/CharacterManager.h"
#include "game/story/conversation/ConversationManager.h"
#include "game/story/conversation/ConversationPanel.h"
#include "game/story/conversation/ConversationStage.h"

namespace game {

COMPONENT(ConversationPlayer)

LineHold ConversationContext::WaitForTap() {
    IsWaitingForInput = true;
    return {.IsOver = [this] { return !IsWaitingForInput; }, .IsFirm = true};
}

LineHold ConversationContext::WaitForTapOn(Vec2 middle, Vec2 size, bool isShown) {
    RectFrame::Of(&_tapArea).SetAnchoredPosition(middle);
    RectFrame::Of(&_tapArea).SetSize(size);
    SetOpacity(_tapArea.GetNode(), isShown ? 1 : 0);
    _tapArea.Show(true);
    return WaitForTap();
}

LineHold ConversationContext::WaitForCall(float secondsAtMost, const std::function<void(Callback<>)>& begin) {
    const auto hasCome = std::make_shared<bool>(false);
    begin({this, [hasCome] { *hasCome = true; }});
    return {[hasCome, limit = LineHold::For(secondsAtMost)] { return *hasCome || limit.IsOver(); }};
}

void ConversationContext::TakeCamera() {
    if (const FarmCamera* camera = FarmCamera::Instance; camera && !_playersView)
        _playersView = {camera->Goal(), camera->ZoomFactor()};
}

void ConversationContext::GiveCameraBack() const {
    if (_playersView)
        FarmCamera::GoBack(_playersView->Position, _playersView->Zoom);
}

void ConversationPlayer::Created() {
    Instance = this;
    _continueButton->OnClick.Add(this, &ConversationPlayer::HandleContinue);
    _qteTapAreaButton->OnClick.Add(this, &ConversationPlayer::HandleTapArea);
    _skipButton->OnClick.Add(this, &ConversationPlayer::Complete);
    EventAggregator::instance->HandleConversationPlayerLoaded();
}

void ConversationPlayer::Play(ConversationPlayerData data, bool canSkip) {
    // Whoever hears of an end may begin another.
    while (IsConversationActive())
        Complete();
    _currentContext = Make<ConversationContext>(*_stage, *_panel, *_qteTapAreaButton, std::move(data));
    const Ref context = _currentContext.Get();

    _continueButton->Show(true);
    _skipButton->Show(canSkip);
    FarmCamera::Lock(context);
    ShowFrames();
    ShowBubbles(false);
    UIManager::instance->OnHideHud.Raise();
    CharacterManager::instance->SetHeroesUpdating(false);

    EventAggregator::instance->HandleConversationStart();
    if (context)
        StartRoutine(context, Perform(context));
}

Routine ConversationPlayer::Perform(Ref<ConversationContext> context) {
    for (const ConversationLine& line : context->Script.Lines) {
        ++context->LinesBegun;
        LineHold hold;
        Guarded(fmt::format("{}:{}", context->Script.Path, line.Number), [&] { hold = line.Execute(*context); });
        // A line's script may have ended this conversation, and begun another.
        if (!context)
            co_return;
        if (hold.IsOver && (hold.IsFirm || !line.IsLinkedToNextLine))
            co_await Until(hold.IsOver);
    }
    Complete();
}

void ConversationPlayer::Complete() {
    if (!IsConversationActive())
        return;
    // A line's script may have made the camera follow, too.
    FarmCamera::CancelFollow();
    for (const ConversationLine& line : std::span(_currentContext->Script.Lines).subspan(_currentContext->LinesBegun)) {
        if (line.IsKeptWhenSkipped)
            Guarded(_currentContext->Script.Path, [&] { line.Execute(*_currentContext); });
    }
    _currentContext->GiveCameraBack();
    // With it go its lines and its lock on the camera.
    _currentContext.Reset();
    _stage->Close();
    _panel->HideTextPanel();
    HideFrames();
    ShowBubbles(true);
    for (UIButton* button : {_continueButton.Get(), _qteTapAreaButton.Get(), _skipButton.Get()})
        button->Show(false);
    CharacterManager::instance->SetHeroesUpdating(true);
    CharacterManager::instance->ReturnCharacters();

    // Before anybody hears of it: a listener may hide the display again.
    if (!ConversationManager::instance->HudStateLock)
        UIManager::instance->OnBringHudBack.Raise();
    EventAggregator::instance->HandleConversationEnd();
    EventAggregator::instance->HandleConversationClosed();
}

void ConversationPlayer::HandleContinue() {
    if (!IsConversationActive() || !_currentContext->IsWaitingForInput)
        return;
    // A double tap shows the whole line, and doesn't skip it.
    constexpr double DoubleTapSeconds = 0.4;
    if (!_panel->TypeWriter().IsComplete()) {
        _panel->TypeWriter().Skip();
        _hurriedAt = Clock::Time();
    } else if (Clock::Time() - _hurriedAt >= DoubleTapSeconds) {
        HandleTapArea();
    }
}

void ConversationPlayer::HandleTapArea() {
    _qteTapAreaButton->Show(false);
    _currentContext->IsWaitingForInput = false;
}

void ConversationPlayer::Update(float /*deltaTime*/) {
    const bool isTyped = _panel->TypeWriter().IsComplete();
    _stage->MoveMouths(!isTyped);
    _panel->SetEndTextMarker(IsConversationActive() && _currentContext->IsWaitingForInput && isTyped);
}

void ConversationPlayer::ShowFrames() {
    _framesAnimation->Show();
}

void ConversationPlayer::HideFrames() {
    _framesAnimation->Hide();
}

}  // namespace game
