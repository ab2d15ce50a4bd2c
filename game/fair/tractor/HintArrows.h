#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Camera;
class Image;
}  // namespace engine

namespace game::tractor {

/// "UI/Fair/HintArrow": a picture of a thing on the ground, and an arrow that points at it while it is out of view.
class HintArrow : public Component {
public:
    /// Points at the target from now on. The arrow is removed with it.
    void PointAt(Node* target, std::string_view picture, Camera* camera);

    /// From the middle of the view to the target. None while that can be seen.
    std::optional<Vec2> WayToTarget() const;
    void Show(Vec2 place, Vec2 way, float deltaTime);
    void Hide() { SetShown(false); }

private:
    void Update(float deltaTime) override;
    void SetShown(bool isShown);

    Ref<Node> _tip;
    Ref<Image> _picture;

    Ref<Node> _target;
    Ref<Camera> _camera;
    bool _isShown = false;

    BOOST_DESCRIBE_CLASS(HintArrow, (Component), (), (), (_tip, _picture))
};

/// Lines the arrows up along the edge of its rectangle, none of them over another.
class HintArrows : public Component {
public:
    void PointAt(Node* target, std::string_view picture, Camera* camera);

    /// For each way from the middle of a rectangle, a place on its edge, near where the way leads and at least
    /// `distance` from the others. There must be room for them.
    static std::vector<Vec2> SpreadAlongEdge(std::vector<Vec2> ways, Vec2 size, float distance);

private:
    void LateUpdate(float deltaTime) override;

    BOOST_DESCRIBE_CLASS(HintArrows, (Component), (), (), ())
};

}  // namespace game::tractor
