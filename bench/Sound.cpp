#include "bench/Bench.h"
#include "engine/sound/Mixer.h"
#include "game/core/Content.h"

namespace bench {
namespace {

using namespace engine;

const Measurement sound("sound", [] {
    game::MountContent();
    Asset<SoundClip> theme;
    const auto synthesise = [&] { theme = Load<SoundClip>("audio/music/MainTheme", {.IgnoreCache = true}); };
    Report("sound.synthesise_theme", MedianMilliseconds(3, synthesise), "ms");

    Mixer mixer;
    for (int voice = 0; voice < 16; ++voice)
        mixer.Start(theme, {.Options = {.Pitch = 1.1f}, .IsLooping = true});
    std::vector<Vec2> second(SampleRate);
    Report("sound.mix_16_voices_for_a_second", MedianMilliseconds(9, [&] { mixer.Mix(second); }), "ms");
});

}  // namespace
}  // namespace bench
