#pragma once

#include <string>
#include <string_view>

namespace game {

class GameData;

/// As a JSON string.
std::string Quoted(std::string_view text);

/// All documents as the text of one "GameData.gdjs", for a bundle: enumerators as numbers, references as `{"Id": …}`.
/// What is empty, 0 or false is left out.
std::string WriteDocuments(const GameData& data);

}  // namespace game
