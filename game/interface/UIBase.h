#pragma once

#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Node.h"
#include "engine/time/Clock.h"
#include "game/Game.h"

namespace game {

/// Whatever the interface shows: windows, panels, cells, orbs and controls. It prepares itself once, shows and hides,
/// tells the window manager when it is pressed, and notices a long tap.
class UIBase : public Component, public PressHandler {
public:
    /// After how many seconds of pressing a long tap is noticed.
    float LongTapTargetTime = 1;
    /// True from the long tap until the finger is lifted.
    bool IsLongTapActive = false;
    /// Raised at most once for each press.
    Event<> OnLongTap;

    /// Runs `FindComponents`, unless it has run already.
    void Preload();

    virtual void SetVisibility(bool value) { Show(value); }
    /// Switches the node, and does nothing more.
    virtual void Show(bool value) { GetNode()->SetActive(value); }
    /// Whether the node itself is switched on. What is above it may still hide it.
    virtual bool IsVisible() const { return GetNode()->IsActive(); }

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    /// Begins to time a long tap, for a finger that is already down.
    void StartDetectLongTap();

    // Nothing calls this at present.

    /// Shows the element with the default clip of its node, if there is one.
    virtual void SetVisibilityAnimated(bool value);

protected:
    /// Called once, when the slots are filled and the elements below this one are initialised. An override calls its
    /// base first.
    virtual void Initialize() { Preload(); }
    /// The place to look for what no slot of the template can point at.
    virtual void FindComponents() {}

    void Created() override { Initialize(); }
    /// An override calls its base.
    void Disabled() override { StopDetectLongTap(); }
    void StopDetectLongTap();

private:
    bool _preloaded = false;
    PendingCall _longTap;

    BOOST_DESCRIBE_CLASS(UIBase, (Component), (LongTapTargetTime), (), ())
};

}  // namespace game
