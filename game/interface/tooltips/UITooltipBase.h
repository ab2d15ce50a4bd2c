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
    /// Lets a press on `_selfHitRect` leave the tooltip open.
    bool IgnoreSelfClick = false;

    /// Shows the tooltip beside a view. If it is shown for that view already, it stays as it is.
    void Show(UIBase* view);
    using UIBase::Show;
    virtual void Hide() { SetVisibility(false); }
    void SetVisibility(bool value) override;

    /// Whether a press began in this frame outside a node and what lies below it in the tree.
    static bool IsPressedBeside(const Node* area);

protected:
    /// How a tooltip grows in and shrinks away: from and to this size and opacity.
    struct Pop {
        float Scale, Opacity;
        float ScaleSeconds, FadeSeconds;
    };
    /// The motion for showing or for hiding. Without a value it happens at once.
    virtual std::optional<Pop> GetPop(bool /*showing*/) const { return std::nullopt; }

    /// Called in each frame, from a moment after the tooltip was shown.
    virtual void ListenMissclicks(float deltaTime);
    virtual void UpdatePosition();
    /// Places the tooltip at the middle of a node, with its bubble outside `share` of the node's height.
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

/// A view that says itself where its tooltip belongs derives from this.
struct PopupAnchored {
    /// The place for the tooltip. Null leaves it to the tooltip.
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
