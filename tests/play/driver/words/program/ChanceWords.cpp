// Other random numbers at each long run.

#include <random>

#include "engine/core/Random.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

/// `./test` plays the same each time; a long run looks for what nobody has thought of, and can be repeated.
void Shuffle() {
    const char* repeated = std::getenv("HOLLOWBECK_SEED");
    if (!repeated && !std::getenv("HOLLOWBECK_LONG_TESTS"))
        return;
    const unsigned long long seed = repeated ? std::strtoull(repeated, nullptr, 10) : std::random_device()();
    fmt::print(stderr, "HOLLOWBECK_SEED={} plays this again\n", seed);
    Random::Shared().Seed(seed);
}

const Words chanceWords([](Script& script, Player& /*player*/) { script.Register("shuffle", Shuffle); });

}  // namespace
}  // namespace play
