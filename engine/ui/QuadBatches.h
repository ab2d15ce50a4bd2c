#pragma once

#include <array>
#include <optional>
#include <span>
#include <vector>

#include "engine/draw/Gl.h"
#include "engine/draw/Quality.h"
#include "engine/draw/Texture.h"

namespace engine {

/// The interface's quads on their way to the device.
///
/// A software renderer pays for every branch of a shader at every pixel, so each kind of quad has a short shader of its
/// own. To keep draw calls few all the same, a quad joins the earliest batch of its kind that nothing under it follows.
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

    /// Colours are premultiplied. Only `Point` and, without a texture, `Main` may differ within a quad.
    struct Vertex {
        Vec2 Position;  ///< in pixels
        Vec2 Point;
        Pixel Main, Second;
        Vec4 Numbers;
    };
    /// Bottom left, bottom right, top right, top left.
    using Quad = std::array<Vertex, 4>;

    QuadBatches();

    /// Quads that lie close together, as the letters of a text do. `clip` is in pixels.
    void Add(Kind kind, std::span<const Quad> quads, Rect clip);
    void Add(Kind kind, const Quad& quad, Rect clip) { Add(kind, std::span(&quad, 1), clip); }
    /// Draws all that was added, and forgets it.
    void Draw(const gl::Texture& sheet, DrawStatistics& statistics);

private:
    struct Batch {
        Kind Shader;
        std::optional<Rect> Clip;
        std::vector<Quad> Quads;
    };
    struct Mark {
        Rect Bounds;
        size_t Batch;
    };
    static constexpr int CellsAcross = 32;

    template <class Visit>
    void ForEachCell(Rect bounds, Visit visit);
    Batch& BatchFor(Kind kind, Rect seen, Rect clip, bool needsClip);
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
