#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/draw/Quality.h"
#include "engine/draw/gl/Gl.h"
#include "engine/ui/paint/Quad.h"

namespace engine {

/// The interface's quads on their way to the device.
///
/// A software renderer pays for every branch of a shader at every pixel, so each kind of quad has a short shader of its
/// own. To keep draw calls few all the same, a quad joins the earliest batch of its kind that nothing under it follows.
/// What large opaque quads hide, as a window does most of the dimmed farm, is not drawn at all.
class QuadBatches {
public:
    enum class Kind {
        Opaque,       ///< `Main` as it is
        Translucent,  ///< `Main`, blended
        /// A rounded rectangle around `Point` 0 0, fading over one unit: filled with `Main`, edged with `Second`.
        /// `Numbers` are the half size less the radius, the radius, and the radius less the edge.
        Rounded,
        /// The sheet at `Point`. Its colour, as grey as the alpha of `Second`, times `Second`; plus `Main` times its
        /// opacity, which is first multiplied by `Numbers.x` and raised by `Numbers.y`.
        Textured,
    };

    QuadBatches();

    /// Adds quads that lie close together, as the letters of a text do. `clip` is in pixels.
    void Add(Kind kind, std::span<const Quad> quads, Rect clip);
    void Add(Kind kind, const Quad& quad, Rect clip) { Add(kind, std::span(&quad, 1), clip); }
    /// Draws all that was added, and forgets it.
    void Draw(const gl::Texture& sheet, DrawStatistics& statistics);

private:
    struct Batch {
        Kind Shader;
        std::optional<Rect> Clip;
        std::vector<Quad> Quads;
        size_t UploadedCount = 0;

        /// The pixels that one of its quads hides, if they are worth sparing.
        std::optional<Rect> CoverOf(const Quad& quad) const;
    };
    struct Mark {
        Rect Bounds;
        size_t Batch;
    };
    static constexpr int CellsAcross = 32;

    template <class Visit>
    void ForEachCell(Rect bounds, Visit visit);
    Batch& BatchFor(Kind kind, Rect seen, Rect clip, bool needsClip);
    void GatherUncoveredQuads();
    void Upload();
    void Prepare(const Batch& batch, const gl::Texture& sheet) const;

    std::vector<Batch> _batches;  // those from _batchCount on only keep their memory
    size_t _batchCount = 0;
    std::vector<std::vector<Mark>> _cells;  // what was added over each part of the screen

    gl::Program _plain, _rounded, _textured;
    gl::VertexArray _layout;
    gl::Buffer _vertices, _indices{GL_ELEMENT_ARRAY_BUFFER};
    std::vector<Quad> _allQuads;
    size_t _indexedQuads = 0;
};

}  // namespace engine
