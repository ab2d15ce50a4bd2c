#include "engine/motion/clips/ClipPlayer.h"
#include "game/camera/FarmCamera.h"
#include "game/interface/clips/FATMovieClip.h"
#include "tests/support/InterfaceFarm.h"

namespace tests {
namespace {

using namespace game;

FATMovieClip& BuildMovie() {
    return *BuildOnCanvas(R"(<FATMovieClip>
        <Add.ClipPlayer><Clip name="idle" seconds="1"/><Clip name="eat" seconds="2"/></Add.ClipPlayer>
        <Node name="_skins"><Node name="brown"/><Node name="spotted"/></Node>
      </FATMovieClip>)")
                ->GetBelow<FATMovieClip>();
}

TEST(FATMovieClip, AStopActionRunsOnceAndMayPlayOn) {
    FATMovieClip& movie = BuildMovie();
    std::string ends;
    const auto eat = [&] {
        ends += "idle ";
        movie.SetSequence("eat", false, true);
        movie.Play({&movie, [&] { ends += "eat"; }}, 2);
    };
    movie.Play({&movie, eat});
    RunSeconds(2.2f);
    EXPECT_EQ(ends, "idle eat");

    movie.Play({&movie, [] { ADD_FAILURE(); }});
    movie.SetSequence("eat", true, false);
    RunSeconds(3);
    EXPECT_EQ(ends, "idle eat");
}

TEST(FATMovieClip, UnknownNamesAreTheDefaults) {
    FATMovieClip& movie = BuildMovie();
    movie.SetSkinByName("spotted");
    movie.SetSequence("dance", true, true);
    EXPECT_EQ(movie.Controller().CurrentClip(), "idle");
    EXPECT_EQ(movie.CurrentSkin(), "spotted");
    movie.SetSkinByName("striped");
    EXPECT_TRUE(movie.GetNode()->FindDeep("brown")->IsActive());
    EXPECT_FALSE(movie.GetNode()->FindDeep("spotted")->IsActive());
}

TEST(CreditsPanel, EndsOnceAlsoWhenHiddenEarly) {
    for (const bool isHiddenEarly : {false, true}) {
        InterfaceFarm farm;
        int ends = 0;
        farm.Hub.OnHideCredits.Add(&farm, [&] { ++ends; });
        farm.Manager.ShowCredits("The mill", "Chapter 1");
        RunSeconds(1);
        EXPECT_TRUE(FarmCamera::Instance->IsLocked());
        if (isHiddenEarly)
            farm.Manager.HideCredits();
        RunSeconds(2.2f);
        EXPECT_EQ(farm.Manager.IsTopCredits(), !isHiddenEarly);
        RunSeconds(8);
        EXPECT_EQ(ends, 1);
        EXPECT_FALSE(FarmCamera::Instance->IsLocked());
    }
}

}  // namespace
}  // namespace tests
