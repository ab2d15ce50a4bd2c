#pragma once

#include "engine/core/Callback.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Graphic.h"
#include "game/interface/UIBase.h"

namespace engine {
class Text;
}

namespace game {

/// How a `UIProgressBar` gets to its new value: `{.Time = 0.3f, .AnimateText = true}`.
struct ProgressChange {
    bool IgnoreCaption = false;
    /// The duration in seconds. With 0 the bar changes at once.
    float Time = 0;
    /// Lets the caption count to the new value.
    bool AnimateText = false;
    /// Makes `Time` a speed: whole bars a second, or units if the bar changes its width.
    bool SpeedBased = false;
    /// Called when the change is done, but not if another change comes first.
    Callback<> OnDone;
    /// Stops a change that is running where it is. Otherwise it jumps to its end.
    bool KillPrevious = false;
};

/// A bar with a caption like "78/100": `<Use template="UI/Controls/Bar" fill="fill-storage" size="300 42"/>`.
/// It fills its graphic, or with `transform-progress` changes its width.
class UIProgressBar : public UIBase {
public:
    /// Two values that the bar's owner may keep here. The bar doesn't read them.
    float MinValue = 0, MaxValue = 0;
    /// Let the graphic and the caption show what is left in place of what is reached.
    bool InverseImageProgress = false;
    bool InverseTextProgress = false;

    void SetProgress(float current, float max, ProgressChange change = {});
    /// Shows a full bar that says only this number.
    void SetValueOnMax(int value);
    void SetCaption(std::string_view value);

    /// The present width of the bar's graphic.
    float GetSizeDelta() const { return _progressImage->Frame().Width(); }

    // Nothing calls these at present.

    void SetGraphics(std::string_view uniqueBarIcon, std::string_view uniqueBarBackground);
    /// The node of the icon. Null if the bar has none.
    Node* GetIconTransform() const { return _icon ? _icon->GetNode() : nullptr; }
    float MinTransformSize() const { return _minTransformSize; }

protected:
    void Created() override;

private:
    void EndMotion(bool whereItIs);
    /// The fill amount or the width of the graphic, whichever the bar changes.
    float ExtentFor(float ratio) const;
    void ShowExtent(float extent);
    void CountCaptionTo(float value, float max);
    void ShowCaption(float value, float max);

    Ref<Graphic> _progressImage;
    OptionalRef<Graphic> _background, _icon;
    OptionalRef<Text> _textCaption;
    bool _transformProgress = false;
    float _minTransformSize = 0;
    bool _remapToMin = false;
    float _fullWidth = 0;  // described, so that a copy of a half-filled bar knows it too

    float _lastValue = 0;
    RunningTween _motion, _count;

    BOOST_DESCRIBE_CLASS(UIProgressBar, (UIBase), (MinValue, MaxValue, InverseImageProgress, InverseTextProgress), (),
                         (_progressImage, _background, _icon, _textCaption, _transformProgress, _minTransformSize,
                          _remapToMin, _fullWidth))
};

}  // namespace game
