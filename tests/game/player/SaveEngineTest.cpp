#include <unistd.h>

#include "engine/assets/Files.h"
#include "engine/device/Device.h"
#include "engine/device/FileReplacement.h"
#include "game/player/save/SaveCipher.h"
#include "game/player/save/SaveEngine.h"
#include "game/player/save/SaveFormat.h"
#include "tests/support/FullDisk.h"
#include "tests/support/TestFarm.h"
#include "tests/support/TestServer.h"

namespace tests {
namespace {

namespace fs = std::filesystem;
using SaveEngine::Trouble;
using testing::ElementsAre;

/// Farms are told apart by their level; a new one has level 1.
class SaveEngineTest : public testing::Test {
protected:
    static PlayerState FarmAt(int level) {
        PlayerState state;
        state.LevelManagerState.Level = level;
        return state;
    }
    static std::string FileOfFarm(const PlayerState& state) {
        return SaveCipher::FromSettings().Seal(SaveFormat::ToBson(state));
    }
    static void Save(int level) {
        SaveEngine::Save(FarmAt(level), false);
        SaveEngine::Flush();
    }
    static int Load(std::string_view serverCopy = "", bool force = false) {
        return SaveEngine::Load(serverCopy, force).LevelManagerState.Level;
    }
    static std::vector<Trouble> Troubles() {
        std::vector<Trouble> troubles;
        while (const std::optional<Trouble> trouble = SaveEngine::TakeTrouble())
            troubles.push_back(*trouble);
        return troubles;
    }
    static fs::path PathOf(std::string_view name) { return Device::DataFolder() / name; }
    static std::string FileNames() {
        std::set<std::string> names;
        for (const fs::path& file : fs::directory_iterator(Device::DataFolder())) {
            if (file.filename().string().starts_with("save."))
                names.insert(file.filename());
        }
        return fmt::format("{}", fmt::join(names, " "));
    }
    static void EmptyFolder() {
        for (const fs::path& file : fs::directory_iterator(Device::DataFolder()))
            fs::remove_all(file);
    }

    TestFarm Farm;
    CaughtLog Log;
    const std::string ServerCopy = SaveFormat::ToJson(FarmAt(9));
};

TEST_F(SaveEngineTest, KeepsTheLastTwoSavesAndAFarmThatIsReplaced) {
    EXPECT_EQ(Load(), 1);
    EXPECT_EQ(FileNames(), "");

    for (const int level : {2, 3, 4})
        SaveEngine::Save(FarmAt(level), false);
    EXPECT_EQ(Load(ServerCopy), 4);
    EXPECT_EQ(FileNames(), "save.bak save.data");
    EXPECT_THAT(Files::ReadFromDisk(PathOf("save.data")), testing::Not(testing::HasSubstr("Level")));

    EXPECT_EQ(Load(ServerCopy, true), 9);
    SaveEngine::Delete();
    EXPECT_EQ(Load(), 1);
    fs::rename(PathOf("save.data.replaced-1"), PathOf("save.data"));
    EXPECT_EQ(Load(), 4);
    EXPECT_THAT(Troubles(), ElementsAre());

    for (int level = 1; level <= 102; ++level)
        SaveEngine::TryKeepAside(FarmAt(level));
    EXPECT_FALSE(fs::exists(PathOf("save.data.replaced-101")));
    fs::rename(PathOf("save.data.replaced-2"), PathOf("save.data"));
    EXPECT_EQ(Load(), 102);
}

TEST_F(SaveEngineTest, LoadsTheNewestGoodFileAndKeepsTheBadOnesAside) {
    const std::string good = FileOfFarm(FarmAt(4));
    std::string flipped = good;
    flipped[good.size() / 2] ^= 1;
    const std::string otherKey = SaveCipher("12345678", "abcdefgh").Seal(SaveFormat::ToBson(FarmAt(4)));

    for (const std::string& bad : {std::string(), good.substr(0, 800), good.substr(0, 803), flipped, otherKey}) {
        struct Case {
            std::string_view Files;  // "save.data" at level 4, "save.new" at 3, "save.bak" at 2: good, bad or missing
            bool HasServerCopy;
            int Level;
            std::vector<Trouble> Told;
            std::string_view Left;
        };
        for (const Case& c : {
                 Case{"g-b", true, 4, {}, "save.bak save.data"},
                 Case{"-gg", true, 3, {}, "save.bak save.new"},
                 Case{"--g", true, 2, {}, "save.bak"},
                 Case{"---", true, 9, {}, ""},
                 Case{"bgg", true, 3, {Trouble::RestoredFromBackup}, "save.bak save.data.damaged-1 save.new"},
                 Case{"-bg", true, 2, {Trouble::RestoredFromBackup}, "save.bak save.new.damaged-1"},
                 Case{"b-b", true, 9, {Trouble::RestoredFromServer}, "save.bak.damaged-1 save.data.damaged-1"},
                 Case{"b--", false, 1, {Trouble::FarmLost}, "save.data.damaged-1"},
             }) {
            SCOPED_TRACE(testing::Message() << c.Files << ", a bad file has " << bad.size() << " bytes");
            EmptyFolder();
            ReplaceFile(PathOf("save.new.part-a1b2c3"), "half written");
            for (int index = 0; const char* name : {"save.data", "save.new", "save.bak"}) {
                if (c.Files[index] != '-')
                    ReplaceFile(PathOf(name), c.Files[index] == 'g' ? FileOfFarm(FarmAt(4 - index)) : bad);
                ++index;
            }
            EXPECT_EQ(Load(c.HasServerCopy ? ServerCopy : ""), c.Level);
            EXPECT_EQ(Troubles(), c.Told);
            EXPECT_EQ(FileNames(), c.Left);
        }
    }
}

TEST_F(SaveEngineTest, StartsNoOtherFarmWhereThePlayersMayStillBeSound) {
    const auto refusal = [](std::string_view serverCopy, bool force) -> std::string {
        try {
            return std::to_string(Load(serverCopy, force));
        } catch (const SaveEngine::LoadError& error) {
            return error.Term;
        }
    };
    ReplaceFile(PathOf("save.data"), "damaged");
    EXPECT_EQ(refusal("<html>", false), "Save_server_copy_unreadable");
    EXPECT_EQ(FileNames(), "save.data");

    Save(2);
    PlayerState newer = FarmAt(3);
    newer.Meta.Version = MetaVersion::V003;
    SaveEngine::Save(newer, false);
    EXPECT_EQ(refusal(ServerCopy, false), "Save_from_newer_version");
    EXPECT_EQ(refusal(ServerCopy, true), "Save_from_newer_version");

    fs::remove(PathOf("save.data"));
    fs::create_directory(PathOf("save.data"));
    EXPECT_EQ(refusal(ServerCopy, false), "Save_cannot_open");
    EXPECT_EQ(FileNames(), "save.bak save.data");
}

TEST_F(SaveEngineTest, TheServerGetsACopyAtMostEveryFiveSeconds) {
    TestServer server;
    server.LogIn();
    Load();

    struct Step {
        int SecondsLater;
        bool IsWanted, IsSent;
    };
    for (int level = 2; const Step& step : {Step{4, true, false}, Step{1, true, true}, Step{4, true, false},
                                            Step{9, false, false}, Step{0, true, true}}) {
        SCOPED_TRACE(++level);
        Farm.Time.Advance(std::chrono::seconds(step.SecondsLater));
        server.TakePaths();
        SaveEngine::Save(FarmAt(level), step.IsWanted);
        server.Settle();
        EXPECT_EQ(!server.TakePaths().empty(), step.IsSent);
    }
    SaveEngine::Flush();
}

/// Takes the rights to the data folder away for as long as it lives. They don't bind root, who becomes somebody else
/// for that time.
struct ReadOnlyFolder {
    ReadOnlyFolder() {
        fs::permissions(Device::DataFolder(), fs::perms(0555));
        std::ignore = IsRoot && seteuid(65534);
    }
    ~ReadOnlyFolder() {
        std::ignore = IsRoot && seteuid(0);
        fs::permissions(Device::DataFolder(), fs::perms::owner_all);
    }
    const bool IsRoot = geteuid() == 0;
};

TEST_F(SaveEngineTest, SavesThatFailInARowAreToldOnceAndTheOldOneStays) {
    const auto failTwice = [](auto /*obstacle*/) {
        Save(7);
        Save(8);
    };
    Save(2);
    failTwice(FullDisk());
    EXPECT_THAT(Troubles(), ElementsAre(Trouble::CannotWrite));
    EXPECT_EQ(FileNames(), "save.data");

    Save(3);
    failTwice(ReadOnlyFolder());
    EXPECT_THAT(Troubles(), ElementsAre(Trouble::CannotWrite));
    EXPECT_EQ(Load(), 3);
}

}  // namespace
}  // namespace tests
