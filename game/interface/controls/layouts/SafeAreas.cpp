// Components that keep the interface clear of a screen's notch and rounded corners.

#include <algorithm>
#include <optional>

#include "engine/draw/Screen.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "game/core/utils/DeviceHelper.h"
#include "game/interface/controls/layouts/RectFrameUtils.h"

namespace game {
namespace {

/// Applies its insets whenever the screen has changed, if that has cut-outs.
class CutOutFollower : public Component {
protected:
    /// What the cut-outs hide at the two sides, in canvas units.
    virtual void Apply(float left, float right) = 0;

    float FromPoints(float points) const { return FromPixels(UiUtils::PointsToPixels(points)); }

private:
    void LateUpdate(float /*deltaTime*/) override {
        const Rect safe = Screen::SafeArea();
        const std::array screen{Screen::Size(), safe.Min, safe.Max};
        if (std::exchange(_screen, screen) != screen && safe.Size() != Screen::Size())
            Apply(FromPixels(safe.Min.x), FromPixels(Screen::Size().x - safe.Max.x));
    }

    float FromPixels(float pixels) const {
        const Canvas* canvas = Canvas::Above(GetNode());
        return canvas ? pixels / canvas->PixelsPerUnit() : pixels;
    }

    std::optional<std::array<Vec2, 3>> _screen;
};

/// For the heads-up display, which stays symmetric whichever side the notch is on. Each of its strips may be missing.
class HudSafeArea : public CutOutFollower {
    void Apply(float left, float right) override {
        const float side = std::max(left, right);
        if (const float inset = FromPoints(16); _upperRectTransform)
            _upperRectTransform->SetMargins({inset, inset, inset, inset});
        for (RectFrame* strip : {_leftRectTransform.Get(), _footerRectTransform.Get()}) {
            if (strip)
                SetLeft(*strip, side);
        }
        for (RectFrame* strip : {_rightRectTransform.Get(), _footerRectTransform.Get()}) {
            if (strip)
                SetRight(*strip, side);
        }
    }

    OptionalRef<RectFrame> _upperRectTransform, _footerRectTransform, _leftRectTransform, _rightRectTransform;

    BOOST_DESCRIBE_CLASS(HudSafeArea, (Component), (), (),
                         (_upperRectTransform, _footerRectTransform, _leftRectTransform, _rightRectTransform))
};
COMPONENT(HudSafeArea)

/// For a window that is about as wide as the screen. Its frame shrinks to what is left.
class WindowSafeArea : public CutOutFollower {
    void Apply(float left, float right) override {
        SetLeft(RectFrame::Of(this), FromPoints(24) + left);
        SetRight(RectFrame::Of(this), FromPoints(24) + right);
    }

    BOOST_DESCRIBE_CLASS(WindowSafeArea, (Component), (), (), ())
};
COMPONENT(WindowSafeArea)

}  // namespace
}  // namespace game
