#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/LinkTo.h"
#include "engine/core/Math.h"
#include "engine/draw/textures/Bitmap.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Random;
struct Hit;
}  // namespace engine

namespace game {

/// Scatters copies of templates over a rectangle that begins at its node. The same seed gives the same scenery.
///
///     <RandomDistributionScript pool="bodies/nature/bush, bodies/nature/rock" poolWeight="3, 1" amount="20"
///                               bounds="10 1 10" distributionType="HaltonSequence" combineMeshes="true"/>
class RandomDistributionScript : public Component {
public:
    enum class FilterType { Point, Bilinear };
    enum class DistributionType { Rndom, HaltonSequence };
    enum class MaskType { None, Mask, Density };
    enum class ChannelType { Red, Green, Blue, Alpha };
    enum class EditType { None, Rndom, Map };
    enum class RotationType { None, LocalUp, WorldUp, NormalUp };
    BOOST_DESCRIBE_NESTED_ENUM(FilterType, Point, Bilinear)
    BOOST_DESCRIBE_NESTED_ENUM(DistributionType, Rndom, HaltonSequence)
    BOOST_DESCRIBE_NESTED_ENUM(MaskType, None, Mask, Density)
    BOOST_DESCRIBE_NESTED_ENUM(ChannelType, Red, Green, Blue, Alpha)
    BOOST_DESCRIBE_NESTED_ENUM(EditType, None, Rndom, Map)
    BOOST_DESCRIBE_NESTED_ENUM(RotationType, None, LocalUp, WorldUp, NormalUp)

    /// Paths of templates, and how often each comes; a missing weight is 1.
    std::vector<LinkTo<Template>> pool;
    std::vector<float> poolWeight;
    int amount = 10;
    /// x and z span the rectangle; y is the height from which copies are dropped onto colliders.
    Vec3 bounds{5, 1, 5};
    DistributionType distributionType = DistributionType::Rndom;
    /// -1 gives other scenery each time.
    int seed = 0;
    bool projectToSurface = true;
    /// One body for all copies of a template.
    bool combineMeshes = false;

    /// Covers the rectangle: its columns run along x and its rows along z. Whoever calls `Create` sets it.
    std::optional<Bitmap> distributionMap;
    FilterType filterType = FilterType::Point;
    bool inverted = false;

    MaskType maskType = MaskType::None;
    ChannelType maskChannel = ChannelType::Red;
    float maskThreshold = 0.25f;

    EditType colorType = EditType::None;
    ChannelType colorChannel = ChannelType::Green;
    Color colorMax{0, 0, 0}, colorMin{1, 1, 1};
    /// Whether the colour replaces the copies' own, instead of tinting them.
    bool applyVertexColor = false;

    EditType scaleType = EditType::None;
    ChannelType scaleChannel = ChannelType::Blue;
    float scaleMax = 1, scaleMin = 0.25f;

    RotationType rotationType = RotationType::None;
    /// How far copies are turned at random, in degrees to either side.
    float rotationDeltaX = 0, rotationDeltaY = 180, rotationDeltaZ = 0;

    /// Makes one group of copies for each template, below its node. Warns and stops where it finds no more room.
    void Create();

    static float HaltonSequence(int index, int haltonBase);
    /// The pixel coordinates for a point in the node's space.
    Vec2 FindMapPosition(Vec3 position) const;
    float FindMapValue(Vec2 mapPosition, ChannelType channel) const;
    /// The template for a draw from 0 to 1.
    int GetPrefabIndex(float draw) const;

private:
    const char* Obstacle() const;
    Vec3 Candidate(int attempt, Random& random) const;
    bool IsMasked(Vec2 mapPosition, Random& random) const;
    std::optional<Hit> GroundBelow(Vec3 candidate) const;
    void Vary(Node& copy, Vec2 mapPosition, Vec3 normal, Random& random) const;
    void SetColor(Node& copy, Color color) const;
    static void OptimizeMeshes(Node& group);

    BOOST_DESCRIBE_CLASS(RandomDistributionScript, (Component),
                         (pool, poolWeight, amount, bounds, distributionType, seed, projectToSurface, combineMeshes,
                          filterType, inverted, maskType, maskChannel, maskThreshold, colorType, colorChannel, colorMax,
                          colorMin, applyVertexColor, scaleType, scaleChannel, scaleMax, scaleMin, rotationType,
                          rotationDeltaX, rotationDeltaY, rotationDeltaZ),
                         (), ())
};

}  // namespace game
