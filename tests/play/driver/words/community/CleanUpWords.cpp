// What stands on the farm in a clean-up week.

#include "engine/scene/Scene.h"
#include "game/community/cleanup/CleanObjectVisual.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

const Words cleanUpWords([](Script& script, Player& /*player*/) {
    script.Register("neglected", [] { return static_cast<int>(FindAllAnywhere<game::CleanObjectVisual>().size()); });
    script.Register("neglected_at", [](std::string kind) {
        for (const game::CleanObjectVisual* visual : FindAllAnywhere<game::CleanObjectVisual>()) {
            if (visual->State->Type == kind)
                return std::tuple(visual->State->X, visual->State->Z);
        }
        throw std::runtime_error("No " + kind + " stands on the farm");
    });
});

}  // namespace
}  // namespace play
