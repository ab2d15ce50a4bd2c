#pragma once

// Nothing in the game uses this at present. It is for tools that publish content.

#include <cstdint>
#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include <boost/describe.hpp>

#include "engine/web/Web.h"
#include "game/Game.h"

namespace game {

/// One file on the content server.
struct CDNListResponse {
    int64_t fileSize = 0;
    std::string md5;
    std::string name;
    std::string sha1;
};
BOOST_DESCRIBE_STRUCT(CDNListResponse, (), (fileSize, md5, name, sha1))

/// Publishes bundles and pictures on a hosted content server, with the address and the key of `NetworkSettings`. Of a
/// path, only the file's name counts.
namespace CDNNetworkEngine {

/// What a request calls when it has ended; each may be empty.
struct Callbacks {
    /// Called first, whatever the outcome.
    std::function<void()> OnComplete;
    std::function<void(const std::string& reply)> OnSuccess;
    std::function<void(const std::string& why)> OnError;
};

/// The list comes to `onList` instead of `OnSuccess`.
Web::PendingRequest GetFileList(const Object* owner, std::function<void(const std::vector<CDNListResponse>&)> onList,
                                Callbacks callbacks);
/// Throws where the file cannot be read.
Web::PendingRequest PutFile(const Object* owner, const std::filesystem::path& fileName,
                            const std::filesystem::path& filePath, Callbacks callbacks);
Web::PendingRequest DeleteFile(const Object* owner, const std::filesystem::path& path, Callbacks callbacks);
/// Makes the server's caches forget the file.
Web::PendingRequest PurgeFile(const Object* owner, const std::filesystem::path& path, Callbacks callbacks);
Web::PendingRequest CheckFile(const Object* owner, const std::filesystem::path& path, Callbacks callbacks);

}  // namespace CDNNetworkEngine
}  // namespace game
