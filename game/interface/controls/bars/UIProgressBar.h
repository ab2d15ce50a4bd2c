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
    /// Seconds; 0 is at once.
    float Time = 0;
    /// The caption counts to the new value.
    bool AnimateText = false;
    /// `Time` is a speed: whole bars a second, or units where the width changes.
    bool SpeedBased = false;
    /// Not called when another change comes first.
    Callback<> OnDone;
    /// A running change stops where it is, in place of jumping to its end.
    bool KillPrevious = false;
};

/// A bar with a caption like "78/100": `<Use template="UI/Controls/Bar" fill="fill-storage" size="300 42"/>`.
/// It fills its graphic, or with `transform-progress` changes its width.
class UIProgressBar : public UIBase {
public:
    /// For the bar's owner; the bar doesn't read them.
    float MinValue = 0, MaxValue = 0;
    /// Show what is left in place of what is reached.
    bool InverseImageProgress = false;
    bool InverseTextProgress = false;

    void SetProgress(float current, float max, ProgressChange change = {});
    /// A full bar that says only this number.
    void SetValueOnMax(int value);
    void SetCaption(std::string_view value);
    void SetGraphics(std::string_view uniqueBarIcon, std::string_view uniqueBarBackground);

    /// None without an icon.
    Node* GetIconTransform() const { return _icon ? _icon->GetNode() : nullptr; }
    float MinTransformSize() const { return _minTransformSize; }
    /// The present width of the bar's graphic.
    float GetSizeDelta() const { return _progressImage->Frame().Width(); }

protected:
    void Created() override;

private:
    void EndMotion(bool whereItIs);
    /// A fill amount or a width, as the bar works.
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
