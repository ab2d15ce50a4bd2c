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

    /// Lets every click count, whatever the click locks and the camera say.
    bool AlwaysAvailable = false;
    /// Delivers only the first click, until the element is shown again or armed anew by `SetOneShotButton`.
    bool OneShotButton = false;
    /// False locks the element: a click raises `OnLockedClick`, and a press raises nothing.
    bool ReceiveClicks = true;

    Event<> OnClick;
    Event<> OnLockedClick;
    /// Raised at every click, before it is judged.
    Event<> OnClickUnconditional;
    Event<> OnDown;
    Event<> OnUp;

    /// Locks or unlocks the element, and shows that.
    virtual void SetEnabled(bool isEnabled);
    /// Locks or unlocks the element without showing that.
    virtual void SetClickFlag(bool receiveClicks) { ReceiveClicks = receiveClicks; }
    virtual void SetTransparent(bool opaque) { SetTransparent(opaque, false); }
    void SetTransparent(bool opaque, bool forceSearchGraphics);
    /// All graphics at and below the node, also inactive ones. They are searched for at the first call and at forced
    /// ones.
    const std::vector<Ref<Graphic>>& GetGraphicComponents(bool forceSearchGraphics);

    /// Ends what one owner does on a click. Other owners still hear of it.
    void ClearOnClick(const Object* owner) { OnClick.RemoveAll(owner); }

    void PerformNormalClick();
    void PerformLockedClick() { OnLockedClick.Raise(); }

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;

    // Nothing calls this at present.

    void SetOneShotButton(bool oneShot, bool resetOneShotFlag);

protected:
    /// Called at a click that counts, before `OnClick` is raised.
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
