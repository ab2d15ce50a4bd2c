#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/core/texts/Localization.h"
#include "game/network/ServerRecords.h"

namespace game {

/// Reads two to four numbers with dots between them. They compare from the left, and "1.2" comes before "1.2.0".
/// Throws for any other text.
std::vector<int> ParseVersion(std::string_view text);

/// The server's announcement of the game's newest version.
struct NewClientVersion {
    /// The announcement among the presets, if there is one. Throws if it is malformed.
    static std::optional<NewClientVersion> Among(const std::vector<PresetInfo>& presets);

    bool IsNewerThan(std::string_view version) const { return ParseVersion(Version) > ParseVersion(version); }

    std::string Version;
    /// Where this platform gets the new version; may be empty.
    std::string Link;
    std::optional<Localization> Title, Description, Button;
};

}  // namespace game
