#pragma once

#include <vector>

#include "engine/draw/visuals/Particles.h"
#include "game/Game.h"

namespace game {

/// Makes the interface picture on its node blink for as long as it runs.
class UIBlink : public Component {
    void Enabled() override { SetBlink(BlinksASecond); }
    void Disabled() override { SetBlink(0); }
    void SetBlink(float rate);

    static constexpr float BlinksASecond = 1.2f;

    BOOST_DESCRIBE_CLASS(UIBlink, (Component), (), (), ())
};

/// Switches on the clouds on its node, which their template leaves off.
class CloudsController : public Component {
    void Created() override;

    BOOST_DESCRIBE_CLASS(CloudsController, (Component), (), (), ())
};

/// Lets the ripples of the water on its node drift, so that it flows.
class UVScrollBehaviour : public Component {
public:
    /// Tiles a second, along x and z.
    Vec2 uvAnimationRate{1, 0};

private:
    void LateUpdate(float deltaTime) override;

    BOOST_DESCRIBE_CLASS(UVScrollBehaviour, (Component), (uvAnimationRate), (), ())
};

/// A puff of smoke for each car of the sales trucks, when it comes and when it goes.
class SalesTruckEvents : public Component {
public:
    /// Both throw `std::out_of_range` for a car that isn't there.
    void Show(int id) { carsPoof.at(id)->Play(); }
    void Hide(int id) { Show(id); }

private:
    std::vector<Ref<Particles>> carsPoof;

    BOOST_DESCRIBE_CLASS(SalesTruckEvents, (Component), (), (), (carsPoof))
};

}  // namespace game
