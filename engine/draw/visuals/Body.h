#pragma once

#include <memory>

#include "engine/draw/visuals/Visual.h"

namespace engine {

struct Mesh;

/// A lit, low-poly thing made of shapes. Bodies of equal shapes share one mesh and are drawn together.
///
///     <Body name="Shed">
///       <Box size="2 1.2 3" color="#C8453A"/>
///       <Gable at="0 1.2 0" size="2 0.8 3" color="#C8453A"/>
///       <Roof at="0 1.1 0" size="2.3 0.92 3.3" color="#8A5A3C"/>
///       <Repeat count="3" at="-1 0.5 -1" step="0 0 1" color="#8CD0F5"><Box size="0.05 0.4 0.4"/></Repeat>
///       <Body name="Vane" position="0 2 0">…</Body>        what is no shape is a node, and can move by itself
///     </Body>
///
/// A shape fills a box of `size` (a negative side mirrors it), stands with the middle of its base on `at`, is turned
/// about that point by `turn` (degrees), and has its own `color` or that of the group around it. With
/// `second-tint="true"`, on it or on a group, the body's `second-tint` colours it in place of `tint`. Given likewise,
/// `courses="0.25"` paints its sides in rows of that height: tiles where they slope, boards where they stand.
///
///     Box        `top`: the share of width and depth that is left at the top (1)
///     Gable      a solid triangle whose ridge runs along z
///     Roof       two slabs that would lie on a gable of the same size; `thickness` (0.08)
///     Cylinder   `sides` (10); `top` tapers it
///     Cone       `sides`
///     Ball       `sides`; `at` is its centre; `smooth` lights it as if it had no edges
///     Dome       `sides`, `smooth`; the upper half of a ball
///     Prism      `points` ("x z, x z, …", times `size`) drawn up to the height of `size`; with turn="-90 0 0" the
///                points are x and y, and it reaches towards -z
///     Plane      level, seen from above only; casts no shadow; must lie a little above the ground
///
/// Groups hold shapes and groups; their `size` scales. A template whose root is a group can be put in with `Use`.
///
///     Group
///     Repeat     `count` copies, each `step` further and turned `spin` further about the group's `at`
///     Scatter    `count` copies at random over `area` ("x z"), turned at random, sizes differing by `vary`; `seed`
class Body : public Visual {
public:
    /// Whether the body casts a shadow. Switched off in a template, it is off for all bodies below this one too.
    bool CastsShadow = true;
    /// Width and length of a soft spot on the ground below it: the cheap shadow of a thing that moves.
    Vec2 Blob{0};
    Color SecondTint;

    /// The body's shapes as one mesh; empty where there are none, or a bad one.
    const std::shared_ptr<const Mesh>& GetMesh() const { return _mesh; }
    void SetMesh(std::shared_ptr<const Mesh> mesh) { _mesh = std::move(mesh); }

    Bounds WorldBounds() const override;
    void Submit(DrawList& list) const override;

private:
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    bool IsOwnElement(std::string_view tag) const override;
    void ReadOwnElements(const Element& element) override;

    std::shared_ptr<const Mesh> _mesh;

    BOOST_DESCRIBE_CLASS(Body, (Visual), (CastsShadow, Blob, SecondTint), (), ())
};

}  // namespace engine
