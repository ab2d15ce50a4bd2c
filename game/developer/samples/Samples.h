#pragma once

#include <string_view>

#include "game/interface/ItemAmount.h"

/// Made-up data for views whose features aren't built yet, one file a view. A feature that takes its view over deletes
/// that file; the last one deletes this folder and content/texts/samples.txt.
namespace game::Samples {

/// With what the made-up storage holds of the item.
ItemAmount Amount(std::string_view itemId, int count = 1);

}  // namespace game::Samples
