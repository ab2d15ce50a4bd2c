#pragma once

#include <string>
#include <string_view>

#include <netinet/in.h>

namespace tests {

/// A connection to a server on this machine, for clients that are not the game. Nothing throws: what fails takes no
/// bytes and gives no answer.
class Line {
public:
    /// Calls from one of this machine's own addresses.
    explicit Line(int port, in_addr_t from = INADDR_LOOPBACK);
    Line(const Line&) = delete;
    ~Line();

    /// Whether the server has taken all bytes, for which it has ten seconds.
    bool Send(std::string_view bytes);
    /// All that the server answers until it hangs up, or is silent for ten seconds.
    std::string Answer();

private:
    int _socket;
};

/// A request with a body.
std::string Post(std::string_view path, std::string_view body);

}  // namespace tests
