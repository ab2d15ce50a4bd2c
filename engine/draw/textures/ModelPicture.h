#pragma once

#include "engine/draw/textures/PackedBitmap.h"
#include "engine/scene/Component.h"

namespace engine {

struct Element;

/// From where, how near and how large a model is taken.
struct Framing {
    /// Lower than the player looks at the world, so that the walls show.
    Vec3 ToEye{-1, 0.85f, -1};
    /// The point in the middle, and the width around it; without a width, everything is in the picture.
    Vec3 At{0};
    float Width = 0;
    /// In pixels.
    int Side = 288;
    /// That many times as many sides for all that is round.
    int Roundness = 1;
    /// The shadow on the ground.
    bool Shadow = true;
};

/// Says how the picture of a template is taken, where the usual one doesn't suit it. It stands on the root:
///
///     <Node>
///       <Add.PictureView to-eye="0 0.1 1" at="0 0.7 0" width="1.1" side="576" roundness="3"/>
///       <Use template="bodies/people/granny"/>
///     </Node>
///
/// A `Sunlight` beside it lights this picture alone.
class PictureView : public Component, public Framing {
    BOOST_DESCRIBE_CLASS(PictureView, (Component), (ToEye, At, Width, Side, Roundness, Shadow), (), ())
};

/// The bodies of a template as an icon: seen from above the corner of -x and -z, in the usual sunlight, with their
/// shadow on a clear ground. It needs neither display nor scene, and may be drawn on any thread.
///
/// A `Texture` that is loaded from a template is drawn this way, so a link is all that it takes:
/// "Sprites/Shed = bodies/shed". Throws a ContentError for a template without bodies.
Bitmap DrawModelPicture(const Element& root);

/// The same from the disk, where it was drawn before: see KeptPictures.h.
PackedBitmap PictureOfModel(const Element& root);

}  // namespace engine
