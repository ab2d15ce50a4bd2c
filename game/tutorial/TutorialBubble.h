#pragma once

#include <map>

#include "engine/motion/Tween.h"
#include "game/configuration/Catalogue.h"
#include "game/core/time/TimeManager.h"
#include "game/interface/UIBase.h"

namespace engine {
class Text;
}

namespace game {

/// The bubble in which somebody says a line of a lesson. It never takes a touch, and steps aside for what the hand
/// points at, for what is highlighted, and as far as there is room for all that can be read.
class TutorialBubble : public UIBase {
public:
    /// Null until `Get` is first called.
    static inline Ref<TutorialBubble> Instance;
    static TutorialBubble& Get();
    static void Hide();
    /// Hides the bubble, and frees the portraits that it has kept.
    static void CleanUp();

    /// A part of the interface for which the bubble steps aside as well, as far as there is room.
    Ref<Node> AlsoInView;

    /// Lets the present line fade, and this one appear half a second later. A line that is already there stays.
    void Show(const cfg::TutorialBubble& line);
    /// Makes a speaker's portrait ahead of time. Null if it cannot be made.
    Node* CacheBubble(const cfg::TutorialBubbleCharacter& speaker);

    /// The line that is shown or about to be. Null if there is none.
    const cfg::TutorialBubble* Current() const { return _current; }

private:
    void LateUpdate(float deltaTime) override;

    void PlayVariant();
    void LookAround();
    Vec2 WishedPlace(const Rect& room, Vec2 size) const;
    Vec2 FindClearPlace() const;

    Ref<Node> _shape, _speaker, _portraitContainer, _sheet, _leftTail, _rightTail;
    Ref<Text> _name, _text;

    std::map<const cfg::TutorialBubbleCharacter*, Ref<Node>> _cachedBubbles;
    const cfg::TutorialBubble* _current = nullptr;
    DelayedAction _delayedAction;
    RunningTween _fade;
    bool _isSpeaking = false;
    bool _isResting = false;
    Vec2 _place{0};  // of its middle, which it glides to
    std::vector<Rect> _readable;
    double _nextLook = 0;

    BOOST_DESCRIBE_CLASS(TutorialBubble, (UIBase), (), (),
                         (_shape, _speaker, _portraitContainer, _sheet, _leftTail, _rightTail, _name, _text))
};

}  // namespace game
