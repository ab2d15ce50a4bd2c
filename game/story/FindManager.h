#pragma once

#include <string_view>

#include "game/core/BaseManager.h"

namespace cfg {
enum class FindTarget;
}

namespace game {

struct FindState;

/// Shows the player where to go for something.
class FindManager : public BaseManager<FindManager> {
public:
    void FindTarget(cfg::FindTarget type, std::string_view id);
    void FindTarget(const FindState& state);
    /// The object whose card in the shop is being looked for; empty for none.
    std::string_view ShopId() const;
    void CancelPoint();
};

}  // namespace game
