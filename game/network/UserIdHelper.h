#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// Who and where the player is, and which variant of the content that gives them.
namespace game::UserIdHelper {

/// The device's id, which is drawn once for each data folder.
std::string GetDeviceId();
/// The player's id on the server; empty while the server doesn't know them.
std::string GetUserId();

/// Draws a number from 0 to below `mod`: the same for the same id on every device and in every build. 0 without a
/// positive `mod`.
int GetVariant(std::string_view id, int mod);
inline int GetVariantByUserIdHash(int mod) {
    return GetVariant(GetUserId(), mod);
}

// Nothing calls this at present.

inline int GetVariantByByDeviceIdHash(int mod) {
    return GetVariant(GetDeviceId(), mod);
}

}  // namespace game::UserIdHelper
