#pragma once

#include <string>
#include <vector>

#include "engine/core/LinkTo.h"
#include "engine/scene/Component.h"
#include "game/fair/tractor/Tractor.h"

namespace engine {
class Particles;
}

namespace game::tractor {

class TractorVehicle;

/// The tractor and all its trailers as they are seen.
class TractorTrain : public Component {
public:
    /// Puts all where the rules have them, with the trailers that have come since.
    void Show(const Tractor& tractor, bool isDriving);
    /// The arrow before the tractor swings to where the player steers, and goes for a wish of zero.
    void ShowWish(Vec2 wish, float deltaTime);
    /// A hop runs down the chain.
    void Jump(const TractorSettings& settings);
    void Kill(const TractorSettings& settings);
    void PlayReSpawnAnim();
    void PlayScaleAnim(float scale, float seconds);

private:
    std::vector<Ref<TractorVehicle>> _vehicles;     // the tractor first
    std::vector<LinkTo<Template>> _trailerPrefabs;  // they take turns
    Ref<Node> _arrow;
    float _arrowSpeed = 10;
    Ref<Particles> _dust, _sparks;

    bool _isDusty = false, _isSparkling = false;

    BOOST_DESCRIBE_CLASS(TractorTrain, (Component), (), (),
                         (_vehicles, _trailerPrefabs, _arrow, _arrowSpeed, _dust, _sparks))
};

}  // namespace game::tractor
