#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// Who and where the player is, and which variant of the content that gives them.
namespace game::UserIdHelper {

/// Drawn once for each data folder.
std::string GetDeviceId();
/// Empty while the server doesn't know the player.
std::string GetUserId();

/// From 0 to below `mod`, and the same for the same id on every device and in every build. 0 without a positive `mod`.
int GetVariant(std::string_view id, int mod);
inline int GetVariantByUserIdHash(int mod) {
    return GetVariant(GetUserId(), mod);
}
inline int GetVariantByByDeviceIdHash(int mod) {
    return GetVariant(GetDeviceId(), mod);
}

}  // namespace game::UserIdHelper
