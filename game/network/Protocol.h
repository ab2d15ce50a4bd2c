#pragma once

#include <optional>
#include <string>

#include "engine/core/Callback.h"
#include "engine/time/Clock.h"
#include "game/network/NetworkEngine.h"
#include "game/network/Wire.h"

// The inside of `NetworkEngine`, for its own .cpp files.

namespace game::NetworkEngine {

using Wire::Json;

/// What the client knows, from `LoadNetworkSettings` to `EndSession`. It owns all retries, and no answer outlives it.
struct Session : Object {
    std::string UserId;
    std::string Pass;
    std::string Token;
    std::string DeviceInfo;
    bool ServerLastReachable = false;
    bool IsServerCopyHeld = false;
    bool IsFarmSettled = true;
    std::optional<bool> IsOthersFarm;

    bool NeedsRegistration = false;
    bool IsRegistred = false;
    bool IsLoggedIn = false;
    bool IsAuthUnderWay = false;
    bool HasAuthFailed = false;
    int LoginAttemptCount = 0;
    PendingCall AuthRetry;

    /// Reachability is followed only from the first login on.
    bool ChecksConnection = false;
    bool IsConnectedToInternet = false;
    int FailPingAmount = 0;
    PendingCall PingAction;
};

Session& CurrentSession();

/// A request in its envelope, stamped and signed at the moment when it is made.
struct BaseRequest {
    explicit BaseRequest(std::string path, Json payload = {});

    /// The user id, the request's time and the token.
    std::string SignedPrefix() const;
    /// The request's signature; null until a login has given a token.
    Json GenerateSignature() const;

    std::string Uri;
    int64_t Time;
    Json Body;
};

struct BaseResponse {
    /// `None` if no readable answer came.
    ResultCode Code = ResultCode::None;
    Json Payload;

    bool IsOk() const { return Code == ResultCode::Ok; }
    bool IsAnswered() const { return Code != ResultCode::None; }
};

/// Sends a request. `onComplete` is called exactly once, unless the owner or the session has ended. It may be empty.
void PostRequest(const Object* owner, const BaseRequest& request, std::function<void(const BaseResponse&)> onComplete);

/// Logs why an answer is of no use, and counts it as a failure.
void NoteUnreadable(std::string_view path, std::string_view why);

/// What `read` makes of a successful answer's payload; none for a refusal, and where that throws `Wire::Malformed`.
template <class Read>
auto TryRead(std::string_view path, const BaseResponse& response, Read read) {
    std::optional<decltype(read(response.Payload))> value;
    try {
        if (response.IsOk())
            value = read(response.Payload);
    } catch (const Wire::Malformed& error) {
        NoteUnreadable(path, error.what());
    }
    return value;
}

template <class Callback, class... Args>
void Notify(const Callback& callback, const Args&... args) {
    if (callback)
        callback(args...);
}

/// Sends a request that is only accepted or not.
void Tell(const Object* owner, const BaseRequest& request, Action completed, Action failed);

/// Sends a request whose answer is what `read` makes of the payload.
template <class T, class Read>
void Ask(const Object* owner, const BaseRequest& request, Read read, Receiver<T> completed, Action failed) {
    PostRequest(owner, request, [=, path = request.Uri](const BaseResponse& response) {
        if (const std::optional<T> value = TryRead(path, response, read))
            Notify(completed, *value);
        else
            Notify(failed);
    });
}

/// Fails an operation that cannot even begin.
void FailInNextFrame(const Object* owner, Action failed);

/// The player's language, like "de".
std::string_view LanguageCode();
/// The name of the player's town; empty without a farm.
std::string CityName();

}  // namespace game::NetworkEngine
