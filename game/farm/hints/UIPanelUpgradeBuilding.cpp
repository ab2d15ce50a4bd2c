#include "game/farm/hints/UIPanelUpgradeBuilding.h"

#include <algorithm>

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/core/time/TimeUtils.h"
#include "game/economy/counters/CityRatingView.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/pointing/HighlightController.h"

namespace game {

COMPONENT(UiBuildingLevelDiffElement)
COMPONENT(UIPanelUpgradeBuilding)

void UiBuildingLevelDiffElement::SetContent(int level, const cfg::SceneObject& building) {
    _levelNumCaption->SetText(std::to_string(level));
    _rating->SetRatingReward(RewardManager::GetCityRating(building), DB::UiSettings().DefaultTextColor, "");
    _icon->SetPicture(GetIconPath(building));

    const auto ofLevel = [level](const auto& list) -> const std::string& {
        return list[std::clamp(level, 1, static_cast<int>(list.size())) - 1];
    };
    ShowSprite(_levelBack, ofLevel(_colorLevels));
    _levelNumCaption->SetStyle(ofLevel(_textColorLevels));
    _levelCaption->SetStyle(ofLevel(_textColorLevels));
}

void UIPanelUpgradeBuilding::SetContent(int currentLevel, float upgradeTime, const cfg::SceneObject& currentSo,
                                        const cfg::SceneObject& nextSo) {
    const int gain = RewardManager::GetCityRating(nextSo) - RewardManager::GetCityRating(currentSo);
    _ratingDiff->SetRatingReward(gain, DB::UiSettings().RatingDiffGreenColor, "+");
    _levelCurrent->SetContent(currentLevel, currentSo);
    _levelNext->SetContent(currentLevel + 1, nextSo);
    _timerCaption->SetText(TimeUtils::GetTimeCaption(upgradeTime));
}

}  // namespace game
