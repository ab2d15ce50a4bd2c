/*
 * Loads bundles through the real routine, frame by frame, and then asks what the rest of the game
 * would find: mounted texts, translated terms and the game data variant. The state belongs to
 * AssetBundleLoader and not to the routine, so what a load brings in stays after OpenAll has
 * returned, until CloseBundles takes it back.
 */
#include "game/core/AssetBundleLoader.h"
#include "game/core/texts/LocalizationEngine.h"
#include "tests/support/Pack.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using namespace game;
using testing::ElementsAre;
using testing::HasSubstr;

/// Loads bundles, and gives the progress of each frame.
std::vector<float> OpenAll(std::vector<AssetBundle> bundles) {
    const Object loader;
    const RunningRoutine opening = StartRoutine(&loader, AssetBundleLoader::LoadBundles(std::move(bundles)));
    std::vector<float> progress;
    // Progress is read after the frame, so the last value comes from the frame in which the
    // routine ended. A routine that is over as soon as it starts gives an empty list.
    while (opening.IsRunning()) {
        RunFrames();
        progress.push_back(AssetBundleLoader::CurrentBundleLoadProgress());
    }
    return progress;
}

TEST(AssetBundleLoader, BundlesReplaceWhatWasLookedUpBefore) {
    // Both look-ups come before the load on purpose: an answer kept from here would show up below
    // as "built in" or as the bare key.
    Files::MountText("sign.txt", "built in");
    EXPECT_EQ(Load<TextAsset>("sign")->Text, "built in");
    EXPECT_EQ(LocalizationEngine::GetTerm("Test_Sign"), "Test_Sign");

    const std::vector<float> progress = OpenAll({
        {.File = Pack({{"a.png", ""}, {"cheaper.gdjs", "{}"}}), .IsVariant = true},
        {.File = Pack({{"sign.txt", "downloaded"}, {"texts/new.txt", "Test_Sign\nЯйца\nEggs\nEier\n"}})},
    });
    // One bundle of two is 0.5, two of two is 1.
    EXPECT_THAT(progress, ElementsAre(0.5f, 1));
    EXPECT_EQ(Load<TextAsset>("sign")->Text, "downloaded");
    EXPECT_EQ(LocalizationEngine::GetTerm("Test_Sign"), "Eggs");
    EXPECT_EQ(AssetBundleLoader::GameDataVariant()->Path, "cheaper.gdjs");
}

TEST(AssetBundleLoader, GoesOnWithoutBundlesThatAreOfNoUse) {
    CaughtLog log;
    OpenAll(
        {{.File = Pack({{"a.png", ""}}), .IsVariant = true}, {.File = "lost"}, {.File = Pack({{"sign.txt", "x"}})}});
    // The variant without a .gdjs file and the missing file cost one log line apiece, in loading
    // order, and the third bundle is still mounted.
    EXPECT_THAT(log.Lines, ElementsAre(HasSubstr("no configuration"), HasSubstr("lost")));
    EXPECT_FALSE(AssetBundleLoader::GameDataVariant());
    EXPECT_TRUE(Exists<TextAsset>("sign"));
}

TEST(AssetBundleLoader, NothingOfABundleIsLeftAfterARestart) {
    const AssetBundle trial{.Name = "Trial", .File = Pack({{"sign.txt", "on trial"}}), .IsVariant = true};
    Files::MountText("sign.txt", "built in");
    EXPECT_FALSE(AssetBundleLoader::GetAssetBundle("Trial"));
    OpenAll({trial});
    EXPECT_TRUE(AssetBundleLoader::GetAssetBundle("Trial"));

    // The bundle is open already, so the second load takes no frame and leaves its files and
    // variant in place.
    EXPECT_THAT(OpenAll({trial}), testing::IsEmpty());
    EXPECT_TRUE(AssetBundleLoader::GameDataVariant());
    EXPECT_EQ(Load<TextAsset>("sign")->Text, "on trial");

    AssetBundleLoader::CloseBundles();
    EXPECT_FALSE(AssetBundleLoader::GetAssetBundle("Trial"));
    EXPECT_FALSE(AssetBundleLoader::GameDataVariant());
    EXPECT_EQ(Load<TextAsset>("sign")->Text, "built in");
}

}  // namespace
}  // namespace tests
