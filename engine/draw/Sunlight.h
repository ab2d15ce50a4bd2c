#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

namespace engine {

/// The one sun, and the light that comes from all around. Light is red, green and blue; 1 shows a colour as it is.
struct Daylight {
    /// Where the sun stands, seen from the ground.
    Vec3 From{-0.75f, 1.25f, -0.25f};
    Vec3 Sun{0.58f, 0.52f, 0.40f};
    /// The light on what faces up, and on what faces down. Walls get half of each, so the warm ground keeps them from
    /// grey.
    Vec3 Sky{0.54f, 0.60f, 0.68f};
    Vec3 Ground{0.80f, 0.68f, 0.52f};
    /// Walls lose this share of their light at the ground, and none from `FootHeight` up.
    float FootShade = 0.2f;
    float FootHeight = 0.7f;
};

/// The daylight of a scene.
class Sunlight : public Component, public Daylight {
public:
    /// The least width of land that the shadow map covers. It covers more when the camera sees more.
    float ShadowRange = 48;

    /// The sunlight that began to run last; where none runs, one with the values above.
    static const Sunlight& Current();

    /// The direction to the sun, of length 1 and never below the horizon.
    Vec3 ToSun() const;
    /// How far a shadow falls along the ground, in x and z, for each unit of height.
    Vec2 ShadowFall() const;

private:
    void Enabled() override;
    void Disabled() override;

    BOOST_DESCRIBE_CLASS(Sunlight, (Component), (From, Sun, Sky, Ground, FootShade, FootHeight, ShadowRange), (), ())
};

}  // namespace engine
