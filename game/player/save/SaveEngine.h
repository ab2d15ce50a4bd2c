#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/core/Describe.h"
#include "engine/core/Object.h"
#include "game/Game.h"

namespace game {
struct PlayerState;
}

/// Keeps the farm: in enciphered files in the data folder, and as a copy on the server.
namespace game::SaveEngine {

/// There is a farm, but it cannot be played now. Nothing was changed, and trying again does no harm.
class LoadError : public std::runtime_error {
public:
    LoadError(std::string_view term, const std::string& detail) : std::runtime_error(detail), Term(term) {}

    /// The key of a sentence that tells the player why.
    std::string Term;
};

/// Gives the newest whole save of the device, else the server's copy, else a new farm. With `forceFromServer` the
/// server's copy comes first. Damaged files are kept aside, and so is a farm of the device that the server's replaces.
/// Throws a LoadError where the save is a newer game's or cannot be opened, or where the copy that is needed is
/// unreadable.
PlayerState Load(std::string_view stateFromServer, bool forceFromServer = false);
/// Reads a farm that the server has sent; an empty text gives a new one. Throws a LoadError.
PlayerState LoadFromNet(std::string_view data);
/// Reads it like `LoadFromNet`, and brings along the purchases that are still open on the farm that it replaces.
PlayerState LoadInPlaceOf(const PlayerState& replaced, std::string_view data);
/// Whether the device's farm goes back to this copy of the server's, since the device had lost its own.
bool IsRestoredFrom(std::string_view data);
/// Whether the text is a farm that this game can read. An empty one is none.
bool IsPlayable(std::string_view data);
/// Whether the device has a whole save. Throws a LoadError as `Load` does.
bool HasDeviceFarm();

/// Takes the state as it is now; the file is written in the background. Never throws: a failure becomes a `Trouble`.
void Save(const PlayerState& state, bool saveToNetwork);
/// Saves the farm that is being played.
void SaveProgress(bool saveToNetwork);
/// Waits until the last save is on the disk. Loading a farm and ending the program do so by themselves.
void Flush();
/// Waits like `Flush`, and tells whether the last save could be written.
bool TryFlush();

/// Sends the server a copy of the farm, unless the last one went out less than five seconds ago.
void NetworkSaveProgress();
/// Sends the server a copy of the farm in any case, and calls one of the two functions once the server has answered.
void NetworkSaveProgress(const Object* owner, std::function<void()> completed, std::function<void()> failed);

/// Keeps a farm that another one is about to replace, in a file that no save overwrites. False if that fails.
bool TryKeepAside(const PlayerState& state);
/// Removes the device's save together with its backup.
void Delete();

/// What the player has to be told about saves. Each trouble has a popup "UIPopupSave<name>".
BOOST_DEFINE_ENUM_CLASS(Trouble, CannotWrite, RestoredFromBackup, RestoredFromServer, FarmLost);
/// The oldest trouble that nobody has taken yet. Saves that fail one after the other are one trouble.
std::optional<Trouble> TakeTrouble();

}  // namespace game::SaveEngine
