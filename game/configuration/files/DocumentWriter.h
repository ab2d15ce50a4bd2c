#pragma once

#include <string>
#include <string_view>

namespace game {

class GameData;

/// The text as a JSON string, with its quotes.
std::string Quoted(std::string_view text);

/// All documents as the text of one "GameData.gdjs", for a bundle. Enumerators are written as numbers, and references
/// as `{"Id": …}`. What is empty, 0 or false is left out.
std::string WriteDocuments(const GameData& data);

}  // namespace game
