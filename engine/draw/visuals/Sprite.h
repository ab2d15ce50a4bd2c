#pragma once

#include <string>

#include "engine/assets/Assets.h"
#include "engine/core/LinkTo.h"
#include "engine/draw/visuals/Visual.h"

namespace engine {

class Texture;

enum class SpriteFacing {
    Camera,  ///< always seen from the front; of its node's rotation only that about z counts
    Node,    ///< in its node's x and y
    Ground,  ///< in its node's x and z, the picture's top towards z
};
BOOST_DESCRIBE_ENUM(SpriteFacing, Camera, Node, Ground)

/// An unlit picture in the world: `<Sprite picture="emoji/1f404" height="1.2" shadow="0.8"/>`.
class Sprite : public Visual {
public:
    /// The path of the picture that is shown.
    LinkTo<Texture> Picture;
    /// The sprite's size in its node's units. Without a width it keeps the picture's proportions.
    float Height = 1;
    float Width = 0;
    /// A sprite that faces the camera looks no larger from nearer than from this distance; 0 for no such bound.
    float LargestFrom = 0;
    /// The point of the picture that lies on the node, from "0 0" at the bottom left to "1 1".
    Vec2 Pivot{0.5f, 0};
    SpriteFacing Facing = SpriteFacing::Camera;
    bool Mirrored = false;
    /// The width of the soft shadow on the ground, as a share of the sprite's; 0 for none.
    float Shadow = 0;
    /// Whether the sprite shows even where a body is in front of it.
    bool OnTop = false;

    /// The picture that is shown; empty if there is none.
    const Asset<Texture>& GetTexture() const;
    /// Shows a texture until `Picture` is changed.
    void SetTexture(Asset<Texture> texture);
    /// The sprite's width and height in its node's units.
    Vec2 Size() const;

    Bounds WorldBounds() const override;
    void Submit(DrawList& list) const override;

private:
    void SubmitShadow(DrawList& list, float width, float opacity) const;

    mutable Asset<Texture> _texture;
    mutable std::string _loadedPicture;

    BOOST_DESCRIBE_CLASS(Sprite, (Visual),
                         (Picture, Height, Width, LargestFrom, Pivot, Facing, Mirrored, Shadow, OnTop), (), ())
};

}  // namespace engine
