#include "engine/draw/visuals/Sprite.h"

#include "engine/draw/DrawList.h"
#include "engine/scene/ComponentClass.h"

namespace engine {
namespace {

constexpr float LeadOfAll = 1e4f;

/// A picture that faces a camera which looks down leans back, into whatever stands behind it. It is hidden as if it
/// stood upright: by so much nearer for each unit of its height.
float UprightLead(Vec3 forward) {
    return std::clamp(-forward.y / std::max(glm::length(Vec2(forward.x, forward.z)), 0.01f), 0.0f, 1.5f);
}

}  // namespace

COMPONENT(Sprite)

const Asset<Texture>& Sprite::GetTexture() const {
    if (_loadedPicture != Picture) {
        _loadedPicture = Picture;
        _texture = Picture.empty() ? nullptr : Load<Texture>(Picture);
    }
    return _texture;
}

void Sprite::SetTexture(Asset<Texture> texture) {
    _loadedPicture = Picture;
    _texture = std::move(texture);
}

Vec2 Sprite::Size() const {
    const Asset<Texture>& texture = GetTexture();
    return {Width > 0 ? Width : texture ? Height * texture->Width() / texture->Height() : Height, Height};
}

Bounds Sprite::WorldBounds() const {
    const Vec2 reach = glm::abs(Size()) * glm::max(Pivot, 1.0f - Pivot);
    Bounds bounds;
    if (Facing == SpriteFacing::Camera) {
        const Mat4& place = GetNode()->WorldMatrix();
        const float radius = glm::length(reach * Vec2(glm::length(place[0]), glm::length(place[1])));
        bounds = {Vec3(place[3]) - radius, Vec3(place[3]) + radius};
    } else {
        const Vec3 corner = Facing == SpriteFacing::Node ? Vec3(reach, 0) : OnGround(reach);
        bounds = InWorld({-corner, corner});
    }
    if (Shadow > 0)
        bounds.Min.y = std::min(bounds.Min.y, 0.0f);
    return bounds;
}

void Sprite::Submit(DrawList& list) const {
    if (!GetTexture())
        return;
    const Node& node = *GetNode();
    const Vec2 size = Size() * Vec2(Mirrored ? -1 : 1, 1);
    DrawList::Quad quad{.Picture = &_texture, .Look = CurrentFinish(), .When = list.TurnAt(Order, node.Position())};
    if (Facing == SpriteFacing::Camera) {
        const float distance = glm::dot(node.Position() - list.Eye, list.Forward);
        const float bound = distance < LargestFrom ? std::max(distance, 0.0f) / LargestFrom : 1;
        const Vec2 scaled = size * Vec2(node.Scale()) * bound;
        const auto [right, up] = list.FacingAxes(node.Euler().z);
        quad.Across = right * scaled.x;
        quad.Up = up * scaled.y;
        quad.Lead = GroundLead + Vec2(Pivot.y, 1 - Pivot.y) * std::abs(scaled.y) * UprightLead(list.Forward);
    } else {
        quad.Across = Vec3(node.WorldMatrix()[0]) * size.x;
        quad.Up = Vec3(node.WorldMatrix()[Facing == SpriteFacing::Node ? 1 : 2]) * size.y;
    }
    if (Facing == SpriteFacing::Ground) {
        quad.When.Nearness = -LeadOfAll;
        quad.Lead = Vec2(GroundLead);
    }
    if (OnTop) {
        quad.When.Nearness += LeadOfAll;
        quad.Lead = Vec2(LeadOfAll);
    }
    quad.BottomLeft = node.Position() - quad.Across * Pivot.x - quad.Up * Pivot.y;
    list.Quads.push_back(quad);

    if (Shadow > 0)
        SubmitShadow(list, Shadow * glm::length(quad.Across), quad.Look.Tint.A);
}

void Sprite::SubmitShadow(DrawList& list, float width, float opacity) const {
    const Vec3 position = GetNode()->Position();
    const Vec3 middle = OnGround(Vec2(position.x, position.z) + list.ShadowFall * (position.y + width / 4));
    const Vec3 across = list.Right * width * 1.2f, deep = glm::cross(list.Right, Axis::Up) * width * 0.75f;
    list.AddSpotShadow(middle, across, deep, opacity);
}

}  // namespace engine
