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
    /// Seconds.
    float LongTapTargetTime = 1;
    /// From the long tap until the finger is lifted.
    bool IsLongTapActive = false;
    /// Once a press.
    Event<> OnLongTap;

    /// Runs `FindComponents` unless it has run.
    void Preload();

    virtual void SetVisibility(bool value) { Show(value); }
    /// Switches the node, and nothing more.
    virtual void Show(bool value) { GetNode()->SetActive(value); }
    /// Shows it with the default clip of its node, if there is one.
    virtual void SetVisibilityAnimated(bool value);
    /// The node's own flag, whatever is above it.
    virtual bool IsVisible() const { return GetNode()->IsActive(); }

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    /// Times a long tap from now on, for the finger that is down.
    void StartDetectLongTap();

protected:
    /// Once, when its slots are filled and the elements below it are initialised. An override calls its base first.
    virtual void Initialize() { Preload(); }
    /// For what no slot can point at.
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
