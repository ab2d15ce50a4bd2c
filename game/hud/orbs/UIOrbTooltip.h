#pragma once

#include "engine/core/Callback.h"
#include "game/interface/orbs/UIWorldAttachable.h"

namespace cfg {
struct TooltipData;
}

namespace engine {
class RunningTween;
class Text;
}  // namespace engine

namespace game {

class CityRatingView;
class HighlightObject;
class UIButton;

/// Names a thing of the farm for a moment: with the level that opens it, the rating that it gives, and its upgrade.
class UIOrbTooltip : public UIWorldAttachable {
public:
    /// A lesson clears it to keep the tooltip up.
    bool NeedHide = true;
    Ref<HighlightObject> TutorialUpgradeButtonHighlight;

    /// `data` may be none.
    void SetContent(const cfg::TooltipData* data, std::string_view title, int rating, bool upgrade,
                    Callback<> onUpgradeClick);
    void Reset();
    void Hide();
    UIButton* UpgradeButton() const { return _upgradeButton; }

private:
    using UIWorldAttachable::Hide;
    void Initialize() override;
    RunningTween Slide(float height, float opacity);

    Ref<Text> _title, _level;
    Ref<Node> _locked, _animationTransform;
    Ref<CityRatingView> _rating;
    Ref<UIButton> _upgradeButton;
    Callback<> _onUpgradeClick;

    BOOST_DESCRIBE_CLASS(UIOrbTooltip, (UIWorldAttachable), (TutorialUpgradeButtonHighlight), (),
                         (_title, _level, _locked, _animationTransform, _rating, _upgradeButton))
};

}  // namespace game
