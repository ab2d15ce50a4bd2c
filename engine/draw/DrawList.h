#pragma once

#include <memory>
#include <vector>

#include "engine/draw/textures/Texture.h"
#include "engine/draw/visuals/Mesh.h"
#include "engine/draw/visuals/Visual.h"

namespace engine {

/// The place of a see-through thing in the order of drawing: the lesser is drawn first.
struct Turn {
    int Order = 0;
    float Nearness = 0;

    auto operator<=>(const Turn&) const = default;
};

enum class CoverPattern { Plain, Patches, Ripples, Glaze };

/// What one camera sees in one frame. It points into the visuals that have filled it.
struct DrawList {
    struct PlacedMesh {
        const std::shared_ptr<const Mesh>* Shape;
        const Mat4* Place;
        Finish Look;
        Turn When;
        Color SecondTint{};
    };

    /// A part of the ground. `When.Nearness` is the layer that it lies in.
    struct Cover : PlacedMesh {
        CoverPattern Pattern = CoverPattern::Plain;
        Color Patches;
        float PatchSize = 1;
        /// How far the ripples have drifted, along x and z.
        Vec2 Drift{0};
    };

    /// A picture on a parallelogram.
    struct Quad {
        const Asset<Texture>* Picture;
        Vec3 BottomLeft, Across, Up;
        Finish Look;
        Turn When;
        /// How much nearer than they are the bottom and the top of the picture count when something might hide them.
        Vec2 Lead{0};
        bool IsAdditive = false;
    };

    // The camera's place and axes
    Vec3 Eye, Right, Up, Forward;
    /// How far a shadow falls along the ground for each unit of height.
    Vec2 ShadowFall;

    std::vector<Cover> Covers;
    std::vector<PlacedMesh> Bodies;
    std::vector<Quad> Quads;

    bool IsEmpty() const { return Covers.empty() && Bodies.empty() && Quads.empty(); }

    Turn TurnAt(int order, Vec3 point) const { return {order, glm::dot(Eye - point, Forward)}; }

    /// Adds a soft shadow on the ground, whose two diameters are `across` and `deep`.
    void AddSpotShadow(Vec3 middle, Vec3 across, Vec3 deep, float opacity);

    /// The camera's right and up, turned anticlockwise on the screen.
    std::pair<Vec3, Vec3> FacingAxes(float degrees) const {
        const float sine = std::sin(glm::radians(degrees)), cosine = std::cos(glm::radians(degrees));
        return {Right * cosine + Up * sine, Up * cosine - Right * sine};
    }
};

/// A white, round spot that fades towards its rim.
const Asset<Texture>& SoftSpot();
/// The tint that makes a shadow of `SoftSpot`.
constexpr Color SpotShadowColor{0.05f, 0.12f, 0.1f, 0.36f};
/// A `Lead` that is enough to show above a doorstep or a bed of earth.
constexpr float GroundLead = 0.15f;

}  // namespace engine
