// What reaches the server from clients that are not the game.

#include <list>

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "game/network/NetworkEngine.h"
#include "game/network/NetworkSettings.h"
#include "tests/support/TestServer.h"

namespace tests {
namespace {

/// A connection to the server from one of this machine's own addresses.
class Line {
public:
    explicit Line(std::string_view firstBytes, in_addr_t from = INADDR_LOOPBACK) {
        const std::string& host = NetworkSettings::NetworkAppServerHost();
        const timeval patience{.tv_sec = 2};
        setsockopt(_socket, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
        EXPECT_EQ(Call(bind, from, 0), 0);
        EXPECT_EQ(Call(connect, INADDR_LOOPBACK, std::stoi(host.substr(host.rfind(':') + 1))), 0);
        Send(firstBytes);
    }
    Line(const Line&) = delete;
    ~Line() { close(_socket); }

    void Send(std::string_view bytes) { send(_socket, bytes.data(), bytes.size(), MSG_NOSIGNAL); }
    /// All that the server answers; empty where it still waits for more after two seconds.
    std::string Answer() {
        std::string answer;
        char part[4096];
        for (ssize_t size; (size = recv(_socket, part, sizeof part, 0)) > 0;)
            answer.append(part, static_cast<size_t>(size));
        return answer;
    }

private:
    int Call(int (*function)(int, const sockaddr*, socklen_t), in_addr_t host, int port) const {
        const sockaddr_in address{
            .sin_family = AF_INET, .sin_port = htons(static_cast<uint16_t>(port)), .sin_addr = {htonl(host)}};
        return function(_socket, reinterpret_cast<const sockaddr*>(&address), sizeof address);
    }

    const int _socket = socket(AF_INET, SOCK_STREAM, 0);
};

std::string AnswerTo(std::string_view bytes) {
    return Line(bytes).Answer();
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
        dawdlers.emplace_back(count % 2 ? "POST /time/cur"
                                        : "POST /time/current HTTP/1.1\r\nContent-Length: 9\r\n\r\n{");
    EXPECT_EQ(StatusOf(AnswerTo("POST /time/current HTTP/1.1\r\nContent-Length: 2\r\n\r\n{}")), "HTTP/1.1 200");
}

TEST(Strangers, GiveWayWhenTogetherTheyTakeTooMuch) {
    const TestServer server;
    const std::string allButTheLastByte =
        "POST /ping HTTP/1.1\r\nContent-Length: 4000000\r\n\r\n" + std::string(3'999'999, ' ');
    std::list<Line> greedy;
    for (int count = 0; count < 12; ++count)
        greedy.emplace_back(allButTheLastByte);
    const auto isAnswered = [](Line& line) {
        line.Send(" ");
        return StatusOf(line.Answer()) == "HTTP/1.1 200";
    };
    EXPECT_EQ(std::ranges::count_if(greedy, isAnswered), 8);
}

TEST(Strangers, AreRefusedWhenTheyNameMoreValuesThanAnyGame) {
    const TestServer server;
    std::string members = "{\"0\":0";
    for (int number = 1; number < 300'000; ++number)
        members += fmt::format(",\"{}\":0", number);
    const std::string body = members + "}";
    EXPECT_THAT(AnswerTo(fmt::format("POST /ping HTTP/1.1\r\nContent-Length: {}\r\n\r\n{}", body.size(), body)),
                testing::HasSubstr("\"code\":2"));
}

TEST(Strangers, AreSlowedDownWhenTheyGuessAPasswordAndKeepNoPlayerOut) {
    SimulatedWallClock time(std::chrono::sys_days(std::chrono::year(2030) / 7 / 1));
    const TestServer server;
    TestServer::LogIn();
    const auto guess = [user = NetworkEngine::UserId()] {
        const std::string body = fmt::format(R"({{"userId":"{}","payload":{{"pass":"?"}}}})", user);
        constexpr in_addr_t Elsewhere = INADDR_LOOPBACK + 1;
        const std::string answer =
            Line(fmt::format("POST /login HTTP/1.1\r\nContent-Length: {}\r\n\r\n{}", body.size(), body), Elsewhere)
                .Answer();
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
