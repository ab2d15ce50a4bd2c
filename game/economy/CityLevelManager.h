#pragma once

#include <string>
#include <vector>

#include "game/core/BaseManager.h"

namespace cfg {
struct CityRatingLevel;
}

namespace game {

/// Turns the town's rating into its level and that level's icon.
class CityLevelManager : public BaseManager<CityLevelManager> {
public:
    void Initialize(PlayerState& state) override;

    /// The highest town level that the rating reaches. A rating below the first level counts as the first. Null only if
    /// the configuration has no levels.
    const cfg::CityRatingLevel* GetLevelByAmount(int amount) const;
    std::string GetIconPathByAmount(int amount) const;

    // Nothing calls this at present.

    const cfg::CityRatingLevel* GetCurrentLevel() const;

private:
    std::vector<const cfg::CityRatingLevel*> _levelingData;
};

}  // namespace game
