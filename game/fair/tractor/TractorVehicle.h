#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/fair/tractor/Tractor.h"

namespace game::tractor {

/// The tractor or a trailer as it is seen. Its node stands where the rules say; its view hops and is thrown about.
class TractorVehicle : public Component {
public:
    /// `driven` is the way by which its wheels have turned.
    void Move(const Pose& pose, float driven);
    void PlaySpawnAnim();
    void PlayJumpAnim(float delay, float height, float seconds);
    /// Throws it into the air, from where it falls and comes to rest.
    void PlayDeathAnim(float speed, float spin);
    /// Sets it on its wheels again.
    void PlayReSpawnAnim();
    void PlayScaleAnim(float scale, float seconds);

private:
    void Created() override { _restHeight = _view->LocalPosition().y; }
    void Update(float deltaTime) override;

    Ref<Node> _view;  // its origin is the middle of the body, about which it tumbles
    std::vector<Ref<Node>> _axles;

    float _restHeight = 0;
    bool _isThrown = false;
    Vec3 _velocity{0}, _spin{0};

    BOOST_DESCRIBE_CLASS(TractorVehicle, (Component), (), (), (_view, _axles))
};

}  // namespace game::tractor
