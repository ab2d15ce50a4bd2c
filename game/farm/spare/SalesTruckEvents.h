// Spare: no template of the game uses this.
#pragma once

#include <vector>

#include "engine/draw/visuals/Particles.h"
#include "game/Game.h"

namespace game {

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
