#pragma once

#include <vector>

#include "engine/draw/Sunlight.h"
#include "engine/draw/textures/models/DepthMap.h"
#include "engine/draw/textures/models/Facets.h"

namespace engine {

/// The light that reaches a point past the facets around it: from a sun that is wide enough for soft shadows, and from
/// the whole sky.
class SoftLight {
public:
    /// How much light reaches a point from the sun and from the sky, from 0 to 1.
    struct Sample {
        Vec3 Point{std::numeric_limits<float>::max()}, Normal{0};
        float Sun = 1, Sky = 1;
    };

    /// `isOnGround` says that no light comes from below.
    SoftLight(const Facets& facets, const Daylight& day, bool isOnGround);

    float SunAt(Vec3 point, Vec3 normal) const;
    Sample At(Vec3 point, Vec3 normal) const { return {point, normal, SunAt(point, normal), SkyAt(point, normal)}; }
    /// Whether a sample was taken so near that another would say the same.
    bool Suits(const Sample& sample, Vec3 point, Vec3 normal) const;

    /// The colour of a painted point, as bodies are lit in the scene.
    Vec3 On(Vec3 paint, Vec3 point, Vec3 normal, const Sample& sample) const;

private:
    /// What a light far away sees: whatever it doesn't see lies in the shade.
    struct Lamp {
        Lamp(const Facets& facets, const std::vector<bool>& castShadows, Vec3 toLamp);
        bool Sees(Vec3 point, Vec3 normal) const;

        DistantView View;
        DepthMap Depths;
    };

    float SkyAt(Vec3 point, Vec3 normal) const;

    Daylight _day;
    bool _isOnGround;
    Vec3 _toSun;
    std::vector<Lamp> _suns, _sky;
};

}  // namespace engine
