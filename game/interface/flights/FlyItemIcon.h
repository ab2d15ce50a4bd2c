#pragma once

#include <optional>
#include <string_view>

#include "engine/motion/Curve.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Graphic;
class Image;
}  // namespace engine

namespace game {

/// The picture of something on its way to a counter, with the sparks that it leaves behind.
class FlyItemIcon : public Component {
public:
    enum class TrailType { None, Exp, Coin, Boost, Resource, UniqueResource, Narrative, CityRating };

    /// The seconds from its appearing to its setting out.
    float MoveDelay = 0;
    /// The easing of the flight. The two directions differ, which bends the way. The second pair is for an icon that
    /// glitters.
    Curve FlyCurveX, FlyCurveY, FlyCurveX2, FlyCurveY2;
    Ref<Node> ScaleTarget, Shine;

    void SetContent(std::string_view picture);
    void ActivateTrail(TrailType trail) { _trailType = trail; }
    void SetOrderOnLayer(int order);
    void ToggleGlitter(bool isOn);
    /// Lets the icon pop up.
    void PlayTweens();

private:
    void Update(float deltaTime) override;
    void LeaveSpark();

    Ref<Image> _icon;
    /// A spark, of which the icon leaves copies behind.
    Ref<Graphic> _trail;
    TrailType _trailType = TrailType::None;
    std::optional<Vec3> _lastSpark;
    size_t _sparks = 0;

    BOOST_DESCRIBE_CLASS(FlyItemIcon, (Component),
                         (MoveDelay, FlyCurveX, FlyCurveY, FlyCurveX2, FlyCurveY2, ScaleTarget, Shine), (),
                         (_icon, _trail))
};

/// Marks a template that flies as a whole, as the box of a delivered order does.
class UIFlyAnimItem : public Component {
public:
    float Speed = 1;
    /// The seconds from the landing to the completion, and again to the removal.
    float DestoryDelay = 0;

    BOOST_DESCRIBE_CLASS(UIFlyAnimItem, (Component), (Speed, DestoryDelay), (), ())
};

}  // namespace game
