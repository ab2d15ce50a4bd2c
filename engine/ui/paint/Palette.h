#pragma once

#include <memory>
#include <vector>

#include "engine/assets/Element.h"

namespace engine {

/// Reads a file of looks or text styles, with the values of the palette that its root names (`palette="theme/…"`)
/// in place of each "$name". Throws a ContentError with the place. A palette file:
///
///     <Palette>
///       <Value name="ink" value="#5C3317"/>
///       <Variant of="button" kind="green" lip="#3F8F1E"/>
///       <Variant of="button" kind="blue" lip="#1F70B8"/>
///
/// An element with `each="button"` comes once for each such variant, whose attributes are further values:
///
///     <Look each="button" name="button-$kind"> <Layer fill="$lip"/> </Look>
///
/// A value's name is letters only. Gives the children of the root.
std::vector<std::shared_ptr<const Element>> ReadWithPalette(const ContentFile& file);

}  // namespace engine
