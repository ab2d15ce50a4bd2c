#include "engine/draw/Camera.h"
#include "engine/scene/Node.h"
#include "game/fair/tractor/TractorGame.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

using GroundSpots = std::vector<std::vector<float>>;

const game::tractor::TractorRun& HayRide() {
    for (const Camera* camera : Camera::All()) {
        if (const auto* ride = camera->GetNode()->GetAbove<game::tractor::TractorGame>())
            return ride->Run();
    }
    throw std::runtime_error("no tractor is to be seen");
}

// What a player sees of the field, in its x and z.
const Words tractorWords([](Script& script, Player& /*player*/) {
    script.Register("tractor", [] {
        const game::tractor::Tractor& tractor = HayRide().GetTractor();
        const auto [position, heading] = tractor.GetPose();
        return std::vector<float>{position.x, position.y, heading.x, heading.y, float(tractor.Trailers().size())};
    });
    script.Register("tractor_goals", [] {
        GroundSpots spots;
        for (const game::tractor::Collectable& item : HayRide().Items())
            spots.push_back({item.Position.x, item.Position.y});
        return spots;
    });
    script.Register("tractor_is_clear", [](float x, float z) {
        constexpr float Berth = 0.85f;
        const auto& trailers = HayRide().GetTractor().Trailers();
        for (size_t index = 2; index < trailers.size(); ++index) {
            if (glm::distance(trailers[index].Position, {x, z}) < 2 * Berth)
                return false;
        }
        return !HayRide().GetLevel().IsBlocked({x, z}, Berth);
    });
});

}  // namespace
}  // namespace play
