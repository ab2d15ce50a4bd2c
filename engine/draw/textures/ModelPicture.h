#pragma once

#include "engine/draw/textures/PackedBitmap.h"
#include "engine/scene/Component.h"

namespace engine {

struct Element;

/// How the picture of a model is taken: from where, how near and how large.
struct Framing {
    /// The direction from the model to the eye. It is lower than the player's, so that the walls show.
    Vec3 ToEye{-1, 0.85f, -1};
    /// The point in the middle, and the width around it; without a width, everything is in the picture.
    Vec3 At{0};
    float Width = 0;
    /// The picture's width and height in pixels.
    int Side = 288;
    /// All that is round gets so many times as many sides.
    int Roundness = 1;
    /// Whether the model casts a shadow on the ground.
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

/// Like `DrawModelPicture`, but takes the picture from the disk if it was drawn before: see KeptPictures.h.
PackedBitmap PictureOfModel(const Element& root);

}  // namespace engine
