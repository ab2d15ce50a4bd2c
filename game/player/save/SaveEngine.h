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

/// There is a farm, but it cannot be played now. Nothing was changed, and trying again is harmless.
class LoadError : public std::runtime_error {
public:
    LoadError(std::string_view term, const std::string& detail) : std::runtime_error(detail), Term(term) {}

    /// The key of a sentence that tells the player why.
    std::string Term;
};

/// The newest whole save of the device, else the server's copy, else a new farm. Damaged files are kept aside.
/// So is the device's farm where the server's is forced upon it.
/// Throws a LoadError where the save is a newer game's or cannot be opened, or the copy that is needed is unreadable.
PlayerState Load(std::string_view stateFromServer, bool forceFromServer = false);
/// A new farm for an empty text. Throws a LoadError.
PlayerState LoadFromNet(std::string_view data);
/// Whether the text is a farm that this game can read. An empty one is none.
bool IsPlayable(std::string_view data);
/// Whether the device has a whole save. Throws a LoadError as `Load` does.
bool HasDeviceFarm();

/// Takes the state as it is now; the file is written in the background. Never throws: a failure becomes a `Trouble`.
void Save(const PlayerState& state, bool saveToNetwork);
/// The same for the farm that is being played.
void SaveProgress(bool saveToNetwork);
/// Waits until the last save is on the disk. Loading and the program's end do so by themselves.
void Flush();
/// The same, and tells whether it could be written.
bool TryFlush();

/// Sends the server its copy, unless the last one went out less than five seconds ago.
void NetworkSaveProgress();
/// Sends it in any case.
void NetworkSaveProgress(const Object* owner, std::function<void()> completed, std::function<void()> failed);

/// Before another farm takes this one's place: keeps the state in a file that no save overwrites.
bool TryKeepAside(const PlayerState& state);
/// Removes the device's save, and its backup with it.
void Delete();

/// What the player has to be told. Each has a popup "UIPopupSave<name>".
BOOST_DEFINE_ENUM_CLASS(Trouble, CannotWrite, RestoredFromBackup, RestoredFromServer, FarmLost);
/// The oldest that nobody has taken yet. Saves that fail in a row are one trouble.
std::optional<Trouble> TakeTrouble();

}  // namespace game::SaveEngine
