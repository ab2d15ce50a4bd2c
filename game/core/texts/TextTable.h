#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "game/core/texts/Localization.h"

namespace game {

/// All texts of the game by their key, in any letter case.
///
/// A file of the table has four lines for each text: key, Russian, English, German. "\n" in a text is a line break.
class TextTable {
public:
    /// Reads all files "texts/*.txt".
    static TextTable FromContent();

    /// Adds the texts of a file. Where a key is there twice, the first one holds.
    void Add(std::string_view fileName, std::string_view text);

    /// The texts of a key. Null for an unknown one.
    const Localization* Find(std::string_view key) const;
    /// What was wrong with the files, one line each.
    const std::vector<std::string>& Problems() const { return _problems; }

private:
    std::unordered_map<std::string, Localization> _terms;
    std::vector<std::string> _problems;
};

}  // namespace game
