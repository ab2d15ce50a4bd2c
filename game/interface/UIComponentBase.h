#pragma once

#include <vector>

#include "game/interface/UIBase.h"

namespace engine {
class Graphic;
}

namespace game {

/// An element that can be clicked. A click counts if `MayClick` allows it and the player isn't moving the farm.
class UIComponentBase : public UIBase, public ClickHandler {
public:
    static constexpr float TransparentAlpha = 0.6f;
    static constexpr float FullAlpha = 1;

    /// Its clicks count whatever the click locks and the camera say.
    bool AlwaysAvailable = false;
    /// Only the first click is delivered, until it is shown again or armed anew.
    bool OneShotButton = false;
    /// False locks it: a click raises `OnLockedClick`, a press nothing.
    bool ReceiveClicks = true;

    Event<> OnClick;
    Event<> OnLockedClick;
    /// Every click, before it is judged.
    Event<> OnClickUnconditional;
    Event<> OnDown;
    Event<> OnUp;

    /// Locks or unlocks it, and shows that.
    virtual void SetEnabled(bool isEnabled);
    /// Locks or unlocks it without showing that.
    virtual void SetClickFlag(bool receiveClicks) { ReceiveClicks = receiveClicks; }
    virtual void SetTransparent(bool opaque) { SetTransparent(opaque, false); }
    void SetTransparent(bool opaque, bool forceSearchGraphics);
    /// All at and below its node, inactive ones too, as they were at the first call or the last forced one.
    const std::vector<Ref<Graphic>>& GetGraphicComponents(bool forceSearchGraphics);

    void SetOneShotButton(bool oneShot, bool resetOneShotFlag);
    /// Ends what one owner does on a click; the other listeners stay.
    void ClearOnClick(const Object* owner) { OnClick.RemoveAll(owner); }

    void PerformNormalClick();
    void PerformLockedClick() { OnLockedClick.Raise(); }

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;

protected:
    /// Before `OnClick` is raised.
    virtual void PointerClicked() {}
    /// Whether a press or a release counts now.
    bool TakesPresses() const;
    /// An override calls its base.
    void Enabled() override { _oneShotFlag = true; }

private:
    std::vector<Ref<Graphic>> _graphicComponents;
    bool _oneShotFlag = true;

    BOOST_DESCRIBE_CLASS(UIComponentBase, (UIBase), (AlwaysAvailable, OneShotButton, ReceiveClicks), (), ())
};

}  // namespace game
