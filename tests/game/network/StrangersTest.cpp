// What reaches the server from clients that are not the game.

#include <list>

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "game/network/NetworkSettings.h"
#include "tests/support/TestServer.h"

namespace tests {
namespace {

/// A connection to the server.
class Line {
public:
    explicit Line(std::string_view firstBytes) {
        const std::string& host = NetworkSettings::NetworkAppServerHost();
        const sockaddr_in address{.sin_family = AF_INET,
                                  .sin_port = htons(static_cast<uint16_t>(std::stoi(host.substr(host.rfind(':') + 1)))),
                                  .sin_addr = {htonl(INADDR_LOOPBACK)}};
        const timeval patience{.tv_sec = 2};
        setsockopt(_socket, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
        EXPECT_EQ(connect(_socket, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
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
    for (Line* line : {&greedy.front(), &greedy.back()})
        line->Send(" ");
    EXPECT_EQ(greedy.front().Answer(), "");
    EXPECT_EQ(StatusOf(greedy.back().Answer()), "HTTP/1.1 200");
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
