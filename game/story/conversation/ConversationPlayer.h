#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"
#include "game/story/conversation/ConversationParser.h"

namespace game {

class ConversationPanel;
class ConversationPlayerFramesAnimation;
class ConversationStage;
class UIButton;

/// What the lines of one conversation act on. It is destroyed when the conversation ends; whatever has it as its owner
/// ends with it.
class ConversationContext : public Object {
public:
    ConversationStage& Stage;
    ConversationPanel& Panel;
    const ConversationPlayerData Script;
    size_t LinesBegun = 0;
    bool IsWaitingForInput = false;

    ConversationContext(ConversationStage& stage, ConversationPanel& panel, UIButton& tapArea,
                        ConversationPlayerData script)
        : Stage(stage), Panel(panel), Script(std::move(script)), _tapArea(tapArea) {}

    LineHold WaitForTap();
    /// Waits for a tap on a part of the screen, in canvas units from its middle. Without `isShown`, the part is
    /// invisible.
    LineHold WaitForTapOn(Vec2 middle, Vec2 size, bool isShown);
    /// Calls `begin` with a callback, and waits until somebody calls that.
    LineHold WaitForCall(float secondsAtMost, const std::function<void(Callback<>)>& begin);

    /// Called before a line moves the camera. The first time it notes what the player was looking at.
    void TakeCamera();
    /// Takes the camera back to what the player was looking at, if a line has moved it.
    void GiveCameraBack() const;

private:
    struct View {
        Vec3 Position;
        float Zoom;
    };

    UIButton& _tapArea;
    std::optional<View> _playersView;
};

/// Plays one conversation at a time, line by line, in front of the farm and all windows. Its buttons work even while
/// clicks are locked. To begin a conversation, call `ConversationManager::Play`.
class ConversationPlayer : public Component {
public:
    static inline Ref<ConversationPlayer> Instance;

    /// Ends the conversation that is playing, and begins this one. If none of its lines waits for anything, it is over
    /// when this returns.
    void Play(ConversationPlayerData data, bool canSkip);
    /// Ends the conversation where it is.
    void Complete();
    bool IsConversationActive() const { return static_cast<bool>(_currentContext); }

    void ShowFrames();
    void HideFrames();

private:
    void Created() override;
    void Update(float deltaTime) override;
    Routine Perform(Ref<ConversationContext> context);
    void HandleContinue();
    void HandleTapArea();

    Ref<ConversationStage> _stage;
    Ref<ConversationPanel> _panel;
    Ref<ConversationPlayerFramesAnimation> _framesAnimation;
    Ref<UIButton> _continueButton, _qteTapAreaButton, _skipButton;

    Own<ConversationContext> _currentContext;
    double _hurriedAt = -1;

    BOOST_DESCRIBE_CLASS(ConversationPlayer, (Component), (), (),
                         (_stage, _panel, _framesAnimation, _continueButton, _qteTapAreaButton, _skipButton))
};

}  // namespace game
