#include "game/interface/controls/bars/UIProgressBar.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/core/texts/GroupDigits.h"
#include "game/interface/controls/Sprites.h"

namespace game {

COMPONENT(UIProgressBar)

namespace {

std::string Written(float amount) {
    const bool isWhole = std::trunc(amount) == amount && std::abs(amount) < 1e9f;
    return isWhole ? GroupDigits(static_cast<int>(amount)) : fmt::to_string(amount);
}

}  // namespace

void UIProgressBar::Created() {
    UIBase::Created();
    if (_transformProgress && _progressImage && _fullWidth == 0)
        _fullWidth = GetSizeDelta();
}

void UIProgressBar::SetProgress(float current, float max, ProgressChange change) {
    const float left = std::max(max - current, 0.0f);
    const float ratio = max > 0 ? std::clamp((InverseImageProgress ? left : current) / max, 0.0f, 1.0f) : 0;
    const float extent = ExtentFor(ratio);

    EndMotion(change.KillPrevious);
    if (_transformProgress)
        _progressImage->SetOn(_remapToMin || extent > 0);
    if (change.Time <= 0)
        ShowExtent(extent);
    if (change.Time > 0 || change.OnDone) {
        const float from = _transformProgress ? GetSizeDelta() : FillAmountOf(*_progressImage);
        _motion = Tween(this, from, extent, change.Time, [this](float now) { ShowExtent(now); })
                      .With(_transformProgress ? Ease::OutQuad : Ease::Linear)
                      .OnComplete(std::move(change.OnDone));
        if (change.SpeedBased && change.Time > 0)
            _motion.AtSpeed(change.Time);
    }

    if (!_textCaption || change.IgnoreCaption)
        return;
    _count.Stop();
    if (change.AnimateText)
        CountCaptionTo(InverseTextProgress ? left : current, max);
    else
        ShowCaption(InverseTextProgress ? left : current, max);
}

void UIProgressBar::SetValueOnMax(int value) {
    EndMotion(true);
    ShowExtent(ExtentFor(1));
    _progressImage->SetOn(true);
    SetCaption(GroupDigits(value));
}

void UIProgressBar::SetCaption(std::string_view value) {
    _count.Stop();
    if (_textCaption)
        _textCaption->SetText(value);
}

void UIProgressBar::SetGraphics(std::string_view uniqueBarIcon, std::string_view uniqueBarBackground) {
    ShowSprite(_icon, uniqueBarIcon);
    ShowSprite(_background, uniqueBarBackground);
}

void UIProgressBar::EndMotion(bool whereItIs) {
    if (whereItIs)
        _motion.Stop();
    else
        _motion.OnComplete(nullptr).Finish();
}

float UIProgressBar::ExtentFor(float ratio) const {
    if (!_transformProgress)
        return ratio;
    const float width = std::lerp(_remapToMin ? _minTransformSize : 0, _fullWidth, ratio);
    return width > 0 ? std::max(width, _minTransformSize) : 0;
}

void UIProgressBar::ShowExtent(float extent) {
    if (_transformProgress)
        _progressImage->Frame().SetWidth(extent);
    else
        SetFillAmount(*_progressImage, extent);
}

void UIProgressBar::CountCaptionTo(float value, float max) {
    constexpr float CountSeconds = 17.0f / 60;
    if (std::nearbyint(value) == std::nearbyint(_lastValue))
        return ShowCaption(std::nearbyint(value), max);
    _count = Tween(this, _lastValue, value, CountSeconds, [this, max](float count) {
                 ShowCaption(std::nearbyint(count), max);
             }).With(Ease::Linear);
}

void UIProgressBar::ShowCaption(float value, float max) {
    _lastValue = value;
    _textCaption->SetText(Written(value) + "/" + Written(max));
}

}  // namespace game
