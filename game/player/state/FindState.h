#pragma once

#include <string>

#include "engine/core/Describe.h"

namespace cfg {
enum class FindTarget;
struct FindData;
}  // namespace cfg

namespace game {

/// What the player is to be shown: the finder of its kind looks for it.
struct FindStateBase {
    std::string Target;  ///< as its finder expects it: the id of a building, the name of a button, …
    std::string WorkerSkill;
    int Count = 0;  ///< how many there should be, or which grade; -1 is any
};
BOOST_DESCRIBE_STRUCT(FindStateBase, (), (Target, WorkerSkill, Count))

struct FindState : FindStateBase {
    cfg::FindTarget Type{};

    static FindState Of(const cfg::FindData& data);
};
BOOST_DESCRIBE_STRUCT(FindState, (FindStateBase), (Type))

}  // namespace game
