#include "game/network/Protocol.h"

#include <spdlog/spdlog.h>

#include "engine/core/Digest.h"
#include "engine/device/Machine.h"
#include "engine/time/WallClock.h"
#include "game/core/GameVersion.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/network/NetworkSettings.h"

namespace game::NetworkEngine {
namespace {

std::unique_ptr<Session> currentSession = std::make_unique<Session>();
/// Owns the requests themselves: the last save of a session must arrive although nobody waits for its answer.
const Object postman;
const std::chrono::nanoseconds programStart = WallClock::Uptime();

BaseResponse ReadResponse(const std::string& path, const Web::Response& answer) {
    CurrentSession().ServerLastReachable = false;
    if (!answer.IsOk()) {
        spdlog::info("No answer to {}: {}", path, answer.Error);
        return {};
    }
    try {
        const Json reply = Wire::Parse(answer.Body);
        // Any object would pass for a success otherwise, and "{}" would say that the server has no farm.
        if (Wire::Member(reply, "code").is_null())
            throw Wire::Malformed("no code");
        BaseResponse response{ResultCode(Wire::Read<int>(Wire::Member(reply, "code"))), Wire::Member(reply, "payload")};
        CurrentSession().ServerLastReachable = response.IsOk();
        return response;
    } catch (const Wire::Malformed& error) {
        NoteUnreadable(path, error.what());
        return {};
    }
}

}  // namespace

Session& CurrentSession() {
    return *currentSession;
}

void EndSession() {
    Object::Release(std::exchange(currentSession, std::make_unique<Session>()).release());
}

BaseRequest::BaseRequest(std::string path, Json payload)
    : Uri(std::move(path)), Time((WallClock::Uptime() - programStart) / std::chrono::milliseconds(1)) {
    Body = {{"appId", AppId()},
            {"appVersion", AppVersion()},
            {"signature", GenerateSignature()},
            {"time", Time},
            {"userId", UserId()}};
    if (!payload.is_null())
        Body["payload"] = std::move(payload);
}

std::string BaseRequest::SignedPrefix() const {
    return fmt::format("{}{}{}", UserId(), Time, CurrentSession().Token);
}

Json BaseRequest::GenerateSignature() const {
    return UserId().empty() || CurrentSession().Token.empty() ? Json() : Json(Digest::Md5(SignedPrefix()));
}

void PostRequest(const Object* owner, const BaseRequest& request, std::function<void(const BaseResponse&)> onComplete) {
    Web::PostJson(&postman, NetworkSettings::NetworkAppServerHost() + request.Uri, Wire::ToText(request.Body),
                  [owner = Lifetime(owner), session = Lifetime(&CurrentSession()), path = request.Uri,
                   onComplete = std::move(onComplete)](const Web::Response& answer) {
                      if (!session.IsAlive())
                          return;
                      const BaseResponse response = ReadResponse(path, answer);
                      if (owner.IsAlive())
                          Notify(onComplete, response);
                  });
}

void NoteUnreadable(std::string_view path, std::string_view why) {
    CurrentSession().ServerLastReachable = false;
    spdlog::info("The answer to {} cannot be read: {}", path, why);
}

void Tell(const Object* owner, const BaseRequest& request, Action completed, Action failed) {
    PostRequest(owner, request, [=](const BaseResponse& response) { Notify(response.IsOk() ? completed : failed); });
}

void FailInNextFrame(const Object* owner, Action failed) {
    if (owner && failed)
        NextFrameCall(owner, std::move(failed));
}

bool ServerLastReachable() {
    return CurrentSession().ServerLastReachable;
}

const std::string& AppId() {
    return NetworkSettings::NetworkAppId();
}

std::string_view AppVersion() {
    return GameVersion;
}

std::string_view Platform() {
    return NameOf(GetPlatform());
}

std::string_view LanguageCode() {
    return NameOf(LocalizationEngine::CurrentLanguage());
}

const std::string& DeviceInfo() {
    return CurrentSession().DeviceInfo;
}

void UpdateDeviceInfo() {
    CurrentSession().DeviceInfo = DescribeDevice(Machine::OperatingSystem(), Machine::Model());
}

std::string DescribeDevice(std::string system, std::string_view model) {
    constexpr std::string_view Preamble = "Android OS ";
    constexpr size_t LongestStored = 94;
    if (system.find(Preamble) != system.npos) {
        for (size_t place; (place = system.find(Preamble)) != system.npos;)
            system.erase(place, Preamble.size());
        system = system.substr(0, system.find('/'));
    }
    return fmt::format("{}|{}", system, model).substr(0, LongestStored);
}

}  // namespace game::NetworkEngine
