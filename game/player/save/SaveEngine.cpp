#include "game/player/save/SaveEngine.h"

#include <deque>
#include <future>
#include <utility>

#include <spdlog/spdlog.h>

#include "engine/core/Digest.h"
#include "engine/core/Errors.h"
#include "engine/device/Preferences.h"
#include "engine/time/Clock.h"
#include "game/network/NetworkEngine.h"
#include "game/player/FarmFigures.h"
#include "game/player/save/SaveFiles.h"
#include "game/player/save/SaveFormat.h"

namespace game::SaveEngine {
namespace {

constexpr int64_t MillisBetweenServerCopies = 5000;

/// The digest of the server's copy from which the device's farm was last restored.
constexpr const char* RestoredFrom = "farmRestoredFrom";

/// The save that is on its way to the disk. Its destructor waits, so the program cannot end before it has arrived.
std::future<void> pendingWrite;
bool lastSaveFailed = false;
std::deque<Trouble> troubles;
TimerState sinceServerCopy;

/// Called while the exception is being handled.
void NoteFailedSave() {
    LogFailure("Saving the farm");
    if (!std::exchange(lastSaveFailed, true))
        troubles.push_back(Trouble::CannotWrite);
}

LoadError NewerGameError(const SaveFormat::TooNew& error) {
    return {"Save_from_newer_version", error.what()};
}

SaveFiles::Found ReadDevice(const SaveFiles& files) {
    try {
        return files.Read();
    } catch (const SaveFormat::TooNew& error) {
        throw NewerGameError(error);
    } catch (const std::exception& error) {
        // No other farm is opened instead: the file may be sound, and the next save would take its place.
        throw LoadError("Save_cannot_open", error.what());
    }
}

void SendServerCopy(const PlayerState& state, const Object* owner, std::function<void()> completed,
                    std::function<void()> failed) {
    sinceServerCopy.SetTarget(MillisBetweenServerCopies);
    const FarmFigures farm(state);
    NetworkEngine::AppStoragePutRequest(SaveFormat::ToJson(state), std::to_string(farm.Level),
                                        std::to_string(farm.Experience), std::to_string(farm.Coins),
                                        std::to_string(farm.Gems), owner, std::move(completed), std::move(failed));
}

void SendServerCopyIfDue(const PlayerState& state) {
    // A clock that was set back must not hold the copies up until it has caught up again.
    if (sinceServerCopy.IsDone() || sinceServerCopy.ElapsedMillis() < 0)
        SendServerCopy(state, nullptr, {}, {});
}

}  // namespace

PlayerState Load(std::string_view stateFromServer, bool forceFromServer) {
    Flush();
    lastSaveFailed = false;
    sinceServerCopy.SetTarget(MillisBetweenServerCopies);

    // Read also where the server's copy is wanted: that one must not take the place of a newer game's save.
    const SaveFiles files;
    SaveFiles::Found found = ReadDevice(files);
    if (forceFromServer) {
        PlayerState forced = found.State ? LoadInPlaceOf(*found.State, stateFromServer) : LoadFromNet(stateFromServer);
        if (found.State)
            TryKeepAside(*found.State);
        files.TidyUp(found.Damaged);
        return forced;
    }

    Trouble trouble = Trouble::RestoredFromBackup;
    if (!found.State) {
        found.State = LoadFromNet(stateFromServer);
        Preferences::SetText(RestoredFrom, Digest::Sha256(stateFromServer));
        trouble = stateFromServer.empty() ? Trouble::FarmLost : Trouble::RestoredFromServer;
    }
    files.TidyUp(found.Damaged);
    if (!found.Damaged.empty())
        troubles.push_back(trouble);
    return std::move(*found.State);
}

PlayerState LoadFromNet(std::string_view data) {
    try {
        return data.empty() ? PlayerState::LoadDefault() : SaveFormat::FromJson(data);
    } catch (const SaveFormat::TooNew& error) {
        throw NewerGameError(error);
    } catch (const SaveFormat::Damaged& error) {
        throw LoadError("Save_server_copy_unreadable", error.what());
    }
}

PlayerState LoadInPlaceOf(const PlayerState& replaced, std::string_view data) {
    PlayerState farm = LoadFromNet(data);
    // The store still holds what was paid for on this device, and only the order tells what an offer had promised.
    std::vector<OfferPendingPurchase>& orders = farm.BillingState.OffersPendingPurchase;
    for (const OfferPendingPurchase& order : replaced.BillingState.OffersPendingPurchase) {
        std::erase_if(orders, [&](const OfferPendingPurchase& known) {
            return known.ProductId == order.ProductId && known.ReceiptId == order.ReceiptId;
        });
        orders.push_back(order);
    }
    return farm;
}

bool IsRestoredFrom(std::string_view data) {
    return Preferences::GetText(RestoredFrom) == Digest::Sha256(data);
}

bool IsPlayable(std::string_view data) {
    try {
        LoadFromNet(data);
        return !data.empty();
    } catch (const LoadError& error) {
        spdlog::info("The server's farm cannot be played: {}", error.what());
        return false;
    }
}

bool HasDeviceFarm() {
    Flush();
    return ReadDevice(SaveFiles()).State.has_value();
}

void Save(const PlayerState& state, bool saveToNetwork) {
    if (saveToNetwork)
        Guarded("Sending the farm to the server", [&] { SendServerCopyIfDue(state); });

    Flush();
    try {
        pendingWrite = std::async(std::launch::async, &SaveFiles::Write, SaveFiles(), SaveFormat::ToBson(state));
    } catch (const std::exception&) {
        NoteFailedSave();
    }
}

void SaveProgress(bool saveToNetwork) {
    if (PlayedFarm())
        Save(*PlayedFarm(), saveToNetwork);
}

void NetworkSaveProgress() {
    if (PlayedFarm())
        SendServerCopyIfDue(*PlayedFarm());
}

void NetworkSaveProgress(const Object* owner, std::function<void()> completed, std::function<void()> failed) {
    if (PlayedFarm())
        SendServerCopy(*PlayedFarm(), owner, std::move(completed), std::move(failed));
    else if (failed)
        NextFrameCall(owner, std::move(failed));
}

void Flush() {
    if (!pendingWrite.valid())
        return;
    try {
        pendingWrite.get();
        lastSaveFailed = false;
    } catch (const std::exception&) {
        NoteFailedSave();
    }
}

bool TryFlush() {
    Flush();
    return !lastSaveFailed;
}

bool TryKeepAside(const PlayerState& state) {
    try {
        SaveFiles().WriteAside(SaveFormat::ToBson(state));
        return true;
    } catch (const std::exception&) {
        LogFailure("Keeping the farm aside");
        return false;
    }
}

void Delete() {
    Flush();
    Guarded("Deleting the save", [] { SaveFiles().Delete(); });
}

std::optional<Trouble> TakeTrouble() {
    if (pendingWrite.valid() && pendingWrite.wait_for(std::chrono::seconds(0)) == std::future_status::ready)
        Flush();
    if (troubles.empty())
        return std::nullopt;
    const Trouble oldest = troubles.front();
    troubles.pop_front();
    return oldest;
}

}  // namespace game::SaveEngine
