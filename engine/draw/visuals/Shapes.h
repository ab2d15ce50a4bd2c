#pragma once

#include <memory>
#include <string_view>

#include "engine/assets/Element.h"
#include "engine/draw/visuals/Mesh.h"

/// Meshes from the shape elements that Body.h describes.
namespace engine::Shapes {

bool IsShape(std::string_view tag);

/// Appends all that an element and those below it say to a text, but not where they stand: equal texts make equal
/// shapes.
void Spell(const Element& element, std::string& text);

/// The shapes among an element's children as one mesh, which elements with equal shapes share. Throws a ContentError
/// for a bad one.
std::shared_ptr<const Mesh> MeshOf(const Element& holder);
/// The shapes among an element's children as a mesh that is shared with nobody. Any thread may ask for it. All that is
/// round gets `roundness` times as many sides.
Mesh Build(const Element& holder, int roundness = 1);

}  // namespace engine::Shapes
