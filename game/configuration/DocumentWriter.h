#pragma once

#include <string>

namespace game {

class GameData;

/// All documents as the text of one "GameData.gdjs", for a bundle: enumerators as numbers, references as `{"Id": …}`.
/// What is empty, 0 or false is left out.
std::string WriteDocuments(const GameData& data);

}  // namespace game
