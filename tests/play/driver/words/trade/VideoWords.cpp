/*
 * Lets a script choose by name how the test ad service behaves, through a table of four moods.
 */
#include <map>

#include "game/store/videos/TestAdService.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

const Words videoWords([](Script& script, Player& /*player*/) {
    script.Register("videos", [](std::string mood) {
        using enum game::TestAdService::Mood;
        const std::map<std::string, game::TestAdService::Mood> moods{
            {"plays", Plays}, {"has nothing", HasNothing}, {"fails", Fails}, {"stalls", Stalls}};
        // `at` throws for an unknown name, so the current mood then stays.
        game::TestAdService::CurrentMood = moods.at(mood);
    });
});

}  // namespace
}  // namespace play
