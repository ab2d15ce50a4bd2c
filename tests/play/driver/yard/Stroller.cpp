/*
 * Moves a node about its first place in an endless routine: wait a random while, pick a spot, hop
 * there. The home position is stored on creation and the routine starts on enabling. The node
 * itself travels in a straight line while only its figure goes up and down.
 */
#include "tests/play/driver/yard/Stroller.h"

#include <numbers>

#include "engine/core/Random.h"
#include "engine/draw/visuals/Sprite.h"
#include "engine/scene/ComponentClass.h"
#include "engine/time/Clock.h"

namespace game {

COMPONENT(Stroller)

namespace {

constexpr float HopSeconds = 0.3f;
constexpr float HopHeight = 0.06f;
const Vec3 ScreenRight(1, 0, -1);

}  // namespace

void Stroller::Created() {
    // Spots are measured from here, not from the latest one, so the strolls cannot drift away.
    _home = GetNode()->LocalPosition();
}

void Stroller::Enabled() {
    StartRoutine(this, Stroll());
}

Routine Stroller::Stroll() {
    Random& random = Random::Shared();
    while (true) {
        co_await Seconds(random.Range(1.5f, 7.0f));
        const Vec3 spot = _home + Vec3(random.Range(-_range, _range), 0, random.Range(-_range, _range));
        co_await HopTo(spot);
    }
}

Routine Stroller::HopTo(Vec3 spot) {
    const Vec3 start = GetNode()->LocalPosition();
    // Rounded up to whole hops, so that the figure ends on the ground: at speed 0.4 a hop covers
    // 0.12, and a distance of 1 takes 9. A distance of zero gives no hops, which skips the loop
    // and its division.
    const float hops = std::ceil(glm::distance(start, spot) / (_speed * HopSeconds));
    _figure->Mirrored = glm::dot(spot - start, ScreenRight) > 0;
    for (float hopped = 0; hopped < hops;) {
        co_await NextFrame();
        // The cap makes the last step end exactly at the spot, however long the frame was.
        hopped = std::min(hopped + Clock::DeltaTime() / HopSeconds, hops);
        GetNode()->SetLocalPosition(glm::mix(start, spot, hopped / hops));
        // Each hop is one arch of the sine: zero at whole numbers, 0.06 halfway.
        _figure->GetNode()->SetLocalPosition(Axis::Up * HopHeight *
                                             std::abs(std::sin(hopped * std::numbers::pi_v<float>)));
    }
}

}  // namespace game
