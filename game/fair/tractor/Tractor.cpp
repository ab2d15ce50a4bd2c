#include "game/fair/tractor/Tractor.h"

#include <algorithm>

namespace game::tractor {
namespace {

constexpr float BoostRampSeconds = 1;

Vec2 TurnedToward(Vec2 heading, Vec2 wish, float maxRadians) {
    if (wish == Vec2(0))
        return heading;
    const Vec2 left{-heading.y, heading.x};
    const float gap = std::atan2(glm::dot(wish, left), glm::dot(wish, heading));
    const float turn = std::clamp(gap, -maxRadians, maxRadians);
    return glm::normalize(heading * std::cos(turn) + left * std::sin(turn));
}

}  // namespace

Tractor::Tractor(const TractorSettings& settings, Pose start) : _settings(settings), _path{{start}} {}

Vec2 Tractor::Nose() const {
    return GetPose().Position + GetPose().Heading * 0.4f;
}

bool Tractor::TouchesTrailer() const {
    return _trailers.size() > 1 && std::any_of(_trailers.begin() + 1, _trailers.end(), [&](const Pose& trailer) {
               return glm::distance(trailer.Position, Nose()) < 2 * Radius;
           });
}

Vec2 Tractor::GetPos(float length) const {
    const float distance = Driven() - length;
    const auto after = std::ranges::lower_bound(_path, distance, {}, &PathPoint::Distance);
    if (after == _path.begin())
        return after->Where.Position;
    const PathPoint& before = after[-1];
    return glm::mix(before.Where.Position, after->Where.Position,
                    InverseLerp(before.Distance, after->Distance, distance));
}

void Tractor::Drive(float seconds, Vec2 wish, const StateInfo& stage) {
    _boostLeft = std::max(0.0f, _boostLeft - seconds);
    _boostShare = MoveToward(_boostShare, IsBoosted() ? 1.0f : 0.0f, seconds / BoostRampSeconds);
    const float way = glm::mix(stage.TracktorSpeed, _settings.FastSpeed, _boostShare) * seconds;

    const PathPoint last = _path.back();
    const Vec2 heading = TurnedToward(last.Where.Heading, wish, stage.RotationSpeed * seconds);
    _path.push_back({{last.Where.Position + heading * way, heading}, last.Time + seconds, last.Distance + way});
    if (_path.size() > MaxPathLength)
        _path.pop_front();

    HitchTrailers(seconds);
    MoveTrailers();
}

void Tractor::AddTrailer() {
    _secondsToHitch.push_back(_settings.JumpDelay * static_cast<float>(_trailers.size() + 1));
}

void Tractor::Axelerate() {
    _boostLeft = BoostRampSeconds + _settings.BoostTime;
}

void Tractor::ReSpawn(float backStepTime) {
    const float time = _path.back().Time - backStepTime;
    while (_path.size() > 1 && _path.back().Time > time)
        _path.pop_back();
    _boostLeft = _boostShare = 0;
    MoveTrailers();
}

void Tractor::HitchTrailers(float seconds) {
    for (float& left : _secondsToHitch)
        left -= seconds;
    const size_t due = std::erase_if(_secondsToHitch, [](float left) { return left <= 0; });
    _trailers.resize(_trailers.size() + due);
}

void Tractor::MoveTrailers() {
    Pose ahead = GetPose();
    float length = 0;
    for (Pose& trailer : _trailers) {
        trailer.Position = GetPos(length += _settings.OffsetLength);
        const Vec2 drawbar = ahead.Position - trailer.Position;
        trailer.Heading = drawbar == Vec2(0) ? ahead.Heading : glm::normalize(drawbar);
        ahead = trailer;
    }
}

}  // namespace game::tractor
