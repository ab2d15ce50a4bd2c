#include "game/network/ConnectivityManager.h"

#include <algorithm>

#include "game/interface/UIManager.h"
#include "game/interface/popups/UIPopupConnection.h"
#include "game/network/NetworkEngine.h"

namespace game {

struct ConnectivityManager::ConnectionAttempt {
    ConnectionCheckType Type;
    CheckMethod Method;
    Event<> OnSuccess;
    Event<> OnFail;
    bool Required = false;
    bool ShowRetry = false;
    bool InProgress = false;
    bool Done = false;

    void AddAttempt(const Object* owner, Action onSuccess, Action onFail, ConnectionCheckOptions options) {
        for (auto [event, callback] : {std::pair(&OnSuccess, &onSuccess), std::pair(&OnFail, &onFail)}) {
            if (*callback) {
                event->RemoveAll(owner);
                event->Add(owner, std::move(*callback));
            }
        }
        Required |= options.Required;
        ShowRetry |= options.ShowRetry;
    }
};

void ConnectivityManager::CheckConnection(const Object* owner, CheckMethod checkMethod, Action onSuccess, Action onFail,
                                          ConnectionCheckType type, ConnectionCheckOptions options) {
    const auto found = std::ranges::find_if(
        _attempts, [&](const Attempt& each) { return each->Type == type && each->Method == checkMethod; });
    const Attempt attempt =
        found != _attempts.end() ? *found : _attempts.emplace_back(new ConnectionAttempt{type, checkMethod});
    attempt->AddAttempt(owner, std::move(onSuccess), std::move(onFail), options);

    if (options.BlockGame)
        UIManager::instance->SetConnectionBlocker(true);
    if (options.Forced || !IsAskingToRetry())
        TryAttempt(attempt);
}

bool ConnectivityManager::RetryAll() {
    for (const Attempt& attempt : _attempts)
        TryAttempt(attempt);
    return IsAnyRunning();
}

void ConnectivityManager::FinalizeAll() {
    CollapseAttempts([](const ConnectionAttempt& each) { return !each.InProgress && !each.Required; }, false);
    // The popup keeps a close button once it had one. What the game cannot go on without is tried again instead of
    // dropped, or the clock would stand still for good.
    ClosePopup();
    RetryAll();
}

void ConnectivityManager::TryAttempt(const Attempt& attempt) {
    if (std::exchange(attempt->InProgress, true))
        return;
    // A refusal is an answer, and so a success for the method, but not for the check.
    attempt->Method(
        this, [this, attempt] { HandleAnswer(attempt, NetworkEngine::ServerLastReachable()); },
        [this, attempt] { HandleAnswer(attempt, false); });
}

void ConnectivityManager::HandleAnswer(const Attempt& attempt, bool success) {
    attempt->InProgress = false;
    if (attempt->Done) {
        // The same method has succeeded meanwhile for another type of check.
    } else if (!success && attempt->ShowRetry) {
        AskToRetry(*attempt);
    } else {
        const auto concerns = [&](const ConnectionAttempt& each) {
            return success ? each.Method == attempt->Method : &each == attempt.get();
        };
        CollapseAttempts(concerns, success);
    }
    if (!IsAnyRunning())
        CheckDone.Raise();
}

void ConnectivityManager::AskToRetry(const ConnectionAttempt& attempt) {
    if (!IsAskingToRetry())
        _popup = UIManager::instance->ActivatePopup<UIPopupConnection>();
    if (_popup)
        _popup->SetContent(!attempt.Required);
}

void ConnectivityManager::ClosePopup() {
    // The popup is not kept, so that the next one begins without a close button.
    if (_popup)
        UIManager::instance->DeactivatePopup(std::exchange(_popup, nullptr), false);
}

void ConnectivityManager::CollapseAttempts(const std::function<bool(const ConnectionAttempt&)>& concerns,
                                           bool success) {
    // The attempts are taken out before anybody hears of their end: a callback may ask for the next check.
    std::vector<Attempt> collapsed;
    for (const Attempt& attempt : _attempts) {
        if (concerns(*attempt))
            collapsed.emplace_back(attempt)->Done = true;
    }
    std::erase_if(_attempts, [](const Attempt& attempt) { return attempt->Done; });

    // The popup is closed first, so that a check which follows starts by itself.
    if (_attempts.empty())
        ClosePopup();
    for (const Attempt& attempt : collapsed)
        (success ? attempt->OnSuccess : attempt->OnFail).Raise();
    if (_attempts.empty() && UIManager::instance)
        UIManager::instance->SetConnectionBlocker(false);
}

bool ConnectivityManager::IsAskingToRetry() const {
    return _popup && _popup->IsShowing();
}

bool ConnectivityManager::IsAnyRunning() const {
    return std::ranges::any_of(_attempts, &ConnectionAttempt::InProgress);
}

}  // namespace game
