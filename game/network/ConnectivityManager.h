#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/core/Event.h"
#include "game/core/BaseManager.h"

namespace game {

class UIPopupConnection;

enum class ConnectionCheckType { TimeSync, Ping, OpenDisposable };

struct ConnectionCheckOptions {
    /// The player cannot give the check up.
    bool Required = false;
    /// Nothing can be clicked until all checks are over.
    bool BlockGame = false;
    /// A failure asks the player to try again, instead of failing the check.
    bool ShowRetry = false;
    /// The check starts also while the player is being asked about another one.
    bool Forced = false;
};

/// Checks the connection before what needs it, and keeps the attempts that failed until the player tries again:
///
///     ConnectivityManager::instance->CheckConnection(this, NetworkEngine::PingRequest, [this] { OpenBank(); }, {},
///         ConnectionCheckType::OpenDisposable, {.BlockGame = true, .ShowRetry = true});
class ConnectivityManager : public BaseManager<ConnectivityManager> {
public:
    using Action = std::function<void()>;
    /// Asks the server, and calls one of the two in a later frame.
    using CheckMethod = void (*)(const Object* owner, Action onSuccess, Action onFail);

    /// A check has ended, and no other is running.
    Event<> CheckDone;

    /// Checks the connection, or joins the attempt of this type and method if there is one. An owner that asks again
    /// replaces its callbacks, so two taps on a button do its work once. Without callbacks, the owner may be null.
    void CheckConnection(const Object* owner, CheckMethod checkMethod, Action onSuccess, Action onFail,
                         ConnectionCheckType type, ConnectionCheckOptions options);
    /// Starts all attempts that wait, and says whether any is running now.
    bool RetryAll();
    /// Gives up those that wait, unless they are required.
    void FinalizeAll();

private:
    struct ConnectionAttempt;
    using Attempt = std::shared_ptr<ConnectionAttempt>;

    void TryAttempt(const Attempt& attempt);
    void HandleAnswer(const Attempt& attempt, bool success);
    void AskToRetry(const ConnectionAttempt& attempt);
    void ClosePopup();
    void CollapseAttempts(const std::function<bool(const ConnectionAttempt&)>& concerns, bool success);
    bool IsAskingToRetry() const;
    bool IsAnyRunning() const;

    std::vector<Attempt> _attempts;
    Ref<UIPopupConnection> _popup;
};

}  // namespace game
