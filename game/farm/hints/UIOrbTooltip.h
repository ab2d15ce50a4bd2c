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
    /// Shows a tooltip for `SoToolTipResetTime`, in place of any other. `data` may be null. With `onLooksClick`, it has
    /// a button for the thing's other looks.
    static void ShowTooltip(Node* target, const cfg::TooltipData* data, std::string_view title, int rating,
                            bool upgrade, Callback<> onUpgradeClick, Callback<> onLooksClick = {});
    /// The tooltip that is shown, or null.
    static UIOrbTooltip* Current();
    static void ResetTooltip();
    static float SoToolTipResetTime();

    /// Keeps the tooltip up until it is reset.
    void CancelToolTipHide() { _tooltipDelayedCall.Cancel(); }
    /// A lesson clears it to keep the tooltip up.
    bool NeedHide = true;
    Ref<HighlightObject> TutorialUpgradeButtonHighlight;

    UIButton* UpgradeButton() const { return _upgradeButton; }

private:
    using UIWorldAttachable::Hide;
    void Initialize() override;
    void UpdatePosition() override;
    void BringTargetBelow();
    void SetContent(const cfg::TooltipData* data, std::string_view title, int rating, bool upgrade,
                    Callback<> onUpgradeClick);
    void Hide();
    RunningTween Slide(float height, float opacity);

    Ref<Text> _title, _level;
    Ref<Node> _locked, _animationTransform;
    Ref<CityRatingView> _rating;
    Ref<UIButton> _upgradeButton, _looksButton;
    Callback<> _onUpgradeClick, _onLooksClick;
    PendingCall _tooltipDelayedCall;

    BOOST_DESCRIBE_CLASS(UIOrbTooltip, (UIWorldAttachable), (TutorialUpgradeButtonHighlight), (),
                         (_title, _level, _locked, _animationTransform, _rating, _upgradeButton, _looksButton))
};

}  // namespace game
