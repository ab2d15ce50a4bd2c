#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Node.h"
#include "engine/ui/Geometry.h"

namespace engine {

/// The layers of canvases, from back to front.
enum class CanvasLayer { Default, Popup, Overlay };
BOOST_DESCRIBE_ENUM(CanvasLayer, Default, Popup, Overlay)

/// Shows the interface nodes below it; switched off, it hides them and lets the pointer through.
///
/// An outermost canvas covers the screen. `Node::Position` below it is in canvas units from the screen's centre, y up.
/// A canvas within another only gives its nodes a turn of their own in the order of drawing, and frees them from the
/// clips above.
///
///     <Canvas reference-size="1920 1080" match="0.5">
///       <Canvas anchors="stretch" sorting-layer="popup" order="1">
class Canvas : public Component {
public:
    /// The screen that the interface was made for, in canvas units.
    Vec2 ReferenceSize{1920, 1080};
    /// Whether the interface scales with the screen's width (0) or height (1); between them linearly. Without a value,
    /// the whole reference size is always in view.
    std::optional<float> Match;

    /// Canvases are drawn by layer, then by order, then as they stand in the tree.
    CanvasLayer SortingLayer = CanvasLayer::Default;
    int Order = 0;
    /// False draws an inner canvas in its place in the tree, like any other node.
    bool HasOwnOrder = true;

    /// The nearest canvas at or above a node; null outside the interface.
    static Canvas* Above(const Node* node);
    /// The outermost canvas at or above a node; null outside the interface.
    static Canvas* RootAbove(const Node* node);
    bool IsRoot() const { return !Above(GetNode()->Parent()); }

    /// How many pixels a canvas unit has. It is the same for all canvases within an outermost one.
    float PixelsPerUnit() const;
    /// The way from `Node::Position` to pixels in a node's canvas; outside of any, in one with the default settings.
    static Affine ToPixels(const Node* node);

    /// The canvases that show and have a turn of their own.
    static std::vector<Canvas*> BackToFront();
    /// Gives an outermost canvas the screen's size. The layout pass does so in each frame.
    void FollowScreen();

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

    BOOST_DESCRIBE_CLASS(Canvas, (Component), (ReferenceSize, Match, SortingLayer, Order, HasOwnOrder), (), ())
};

}  // namespace engine
