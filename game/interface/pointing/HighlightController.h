#pragma once

#include "engine/draw/visuals/Veils.h"
#include "engine/motion/Tween.h"
#include "game/Game.h"

namespace game {

/// Marks what a tutorial may point at.
class HighlightObject : public Component {
    BOOST_DESCRIBE_CLASS(HighlightObject, (Component), (), (), ())
};

/// Darkens and blurs everything but one thing, of the farm or of the interface.
class HighlightController : public Component {
public:
    static inline Ref<HighlightController> instance;

    /// Highlights a node. Does nothing for null, or for a node that shows nothing. `withText` adds "Tap to continue".
    void EnablePass(const Node* highlightObject, bool withText);
    /// Highlights the first `HighlightObject` that there is, with the text.
    void EnablePass();
    void DisablePass();
    /// For trying out the effect: ends the highlight, or brings the last one back with the text.
    void Test();
    bool IsEnabled() const { return _isEnabled; }
    /// The rectangles of the highlighted thing and of the text, in pixels, as far as they show.
    std::vector<Rect> Shown() const;

private:
    void Created() override;
    bool TryCutHole(const Node* around);
    /// The rectangle that stays bright, in pixels.
    Rect Hole() const;
    void KeepTextClear();
    void Begin(bool withText);
    void FadeTo(float mix, float seconds);

    float _opacity = 1;
    Ref<Spotlight> _spotlight;
    Ref<Node> _tapToContinue;
    Ref<const Node> _highlighted;
    Vec2 _screenSize{0}, _usualTextPlace{0};
    bool _isEnabled = false;
    RunningTween _fade;

    BOOST_DESCRIBE_CLASS(HighlightController, (Component), (), (), (_opacity, _spotlight, _tapToContinue))
};

}  // namespace game
