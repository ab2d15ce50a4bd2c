#include "tests/support/Line.h"

#include <fmt/format.h>
#include <sys/socket.h>
#include <unistd.h>

namespace tests {

Line::Line(int port, in_addr_t from) : _socket(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
    const auto call = [&](auto function, in_addr_t host, int number) {
        const sockaddr_in address{
            .sin_family = AF_INET, .sin_port = htons(static_cast<uint16_t>(number)), .sin_addr = {htonl(host)}};
        function(_socket, reinterpret_cast<const sockaddr*>(&address), sizeof address);
    };
    const timeval patience{.tv_sec = 10};
    setsockopt(_socket, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
    setsockopt(_socket, SOL_SOCKET, SO_SNDTIMEO, &patience, sizeof patience);
    call(bind, from, 0);
    call(connect, INADDR_LOOPBACK, port);
}

Line::~Line() {
    close(_socket);
}

bool Line::Send(std::string_view bytes) {
    return send(_socket, bytes.data(), bytes.size(), MSG_NOSIGNAL) == std::ssize(bytes);
}

std::string Line::Answer() {
    std::string answer;
    char part[16384];
    for (ssize_t size; (size = recv(_socket, part, sizeof part, 0)) > 0;)
        answer.append(part, static_cast<size_t>(size));
    return answer;
}

std::string Post(std::string_view path, std::string_view body) {
    return fmt::format("POST {} HTTP/1.1\r\nContent-Length: {}\r\n\r\n{}", path, body.size(), body);
}

}  // namespace tests
