#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Node.h"
#include "engine/ui/Geometry.h"

namespace engine {

/// From back to front.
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
    /// 0 scales with the screen's width, 1 with its height, between them linearly. Without one, the whole reference
    /// size is always in view.
    std::optional<float> Match;

    /// Canvases are drawn by layer, then by order, then as they stand in the tree.
    CanvasLayer SortingLayer = CanvasLayer::Default;
    int Order = 0;
    /// False draws an inner canvas in its place in the tree, like any other node.
    bool HasOwnOrder = true;

    /// The nearest canvas at or above a node, and the outermost one; none outside the interface.
    static Canvas* Above(const Node* node);
    static Canvas* RootAbove(const Node* node);
    bool IsRoot() const { return !Above(GetNode()->Parent()); }

    /// That of the outermost canvas: the one factor between canvas units and the screen.
    float PixelsPerUnit() const;
    /// From `Node::Position` to pixels, for a node's canvas; outside of any, for a canvas with the default settings.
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
