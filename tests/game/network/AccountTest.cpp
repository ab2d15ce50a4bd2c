/*
 * Runs the game's account and network code against a test server, under a simulated clock. Tests
 * cause trouble on the server or in the stored files, then compare the request paths it received
 * with the expected sequence. A full sequence is /uuid/create, /register and /login; which part is
 * repeated tells how much of the account the client still relies on. TakePaths also clears the
 * record, so it is called to discard earlier requests before the part that matters.
 */
#include "engine/assets/Files.h"
#include "engine/core/Digest.h"
#include "engine/device/FileReplacement.h"
#include "engine/device/Preferences.h"
#include "game/core/time/TimeUtils.h"
#include "game/network/NetworkEngine.h"
#include "game/network/NetworkSettings.h"
#include "server/Database.h"
#include "tests/support/TestFarm.h"
#include "tests/support/TestServer.h"

namespace tests {
namespace {

using namespace std::chrono_literals;
using namespace NetworkEngine;
using testing::HasSubstr;
using testing::Not;

// The clock is declared before the server, so it is in place when the server is built and outlives
// it. Game time is reset because a test may have set it from a server's answer, and that would
// carry over to later tests.
struct Account : testing::Test {
    ~Account() override { TimeUtils::Reset(); }

    /// What came of it: "ok", "failed", or what else the callbacks say.
    std::string Check(void (*method)(const Object*, Action, Action)) {
        // Outcomes are appended, so a callback that runs twice or together with the other shows up
        // as "okok" or "okfailed", and silence as an empty string.
        std::string outcome;
        method(
            &Server, [&] { outcome += "ok"; }, [&] { outcome += "failed"; });
        // The callbacks refer to the local string, so they have to be finished before it is
        // returned.
        Server.Settle();
        return outcome;
    }

    SimulatedWallClock Time{TestFarm::StartDate};
    TestServer Server;
};

TEST(Digests, AreTheStandardOnes) {
    EXPECT_EQ(Digest::Md5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(Digest::Md5("a"), "0cc175b9c0f1b6a831c399e269772661");
    // /dev/null reads as empty, so hashing a file must agree with hashing an empty text.
    EXPECT_EQ(Digest::HashFile("/dev/null"), Digest::Md5(""));
    // The last argument is the number of rounds, which is part of the result: another count would
    // give another digest.
    EXPECT_EQ(Digest::OfPassword("password", "salt", 2),
              "ae4d0c95af6b46d32d0adff928f06dd02a303f8ef3c251dfd6e2d85a95474c43");
}

TEST(DeviceInfo, IsShortened) {
    // The leading "Android OS " goes, as does everything from the slash on, while the blank before
    // the slash stays. Other systems keep their slash. The whole text is cut at 94 characters,
    // which can lose the model.
    EXPECT_EQ(DescribeDevice("Android OS 9 / API-28 (x)", "Phone"), "9 |Phone");
    EXPECT_EQ(DescribeDevice("Linux 6/1", "x86_64"), "Linux 6/1|x86_64");
    EXPECT_EQ(DescribeDevice(std::string(200, 'a'), "x"), std::string(94, 'a'));
}

TEST_F(Account, IsMadeOnceAndSignsWhatFollowsTheLogin) {
    Server.LogIn();
    EXPECT_EQ(Server.TakePaths(), "/uuid/create /register /login");
    // The first request has no account to name yet, and the login itself goes out unsigned;
    // signatures begin with what follows it.
    EXPECT_EQ(Server.Sent("/uuid/create")["userId"], "");
    EXPECT_TRUE(Server.Sent("/login")["signature"].is_null());
    EXPECT_EQ(Server.Sent("/login")["payload"]["gdprVersion"], 1);
    const std::string user = UserId();

    // The account is already stored, so logging in again must skip creating and registering and
    // keep the same id.
    Server.LogIn();
    EXPECT_EQ(Server.TakePaths(), "/login");
    EXPECT_EQ(UserId(), user);
    EXPECT_EQ(Check(PingRequest), "ok");
    EXPECT_EQ(Server.TakePaths(), "/ping");
    EXPECT_THAT(Server.Sent("/ping")["signature"].get<std::string>(), testing::MatchesRegex("[0-9a-f]{32}"));
}

TEST_F(Account, KeepsItsPasswordFromOtherEyes) {
    Server.LogIn();
    const std::string password = Preferences::GetText("apppass");
    EXPECT_THAT(password, testing::MatchesRegex("[a-z0-9]{20}"));
    // The write-ahead log is searched too, because recent writes can be there before they reach
    // the database file.
    for (const char* file : {"server.db", "server.db-wal"})
        EXPECT_THAT(Files::ReadFromDisk(Server.Folder / file), Not(HasSubstr(password)));
    for (const char* file : {"preferences.json", "server.db"}) {
        using std::filesystem::perms;
        EXPECT_EQ(std::filesystem::status(Server.Folder / file).permissions(), perms::owner_read | perms::owner_write);
    }
}

TEST_F(Account, TakesLongToGuessWhereItsPasswordIsAnEarlierGames) {
    // The first value is put into the preferences as the password before login; the second is the
    // number of rounds the server must have stored for that user.
    for (const auto& [password, rounds] : {std::pair("abcdefghijk", 10), std::pair("", 1)}) {
        SCOPED_TRACE(password);
        Preferences::RemoveAll();
        Preferences::SetText("apppass", password);
        Server.LogIn();
        const std::string user = UserId();
        auto database = server::Database::Open(Server.Folder / "server.db");
        EXPECT_EQ(database.Find("SELECT rounds FROM users WHERE id = ?", user)->Number(0), rounds);

        // The extra column must not upset the restarted server: the same user has to be able to
        // log in.
        database.Run("ALTER TABLE users ADD COLUMN hint TEXT");  // as earlier servers did
        Server.Restart();
        Server.LogIn();
        EXPECT_EQ(UserId(), user);
    }
}

TEST_F(Account, KeepsAPasswordOutOfTheLogWhereItsFileIsCutOffWithin) {
    Server.LogIn();
    const std::string password = Preferences::GetText("apppass"), user = UserId();
    const std::filesystem::path file = Server.Folder / "preferences.json";
    const std::string whole = Files::ReadFromDisk(file);
    // Switching to another device first leaves the file free to be replaced; the login after that
    // comes back to the damaged one.
    Server.LogInOn("other device");
    // The cut falls six characters into the password, so a log line that quoted the unreadable
    // text would show them.
    ReplaceFile(file, whole.substr(0, whole.find(password) + 6));

    const CaughtLog log;
    Server.LogInOn("");
    // The account can't be read back, so a new user is made. Exactly one line may be logged,
    // naming the file set aside but none of the password's start.
    EXPECT_NE(UserId(), user);
    EXPECT_THAT(log.Lines, testing::ElementsAre(testing::AllOf(HasSubstr("preferences.json.broken"),
                                                               Not(HasSubstr(password.substr(0, 6))))));
}

TEST_F(Account, GetsThroughWhateverFailsOnTheWay) {
    // Ignores the real answer it is handed and returns something that isn't JSON.
    const auto lose = [](std::string) { return "<html>"; };
    struct Case {
        server::Trouble Trouble;
        const char* PathsAfterwards;
    };
    // The paths are what is sent once the trouble is over. A failed or unreadable registration is
    // retried with the same id, but code 7 needs a new one. Failed logins repeat just the login,
    // except that code 16 starts from the beginning.
    for (const Case& c : {
             Case{{.HangsUp = true}, "/uuid/create /register /login"},
             Case{{.Path = "/uuid", .Answer = R"({"code":0})"}, "/uuid/create /register /login"},
             Case{{.Path = "/register", .Answer = R"({"code":1})"}, "/register /login"},
             Case{{.Path = "/register", .Lie = lose}, "/register /login"},
             Case{{.Path = "/register", .Answer = R"({"code":7})"}, "/uuid/create /register /login"},
             Case{{.Path = "/login", .Status = 503}, "/login"},
             Case{{.Path = "/login", .Answer = R"({"code":500})"}, "/login"},
             Case{{.Path = "/login", .Answer = R"({"code":0,"payload":{}})"}, "/login"},
             Case{{.Path = "/login", .Answer = R"({"code":16})"}, "/uuid/create /register /login"},
         }) {
        SCOPED_TRACE(c.Trouble.Path + c.Trouble.Answer.value_or(""));
        Preferences::RemoveAll();
        LoadNetworkSettings();
        const std::string password = Preferences::GetText("apppass");
        Server.SetTrouble(c.Trouble);
        StartAuthSequence();
        // Starts again while the first attempt is under way; the overlap must not spoil the
        // recovery.
        StartAuthSequence();
        Server.Wait(2);
        EXPECT_TRUE(HasAuthFailed());
        EXPECT_FALSE(IsLoggedIn());

        Server.SetTrouble({});
        // Drops the requests made during the trouble. Nothing starts the sequence again after
        // this, so the login has to come from the client's own retry.
        Server.TakePaths();
        Server.Wait(1.5f);
        EXPECT_EQ(Server.TakePaths(), c.PathsAfterwards);
        EXPECT_TRUE(IsLoggedIn() && !HasAuthFailed());
        EXPECT_EQ(Preferences::GetText("appuser"), UserId());
        // The password made when the settings were loaded must survive every case, even those that
        // create a new id.
        EXPECT_EQ(Preferences::GetText("apppass"), password);
    }
}

TEST_F(Account, StopsAfter101LoginsUntilItIsAskedAgain) {
    Server.LogIn();
    LoadNetworkSettings();
    Server.SetTrouble({.Status = 503});
    Server.TakePaths();
    StartAuthSequence();
    // Long enough for the retries to run out: 101 requests, then none until StartAuthSequence is
    // called again, which also restores the attempts.
    Server.Wait(400);
    EXPECT_EQ(Split(Server.TakePaths()).size(), 101u);
    EXPECT_FALSE(HaveAttempts());

    Server.SetTrouble({});
    StartAuthSequence();
    Server.Settle();
    EXPECT_TRUE(IsLoggedIn() && HaveAttempts());
}

TEST_F(Account, APingRenewsWhatTheServerHasForgotten) {
    Server.LogIn();
    const std::string user = UserId();
    Server.TakePaths();

    // After 25 hours, and again after a restart, the server refuses the ping. The client logs in
    // and reports "ok" without pinging again, which gives /ping /login twice.
    Time.Advance(25h);
    EXPECT_EQ(Check(PingRequest), "ok");
    Server.Restart();
    EXPECT_EQ(Check(PingRequest), "ok");
    EXPECT_EQ(Server.TakePaths(), "/ping /login /ping /login");
    EXPECT_EQ(UserId(), user);

    // Now the user is gone as well, so the login fails too and a new account has to follow.
    std::filesystem::remove(Server.Folder / "server.db");
    Server.Restart();
    Check(PingRequest);
    EXPECT_EQ(Server.TakePaths(), "/ping /login /uuid/create /register /login");
    EXPECT_TRUE(IsLoggedIn());
}

TEST_F(Account, TellsAnswersFromFailures) {
    struct Case {
        server::Trouble Trouble;
        const char *Ping, *Time;
        bool IsReachable;
    };
    Server.LogIn();
    // A ping needs just a code, in either case of letters, while the time also needs a usable
    // payload, which 9e99 is not. Code 500 still counts as an answered ping, but not as a
    // reachable server.
    for (const Case& c : {
             Case{{}, "ok", "ok", true},
             Case{{.Answer = R"({"CODE":0})"}, "ok", "failed", true},
             Case{{.Answer = R"({"code":0,"payload":9e99})"}, "ok", "failed", true},
             Case{{.Answer = R"({"code":500,"payload":1})"}, "ok", "failed", false},
             Case{{.Answer = "{}"}, "failed", "failed", false},
             Case{{.Answer = "null"}, "failed", "failed", false},
             Case{{.Answer = ""}, "failed", "failed", false},
             Case{{.Answer = std::string(100'000, '[')}, "failed", "failed", false},
             Case{{.Status = 404}, "failed", "failed", false},
             Case{{.HangsUp = true}, "failed", "failed", false},
         }) {
        SCOPED_TRACE(c.Trouble.Answer.value_or("no text").substr(0, 40));
        Server.SetTrouble(c.Trouble);
        EXPECT_EQ(Check(PingRequest), c.Ping);
        // Read between the two requests, so that it reflects the ping and not the time request.
        EXPECT_EQ(ServerLastReachable(), c.IsReachable);
        EXPECT_EQ(Check(ServerTimeRequest), c.Time);
    }
}

TEST_F(Account, TheServersTimeBecomesTheGames) {
    // The payload is in milliseconds: 2,000,000,000,000 becomes 2,000,000,000 seconds.
    Server.Say("/time", R"({"code":0,"payload":2000000000000})");
    Check(ServerTimeRequest);
    EXPECT_EQ(TimeUtils::CurrentUnixTimeSeconds(), 2'000'000'000);
}

TEST_F(Account, LogsInOnceWhenTheNetworkComesBack) {
    std::vector<bool> changes;
    ChangedInternetConnection().Add(&Server, [&](bool isConnected) { changes.push_back(isConnected); });
    HandleReachability(false);
    Server.LogIn();
    Server.TakePaths();

    // All five reports come before the network settles and must amount to one change, to
    // connected. Passing on each change would give true, false, true and could log in twice.
    for (const bool isReachable : {true, false, false, true, true})
        HandleReachability(isReachable);
    Server.Settle();
    EXPECT_EQ(changes, std::vector({false, true}));
    EXPECT_EQ(Server.TakePaths(), "/login");
}

TEST_F(Account, ItsOwnServerStartsWhateverHasBecomeOfTheDatabase) {
    const CaughtLog log;
    ReplaceFile(Server.Folder / "damaged.db", std::string(5000, 'x'));
    for (const char* database : {"damaged.db", "no such folder/server.db"}) {
        server::GameServer::Options options{.Database = Server.Folder / database, .HashRounds = 10};
        // Without StartsAtAnyCost a database that can't be opened stops the server. With it the
        // server must come up and take a login, after moving a damaged file aside.
        EXPECT_ANY_THROW(server::GameServer{options});
        options.StartsAtAnyCost = true;
        const server::GameServer own(options);
        NetworkSettings::UseServer(own.Address());
        // The account belongs to the previous server, so it is cleared to make a new one here.
        Preferences::RemoveAll();
        Server.LogIn();
    }
    EXPECT_TRUE(std::filesystem::exists(Server.Folder / "damaged.db.broken"));
    // One line for each of the two databases; the refused starts must not log any.
    EXPECT_EQ(log.Lines.size(), 2u);
}

TEST_F(Account, MayBeKeptInAFileThatIsElsewhere) {
    ReplaceFile(Server.Folder / "farms.db", "");
    // The link's target is relative, so it is resolved from the folder of the link and not from
    // the working directory.
    std::filesystem::create_symlink("farms.db", Server.Folder / "link.db");
    const server::GameServer own({.Database = Server.Folder / "link.db", .HashRounds = 10});
    NetworkSettings::UseServer(own.Address());
    Server.LogIn();
}

}  // namespace
}  // namespace tests
