/*
 * Each key joins a roster as it is constructed. Static objects of different .cpp files are
 * constructed in no fixed order, so the list is sorted when read.
 */
#include "game/developer/devkeys/Devkey.h"

#include <algorithm>

#include "engine/scene/Roster.h"
#include "game/Game.h"

namespace game {

Devkey::Devkey(std::string_view category, std::string_view name, void (*action)())
    : Category(category), Name(name), Action(action) {
    Roster<const Devkey>::Join(this);
}

std::vector<const Devkey*> Devkey::All() {
    std::vector<const Devkey*> keys = Roster<const Devkey>::All();
    std::ranges::sort(keys, {}, [](const Devkey* key) { return std::pair(key->Category, key->Name); });
    return keys;
}

}  // namespace game
