#pragma once

#include <deque>
#include <vector>

#include "engine/core/Math.h"
#include "game/fair/tractor/TractorData.h"

namespace game::tractor {

/// A place on the ground, in x and z, and the direction in which something looks there.
struct Pose {
    Vec2 Position{0};
    Vec2 Heading{0, 1};
};

inline Vec3 OnGround(Vec2 point) {
    return {point.x, 0, point.y};
}
inline Vec2 FromAbove(Vec3 point) {
    return {point.x, point.z};
}

/// The tractor as the rules see it: it drives on by itself, and its trailers follow in its track.
class Tractor {
public:
    static constexpr size_t MaxPathLength = 10000;
    /// The radius of the tractor and of each trailer: a little less than is seen, so that a near miss is a miss.
    static constexpr float Radius = 0.55f;

    Tractor(const TractorSettings& settings, Pose start);

    const Pose& GetPose() const { return _path.back().Where; }
    /// The hitched trailers, the nearest first.
    const std::vector<Pose>& Trailers() const { return _trailers; }
    /// The middle of the bonnet, with which it runs into things.
    Vec2 Nose() const;
    /// The length of its track.
    float Driven() const { return _path.back().Distance; }
    bool IsBoosted() const { return _boostLeft > 0; }
    /// The tractor has run into its own train. The first trailer never counts, for it is hitched too close.
    bool TouchesTrailer() const;
    /// The point so far back along the track, or the oldest one if the track is shorter.
    Vec2 GetPos(float length) const;

    /// Turns towards `wish`, unless that is zero, and moves on.
    void Drive(float seconds, Vec2 wish, const StateInfo& stage);
    /// Adds a trailer, which is hitched once a hop has run down the chain.
    void AddTrailer();
    /// Speeds up within a second, stays fast for a while, and returns to the speed of the stage.
    void Axelerate();
    /// Undoes so many seconds of driving.
    void ReSpawn(float backStepTime);

private:
    struct PathPoint {
        Pose Where;
        float Time = 0, Distance = 0;
    };

    void HitchTrailers(float seconds);
    void MoveTrailers();

    TractorSettings _settings;
    std::deque<PathPoint> _path;  // oldest first, and never empty
    std::vector<Pose> _trailers;
    std::vector<float> _secondsToHitch;
    float _boostLeft = 0, _boostShare = 0;
};

}  // namespace game::tractor
