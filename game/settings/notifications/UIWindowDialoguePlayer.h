#pragma once

#include "engine/core/LinkTo.h"
#include "game/interface/overlays/UIWindowBase.h"

namespace game {

class ConversationPanel;
class ConversationPlayerFramesAnimation;
class Speaker;
class UIButton;

/// A talk in which the carter asks whether the game may send notifications while the player is away. After a no, the
/// settings open.
class UIWindowDialoguePlayer : public UIWindowBase {
    enum class DialogueStage { Question, QuestionAsked, OkReply, NoReply };

    void Initialize() override;
    void Opened() override;
    void HandleDeactivationStarted() override;
    void FrameUpdate(float deltaTime) override;
    Motion GetMotion() const override;
    void Answer(bool isYes);
    void Continue();
    void ShowAnswers(bool areShown);
    bool IsAnswered() const { return _stage == DialogueStage::OkReply || _stage == DialogueStage::NoReply; }

    LinkTo<Terms::Entry> _speaker, _question, _positiveAnswer, _negativeAnswer;
    Ref<Speaker> _character;
    Ref<ConversationPanel> _panel;
    Ref<ConversationPlayerFramesAnimation> _framesAnimation;
    Ref<UIButton> _continueButton, _okButton, _noButton;
    DialogueStage _stage = DialogueStage::Question;

    BOOST_DESCRIBE_CLASS(UIWindowDialoguePlayer, (UIWindowBase), (), (),
                         (_speaker, _question, _positiveAnswer, _negativeAnswer, _character, _panel, _framesAnimation,
                          _continueButton, _okButton, _noButton))
};

}  // namespace game
