#pragma once

#include <span>
#include <vector>

#include "engine/draw/visuals/Mesh.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Glaze;
}

namespace game {

/// Marks a `BoxCollider` whose ground stays dark for ever.
class HiddenZoneController : public Component {
    BOOST_DESCRIBE_CLASS(HiddenZoneController, (Component), (), (), ())
};

/// Darkens the ground that the player has not opened: the hidden zones and the locked plots. Bought land lights up as
/// one mask fades into the other.
class Scene_1_Controller : public Component {
public:
    /// One sheet of `shade` over all these parts of the ground, whose outer edges are soft.
    static Mesh MasksMerge(std::span<const Rect> zones, Color shade);

private:
    void Started() override;
    /// Paints the land as it is now into the mask that doesn't show, and fades over to it.
    void TextureUpdate();
    void BlendMask();
    Mesh PaintMask() const;

    Color shade;
    /// The mask that shows or comes, and the mask that goes.
    Ref<Glaze> mask, mask2;
    RunningTween _blend;

    BOOST_DESCRIBE_CLASS(Scene_1_Controller, (Component), (), (), (shade, mask, mask2))
};

}  // namespace game
