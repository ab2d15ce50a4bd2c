#pragma once

#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

namespace engine {

/// Shows the scene from its node, looking along the node's z. A camera that is switched off draws and picks nothing.
class Camera : public Component {
public:
    /// The angle between the bottom and the top of the view, in degrees.
    float FieldOfView = 45;
    /// Half the height of the view in world units. Above 0 the camera is orthographic.
    float OrthographicSize = 0;
    /// On a screen narrower than this, width by height, the camera sees more above and below, and not less at the
    /// sides.
    float NarrowestAspect = 0;
    float Near = 0.5f;
    float Far = 200;
    /// Cameras with a higher order draw later and pick first.
    int Order = 0;
    Color Background = Color::FromHex(0xCDEEFF);
    /// The layers that the camera shows; empty for all.
    std::vector<std::string> Layers;

    /// The running cameras by rising order.
    static std::vector<Camera*> All();
    /// The running camera of the lowest order, if any.
    static Camera* Main();

    bool Shows(const Node& node) const;

    /// The matrix from the world to the camera's space, in which it looks along +z.
    Mat4 View() const;
    /// The matrix from the camera's space to OpenGL's clip space. Faces whose corners run clockwise, seen from outside,
    /// are front faces.
    Mat4 Projection() const;

    /// Where a point of the world shows: x and y are pixels, z is the distance in front of the camera, negative behind
    /// it.
    Vec3 WorldToScreen(Vec3 point) const;
    /// Like `WorldToScreen`, with x and y from 0 to 1.
    Vec3 WorldToViewport(Vec3 point) const;
    /// The point seen at a pixel, `depth` in front of the camera.
    Vec3 ScreenToWorld(Vec2 pixel, float depth) const;
    Ray ScreenToRay(Vec2 pixel) const;

private:
    void Enabled() override;
    void Disabled() override;

    /// Half the width and height of the view at a depth.
    Vec2 HalfExtent(float depth) const;

    BOOST_DESCRIBE_CLASS(Camera, (Component),
                         (FieldOfView, OrthographicSize, NarrowestAspect, Near, Far, Order, Background, Layers), (), ())
};

}  // namespace engine
