/*
 * Checks the volume sliders against the volume of the sound bus, and what SoundEngine does with
 * names that have no document: music falls silent, and whoever waits for an effect is still
 * called.
 */
#include "engine/sound/Sound.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Sounds.h"
#include "game/core/SoundEngine.h"
#include "tests/support/TestFarm.h"

namespace tests {
namespace {

TEST(SoundEngine, ASliderSpansThirtyDecibelsAndZeroIsOff) {
    struct Case {
        float Slider, Decibels, ReadBack;
    };
    // Decibels are 30 times the slider minus 30, so 0.5 gives -15 and 0.01 gives -29.7. Zero jumps
    // to -100 instead of -30, and values above 1 count as 1.
    for (const Case& c : {Case{0, -100, 0}, Case{0.01f, -29.7f, 0.01f}, Case{0.5f, -15, 0.5f}, Case{3, 0, 1}}) {
        SCOPED_TRACE(c.Slider);
        SoundEngine::SetSfxVolume(c.Slider);
        EXPECT_NEAR(20 * std::log10(Sound::Volume(SoundBus::Effects)), c.Decibels, 0.001f);
        EXPECT_NEAR(SoundEngine::SfxVolume(), c.ReadBack, 0.0001f);
        EXPECT_EQ(SoundEngine::MusicVolume(), 1);
    }
}

TEST(SoundEngine, MusicWithoutADocumentEndsTheMusicBefore) {
    TestFarm farm;
    SoundEngine::PlayMusic("MainTheme");
    EXPECT_EQ(Sound::CurrentMusic(), DB::instance->GameData.GetMusic("MainTheme").Path);
    SoundEngine::PlayMusic("Unheard of");
    EXPECT_EQ(Sound::CurrentMusic(), "");
}

TEST(SoundEngine, WhoWaitsForAnEffectIsCalledOnceEvenIfThereIsNone) {
    TestFarm farm;
    std::vector<std::string> ended;
    for (const char* name : {"not_enough_things", "unheard_of"})
        SoundEngine::PlaySound(&farm, name, [&ended, name] { ended.push_back(name); });
    // Even for the unknown effect the call must not come from within PlaySound, where the caller
    // may not be ready for it.
    EXPECT_THAT(ended, testing::IsEmpty());
    RunSeconds(3);
    // The unknown effect was asked for last but is reported first, as the real one has to play to
    // its end.
    EXPECT_THAT(ended, testing::ElementsAre("unheard_of", "not_enough_things"));
}

}  // namespace
}  // namespace tests
