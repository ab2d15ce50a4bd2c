// A letter with a building stays until that may stand on the farm.

#include <algorithm>

#include "game/configuration/ContentChecker.h"
#include "game/configuration/documents/Mail.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"

namespace game {
namespace {

/// How many of a building a farm can still be given, whatever its player has bought when he first could.
int RoomForGifts(const ContentChecker& check, const cfg::SceneObject& building) {
    const std::vector<cfg::LevelLock>& limits = building.LevelRequirements;
    if (limits.empty())
        return INT_MAX;
    const bool isSold = std::ranges::any_of(check.Documents().GetShopItems(),
                                            [&](const cfg::ShopItem& item) { return item.SceneObject == &building; });
    return limits.back().Count - (isSold ? limits.front().Count : 0);
}

const ContentRule giftsFindRoom([](ContentChecker& check) {
    for (const cfg::UserProgressMessage& letter : check.Documents().GetUserProgressMessages()) {
        if (!letter.Reward)
            continue;
        for (const cfg::SceneObjectPile& gift : letter.Reward->SceneObjects)
            check.Expect(gift.Count <= RoomForGifts(check, *gift.Item), {letter, "Reward"},
                         fmt::format("a farm with all that it may have of '{}' could never take it", gift.Item->Id));
    }
});

}  // namespace
}  // namespace game
