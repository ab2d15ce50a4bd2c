#pragma once

#include <string>
#include <string_view>

#include "game/configuration/GameData.h"

namespace game {

/// Turns a configuration or a patch, in any format, into the JSON text that `JsonReader` reads. Throws a ContentError.
///
/// In XML the attributes are the single values, and `member` names what an element is to the object around it:
///
///     <Object ChangeNumber="7">
///       <Object member="Collections">
///         <List member="Item">
///           <Object Id="Egg" SalePrice="3"><Null member="StackPile"/></Object>
std::string AsJsonText(const std::string& path, std::string_view data, GameData::Format format);

}  // namespace game
