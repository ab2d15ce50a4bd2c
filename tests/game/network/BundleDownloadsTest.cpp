#include "engine/assets/Files.h"
#include "engine/core/Digest.h"
#include "engine/device/FileReplacement.h"
#include "engine/device/Preferences.h"
#include "game/core/Content.h"
#include "game/network/BundleDownloads.h"
#include "game/network/NetworkEngine.h"
#include "game/network/NetworkSettings.h"
#include "server/Catalogue.h"
#include "tests/support/Pack.h"
#include "tests/support/TestServer.h"

namespace tests {
namespace {

using namespace game;
using namespace AssetBundleLoader;

std::string BundleSaying(const std::string& text) {
    return Files::ReadFromDisk(Pack({{"note.txt", text}}, ZIP_CM_STORE));
}

struct BundleDownloads : testing::Test, IAssetBundleLoaderListener {
    void AssetBundleCheckCompleted() override { DownloadBundles(); }
    void AssetBundleDownloadCompleted() override { Outcome += "done"; }
    void AssetBundleVersionMismatch() override { Outcome += "mismatch"; }

    std::string Update(std::string version) {
        Outcome.clear();
        SetBundleListener(&Server, this);
        CheckBundles(version);
        Server.Settle();
        return Outcome + (IsDataCorrupted() ? "failed" : "");
    }
    /// The server lists one bundle for the version "1", whatever it has.
    void List(std::string name, std::string file, std::string sha, size_t size) {
        Server.Say(".json", fmt::format(R"({{"versions": [{{"version": "1", "variants": {{}},
                "list": [{{"name": "{}", "file": "{}/{}", "sha": "{}", "size": {}}}]}}]}})",
                                        name, NetworkSettings::NetworkCdnServerHost(), file, sha, size));
    }

    const std::string Old = BundleSaying("old"), New = BundleSaying("new");
    TestServer Server{{{"bundles.json", R"([{"version": "1", "list": ["farm.zip", "town.zip"]},
                                            {"version": "2", "list": ["farm.zip"], "variants": ["c.zip", "a.zip", "b.zip"]},
                                            {"version": "1"}])"},
                       {"public/farm.zip", Old},
                       {"public/town.zip", Old},
                       {"public/new.zip", New},
                       {"public/page.html", std::string(New.size(), '<')},
                       {"public/a.zip", Old},
                       {"public/b.zip", New},
                       {"public/c.zip", Old}}};
    std::string Outcome;
};

TEST(BundleList, HasAnEntryForThisVersionOfTheGame) {
    const server::Json list = server::Catalogue(HomeFolder() / "content/server").BundleList("", 0);
    EXPECT_TRUE(std::ranges::any_of(list["versions"], [](const server::Json& entry) {
        return entry["version"].get<std::string>() == NetworkEngine::AppVersion();
    }));
}

TEST_F(BundleDownloads, FetchOnlyWhatIsMissingOrStale) {
    EXPECT_EQ(Update("1"), "done");
    EXPECT_THAT(Server.TakePaths(), testing::MatchesRegex("/[0-9]+.json /farm.zip /town.zip"));
    EXPECT_EQ(CurrentBytesDownloaded(), 2 * std::ssize(Old));
    EXPECT_EQ(CurrentVariantName(), "False");

    const std::pair<std::function<void()>, int> cases[] = {
        {[] {}, 0},
        {[] { std::filesystem::remove(GetBundleFilePath("farm")); }, 1},
        {[] { ReplaceFile(GetBundleFilePath("farm"), "short"); }, 1},
        {[] { Preferences::SetText("b:farm", "other"); }, 1},
    };
    for (const auto& [spoil, downloads] : cases) {
        spoil();
        EXPECT_EQ(Update("1"), "done");
        EXPECT_EQ(CurrentBundlesDownloaded(), downloads);
        EXPECT_EQ(Files::ReadFromDisk(GetBundleFilePath("farm")), Old);
    }
    EXPECT_EQ(Update("3"), "mismatch");
}

TEST_F(BundleDownloads, GiveEachUserOneVariantAndRemoveTheRest) {
    const CaughtLog log;
    EXPECT_EQ(Update("2"), "failed") << "without a user";
    EXPECT_EQ(Update("1"), "done");
    Preferences::SetText("appuser", "abc");
    NetworkEngine::LoadNetworkSettings();
    ReplaceFile(GetBundleFilePath("FARM"), "");

    EXPECT_EQ(Update("2"), "done");
    CleanUpDownloadedBundles();
    const std::vector<AssetBundle> bundles = ActiveBundles();
    ASSERT_EQ(bundles.size(), 2u);
    EXPECT_EQ(CurrentVariantName(), "b") << "the third in the list's own order";
    EXPECT_TRUE(bundles[0].IsVariant && !bundles[1].IsVariant);
    EXPECT_TRUE(exists(bundles[0].File) && exists(bundles[1].File) && exists(GetBundleFilePath("FARM")));
    EXPECT_FALSE(exists(GetBundleFilePath("town")));
}

TEST_F(BundleDownloads, GoByTheLastGoodListWhereTheServerHasNone) {
    const CaughtLog log;
    Server.SetTrouble({.HangsUp = true});
    EXPECT_EQ(Update("1"), "failed");
    Server.SetTrouble({});
    EXPECT_EQ(Update("1"), "done");

    for (const server::Trouble& trouble : {server::Trouble{.Status = 500},
                                           {.Answer = "<html>Please sign in"},
                                           {.Answer = R"({"versions": [{"version": "1", "list": []}]})"}}) {
        Server.SetTrouble(trouble);
        EXPECT_EQ(Update("1"), "done");
        EXPECT_EQ(ActiveBundles().size(), 2u);
    }
}

TEST_F(BundleDownloads, NeverReplaceAGoodFileWithABadOne) {
    const CaughtLog log;
    Update("1");
    struct Case {
        const char *Name, *File;
        std::string Sha;
        size_t Size;
    };
    for (const Case& c :
         {Case{"farm", "gone.zip", "v2", New.size()}, Case{"farm", "new.zip", "v2", New.size() + 1},
          Case{"farm", "page.html", "v2", New.size()}, Case{"farm", "new.zip", Digest::Sha256("other"), New.size()},
          Case{"x/../ab_farm", "new.zip", "v2", New.size()}}) {
        SCOPED_TRACE(testing::Message() << c.Name << " from " << c.File << ", " << c.Sha);
        std::filesystem::create_directories(GetBundleFilePath("x"));
        List(c.Name, c.File, c.Sha, c.Size);
        EXPECT_EQ(Update("1"), "failed");
        EXPECT_EQ(Files::ReadFromDisk(GetBundleFilePath("farm")), Old);
        EXPECT_EQ(Preferences::GetText("b:farm"), Digest::Sha256(Old));
    }
    List("farm", "new.zip", "v2", New.size());
    EXPECT_EQ(Update("1"), "done");
    EXPECT_EQ(Files::ReadFromDisk(GetBundleFilePath("farm")), New);
}

}  // namespace
}  // namespace tests
