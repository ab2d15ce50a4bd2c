#pragma once

#include <string>
#include <vector>

#include "engine/core/LinkTo.h"
#include "game/interface/UIBase.h"

namespace cfg {
struct SceneObject;
}

namespace engine {
class Graphic;
class Image;
class Text;
}  // namespace engine

namespace game {

class CityRatingView;
class HighlightObject;

/// A building at one of its levels, with the rating that it gives there.
class UiBuildingLevelDiffElement : public UIBase {
public:
    void SetContent(int level, const cfg::SceneObject& building);

private:
    Ref<Text> _levelNumCaption, _levelCaption;
    Ref<CityRatingView> _rating;
    Ref<Image> _icon;
    Ref<Graphic> _levelBack;
    /// Looks and text styles from level 1 on; the last serves for all beyond.
    std::vector<LinkTo<Graphic>> _colorLevels;
    std::vector<LinkTo<TextStyle>> _textColorLevels;

    BOOST_DESCRIBE_CLASS(UiBuildingLevelDiffElement, (UIBase), (), (),
                         (_levelNumCaption, _levelCaption, _rating, _icon, _levelBack, _colorLevels, _textColorLevels))
};
REQUIRED(UiBuildingLevelDiffElement, _colorLevels, _textColorLevels)

/// A building as it is beside what an upgrade makes of it, with the gain and the time: "UI/Farm/UpgradePanel".
class UIPanelUpgradeBuilding : public UIBase {
public:
    Ref<HighlightObject> TutorialRatingDiffHighlight;

    void SetContent(int currentLevel, float upgradeTime, const cfg::SceneObject& currentSo,
                    const cfg::SceneObject& nextSo);

private:
    Ref<CityRatingView> _ratingDiff;
    Ref<UiBuildingLevelDiffElement> _levelCurrent, _levelNext;
    Ref<Text> _timerCaption;

    BOOST_DESCRIBE_CLASS(UIPanelUpgradeBuilding, (UIBase), (TutorialRatingDiffHighlight), (),
                         (_ratingDiff, _levelCurrent, _levelNext, _timerCaption))
};

}  // namespace game
