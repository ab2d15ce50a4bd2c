#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include <boost/describe.hpp>

#include "engine/web/Web.h"
#include "game/Game.h"

namespace game {

struct CDNListResponse {
    int64_t fileSize = 0;
    std::string md5;
    std::string name;
    std::string sha1;
};
BOOST_DESCRIBE_STRUCT(CDNListResponse, (), (fileSize, md5, name, sha1))

/// For tools that publish bundles and pictures on a hosted content server, with the address and the key of
/// `NetworkSettings`. The game itself never does. Of a path, only the file's name counts.
namespace CDNNetworkEngine {

/// Each may be empty.
struct Callbacks {
    /// First, whatever the outcome.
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
/// Makes the server's caches forget it.
Web::PendingRequest PurgeFile(const Object* owner, const std::filesystem::path& path, Callbacks callbacks);
Web::PendingRequest CheckFile(const Object* owner, const std::filesystem::path& path, Callbacks callbacks);

}  // namespace CDNNetworkEngine
}  // namespace game
