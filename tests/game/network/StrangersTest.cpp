// What reaches the server from clients that are not the game.

#include <future>
#include <list>
#include <ranges>
#include <semaphore>

#include "game/network/NetworkEngine.h"
#include "game/network/NetworkSettings.h"
#include "server/HttpServer.h"
#include "tests/support/Line.h"
#include "tests/support/TestServer.h"

namespace tests {

using namespace game;
using namespace std::chrono_literals;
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

/// By its end the server has read all that was sent before.
void AwaitReading() {
    for (int turn = 0; turn < 100; ++turn)
        AnswerTo(Post("/time/current", "{}"));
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
        {"Content-Length: 600000\r\n\r\n", "HTTP/1.1 413"},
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
    std::string allButTheLastByte = Post("/ping", std::string(500'000, ' '));
    allButTheLastByte.pop_back();
    std::list<Line> greedy;
    for (int count = 0; count < 80; ++count)
        greedy.emplace_back(ServerPort()).Send(allButTheLastByte);
    AwaitReading();
    const auto isAnswered = [](Line& line) {
        line.Send(" ");
        return StatusOf(line.Answer()) == "HTTP/1.1 200";
    };
    EXPECT_EQ(std::ranges::count_if(greedy, isAnswered), 67);
}

TEST(Strangers, AreForgottenWhenTheirLastByteIsTheOneTooMany) {
    const TestServer server;
    constexpr int Room = 32 << 20, Others = 65, OfOthers = 508'200;
    std::list<Line> greedy;
    for (int number = 0; number <= Others; ++number) {
        const int bytes = number < Others ? OfOthers : Room - Others * OfOthers;
        std::string request = Post("/ping", std::string(bytes + 1, ' '));
        request.pop_back();
        greedy.emplace_back(ServerPort()).Send(request);
    }
    AwaitReading();
    greedy.back().Send(" ");
    EXPECT_EQ(greedy.back().Answer(), "");
    // The server waits at its end for all whom it still has to answer.
}

TEST(Strangers, GiveWayToAHouseholdWhereverEachOfThemIs) {
    TestServer server;
    server.SetTrouble({.Path = "/login", .Delay = 1h});
    std::list<Line> household, strangers;
    while (household.size() < 19)  // more than are served at a time
        household.emplace_back(ServerPort()).Send(Post("/login", "{}"));
    for (in_addr_t stranger = 1; stranger <= 600; ++stranger)
        strangers.emplace_back(ServerPort(), INADDR_LOOPBACK + stranger).Send("POST");
    AwaitReading();
    server.SetTrouble({});
    for (Line& player : household)
        EXPECT_EQ(StatusOf(player.Answer()), "HTTP/1.1 200");
}

TEST(Strangers, GiveWayToASlowPlayerWhereMoreOfThemShareAnAddress) {
    const TestServer server;
    std::string request = Post("/time/current", "{}");
    request.pop_back();
    Line player(ServerPort());
    player.Send(request);
    std::list<Line> strangers;
    for (in_addr_t stranger = 0; stranger < 600; ++stranger)
        strangers.emplace_back(ServerPort(), INADDR_LOOPBACK + 1 + stranger % 30).Send("POST");
    AwaitReading();
    player.Send("}");
    EXPECT_EQ(StatusOf(player.Answer()), "HTTP/1.1 200");
}

TEST(Strangers, GiveWayAlsoWhereEachOfTheirHouseholdsTakesLittle) {
    const TestServer server;
    std::list<Line> lines;
    const auto begin = [&](const std::string& sender) {
        std::string request = Post("/time/current", "{}");
        request.insert(request.find("Content-Length"), fmt::format("X-Forwarded-For: {}\r\n", sender));
        request.pop_back();
        lines.emplace_back(ServerPort()).Send(request);
    };
    begin("192.0.2.7");
    begin("192.0.2.7");
    for (int household = 0; household < 600; ++household)
        begin(fmt::format("2001:db8:0:{:x}::1", household));
    AwaitReading();
    for (Line& player : lines | std::views::take(2)) {
        player.Send("}");
        EXPECT_EQ(StatusOf(player.Answer()), "HTTP/1.1 200");
    }
}

TEST(Strangers, LeaveRoomForPlayersWhenTheyLogInByTheHundred) {
    TestServer server;
    server.SetTrouble({.Path = "/login", .Delay = 1h});
    std::list<Line> crowd;
    for (int count = 0; count < 600; ++count)
        crowd.emplace_back(ServerPort()).Send(Post("/login", "{}"));
    EXPECT_EQ(StatusOf(AnswerTo(Post("/time/current", "{}"))), "HTTP/1.1 200");
}

TEST(Strangers, WaitForEachOtherAndNoPlayerForThem) {
    struct Case {
        const char *Strangers, *Player;
    };
    for (const Case& c : {Case{"192.0.2.7", "192.0.2.8"}, Case{"2001:db8::{}", "2001:db8:0:1::1"},
                          Case{"::ffff:192.0.2.7", "::ffff:192.0.2.8"}}) {
        SCOPED_TRACE(c.Strangers);
        std::counting_semaphore answers(0);
        std::atomic<bool> isPlayerInLine = false, isPlayerServed = false;
        const auto answer = [&](const server::HttpRequest& request) {
            answers.acquire();
            isPlayerServed = isPlayerServed || request.Body == "player";
            return server::HttpReply();
        };
        const auto takesLong = [&](const server::HttpRequest& request) {
            isPlayerInLine = isPlayerInLine || request.Body == "player";
            return true;
        };
        const server::HttpServer server({.Interface = "127.0.0.1", .Answer = answer, .TakesLong = takesLong});
        std::list<Line> lines;
        const auto ask = [&](const std::string& sender, std::string_view body) {
            std::string request = Post("/", body);
            request.insert(request.find("Content-Length"), fmt::format("X-Forwarded-For: {}\r\n", sender));
            lines.emplace_back(server.Place().port()).Send(request);
        };
        for (int stranger = 1; stranger <= 600; ++stranger)
            ask(fmt::format(fmt::runtime(c.Strangers), stranger), "stranger");
        ask(c.Player, "player");

        const auto start = std::chrono::steady_clock::now();
        while (!isPlayerInLine && std::chrono::steady_clock::now() < start + 10s)
            std::this_thread::sleep_for(1ms);
        int answered = 0;
        for (; !isPlayerServed && answered < 300; ++answered) {
            answers.release();
            std::this_thread::sleep_for(5ms);
        }
        EXPECT_LT(answered, 80);
        answers.release(1000);
        EXPECT_EQ(StatusOf(lines.back().Answer()), "HTTP/1.1 200");
    }
}

TEST(Strangers, WhoAskWithoutAPauseKeepNobodyOfAHouseholdWaiting) {
    const auto answer = [](const server::HttpRequest&) {
        std::this_thread::sleep_for(5ms);
        return server::HttpReply();
    };
    const server::HttpServer server(
        {.Interface = "127.0.0.1", .Answer = answer, .TakesLong = [](const auto&) { return true; }});
    std::list<std::jthread> strangers;
    for (in_addr_t stranger = 1; stranger <= 60; ++stranger) {
        strangers.emplace_back([&server, stranger](std::stop_token stop) {
            while (!stop.stop_requested()) {
                Line line(server.Place().port(), INADDR_LOOPBACK + stranger);
                line.Send(Post("/", "{}"));
                line.Answer();
            }
        });
    }
    std::this_thread::sleep_for(100ms);
    std::list<Line> household;
    while (household.size() < 4)
        household.emplace_back(server.Place().port()).Send(Post("/", "{}"));
    for (Line& line : household)
        EXPECT_EQ(StatusOf(line.Answer()), "HTTP/1.1 200");
}

TEST(Strangers, AreRefusedWhenTheyNameMoreValuesThanAnyGame) {
    const TestServer server;
    for (const int count : {300, 40'000}) {
        std::string members = "{\"0\":0";
        for (int number = 1; number < count; ++number)
            members += fmt::format(",\"{}\":0", number);
        EXPECT_THAT(AnswerTo(Post("/ping", members + "}")), testing::HasSubstr("\"code\":2")) << count;
    }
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
