#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

namespace engine::Web {

struct Request {
    std::string Address;               ///< http or https; everything else fails
    std::optional<std::string> Body;   ///< makes it a POST, which follows no redirection
    std::vector<std::string> Headers;  ///< like "Content-Type: application/json"
    std::string Method;                ///< like "PUT"; with one, no redirection is followed either

    /// Where the answer goes instead of into memory. The file is replaced only by a whole and successful answer.
    std::filesystem::path File;
    std::optional<int64_t> ExpectedBytes;  ///< an answer of another length fails

    float SecondsToConnect = 10;
    float SecondsInAll = 30;
};

struct Response {
    int Status = 0;     ///< the HTTP status; 0 where no server answered
    std::string Body;   ///< the answer, also where it is a refusal
    std::string Error;  ///< why it failed: the network, the disk, or a status outside 200 to 299

    bool IsOk() const { return Error.empty(); }
};

}  // namespace engine::Web
