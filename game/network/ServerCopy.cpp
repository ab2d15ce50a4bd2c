// The farm's copy on the server, and all else that the client tells about the farm.

#include "game/network/Protocol.h"
#include "game/player/FarmFigures.h"
#include "game/player/PlayerState.h"
#include "game/player/save/SaveFormat.h"

namespace game::NetworkEngine {
namespace {

// `Wire::Read` looks up these member names in the answer, in any letter case. A renamed member
// would stay empty without an error.
struct StorageBucketInfo {
    std::string id;
    std::string data;
};
BOOST_DESCRIBE_STRUCT(StorageBucketInfo, (), (id, data))

const std::vector<std::string> FigureBuckets = {"level", "exp", "soft", "hard"};
constexpr const char* SaveBucket = "save";

/// None unless the server has either sent the copy or said that there is none: after a failure that passed for "none",
/// a new farm would be saved over the player's.
std::optional<std::string> ReadSave(std::string_view path, const BaseResponse& response) {
    try {
        // A null payload passes, since `Member` and `Read` turn it into an empty list; the result
        // code then decides.
        if (!response.Payload.is_null() && !response.Payload.is_object())
            throw Wire::Malformed("no storage record");
        for (auto& bucket : Wire::Read<std::vector<StorageBucketInfo>>(Wire::Member(response.Payload, "buckets"))) {
            if (bucket.id == SaveBucket)
                return std::move(bucket.data);
        }
        // Without a save bucket, only these two codes prove that there is no copy, which the empty
        // text stands for. With any other code the result is none, as it is for a malformed
        // payload.
        if (response.IsOk() || response.Code == ResultCode::StorageNotFound)
            return "";
    } catch (const Wire::Malformed& error) {
        NoteUnreadable(path, error.what());
    }
    return std::nullopt;
}

void FetchSave(const Object* owner, const char* path, Json payload, Receiver<std::string> onSuccess, Action failed) {
    payload["bucketIds"] = FigureBuckets;
    payload["bucketIds"].push_back(SaveBucket);
    PostRequest(owner, BaseRequest(path, std::move(payload)), [=](const BaseResponse& response) {
        // Set from each answer, failed ones included: if the flag is missing or no boolean, the
        // session falls back to "unknown" rather than keep what an earlier answer said.
        const Json& isOthers = Wire::Member(response.Payload, "isOthers");
        CurrentSession().IsOthersFarm = isOthers.is_boolean() ? std::optional(isOthers.get<bool>()) : std::nullopt;
        if (const std::optional<std::string> save = ReadSave(path, response))
            Notify(onSuccess, *save);
        else
            Notify(failed);
    });
}

}  // namespace

std::string CityName() {
    return PlayedFarm() ? PlayedFarm()->GameSettingsState.CityName : "";
}

void ReportStateRequest(const Object* owner, Action onSuccess) {
    // Without a farm nothing is sent, and `onSuccess` is not called either.
    if (!PlayedFarm())
        return;
    const FarmFigures farm(*PlayedFarm());
    const BaseRequest request("/report/state", {{"coins", farm.Coins}, {"crystals", farm.Gems}, {"level", farm.Level}});
    PostRequest(owner, request, [onSuccess](const BaseResponse& response) {
        if (response.IsAnswered())
            Notify(onSuccess);
    });
}

void AppStoragePutRequest(std::string data, std::string level, std::string exp, std::string soft, std::string hard,
                          const Object* owner, Action completed, Action failed) {
    // While the copy is held, nothing may overwrite it. The failure comes a frame later, so
    // `failed` never runs inside the caller's own call.
    if (CurrentSession().IsServerCopyHeld)
        return FailInNextFrame(owner, std::move(failed));

    static constexpr int Access = 4;
    // Moves the text out of its argument, so each of the five parameters is spent once its bucket
    // is built.
    const auto bucket = [](std::string_view id, std::string& text) {
        return Json{{"id", id}, {"data", std::move(text)}, {"access", Access}};
    };
    const Json buckets = Json::array({bucket("level", level), bucket("exp", exp), bucket("soft", soft),
                                      bucket("hard", hard), bucket(SaveBucket, data)});
    // The session owns the request, not `owner`: the report and the event below must happen even
    // if the caller is gone by then. `Lifetime` guards only the caller's two callbacks.
    PostRequest(&CurrentSession(), BaseRequest("/storage/put", {{"buckets", buckets}}),
                [=, owner = Lifetime(owner)](const BaseResponse& response) {
                    if (response.IsAnswered())
                        ReportStateRequest();
                    if (owner.IsAlive())
                        Notify(response.IsOk() ? completed : failed);
                    // The hold is checked again because it may have begun since the request was
                    // sent, or in a callback just above.
                    if (response.Code == ResultCode::StorageNotRead && !CurrentSession().IsServerCopyHeld)
                        OthersFarmFound().Raise();
                });
}

void AppStorageGetRequest(const Object* owner, const std::string& ownerId, Receiver<std::string> onSuccess,
                          Action failed) {
    FetchSave(owner, "/storage/get", {{"ownerId", ownerId}}, std::move(onSuccess), std::move(failed));
}

void AppStorageGetByIdRequest(const Object* owner, const std::string& id, Receiver<std::string> onSuccess,
                              Action failed) {
    FetchSave(owner, "/storage/id", {{"id", id}}, std::move(onSuccess), std::move(failed));
}

// Asks for the four figures without the save itself, and ignores the answer.
void AppStorageDigestRequest() {
    PostRequest(nullptr, BaseRequest("/storage/digest", {{"bucketIds", FigureBuckets}}), {});
}

// None means that the latest answer to a fetch did not say whose farm it is, so callers must tell
// that apart from false.
std::optional<bool> IsOthersFarm() {
    return CurrentSession().IsOthersFarm;
}

Event<>& OthersFarmFound() {
    static Event<> event;
    return event;
}

// A hold makes `AppStoragePutRequest` fail and marks the farm as unsettled. Its release settles
// the farm, which tells the listeners.
void HoldServerCopy(bool isHeld) {
    CurrentSession().IsServerCopyHeld = isHeld;
    if (isHeld)
        CurrentSession().IsFarmSettled = false;
    else
        SettleFarm();
}

void SettleFarm() {
    // The exchange sets the flag before the event is raised, so a listener that asks
    // `IsFarmSettled` gets true, and a second call in a row raises nothing.
    if (!std::exchange(CurrentSession().IsFarmSettled, true))
        FarmSettled().Raise();
}

bool IsFarmSettled() {
    return CurrentSession().IsFarmSettled;
}

Event<>& FarmSettled() {
    static Event<> event;
    return event;
}

void AppLogRequest(std::string_view message, bool logSave) {
    BaseRequest request("/log");
    // "gameSave" is sent in any case: it stays null unless the save is asked for and a farm is
    // being played.
    request.Body.update({{"log", message}, {"device", DeviceInfo()}, {"platform", Platform()}, {"gameSave", nullptr}});
    if (logSave && PlayedFarm())
        request.Body["gameSave"] = SaveFormat::ToJson(*PlayedFarm());
    PostRequest(nullptr, request, {});
}

}  // namespace game::NetworkEngine
