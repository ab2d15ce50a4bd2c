/*
 * Supplies the ids of device and player, and turns an id into a variant number by hashing. The
 * device's id is drawn on first use and then read back from the preferences, while the player's
 * comes from the network engine. The hash runs over UTF-16 units, so an id is converted before it
 * is hashed.
 */
#include "game/network/UserIdHelper.h"

#include <random>

#include <fmt/format.h>

#include "engine/device/Preferences.h"
#include "engine/ui/text/Markup.h"
#include "game/network/NetworkEngine.h"

namespace game::UserIdHelper {
namespace {

std::u16string ToUtf16(std::string_view text) {
    std::vector<Character> characters;
    ReadMarkup(text, Tags::Show, 0, characters);
    std::u16string units;
    for (const Character& character : characters) {
        // Codes from 0x10000 on take two units: 0x1F600 leaves 0xF600, which gives 0xD83D and
        // 0xDE00.
        if (const char32_t beyond = character.Code - 0x10000; character.Code >= 0x10000)
            units += {static_cast<char16_t>(0xD800 + (beyond >> 10)), static_cast<char16_t>(0xDC00 + (beyond & 0x3FF))};
        else
            units += static_cast<char16_t>(character.Code);
    }
    return units;
}

}  // namespace

std::string GetDeviceId() {
    const std::string key = "DeviceId";
    if (!Preferences::Has(key)) {
        std::random_device random;
        Preferences::SetText(key, fmt::format("{:08x}{:08x}{:08x}{:08x}", random(), random(), random(), random()));
    }
    return Preferences::GetText(key);
}

std::string GetUserId() {
    return NetworkEngine::UserId();
}

int GetVariant(std::string_view id, int mod) {
    // Players keep their variant only as long as this stays exactly as it is.
    uint32_t hashes[] = {5381, 5381};
    size_t turn = 0;
    // Only the part before a NUL counts; without one, `find` returns `npos` and the whole id is
    // kept.
    for (const char16_t unit : ToUtf16(id.substr(0, id.find('\0')))) {
        // Units go to the two hashes in turn. For "a" the first becomes 5381 * 33 ^ 97 = 177604,
        // and the second stays 5381.
        uint32_t& hash = hashes[turn++ % 2];
        hash = (hash * 33) ^ unit;
    }
    const auto hash = static_cast<int32_t>(hashes[0] + hashes[1] * 1566083941u);
    // The remainder is taken before `abs`, which would overflow for the lowest int32. A hash of -7
    // with `mod` 4 gives -3, and so 3.
    return mod > 0 ? std::abs(hash % mod) : 0;
}

}  // namespace game::UserIdHelper
