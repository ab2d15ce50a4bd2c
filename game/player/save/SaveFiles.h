#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "game/player/PlayerState.h"
#include "game/player/save/SaveCipher.h"

namespace game {

/// The saves in one folder. A save is written as "save.new"; then "save.data" becomes "save.bak", and "save.new" takes
/// its place. Each of the three is whole whenever it exists, so the program may die at any moment.
class SaveFiles {
public:
    /// The saves in the game's data folder.
    SaveFiles();

    // Any thread may call these two. They throw a std::system_error, and then the save before is still there.
    void Write(std::string document) const;
    /// Writes the save into a file of its own, which is never read. The latest hundred are kept.
    void WriteAside(std::string document) const;

    struct Found {
        std::optional<PlayerState> State;
        std::vector<std::filesystem::path> Damaged;  ///< files that were tried before, and are no whole saves
    };
    /// Gives the first of "save.data", "save.new" and "save.bak" that can be read, and changes nothing. Throws
    /// `SaveFormat::TooNew`, or another error for a file that is there but cannot be opened.
    Found Read() const;

    /// Moves damaged files out of the next save's way, and removes what was half written when the program died.
    void TidyUp(const std::vector<std::filesystem::path>& damaged) const;
    void Delete() const;

private:
    std::filesystem::path _folder;
    SaveCipher _cipher;
};

}  // namespace game
