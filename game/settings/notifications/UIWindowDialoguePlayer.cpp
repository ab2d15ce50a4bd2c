#include "game/settings/notifications/UIWindowDialoguePlayer.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/settings/notifications/NotificationManager.h"
#include "game/settings/window/UIWindowSettings.h"
#include "game/story/conversation/ConversationPanel.h"
#include "game/story/conversation/Speaker.h"

namespace game {

COMPONENT(UIWindowDialoguePlayer)

void UIWindowDialoguePlayer::Initialize() {
    UIWindowBase::Initialize();
    CanBeClosed = false;
    IsIgnoreMissClick = true;
    IsIgnoreDefaultBackground = true;
    _okButton->OnClick.Add(this, [this] { Answer(true); });
    _noButton->OnClick.Add(this, [this] { Answer(false); });
    _continueButton->OnClick.Add(this, &UIWindowDialoguePlayer::Continue);
}

UIOverlayBase::Motion UIWindowDialoguePlayer::GetMotion() const {
    return {.FadeInSeconds = 0.2f, .FadeOutSeconds = 0.4f};
}

void UIWindowDialoguePlayer::Opened() {
    _stage = DialogueStage::Question;
    for (UIButton* button : {_okButton.Get(), _noButton.Get()}) {
        button->Show(false);
        button->GetNode()->SetLocalScale(Vec3(0));
    }
    _framesAnimation->Show();
    _panel->SetSubtitleText(_question);
    _panel->ShowLeftName(_speaker);
    ShowBubbles(false);
}

void UIWindowDialoguePlayer::HandleDeactivationStarted() {
    UIWindowBase::HandleDeactivationStarted();
    _framesAnimation->Hide();
    _panel->HideTextPanel();
    ShowBubbles(true);
}

void UIWindowDialoguePlayer::FrameUpdate(float /*deltaTime*/) {
    const bool isTyped = _panel->TypeWriter().IsComplete();
    _character->MoveMouth(!isTyped);
    if (isTyped && _stage == DialogueStage::Question) {
        _stage = DialogueStage::QuestionAsked;
        ShowAnswers(true);
    }
    _panel->SetEndTextMarker(isTyped && IsAnswered());
}

void UIWindowDialoguePlayer::ShowAnswers(bool areShown) {
    for (UIButton* button : {_okButton.Get(), _noButton.Get()}) {
        button->Show(true);
        button->ReceiveClicks = areShown;  // a second tap would keep the answer from going
        StopTweens(button->GetNode());
        TweenScale(this, button->GetNode(), areShown ? 1.0f : 0.0f, DB::UiSettings().ButtonShowTime)
            .OnComplete([button, areShown] { button->Show(areShown); });
    }
}

void UIWindowDialoguePlayer::Answer(bool isYes) {
    if (IsAnswered())
        return;
    _stage = isYes ? DialogueStage::OkReply : DialogueStage::NoReply;
    _panel->SetSubtitleText(isYes ? _positiveAnswer : _negativeAnswer);
    ShowAnswers(false);
    NotificationManager::instance->AnswerQuestion(isYes);
}

void UIWindowDialoguePlayer::Continue() {
    if (!_panel->TypeWriter().IsComplete())
        return _panel->TypeWriter().Skip();
    if (!IsAnswered() || !IsShowing())
        return;
    Close();
    if (_stage == DialogueStage::NoReply)
        UIManager::instance->EnqueueWindow<UIWindowSettings>(PrevWindow::MainScreen);
}

}  // namespace game
