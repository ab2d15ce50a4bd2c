#pragma once

#include <string_view>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Camera;
class Image;
}  // namespace engine

namespace game::tractor {

/// Runs along the edge of its parent's rectangle, and points at a thing on the ground while that is out of view.
class HintArrow : public Component {
public:
    /// It goes with its target.
    void PointAt(Node* target, std::string_view picture, Camera* camera);

private:
    void LateUpdate(float deltaTime) override;
    void SetShown(bool isShown);

    Ref<Node> _tip;
    Ref<Image> _picture;

    Ref<Node> _target;
    Ref<Camera> _camera;
    bool _isShown = false;

    BOOST_DESCRIBE_CLASS(HintArrow, (Component), (), (), (_tip, _picture))
};

}  // namespace game::tractor
