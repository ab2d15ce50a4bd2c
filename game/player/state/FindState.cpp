/*
 * Copies a configured search into a FindState, the base's three members first.
 */
#include "game/player/state/FindState.h"

#include "game/configuration/documents/Quests.h"

namespace game {

FindState FindState::Of(const cfg::FindData& data) {
    return {{data.Target, data.WorkerSkill, data.Count}, data.Type};
}

}  // namespace game
