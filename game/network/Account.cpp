// The device's account on the server: getting it, logging in, and staying logged in.

#include "engine/core/Digest.h"
#include "engine/device/Machine.h"
#include "engine/device/Preferences.h"
#include "game/analytics/IAnalytics.h"
#include "game/core/time/TimeUtils.h"
#include "game/network/ConnectivityManager.h"
#include "game/network/NetworkSettings.h"
#include "game/network/Protocol.h"

namespace game::NetworkEngine {
namespace {

// The preferences are a file that only its owner can read.
constexpr const char* UserPrefsKey = "appuser";
constexpr const char* PassPrefsKey = "apppass";

constexpr float PingTime = 30;
// Failures are borne in silence at first: pings that find the count at 0, 1 or 2 just ask again,
// and the one that finds it at 3 brings in the connection check. A success in between sets it back
// to 0.
constexpr int FailedPingsBeforeAsking = 3;
constexpr float DelayBetweenLoginAttempts = 3;
// HaveAttempts compares with <=, so after the hundredth failed login one more is still tried, and
// after the hundred and first none. Only logins are counted, not requests for an id or a
// registration.
constexpr int MaxLoginAttemptsCount = 100;

void GenerateNewPassword() {
    constexpr size_t Length = 20;  // the server takes longer over shorter ones, which could be guessed
    CurrentSession().Pass = Digest::SecretText(Length);
    Preferences::SetText(PassPrefsKey, CurrentSession().Pass);
}

/// An id or a token. The id is stored and shown, so it must be a short word.
std::string ReadWord(const Json& json) {
    constexpr size_t Longest = 4096;
    const std::string word = json.is_string() ? json.get<std::string>() : "";
    if (word.empty() || word.size() > Longest)
        throw Wire::Malformed("no id or token");
    return word;
}

bool DeniesTheAccount(ResultCode code) {
    using enum ResultCode;
    return code == LoginFailed || code == ProfileNotFound || code == AuthenticationFailed || code == UserNotRegistered;
}

/// The farm stays, and so does the password: the next sequence gets a new id for them.
void ForgetAccount() {
    // An empty id makes IsAuthenticated false, which sends the next sequence back to its first
    // step. NeedsRegistration can stay as it is, because that step sets it.
    CurrentSession().UserId.clear();
    CurrentSession().IsLoggedIn = false;
    Preferences::Remove(UserPrefsKey);
}

// The three steps. Each calls back with whether it got further.
using StepDone = std::function<void(bool isDone)>;

void AppCreateUuidRequest(StepDone callback) {
    const auto keep = [callback](const std::string& id) {
        CurrentSession().UserId = id;
        // Together with the id, this leads StartAuthSequence to registration next. It is set
        // before the callback, since the callback goes on with the sequence at once.
        CurrentSession().NeedsRegistration = true;
        Preferences::SetText(UserPrefsKey, id);
        AnalyticsLocator::Current().SetUserId(id);
        callback(true);
    };
    Ask<std::string>(&CurrentSession(), BaseRequest("/uuid/create"), ReadWord, keep, [callback] { callback(false); });
}

Json Credentials() {
    return {{"pass", CurrentSession().Pass},
            {"platform", Platform()},
            {"lang", LanguageCode()},
            {"deviceInfo", DeviceInfo()},
            {"entries", Json::object()}};
}

void AppRegisterRequest(StepDone callback) {
    PostRequest(&CurrentSession(), BaseRequest("/register", Credentials()), [callback](const BaseResponse& response) {
        // "Already" is what a second try hears when the answer to the first was lost.
        const bool isRegistered = response.IsOk() || response.Code == ResultCode::UserAlreadyRegistered;
        if (isRegistered) {
            CurrentSession().IsRegistred = true;
            CurrentSession().NeedsRegistration = false;
        } else if (DeniesTheAccount(response.Code)) {
            ForgetAccount();
        }
        callback(isRegistered);
    });
}

void AppLoginRequest(StepDone callback) {
    ++CurrentSession().LoginAttemptCount;
    Json payload = Credentials();
    payload["gdprVersion"] = 1;
    // The id is copied when the request is made, to be compared with the session's when the answer
    // comes: a login can also start from PingRequest, outside the sequence, so two may be under
    // way.
    const auto handle = [callback, user = UserId()](const BaseResponse& response) {
        Session& session = CurrentSession();
        const auto readToken = [](const Json& payload) { return ReadWord(Wire::Member(payload, "token")); };
        if (user != session.UserId) {
            // Another login has given this account up meanwhile.
        } else if (const auto token = TryRead("/login", response, readToken)) {
            session.Token = *token;
            session.IsLoggedIn = session.IsRegistred = true;
            session.LoginAttemptCount = 0;
        } else if (DeniesTheAccount(response.Code)) {
            ForgetAccount();
        } else if (!response.IsAnswered()) {
            session.IsLoggedIn = false;
        }
        // Listeners hear of refusals too, but not of requests that got no answer. They are told
        // before the callback lets the sequence go on.
        if (response.IsAnswered())
            LoggedIn().Raise(session.IsLoggedIn);
        callback(session.IsLoggedIn);
    };
    PostRequest(&CurrentSession(), BaseRequest("/login", std::move(payload)), handle);
}

void LoginCompleted() {
    // HandleReachability ignores changes while ChecksConnection is false, so it starts to watch
    // the network when a login has gone through.
    CurrentSession().IsConnectedToInternet = CurrentSession().ChecksConnection = true;
    ReportStateRequest();
}

/// Takes one step of the sequence, and goes on from wherever that leaves the account.
void TakeAuthStep(void (*step)(StepDone)) {
    Session& session = CurrentSession();
    // A retry may still be waiting when the sequence is started in another way, and would
    // otherwise begin it a second time.
    session.AuthRetry.Cancel();
    session.HasAuthFailed = false;
    session.IsAuthUnderWay = true;
    step([&session](bool isDone) {
        // Cleared first, because StartAuthSequence returns at once while a step is under way.
        session.IsAuthUnderWay = false;
        session.HasAuthFailed = !isDone;
        // A device without an id succeeds here three times, after the id, the registration and the
        // login, and the next StartAuthSequence then goes to LoginCompleted. A failure waits and
        // repeats, until HaveAttempts says no and HasAuthFailed stays set.
        if (isDone)
            StartAuthSequence();
        else if (HaveAttempts())
            session.AuthRetry = DelayedCall(&session, DelayBetweenLoginAttempts, StartAuthSequence);
    });
}

void PingInBackground() {
    Session& session = CurrentSession();
    if (session.FailPingAmount < FailedPingsBeforeAsking)
        return PingRequest(
            &session, [&session] { session.FailPingAmount = 0; }, [&session] { ++session.FailPingAmount; });
    session.FailPingAmount = 0;
    if (ConnectivityManager::instance) {
        ConnectivityManager::instance->CheckConnection(nullptr, PingRequest, {}, {}, ConnectionCheckType::Ping,
                                                       {.Required = true, .ShowRetry = true, .Forced = true});
    }
}

}  // namespace

void LoadNetworkSettings() {
    EndSession();
    CurrentSession().UserId = Preferences::GetText(UserPrefsKey);
    CurrentSession().Pass = Preferences::GetText(PassPrefsKey);
    if (CurrentSession().Pass.empty())
        GenerateNewPassword();
    UpdateDeviceInfo();
}

const std::string& UserId() {
    return CurrentSession().UserId;
}

bool IsAuthenticated() {
    return !UserId().empty();
}

bool IsRegistred() {
    return CurrentSession().IsRegistred;
}

bool IsLoggedIn() {
    return CurrentSession().IsLoggedIn;
}

bool HasAuthFailed() {
    return CurrentSession().HasAuthFailed;
}

bool HaveAttempts() {
    return CurrentSession().LoginAttemptCount <= MaxLoginAttemptsCount;
}

Event<bool>& LoggedIn() {
    static Event<bool> event;
    return event;
}

// Looks at the session afresh on each call and takes the first step still lacking: id,
// registration, login. A call during a step does nothing, because the end of that step carries on
// by itself.
void StartAuthSequence() {
    Session& session = CurrentSession();
    if (session.IsAuthUnderWay)
        return;
    if (!IsAuthenticated()) {
        TakeAuthStep(AppCreateUuidRequest);
    } else if (session.NeedsRegistration) {
        TakeAuthStep(AppRegisterRequest);
    } else if (!session.IsLoggedIn) {
        TakeAuthStep(AppLoginRequest);
    } else {
        session.HasAuthFailed = false;
        LoginCompleted();
    }
}

void RestoreSession() {
    if (ServerLastReachable())
        return;
    // With the flag left set, the sequence would go straight to LoginCompleted instead of logging
    // in again.
    CurrentSession().IsLoggedIn = false;
    StartAuthSequence();
}

void StartPingingServer() {
    if (Session& session = CurrentSession(); !session.PingAction.IsPending())
        session.PingAction = RepeatCall(&session, PingTime, PingInBackground);
}

void PingRequest(const Object* owner, Action onSuccess, Action onFail) {
    PostRequest(owner, BaseRequest("/ping"), [=, owner = Lifetime(owner)](const BaseResponse& response) {
        using enum ResultCode;
        // Any other answer, even a refusal, shows that the server is there, and counts as a
        // success. These three codes lead to a new login instead.
        if (response.Code != InvalidRequest && response.Code != SessionNotFound &&
            response.Code != AuthenticationFailed)
            return Notify(response.IsAnswered() ? onSuccess : onFail);

        // Without an account no login can succeed, and the player could never close the popup that asks to reconnect.
        if (!IsAuthenticated() || CurrentSession().NeedsRegistration) {
            StartAuthSequence();
            return Notify(onFail);
        }
        // This goes past TakeAuthStep, so a failed login is not repeated after a delay. Its
        // outcome is ignored, because the server has answered the ping in any case.
        AppLoginRequest([=](bool) {
            if (!IsAuthenticated())
                StartAuthSequence();
            // The login request belongs to the session and not to the ping's owner, who may be
            // gone when it ends.
            if (owner.IsAlive())
                Notify(onSuccess);
        });
    });
}

void ServerTimeRequest(const Object* owner, Action callback, Action onFail) {
    const auto readTime = [](const Json& payload) {
        // In milliseconds since 1970: 32'503'680'000 seconds lead to the start of the year 3000.
        // Zero, a negative or a later time never reaches the clock.
        constexpr int64_t Year3000 = 32'503'680'000'000;
        const auto time = Wire::Read<int64_t>(payload);
        if (time <= 0 || time > Year3000)
            throw Wire::Malformed("no time");
        return time;
    };
    const auto setClock = [callback](int64_t time) {
        TimeUtils::UpdateToServerTime(time);
        Notify(callback);
    };
    Ask<int64_t>(owner, BaseRequest("/time/current"), readTime, setClock, std::move(onFail));
}

void Tick() {
    HandleReachability(Machine::HasNetworkFor(NetworkSettings::NetworkAppServerHost()));
}

void HandleReachability(bool isReachable) {
    Session& session = CurrentSession();
    if (!session.ChecksConnection || session.IsConnectedToInternet == isReachable)
        return;
    session.IsConnectedToInternet = isReachable;
    // Losing the network ends the login, but its return does not restore it, as false and true
    // give false; the sequence has to log in again.
    session.IsLoggedIn &= isReachable;
    ChangedInternetConnection().Raise(isReachable);
    if (isReachable)
        StartAuthSequence();
}

bool IsConnectedToInternet() {
    return CurrentSession().IsConnectedToInternet;
}

Event<bool>& ChangedInternetConnection() {
    static Event<bool> event;
    return event;
}

}  // namespace game::NetworkEngine
