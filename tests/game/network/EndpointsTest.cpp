#include <random>

#include "engine/core/Digest.h"
#include "engine/draw/textures/Texture.h"
#include "game/core/time/TimeUtils.h"
#include "game/network/BundleDownloads.h"
#include "game/network/NetworkSettings.h"
#include "game/network/Protocol.h"
#include "game/player/state/LeaderboardState.h"
#include "server/Database.h"
#include "tests/support/TestFarm.h"
#include "tests/support/TestServer.h"

namespace tests {
namespace {

using namespace std::chrono_literals;
using namespace NetworkEngine;

const std::map<std::string, std::string> ServerContent = {
    {"store.json", R"({"key": "till", "products": {"z": {"productId": "sack", "price": 5, "drop": {"Boost": 50}},
                                                   "a": {"productId": "cart", "enabled": true}}})"},
    {"presets.json", R"([{"id": 1, "duration": 3600, "attributes": {"type": "mail_news", "data": {"Link": "x"}}},
                         {"id": 2, "start": 4000000000}])"},
    {"exclusives.json", R"([{"id": 3, "duration": 3600, "every": 86400, "localizedStrings": {"en": {"title": "Hay"}},
                             "offers": [{"id": 30, "totalCount": 1}]}])"},
    {"incomes.json", R"([{"id": "welcome", "Type": "gift", "items": {"Coin": 9}}])"},
    {"leaderboards.json", R"([{"id": "orders", "type": "OrderBoard", "start": 1906718400, "duration": 3600,
                               "every": 86400, "intervals": [{"from": 1, "to": 3, "rewards": {"Gold": 1}}]}])"},
    {"bundles.json", R"([{"version": "1", "list": ["hen.svg"]}])"},
    {"public/hen.svg",
     R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"><rect width="8" height="8"/></svg>)"},
    {"public/broken.png", "no picture"},
};

struct Endpoints : testing::Test {
    Endpoints() { Server.LogIn(); }
    ~Endpoints() override { TimeUtils::Reset(); }

    /// What an operation gives its first callback; none where it calls the second.
    template <class T>
    std::optional<T> Get(void (*operation)(const Object*, Receiver<T>, Action)) {
        return Await<T>([&](auto completed, auto failed) { operation(&Server, completed, failed); });
    }
    template <class T, class Start>
    std::optional<T> Await(Start start) {
        std::optional<T> result;
        int calls = 0;
        start([&](const T& value) { ++calls, result = value; }, [&] { ++calls; });
        Server.Settle();
        EXPECT_EQ(calls, 1);
        return result;
    }

    std::optional<std::string> FarmOf(std::string user) {
        return Await<std::string>([&](auto done, auto failed) { AppStorageGetRequest(&Server, user, done, failed); });
    }
    void Store(std::string farm) {
        AppStoragePutRequest(farm, "1", "2", "3", "4");
        Server.Settle();
    }
    BaseResponse Send(const BaseRequest& request) {
        BaseResponse response;
        PostRequest(&Server, request, [&](const BaseResponse& answer) { response = answer; });
        Server.Settle();
        return response;
    }
    BaseResponse Link(std::string path, std::string secret, std::string token, std::string method = "theirs") {
        return Send(BaseRequest(path, {{"linkType", "facebook"},
                                       {"socialId", Digest::Sha256(secret)},
                                       {"params", {{"accessToken", token}}},
                                       {"resolveMethod", method}}));
    }

    SimulatedWallClock Time{TestFarm::StartDate};
    TestServer Server{ServerContent};
};

TEST_F(Endpoints, KeepTheFarmThroughARestartOfTheServer) {
    EXPECT_EQ(FarmOf(UserId()), "");
    const std::string farm = R"({"Name": "'); DROP TABLE buckets; -- ферма"})";
    Store(farm);
    EXPECT_EQ(Server.Sent("/storage/put")["payload"]["buckets"][3].dump(), R"({"access":4,"data":"4","id":"hard"})");

    HoldServerCopy(true);
    Store("too early");
    Server.Restart();
    Server.LogIn();
    EXPECT_EQ(FarmOf(UserId()), farm);
}

TEST_F(Endpoints, KeepForAPlayerOnlyWhatTheGameStores) {
    Store("farm");
    struct Case {
        const char* Bucket;
        size_t Letters;
        ResultCode Result;
    };
    for (const Case& c : {Case{"level", 3, ResultCode::Ok}, Case{"level", 5000, ResultCode::InvalidRequest},
                          Case{"attic", 3, ResultCode::InvalidRequest}}) {
        const Json bucket = {{"id", c.Bucket}, {"data", std::string(c.Letters, '1')}};
        const Json farm = {{"id", "save"}, {"data", "farm and " + std::string(c.Bucket)}};
        EXPECT_EQ(Send(BaseRequest("/storage/put", {{"buckets", Json::array({farm, bucket})}})).Code, c.Result);
    }
    EXPECT_EQ(FarmOf(UserId()), "farm and level");
}

TEST_F(Endpoints, KeepTheFarmThatWasSentLast) {
    const auto pack = [&](std::string farm) {
        Time.Advance(1s);
        return BaseRequest("/storage/put", {{"buckets", {{{"id", "save"}, {"data", farm}}}}});
    };
    const BaseRequest first = pack("first"), second = pack("second"), third = pack("third");
    Server.LogIn();
    const BaseRequest afterTheLogin = pack("after the login");
    for (const auto& [sent, kept] :
         {std::pair(&second, "second"), std::pair(&first, "second"), std::pair(&third, "third"),
          std::pair(&afterTheLogin, "after the login"), std::pair(&third, "after the login")}) {
        EXPECT_EQ(Send(*sent).Code, ResultCode::Ok);
        EXPECT_EQ(FarmOf(UserId()), kept);
    }
}

TEST_F(Endpoints, NeverPassAFailureOffAsNoFarm) {
    // Reading all of these names would hold the game up for minutes.
    std::string names = R"({"code":70)";
    for (int number = 0; number < 300'000; ++number)
        names += fmt::format(R"(,"{}":0)", number);
    const std::pair<std::string, std::optional<std::string>> cases[] = {
        {R"({"code":70})", ""},
        {R"({"code":0,"payload":{"buckets":[{"id":"level","data":"3"}]}})", ""},
        {R"({"code":1,"payload":{"Buckets":[{"id":"save","data":"farm"}]}})", "farm"},
        {R"({"code":500})", std::nullopt},
        {R"({"code":3})", std::nullopt},
        {R"({"code":0,"payload":"sorry"})", std::nullopt},
        {R"({"code":0,"payload":{"buckets":[{"id":"save","data":{}}]}})", std::nullopt},
        {"{}", std::nullopt},
        {names + "}", std::nullopt},
    };
    for (const auto& [answer, farm] : cases) {
        Server.Say("/storage/get", answer);
        EXPECT_EQ(FarmOf(UserId()), farm) << answer.substr(0, 99);
    }
}

TEST_F(Endpoints, RefuseWhoCannotProveWhoTheyAre) {
    const std::string victim = UserId();
    Server.LogInOn("thief");
    const auto asVictim = [&](std::string path, Json payload) {
        BaseRequest request(path, payload);
        request.Body["userId"] = victim;
        return Send(request).Code;
    };
    EXPECT_EQ(asVictim("/storage/put", {{"buckets", Json::array()}}), ResultCode::AuthenticationFailed);
    EXPECT_EQ(asVictim("/login", {{"pass", "guess"}}), ResultCode::LoginFailed);
    EXPECT_EQ(asVictim("/register", {{"pass", "mine"}}), ResultCode::UserAlreadyRegistered);
    EXPECT_EQ(asVictim("/login", {{"pass", 7}}), ResultCode::InvalidRequest);
}

TEST_F(Endpoints, TakeASeenSignatureForAMinuteOnly) {
    const auto answerTo = [&](const BaseRequest& request) { return Send(request).Code; };
    const BaseRequest seen("/ping");
    for (const auto& [wait, result] :
         {std::pair(50s, ResultCode::Ok), std::pair(20s, ResultCode::AuthenticationFailed)}) {
        Time.Advance(wait);
        EXPECT_EQ(answerTo(BaseRequest("/ping")), ResultCode::Ok);
        EXPECT_EQ(answerTo(seen), result);
    }

    const BaseRequest fromBeforeTheLogin("/ping");
    Server.LogIn();
    EXPECT_EQ(answerTo(fromBeforeTheLogin), ResultCode::Ok);
    Time.Advance(61s);
    EXPECT_EQ(answerTo(fromBeforeTheLogin), ResultCode::AuthenticationFailed);
}

TEST_F(Endpoints, ShareAFarmOnlyWithWhoKnowsItsLogin) {
    const std::string first = UserId();
    Store("first farm");
    const std::string storage =
        Send(BaseRequest("/storage/digest", {{"bucketIds", {"level"}}})).Payload[0]["storageId"];
    const auto byId = [&](auto done, auto failed) { AppStorageGetByIdRequest(&Server, storage, done, failed); };
    EXPECT_TRUE(Link("/link/commit", "secret", "secret").IsOk());
    for (const char* file : {"server.db", "server.db-wal"})
        EXPECT_EQ(Files::ReadFromDisk(Server.Folder / file).find(Digest::Sha256("secret")), std::string::npos);

    Server.LogInOn("second");
    Store("second farm");
    EXPECT_EQ(Link("/link/check", "guess", "").Payload["ownerId"], "");
    EXPECT_EQ(FarmOf(first), std::nullopt);
    EXPECT_EQ(Await<std::string>(byId), std::nullopt);

    EXPECT_EQ(Link("/link/check", "secret", "").Payload["ownerId"], first);
    EXPECT_EQ(FarmOf(first), "first farm");
    EXPECT_EQ(Await<std::string>(byId), "first farm");
    EXPECT_EQ(Link("/link/commit", "secret", "guess").Code, ResultCode::InvalidLinkCommit);
    EXPECT_EQ(FarmOf(UserId()), "second farm");
    EXPECT_TRUE(Link("/link/commit", "own secret", "own secret").IsOk());

    const BaseRequest overtaken("/storage/put", {{"buckets", {{{"id", "save"}, {"data", "second farm"}}}}});
    Time.Advance(1s);
    EXPECT_TRUE(Link("/link/commit", "secret", "secret").IsOk());
    EXPECT_TRUE(Send(overtaken).IsOk());
    EXPECT_EQ(FarmOf(UserId()), "first farm");
    EXPECT_EQ(Link("/link/check", "own secret", "").Payload["ownerId"], "");  // its farm was given up for another's
    Store("one farm");
    Server.LogInOn("");
    EXPECT_EQ(FarmOf(first), "one farm");

    Server.LogInOn("third");
    EXPECT_TRUE(Link("/link/commit", "old secret", "old secret").IsOk());
    EXPECT_TRUE(Link("/link/commit", "secret", "secret", "mine").IsOk());
    EXPECT_EQ(Link("/link/check", "old secret", "").Payload["ownerId"], UserId());  // its farm has moved along
}

TEST_F(Endpoints, LetNoDeviceReplaceAFarmThatItHasNotRead) {
    const auto act = [&](const std::string& what) -> std::string {
        if (what == "stores") {
            const Json farm = {{"id", "save"}, {"data", "farm"}};
            const ResultCode code = Send(BaseRequest("/storage/put", {{"buckets", Json::array({farm})}})).Code;
            return code == ResultCode::StorageNotRead ? "refused" : code == ResultCode::Ok ? "stored" : "failed";
        }
        if (what == "reads") {
            FarmOf(UserId());
            return !IsOthersFarm() ? "untold" : *IsOthersFarm() ? "another's" : "its own";
        }
        return Link("/link/commit", "secret", "secret", what).IsOk() ? "linked" : "failed";
    };
    struct Case {
        const char *Device, *Act, *Result;
    };
    for (const Case& c : {
             Case{"", "stores", "stored"},
             Case{"", "mine", "linked"},
             // The question stays open until the player has chosen.
             Case{"second", "mine", "linked"},
             Case{"second", "reads", "another's"},
             Case{"second", "reads", "another's"},
             Case{"", "stores", "stored"},
             Case{"second", "stores", "refused"},
             Case{"second", "reads", "another's"},
             Case{"second", "theirs", "linked"},
             Case{"second", "reads", "its own"},
             // Both go on with it, and whoever comes second has to choose.
             Case{"", "stores", "stored"},
             Case{"second", "theirs", "linked"},
             Case{"second", "stores", "refused"},
             Case{"second", "mine", "linked"},
             Case{"second", "stores", "stored"},
             Case{"", "stores", "refused"},
             // Earlier games read it at their start, and may store then.
             Case{"", "reads", "another's"},
             Case{"", "stores", "stored"},
             Case{"", "reads", "its own"},
         }) {
        SCOPED_TRACE(testing::Message() << c.Device << " " << c.Act);
        Server.Restart();
        Server.LogInOn(c.Device);
        EXPECT_EQ(act(c.Act), c.Result);
    }

    // What was sent before the first look comes too late, whether the device has logged in anew or not.
    for (const bool hasLoggedInAnew : {false, true}) {
        server::Database::Open(Server.Folder / "server.db").Run("UPDATE OR REPLACE farm_readers SET user = 'another'");
        const BaseRequest late("/storage/put", {{"buckets", {{{"id", "save"}, {"data", "late farm"}}}}});
        Time.Advance(1s);
        if (hasLoggedInAnew)
            Server.LogInOn("");
        EXPECT_EQ(act("reads"), "another's");
        Send(late);
        EXPECT_EQ(FarmOf(UserId()), "farm");
    }

    // A server that has taken no notes yet lets both go on.
    server::Database::Open(Server.Folder / "server.db").Run("DELETE FROM farm_readers");
    EXPECT_EQ(act("reads"), "untold");
    Server.LogInOn("second");
    EXPECT_EQ(act("stores"), "stored");
}

TEST_F(Endpoints, ListWhatRunsNow) {
    Time.Advance(10min);
    const auto presets = Get(GetPresets).value();
    ASSERT_EQ(presets.size(), 1u);
    EXPECT_EQ(presets[0].sinceStartedMillis / 1000, 600);
    EXPECT_EQ(presets[0].attributes.at("data"), R"({"Link":"x"})");
    EXPECT_EQ(Get(GetIncomes).value().at(0).items.at("Coin"), 9);

    SendIncomeReceived(&Server, {"welcome"}, {}, {});
    BuyOfferRequest(30);
    Server.Settle();
    EXPECT_TRUE(Get(GetIncomes).value().empty());
    EXPECT_EQ(Send(BaseRequest("/offer/buy", {{"offerId", 30}})).Code, ResultCode::OfferOutOfStock);
    const ExclusiveInfo exclusive = Get(GetPlayerSettings).value().exclusives.at(0);
    EXPECT_EQ(exclusive.offers.at(0).useCount, 1);
    EXPECT_EQ(exclusive.localizedStrings.at("title"), "Hay");

    Time.Advance(1h);
    EXPECT_TRUE(Get(GetPresets).value().empty());
    EXPECT_TRUE(Get(GetExclusivesListRequest).value().empty());
    EXPECT_EQ(Get(GetPlayerLeaderboards).value().at(0).status, "finished");
    Time.Advance(23h);
    Server.LogIn();
    EXPECT_EQ(Get(GetExclusivesListRequest).value().size(), 1u);
    EXPECT_EQ(Get(GetPlayerLeaderboards).value().at(0).id, "orders_num1");
}

TEST_F(Endpoints, CountEachSignedPaymentOnce) {
    const auto products = Get(GetPaymentsListRequest).value();
    EXPECT_EQ(products.at(0).drop.at("Boost"), 50);
    EXPECT_TRUE(products.at(1).enabled);

    struct Case {
        const char *Product, *Key;
        ResultCode Result;
        std::string Order = "1";
        int OtherNames = 0;
    };
    for (const Case& c :
         {Case{"sack", "forged", ResultCode::InvalidPayment}, Case{"moon", "till", ResultCode::InvalidPayment},
          Case{"sack", "till", ResultCode::InvalidPayment, std::string(5000, '1')},
          Case{"sack", "till", ResultCode::InvalidRequest, "1", 300}, Case{"sack", "till", ResultCode::Ok},
          Case{"sack", "till", ResultCode::PaymentAlreadyVerified}}) {
        Json purchase = {{"orderId", c.Order}, {"productId", c.Product}};
        for (int name = 0; name < c.OtherNames; ++name)
            purchase[std::to_string(name)] = 0;
        const std::string data = purchase.dump();
        ResultCode result = ResultCode::None;
        VerifyPaymentRequest(
            &Server, "Bank", c.Product, data, Digest::Signature(c.Key, data), [&](auto&) { result = ResultCode::Ok; },
            [&](ResultCode code) { result = code; });
        Server.Settle();
        EXPECT_EQ(result, c.Result) << c.Product << " " << c.Key;
    }
    EXPECT_TRUE(Server.Sent("/android-payment/verify")["payload"].at("productId").is_null());
    EXPECT_EQ(Get(GetPlayerProfile).value().paidTotal, 5);
}

TEST_F(Endpoints, RankPointsOnceHoweverOftenTheyAreSent) {
    const std::string board = Get(GetPlayerLeaderboards).value().at(0).id;
    const auto submit = [&](std::vector<OstrevanLeaderboardScoreDiff> diffs) {
        bool isTaken = false;
        SendPlayerLeaderboardScores(&Server, diffs, [&] { isTaken = true; }, {});
        Server.Settle();
        return isTaken;
    };
    EXPECT_TRUE(submit({{"Brook", board, 5, "0"}, {"Brook", board, 2, "5"}}));
    EXPECT_TRUE(submit({{"Brook", board, 2, "5"}}));
    EXPECT_FALSE(submit({{"Brook", board, 1, "7"}, {"Brook", board, 9, "900"}}));
    const std::string firstUser = UserId();
    Server.LogInOn("rival");
    Send(BaseRequest("/report/state", {{"coins", 0}, {"crystals", 0}, {"level", INT64_MAX}}));
    EXPECT_TRUE(submit({{std::string(5000, 'H'), board, 8, "0"}}));

    const auto top = Await<std::vector<OstrevanScoreInfo>>(
        [&](auto done, auto failed) { GetLeaderboardParticipants(&Server, board, done, failed); });
    ASSERT_EQ(top.value().size(), 2u);
    EXPECT_EQ(std::tuple((*top)[0].name, (*top)[0].userId, (*top)[1].score),
              std::tuple(std::string(40, 'H'), UserId(), 7));
    EXPECT_NE((*top)[1].userId, firstUser);  // it would do to guess the password
}

TEST_F(Endpoints, CountWhatAFarmScoresOnAnyDevice) {
    const auto join = [&](std::string farm) { EXPECT_TRUE(Link("/link/commit", "secret", "secret", farm).IsOk()); };
    join("mine");
    Server.LogInOn("second");
    join("theirs");
    // An earlier server has let each device score by itself.
    server::Database::Open(Server.Folder / "server.db")
        .Run("CREATE TABLE scores AS SELECT 'orders_num0' board, id user, 'Brook' name, 20 score FROM users");
    Server.Restart();

    struct Case {
        const char *Device, *Joins;
        int Before, Points;
        std::vector<int> Board;
    };
    for (const Case& c :
         {Case{"second", "", 40, 10, {50}}, Case{"third", "", 0, 60, {60, 50}}, Case{"third", "mine", 60, 5, {65}},
          Case{"fourth", "", 0, 70, {70, 65}}, Case{"fourth", "theirs", 65, 1, {66}}, Case{"", "", 66, 4, {70}}}) {
        SCOPED_TRACE(testing::Message() << c.Device << " " << c.Joins);
        Server.LogInOn(c.Device);
        if (*c.Joins)
            join(c.Joins);
        SendPlayerLeaderboardScores(&Server, {{"Brook", "orders_num0", c.Points, std::to_string(c.Before)}}, {}, {});
        Server.Settle();
        const auto top = Await<std::vector<OstrevanScoreInfo>>(
            [&](auto done, auto failed) { GetLeaderboardParticipants(&Server, "orders_num0", done, failed); });
        std::vector<int> board;
        std::ranges::transform(top.value(), std::back_inserter(board), &OstrevanScoreInfo::score);
        EXPECT_EQ(board, c.Board);
    }
}

TEST_F(Endpoints, PayAPlaceOnceItsBoardIsOverHoweverLateThePlayerComes) {
    const auto prizes = [&] {
        std::vector<IncomeInfo> incomes = Get(GetIncomes).value();
        std::erase_if(incomes, [](const IncomeInfo& income) { return income.Type != "leaderboard"; });
        return incomes;
    };
    SendPlayerLeaderboardScores(&Server, {{"Brook", "orders_num0", 5, "0"}}, {}, {});
    Server.Settle();
    EXPECT_TRUE(prizes().empty());

    Time.Advance(72h);
    Server.LogIn();
    ASSERT_EQ(prizes().size(), 1u);
    EXPECT_EQ(prizes().at(0).items.begin()->first, "Gold");
    SendIncomeReceived(&Server, {"orders_num0"}, {}, {});
    Server.Settle();
    EXPECT_TRUE(prizes().empty());

    // Nor is it paid to another farm that takes the place of the winner's.
    for (const char* device : {"", "second"}) {
        Server.LogInOn(device);
        EXPECT_TRUE(Link("/link/commit", "secret", "secret", "mine").IsOk());
    }
    EXPECT_TRUE(prizes().empty());
}

TEST_F(Endpoints, FetchAPictureOnceForAllWhoWait) {
    std::vector<Asset<Texture>> pictures;
    const auto get = [&](const char* path, int times) {
        Server.TakePaths();
        while (times-- > 0)
            GetTexture(&Server, path, [&](Asset<Texture> picture) { pictures.push_back(picture); });
        Server.Settle();
        return Server.TakePaths();
    };
    EXPECT_EQ(get("hen.svg", 2), "/hen.svg");
    EXPECT_EQ(get("hen.svg", 1), "");
    EXPECT_THAT(pictures,
                testing::AllOf(testing::SizeIs(3), testing::Each(pictures[0]), testing::Each(testing::NotNull())));
    ReleaseCachedTexture("hen.svg");
    EXPECT_EQ(get("hen.svg", 1), "/hen.svg");

    for (const char* path : {"broken.png", "broken.png", "missing.png"}) {
        EXPECT_NE(get(path, 1), "");
        EXPECT_EQ(pictures.back(), nullptr);
    }
    Web::Get(&Server, GetTextureUrl("%2e%2e/store.json"), [](auto& answer) { EXPECT_EQ(answer.Status, 404); });
    Server.Settle();
}

/// Cuts a JSON text, flips a byte of it, or puts something else in the place of one of its values.
std::string Damage(std::string text, std::mt19937& random) {
    static const Json strangers = Json::parse(R"([null, true, -1, 0.5, 1e300, 18446744073709551615,
        -9223372036854775808, "", "\u0000../", [], [[null]], {}, {"id": {}}])");
    const auto below = [&](size_t count) { return random() % count; };
    if (const size_t kind = below(4); kind == 0) {
        text.resize(below(text.size()));
    } else if (kind == 1) {
        text[below(text.size())] ^= static_cast<char>(1 << below(8));
    } else {
        Json whole = Json::parse(text);
        Json* part = &whole;
        while (part->is_structured() && !part->empty() && below(6) > 0)
            part = &*std::next(part->begin(), static_cast<long>(below(part->size())));
        *part = strangers[below(strangers.size())];
        text = whole.dump();
    }
    return text;
}

/// The parameter numbers the runs, which share the work.
struct DamagedTalk : Endpoints, testing::WithParamInterface<int> {
    const int Rounds = std::getenv("HOLLOWBECK_LONG_TESTS") ? 4000 : 20;
    const int FirstRound = GetParam() * Rounds;
};
INSTANTIATE_TEST_SUITE_P(Endurance, DamagedTalk, testing::Range(0, 2));

TEST_P(DamagedTalk, AnswersEndInExactlyOneCallback) {
    struct Listener : IAssetBundleLoaderListener {
        void AssetBundleCheckCompleted() override { ++Calls; }
        void AssetBundleDownloadCompleted() override {}
        void AssetBundleVersionMismatch() override { ++Calls; }
        int Calls = 0;
    };
    const CaughtLog missingBundles;
    Store("farm");
    SendPlayerLeaderboardScores(&Server, {{"Brook", "orders_num0", 5, "0"}}, {}, {});
    const auto damageAnswers = [&](int round) {
        const auto damage = [round](std::string truth) {
            std::mt19937 random(round * 7919 + truth.size());
            return Damage(truth, random);
        };
        Server.SetTrouble({.Lie = damage});
    };

    for (int round = FirstRound; round < FirstRound + Rounds; ++round) {
        SCOPED_TRACE(round);
        Listener listener;
        const auto count = [&](auto&&...) { ++listener.Calls; };
        if (round % 10 == 0) {  // not each time, because logins wait for the disk
            damageAnswers(round);
            LoadNetworkSettings();
            StartAuthSequence();
            Server.Settle();
            Server.SetTrouble({});
            Server.LogIn();
        }

        damageAnswers(round);
        AssetBundleLoader::SetBundleListener(&Server, &listener);
        AssetBundleLoader::CheckBundles("1");
        PingRequest(&Server, count, count);
        ServerTimeRequest(&Server, count, count);
        AppStorageGetRequest(&Server, UserId(), count, count);
        GetPlayerProfile(&Server, count, count);
        GetPlayerSettings(&Server, count, count);
        GetPresets(&Server, count, count);
        GetPaymentsListRequest(&Server, count, count);
        VerifyPaymentRequest(&Server, "Bank", "sack", "{}", "", count, count);
        GetExclusivesListRequest(&Server, count, count);
        GetIncomes(&Server, count, count);
        GetPlayerLeaderboards(&Server, count, count);
        GetLeaderboardParticipants(&Server, "orders_num0", count, count);
        Server.Settle();
        ASSERT_EQ(listener.Calls + AssetBundleLoader::IsDataCorrupted(), 13);
        Server.TakePaths();
    }
}

TEST_P(DamagedTalk, RequestsAreAnsweredAndHarmNobodyElse) {
    Store("farm");
    Server.LogInOn("vandal");
    Store("other farm");
    FarmOf(UserId());
    Link("/link/commit", "secret", "secret");
    BuyOfferRequest(30);
    AppLogRequest("line", false);
    SendIncomeReceived(&Server, {"welcome"}, {}, {});
    SendPlayerLeaderboardScores(&Server, {{"Brook", "orders_num0", 5, "0"}}, {}, {});
    Server.Settle();

    std::vector<std::pair<std::string, std::string>> requests;
    for (const char* path : {"/login", "/storage/put", "/storage/get", "/link/commit", "/offer/buy", "/log",
                             "/income/accept", "/leaderboard/submit"})
        requests.emplace_back(NetworkSettings::NetworkAppServerHost() + path, Server.Sent(path).dump());
    std::mt19937 random(GetParam());
    for (int round = 0; round < Rounds; ++round) {
        for (const auto& [address, body] : requests) {
            Web::PostJson(&Server, address, Damage(body, random), [](const Web::Response& answer) {
                EXPECT_NE(Json::parse(answer.Body).at("code"), ResultCode::ServerError);
            });
        }
        Web::WaitUntilIdle();
        RunFrames();
    }
    Server.LogInOn("");
    EXPECT_EQ(FarmOf(UserId()), "farm");
}

}  // namespace
}  // namespace tests
