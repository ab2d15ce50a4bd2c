#pragma once

#include <optional>

#include "engine/motion/Tween.h"
#include "game/interface/UIBase.h"
#include "game/interface/tooltips/TooltipBubble.h"

namespace game {

/// A small panel that explains something on the screen. It is no overlay: a window holds it as its last child,
/// inactive, and shows it beside the view that was pressed. A press anywhere else hides it.
class UITooltipBase : public UIBase {
public:
    bool IgnoreMissclicks = false;
    /// A press on `_selfHitRect` doesn't hide it.
    bool IgnoreSelfClick = false;

    /// One that is shown for that view already stays as it is.
    void Show(UIBase* view);
    using UIBase::Show;
    virtual void Hide() { SetVisibility(false); }
    void SetVisibility(bool value) override;

    /// Whether a press began in this frame outside a node and what lies below it in the tree.
    static bool IsPressedBeside(const Node* area);

protected:
    /// How it grows in and shrinks away, from and to this size and opacity.
    struct Pop {
        float Scale, Opacity;
        float ScaleSeconds, FadeSeconds;
    };
    /// With none it is shown and hidden at once.
    virtual std::optional<Pop> GetPop(bool /*showing*/) const { return std::nullopt; }

    /// Each frame, from a moment after it was shown.
    virtual void ListenMissclicks(float deltaTime);
    virtual void UpdatePosition();
    /// At the middle of a node, and its bubble outside this share of the node's height.
    void PointAt(const Node& target, float share = 1, bool above = true);
    UIBase* Source() const { return _lastPopupSource; }

    // An override calls its base.
    void Update(float deltaTime) override;
    void Disabled() override;

    OptionalRef<Node> _selfHitRect;
    OptionalRef<TooltipBubble> _bubble;

private:
    void Play(const Pop& pop, bool showing);

    Ref<UIBase> _lastPopupSource;
    std::optional<double> _listensFrom;
    RunningTween _animSequence;

    BOOST_DESCRIBE_CLASS(UITooltipBase, (UIBase), (IgnoreMissclicks, IgnoreSelfClick), (_selfHitRect, _bubble), ())
};

/// For a view that says itself where its tooltip belongs.
struct PopupAnchored {
    /// May be none.
    virtual Node* PopupAnchor() const = 0;
};

/// A tooltip that goes to the anchor of an item's cell, where that has one.
class UIItemPopup : public UITooltipBase {
protected:
    void UpdatePosition() override;

    BOOST_DESCRIBE_CLASS(UIItemPopup, (UITooltipBase), (), (), ())
};

/// A tooltip that grows in, shrinks away, and can be clicked.
class UIClickableTooltip : public UITooltipBase, public ClickHandler {
public:
    Event<> OnClick;

    void OnPointerClick(const PointerEvent& event) override;

protected:
    std::optional<Pop> GetPop(bool /*showing*/) const override { return Pop{0.3f, 0, 0.4f, 0.4f}; }

    BOOST_DESCRIBE_CLASS(UIClickableTooltip, (UITooltipBase), (), (), ())
};

}  // namespace game
