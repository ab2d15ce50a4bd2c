// What reaches the server from clients that are not the game.

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "game/network/NetworkSettings.h"
#include "tests/support/TestServer.h"

namespace tests {
namespace {

/// Sends these bytes to the server and gives all that it answers; empty where it still waits for more after two
/// seconds.
std::string AnswerTo(std::string_view bytes) {
    const std::string& host = NetworkSettings::NetworkAppServerHost();
    sockaddr_in address{.sin_family = AF_INET,
                        .sin_port = htons(static_cast<uint16_t>(std::stoi(host.substr(host.rfind(':') + 1)))),
                        .sin_addr = {htonl(INADDR_LOOPBACK)}};
    const int line = socket(AF_INET, SOCK_STREAM, 0);
    const timeval patience{.tv_sec = 2};
    setsockopt(line, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
    std::string answer;
    if (connect(line, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0 &&
        send(line, bytes.data(), bytes.size(), MSG_NOSIGNAL) == std::ssize(bytes)) {
        char part[4096];
        for (ssize_t size; (size = recv(line, part, sizeof part, 0)) > 0;)
            answer.append(part, static_cast<size_t>(size));
    }
    close(line);
    return answer;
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
        {"Content-Length: 2\r\nTransfer-Encoding: chunked\r\n\r\n", "HTTP/1.1 411"},
        {"\r\n", "HTTP/1.1 411"},
        {"Content-Length: 5000000\r\n\r\n", "HTTP/1.1 413"},
        {"Content-Length: -1\r\n\r\n", "HTTP/1.1 413"},
    };
    for (const auto& [rest, status] : cases)
        EXPECT_EQ(StatusOf(AnswerTo(fmt::format("POST /time/current HTTP/1.1\r\n{}", rest))), status) << rest;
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
