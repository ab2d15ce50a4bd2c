#pragma once

#include <memory>
#include <vector>

#include "engine/draw/DrawList.h"

namespace engine {

/// A flat part of the land at height 0, in the sun and in the shadows of bodies. Covers lie on each other by `Order`,
/// then ground, patches, water, roads, and hide the bodies below them. Points are "x z, x z, …" in the node's space.
class GroundCover : public Visual {
public:
    /// Makes the cover's meshes anew. Call it after changing the cover's form or its own colours.
    void Rebuild();

    Bounds WorldBounds() const override;
    void Submit(DrawList& list) const override;

protected:
    /// All edges of a kind lie below all its fills, so that roads and ponds that meet run into each other.
    enum class Layer { Floor, PatchEdge, Patch, Shore, Water, RoadEdge, Road };

    /// Makes the cover's meshes with `AddMesh`. Throws a ContentError for a form that cannot be.
    virtual void Build() = 0;
    /// Gives one of the cover's layers a pattern.
    virtual void Decorate(DrawList::Cover& /*cover*/, Layer /*layer*/) const {}
    Mesh& AddMesh(Layer layer);

private:
    struct Sheet {
        Layer Level;
        std::shared_ptr<const Mesh> Shape;
    };

    void Created() override;
    void ReadOwnElements(const Element& element) override;

    std::vector<Sheet> _sheets;

    BOOST_DESCRIBE_CLASS(GroundCover, (Visual), (), (), ())
};

/// Grass around its node, with soft patches of a second colour.
class Ground : public GroundCover {
public:
    Vec2 Size{100};
    Color Fill = Color::FromHex(0x7CC04F);
    Color Patches = Color::FromHex(0x8FCC5C);
    /// About how wide a patch is.
    float PatchSize = 6;

private:
    void Build() override;
    void Decorate(DrawList::Cover& cover, Layer layer) const override;

    BOOST_DESCRIBE_CLASS(Ground, (GroundCover), (Size, Fill, Patches, PatchSize), (), ())
};

/// A way along points, with round ends and bends: `<Road points="0 0, 12 0, 12 8" width="1.6"/>`.
class Road : public GroundCover {
public:
    std::vector<Vec2> Points;
    /// The road's width with its edges.
    float Width = 1.8f;
    float EdgeWidth = 0.13f;
    Color Fill = Color::FromHex(0xE2C08D);
    Color Edge = Color::FromHex(0xCBA269);

private:
    void Build() override;
    void Stroke(Mesh& mesh, float width, Color color) const;

    BOOST_DESCRIBE_CLASS(Road, (GroundCover), (Points, Width, EdgeWidth, Fill, Edge), (), ())
};

/// A piece of land in another colour, as a pasture or a yard: a rectangle of `size` around its node, or the figure of
/// `points`.
class Patch : public GroundCover {
public:
    Vec2 Size{1};
    std::vector<Vec2> Points;
    /// How far before a corner the edge begins to bend.
    float Corner = 0.3f;
    Color Fill = Color::FromHex(0xAEDB70);
    /// The width of the rim around the patch; 0 for none.
    float EdgeWidth = 0;
    Color Edge = Color::FromHex(0x9BD062);

    /// Whether a point of the world lies on the patch or over it, not counting the rim.
    bool Covers(Vec3 point) const;
    /// The outline of the patch in its node's space, without the rim.
    Outline Figure() const;

private:
    void Build() override;

    BOOST_DESCRIBE_CLASS(Patch, (GroundCover), (Size, Points, Corner, Fill, EdgeWidth, Edge), (), ())
};

/// A pond or a river: a patch that ripples, is paler where it is shallow, and has a shore for its edge.
class Water : public Patch {
public:
    Water();

    Color Shallows = Color::FromHex(0x9FE0EE);
    float ShallowsWidth = 0.55f;
    /// How far its ripples have drifted, along the world's x and z.
    Vec2 Drift{0};

private:
    void Build() override;
    void Decorate(DrawList::Cover& cover, Layer layer) const override;

    BOOST_DESCRIBE_CLASS(Water, (Patch), (Shallows, ShallowsWidth), (), ())
};

}  // namespace engine
