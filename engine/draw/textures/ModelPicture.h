#pragma once

#include "engine/draw/textures/Texture.h"

namespace engine {

struct Element;

/// The bodies of a template as an icon: seen from above the corner of -x and -z, in the usual sunlight, with their
/// shadow on a clear ground. It needs neither display nor scene, and may be drawn on any thread.
///
/// A `Texture` that is loaded from a template is drawn this way, so a link is all that it takes:
/// "Sprites/Shed = bodies/shed". Throws a ContentError for a template without bodies.
Texture DrawModelPicture(const Element& root);

}  // namespace engine
