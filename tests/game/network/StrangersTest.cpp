// What reaches the server from clients that are not the game.

#include <future>
#include <list>

#include "game/network/NetworkEngine.h"
#include "game/network/NetworkSettings.h"
#include "tests/support/Line.h"
#include "tests/support/TestServer.h"

namespace tests {
namespace {

int ServerPort() {
    const std::string& host = NetworkSettings::NetworkAppServerHost();
    return std::stoi(host.substr(host.rfind(':') + 1));
}

std::string AnswerTo(std::string_view bytes, in_addr_t from = INADDR_LOOPBACK) {
    Line line(ServerPort(), from);
    line.Send(bytes);
    return line.Answer();
}

std::string StatusOf(std::string_view answer) {
    return std::string(answer.substr(0, answer.find(' ') + 4));
}

TEST(Strangers, AreRefusedBeforeABodyThatCouldTakeAllMemoryIsRead) {
    const TestServer server;
    const std::pair<const char*, const char*> cases[] = {
        {"Content-Length: 2\r\n\r\n{}", "HTTP/1.1 200"},
        {"Content-Length: 2\r\nContent-Encoding: gzip\r\n\r\n", "HTTP/1.1 415"},
        {"Transfer-Encoding: chunked\r\n\r\n", "HTTP/1.1 411"},
        {"Content-Length: 2\r\nTransfer-Encoding: chunked\r\n\r\n", "HTTP/1.1 400"},
        {"\r\n", "HTTP/1.1 411"},
        {"Content-Length: 5000000\r\n\r\n", "HTTP/1.1 413"},
        {"Content-Length: -1\r\n\r\n", "HTTP/1.1 400"},
    };
    for (const auto& [rest, status] : cases)
        EXPECT_EQ(StatusOf(AnswerTo(fmt::format("POST /time/current HTTP/1.1\r\n{}", rest))), status) << rest;
}

TEST(Strangers, KeepNobodyWaitingByDawdling) {
    const TestServer server;
    std::list<Line> dawdlers;
    for (int count = 0; count < 100; ++count)
        dawdlers.emplace_back(ServerPort()).Send(Post("/time/current", "{}").substr(0, count % 2 ? 20 : 50));
    EXPECT_EQ(StatusOf(AnswerTo(Post("/time/current", "{}"))), "HTTP/1.1 200");
}

TEST(Strangers, GiveWayWhenTogetherTheyTakeTooMuch) {
    const TestServer server;
    std::string allButTheLastByte = Post("/ping", std::string(4'000'000, ' '));
    allButTheLastByte.pop_back();
    std::list<Line> greedy;
    for (int count = 0; count < 12; ++count)
        greedy.emplace_back(ServerPort()).Send(allButTheLastByte);
    const auto isAnswered = [](Line& line) {
        line.Send(" ");
        return StatusOf(line.Answer()) == "HTTP/1.1 200";
    };
    EXPECT_EQ(std::ranges::count_if(greedy, isAnswered), 8);
}

TEST(Strangers, LeaveRoomForPlayersWhenTheyLogInByTheHundred) {
    TestServer server;
    server.SetTrouble({.Path = "/login", .Delay = 1h});
    std::list<Line> crowd;
    for (int count = 0; count < 600; ++count)
        crowd.emplace_back(ServerPort()).Send(Post("/login", "{}"));
    EXPECT_EQ(StatusOf(AnswerTo(Post("/time/current", "{}"))), "HTTP/1.1 200");
}

TEST(Strangers, AreRefusedWhenTheyNameMoreValuesThanAnyGame) {
    const TestServer server;
    std::string members = "{\"0\":0";
    for (int number = 1; number < 300'000; ++number)
        members += fmt::format(",\"{}\":0", number);
    EXPECT_THAT(AnswerTo(Post("/ping", members + "}")), testing::HasSubstr("\"code\":2"));
}

TEST(Strangers, AreSlowedDownWhenTheyGuessAPasswordAndKeepNoPlayerOut) {
    SimulatedWallClock time(std::chrono::sys_days(std::chrono::year(2030) / 7 / 1));
    const TestServer server;
    TestServer::LogIn();
    const std::string login = fmt::format(R"({{"userId":"{}","payload":{{"pass":"?"}}}})", NetworkEngine::UserId());
    const auto guess = [&] {
        constexpr in_addr_t Elsewhere = INADDR_LOOPBACK + 1;
        const std::string answer = AnswerTo(Post("/login", login), Elsewhere);
        return answer.substr(answer.find("code") + 6, 1);
    };

    std::string codes;
    for (int round = 0; round < 10; ++round)
        codes += guess();
    EXPECT_EQ(codes, "5555511111");
    TestServer::LogIn();
    EXPECT_EQ(guess(), "1");
    time.Advance(1s);
    EXPECT_EQ(guess() + guess(), "51");
}

TEST(Strangers, WhoGuessBehindTheSameProxyKeepNoPlayerOut) {
    TestServer server;
    TestServer::LogIn();
    server.Restart();
    const std::string login = fmt::format(R"({{"userId":"{}","payload":{{"pass":"?"}}}})", NetworkEngine::UserId());
    const auto guess = [&](std::string_view names) {
        std::string request = Post("/login", login);
        request.insert(request.find("Content-Length"), fmt::format("X-Forwarded-For: {}\r\n", names));
        const std::string answer = AnswerTo(request);
        return answer.substr(answer.find("code") + 6, 1);
    };
    std::string codes;
    for (int round = 0; round < 6; ++round)
        codes += guess(fmt::format("10.0.0.{}, 203.0.113.5", round));
    EXPECT_EQ(codes, "555551");
    TestServer::LogIn();
}

TEST(Server, SendsALongAnswerToItsEndBeforeItGoes) {
    const std::string picture(20 << 20, 'h');
    TestServer server({{"public/hen.svg", picture}});
    Line caller(ServerPort());
    caller.Send("GET /hen.svg HTTP/1.1\r\n\r\n");
    EXPECT_EQ(StatusOf(AnswerTo(Post("/time/current", "{}"))), "HTTP/1.1 200");
    auto answer = std::async(std::launch::async, [&] { return caller.Answer().size(); });
    server.Restart();
    EXPECT_GT(answer.get(), picture.size());
}

TEST(Strangers, GetAFileAsAWholeOrNotAtAll) {
    const TestServer server({{"public/hen.svg", std::string(2000, 'h')}});
    const auto get = [](const std::string& headers) {
        return AnswerTo(fmt::format("GET /hen.svg HTTP/1.1\r\n{}\r\n", headers));
    };
    EXPECT_THAT(get(""), testing::AllOf(testing::StartsWith("HTTP/1.1 200"), testing::EndsWith("hhh")));
    for (const char* range : {"0-", "-1", "0-0"}) {
        std::string ranges = range;
        while (ranges.size() < 7000)
            ranges += fmt::format(",{}", range);
        for (const std::string& asked : {std::string(range), ranges})
            EXPECT_LT(get(fmt::format("Range: bytes={}\r\n", asked)).size(), 200u) << asked.substr(0, 20);
    }
}

}  // namespace
}  // namespace tests
