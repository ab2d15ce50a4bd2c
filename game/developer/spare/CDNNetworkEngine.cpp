/*
 * Lists, uploads, deletes, purges and checks files on a content server. The public functions pick
 * a method and a path and go through SetAuthAndSend, which adds the address and the key and turns
 * the response into the caller's callbacks. GetFileList puts a parser of its own in the place of
 * OnSuccess. The functions return the pending request that Web::Send gives them.
 */
#include "game/developer/spare/CDNNetworkEngine.h"

#include <fmt/format.h>

#include "engine/assets/Files.h"
#include "game/network/NetworkSettings.h"
#include "game/network/Wire.h"

namespace game::CDNNetworkEngine {
namespace {

/// Each request names its method, so that no redirection carries the key to another host.
Web::PendingRequest SetAuthAndSend(const Object* owner, const char* method, const std::filesystem::path& path,
                                   Callbacks callbacks, std::optional<std::string> body = {}) {
    // Folders are dropped: "a/b/pic.png" asks for "pic.png", joined to the host setting with no
    // separator put in. An empty path leaves the bare host, which is how GetFileList asks for the
    // list.
    Web::Request request{
        .Address = NetworkSettings::CDNCdnServerHost() + path.filename().string(),
        .Body = std::move(body),
        .Headers = {"AuthKey: " + NetworkSettings::CDNAuthKey(), "Content-Type: application/octet-stream"},
        .Method = method};
    // The callbacks are copied into the handler, since this function's own parameter is gone once
    // it has returned.
    return Web::Send(owner, std::move(request), [callbacks](const Web::Response& response) {
        if (callbacks.OnComplete)
            callbacks.OnComplete();
        if (response.IsOk() && callbacks.OnSuccess)
            callbacks.OnSuccess(response.Body);
        if (!response.IsOk() && callbacks.OnError)
            callbacks.OnError(fmt::format("Response with error code ({0}): {1}", response.Status, response.Error));
    });
}

}  // namespace

Web::PendingRequest GetFileList(const Object* owner, std::function<void(const std::vector<CDNListResponse>&)> onList,
                                Callbacks callbacks) {
    // Replaces any OnSuccess the caller has set. OnError is copied as well, because `callbacks` is
    // moved away below while the parser may still need to report a failure.
    callbacks.OnSuccess = [onList, onError = callbacks.OnError](const std::string& reply) {
        // A reply with a good status can still be unreadable. It then ends in OnError, after
        // OnComplete has already been called.
        try {
            const auto files = Wire::Read<std::vector<CDNListResponse>>(Wire::Parse(reply));
            if (onList)
                onList(files);
        } catch (const Wire::Malformed&) {
            if (onError)
                onError("Operation can't be parsed");
        }
    };
    return SetAuthAndSend(owner, "GET", {}, std::move(callbacks));
}

Web::PendingRequest PutFile(const Object* owner, const std::filesystem::path& fileName,
                            const std::filesystem::path& filePath, Callbacks callbacks) {
    // The whole file is read before the request is made, so a failure to read shows up in this
    // call and not in OnError. The name on the server comes from `fileName`, not from `filePath`.
    return SetAuthAndSend(owner, "PUT", fileName, std::move(callbacks), Files::ReadFromDisk(filePath));
}

Web::PendingRequest DeleteFile(const Object* owner, const std::filesystem::path& path, Callbacks callbacks) {
    return SetAuthAndSend(owner, "DELETE", path, std::move(callbacks));
}

Web::PendingRequest PurgeFile(const Object* owner, const std::filesystem::path& path, Callbacks callbacks) {
    return SetAuthAndSend(owner, "PURGE", path, std::move(callbacks));
}

Web::PendingRequest CheckFile(const Object* owner, const std::filesystem::path& path, Callbacks callbacks) {
    return SetAuthAndSend(owner, "CHECK", path, std::move(callbacks));
}

}  // namespace game::CDNNetworkEngine
