#pragma once

#include "engine/input/Pointer.h"
#include "engine/time/Clock.h"
#include "game/Game.h"

// Small behaviours that a template can give to a thing of the farm.

namespace game {

/// Lets the bodies below it look worn, until a tap renovates them one after the other.
class FarmMaterialSwitcher : public Component, public ClickHandler {
public:
    bool IsDefaultMaterial() const { return !_readyToRenovate; }
    /// From now on a tap renovates it, once.
    void UnlockRenovation() { _readyToRenovate = true; }
    void SetDefaultMaterial();
    void SetOldMaterial();

private:
    void OnPointerClick(const PointerEvent& event) override;

    bool _readyToRenovate = false;

    BOOST_DESCRIBE_CLASS(FarmMaterialSwitcher, (Component), (), (), ())
};

/// Answers a tap with the word that it comes later.
class FarmTeaser : public Component, public ClickHandler {
    void OnPointerClick(const PointerEvent& event) override;

    BOOST_DESCRIBE_CLASS(FarmTeaser, (Component), (), (), ())
};

/// Plays the particles of its node whenever that is switched on.
class PlayParticleOnEnable : public Component {
public:
    /// Seconds until it switches the node off again; never, if negative.
    float DisableAfter = -1;

private:
    void Enabled() override;

    BOOST_DESCRIBE_CLASS(PlayParticleOnEnable, (Component), (DisableAfter), (), ())
};

/// Lets a dial swing back to where it began, and snap back at a press.
class QTEDialRotateReturn : public Component {
public:
    float ReturnSpeed = 0;

private:
    void Started() override;
    void Update(float deltaTime) override;

    Quat _rotationStart;

    BOOST_DESCRIBE_CLASS(QTEDialRotateReturn, (Component), (ReturnSpeed), (), ())
};

/// Dries up after two seconds.
class FarmDestroyPuddle : public Component {
    void Started() override;

    BOOST_DESCRIBE_CLASS(FarmDestroyPuddle, (Component), (), (), ())
};

}  // namespace game
