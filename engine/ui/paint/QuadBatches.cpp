/*
 * Sorts quads into few draw calls without changing what lies over what. `Add` clips the bounds and
 * asks `BatchFor` for a batch, which it finds through marks kept in a grid of screen cells. `Draw`
 * then uploads what `GatherUncoveredQuads` leaves, sets up the state of each batch and issues one
 * call for it. Batches run in index order, and quads within one in the order they were added, so
 * both orders decide what ends up on top. Drawing empties the batches and marks but keeps their
 * memory for the next round.
 */
#include "engine/ui/paint/QuadBatches.h"

#include <algorithm>

#include "engine/draw/Screen.h"

namespace engine {
namespace {

// Pixels are counted from the bottom left: 0 becomes -1 and the screen's size becomes 1.
constexpr std::string_view VertexShader = R"(
layout(location = 0) in vec4 positionAndPoint;
layout(location = 1) in vec4 mainColor;
layout(location = 2) in vec4 secondColor;
layout(location = 3) in vec4 givenNumbers;
uniform vec2 screenSize;
uniform vec2 pointScale;
out vec2 point;
out vec4 gradient;
flat out vec4 first, second, numbers;

void main() {
    gl_Position = vec4(positionAndPoint.xy * 2.0 / screenSize - 1.0, 0.0, 1.0);
    point = positionAndPoint.zw * pointScale;
    gradient = first = mainColor;
    second = secondColor;
    numbers = givenNumbers;
})";

constexpr std::string_view PlainShader = R"(
in vec4 gradient;
out vec4 color;

void main() {
    color = gradient;
})";

// `reach` is the distance from the rectangle that remains inside the radius, negative within it.
// With a half size of 50 by 20, radius 10 and edge 2, `Numbers` are 40, 10, 10, 8. At point 50 0
// `reach` is 10, so `within` is 0.5 and 0: half of the edge's colour and none of the fill.
constexpr std::string_view RoundedShader = R"(
in vec2 point;
in vec4 gradient;
flat in vec4 second, numbers;
out vec4 color;

void main() {
    vec2 beyond = abs(point) - numbers.xy;
    float reach = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0);
    vec2 within = clamp(numbers.zw - reach + 0.5, 0.0, 1.0);
    within *= within * (3.0 - 2.0 * within);
    color = gradient * within.y + second * (within.x - within.y);
})";

constexpr std::string_view TexturedShader = R"(
uniform sampler2D sheet;
in vec2 point;
flat in vec4 first, second, numbers;
out vec4 color;

void main() {
    vec4 texel = texture(sheet, point);
    color = first * clamp(texel.a * numbers.x + numbers.y, 0.0, 1.0);
    color.rgb += mix(texel.rgb, vec3(dot(texel.rgb, vec3(0.299, 0.587, 0.114))), second.a) * second.rgb;
})";

/// Rectangles that only touch have no pixel in common.
bool SharePixels(const Rect& a, const Rect& b) {
    return a.Min.x < b.Max.x && b.Min.x < a.Max.x && a.Min.y < b.Max.y && b.Min.y < a.Max.y;
}

}  // namespace

QuadBatches::QuadBatches()
    : _cells(CellsAcross * CellsAcross),
      _plain(VertexShader, PlainShader),
      _rounded(VertexShader, RoundedShader),
      _textured(VertexShader, TexturedShader) {
    // `Position` and `Point` lie next to each other, so the first attribute reads both as four
    // floats.
    _layout.Feed(_vertices, sizeof(QuadVertex),
                 {{4, offsetof(QuadVertex, Position)},
                  {4, offsetof(QuadVertex, Main), GL_UNSIGNED_BYTE},
                  {4, offsetof(QuadVertex, Second), GL_UNSIGNED_BYTE},
                  {4, offsetof(QuadVertex, Numbers)}});
}

template <class Visit>
void QuadBatches::ForEachCell(Rect bounds, Visit visit) {
    const Vec2 cellsPerPixel = float(CellsAcross) / Screen::Size();
    // On a screen 1920 wide a cell spans 60 pixels, so pixel 130 falls in cell 2. The clamp puts
    // the far border, pixel 1920, in cell 31 instead of 32.
    const auto cellAt = [&](Vec2 pixel) { return glm::clamp(glm::ivec2(pixel * cellsPerPixel), 0, CellsAcross - 1); };
    const glm::ivec2 first = cellAt(bounds.Min), last = cellAt(bounds.Max);
    for (int y = first.y; y <= last.y; ++y) {
        for (int x = first.x; x <= last.x; ++x)
            visit(_cells[y * CellsAcross + x]);
    }
}

void QuadBatches::Add(Kind kind, std::span<const Quad> quads, Rect clip) {
    const Rect bounds = BoundsOf(quads);
    if (!SharePixels(bounds, clip))
        return;
    const Rect seen = Intersection(bounds, clip);
    // A clip that cuts nothing off is not needed, which lets the quads join batches without one.
    Batch& batch = BatchFor(kind, seen, clip, seen != bounds && clip != Rect{{}, Screen::Size()});
    batch.Quads.insert(batch.Quads.end(), quads.begin(), quads.end());
}

QuadBatches::Batch& QuadBatches::BatchFor(Kind kind, Rect seen, Rect clip, bool needsClip) {
    size_t index = 0;
    // Finds the last batch that has something under these pixels. Joining that one is still right,
    // as it draws its quads in order; an earlier one would put them underneath.
    ForEachCell(seen, [&](const std::vector<Mark>& marks) {
        for (const Mark& mark : marks) {
            if (mark.Batch > index && SharePixels(mark.Bounds, seen))
                index = mark.Batch;
        }
    });
    const auto suits = [&](const Batch& batch) {
        // A batch without a clip takes quads that need none; one with a clip takes only quads
        // given the same clip, as the scissor applies to the whole batch.
        return batch.Shader == kind && (batch.Clip == clip || (!batch.Clip && !needsClip));
    };
    while (index < _batchCount && !suits(_batches[index]))
        ++index;

    if (index == _batchCount) {
        // Grows only when no batch is left over from an earlier round. `index` is the count before
        // the increment, so it names the new last batch.
        _batches.resize(std::max(_batches.size(), ++_batchCount));
        _batches[index].Shader = kind;
        _batches[index].Clip = needsClip ? std::optional(clip) : std::nullopt;
    }
    ForEachCell(seen, [&](std::vector<Mark>& marks) { marks.push_back({seen, index}); });
    return _batches[index];
}

std::optional<Rect> QuadBatches::Batch::CoverOf(const Quad& quad) const {
    const std::optional<Rect> area = Shader == Kind::Opaque ? LargeUprightArea(quad) : std::nullopt;
    // Rounded just as `Prepare` rounds the scissor, so that a cover claims no pixels that the
    // scissor keeps from being drawn.
    return area && Clip ? Intersection(*area, {glm::round(Clip->Min), glm::round(Clip->Max)}) : area;
}

void QuadBatches::GatherUncoveredQuads() {
    std::vector<Rect> covers;
    // Going through all batches is fine: those beyond the count in use have no quads.
    for (const Batch& batch : _batches) {
        for (const Quad& quad : batch.Quads) {
            if (const std::optional<Rect> cover = batch.CoverOf(quad))
                covers.push_back(*cover);
        }
    }

    _allQuads.clear();
    std::span<const Rect> laterCovers = covers;
    for (Batch& batch : _batches) {
        const size_t first = _allQuads.size();
        for (const Quad& quad : batch.Quads) {
            // Both passes meet the covers in the same order. A quad's own cover is dropped before
            // the quad is cut, or it would hide itself; what remains belongs to quads drawn later.
            if (batch.CoverOf(quad))
                laterCovers = laterCovers.subspan(1);
            AddUncovered(quad, laterCovers, _allQuads);
        }
        batch.UploadedCount = _allQuads.size() - first;
    }
}

void QuadBatches::Upload() {
    GatherUncoveredQuads();
    // OpenGL keeps the index buffer's binding in the vertex array, so this comes before the
    // indices are filled.
    _layout.Bind();
    _vertices.Fill(_allQuads);
    if (_allQuads.size() <= _indexedQuads)
        return;

    // The pattern does not depend on the quads, so it is written again only when they outgrow it.
    // Twice the need keeps that rare: 100 quads make room for 200, or 1200 indices. The second
    // quad uses 4 5 6 and 4 6 7.
    _indexedQuads = 2 * _allQuads.size();
    std::vector<GLuint> indices;
    for (GLuint first = 0; first < 4 * _indexedQuads; first += 4)
        indices.insert(indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    _indices.Fill(indices, GL_STATIC_DRAW);
}

void QuadBatches::Prepare(const Batch& batch, const gl::Texture& sheet) const {
    const bool isTextured = batch.Shader == Kind::Textured;
    const gl::Program& program = isTextured ? _textured : batch.Shader == Kind::Rounded ? _rounded : _plain;
    program.Use();
    program.Set("screenSize", Screen::Size());
    // For textures, `Point` counts texels: 512 on a sheet 2048 wide becomes 0.25.
    program.Set("pointScale", isTextured ? 1.0f / Vec2(sheet.Size()) : Vec2(1));
    (batch.Shader == Kind::Opaque ? glDisable : glEnable)(GL_BLEND);
    (batch.Clip ? glEnable : glDisable)(GL_SCISSOR_TEST);
    if (batch.Clip) {
        const glm::ivec2 from = glm::round(batch.Clip->Min), to = glm::round(batch.Clip->Max);
        glScissor(from.x, from.y, to.x - from.x, to.y - from.y);
    }
}

void QuadBatches::Draw(const gl::Texture& sheet, DrawStatistics& statistics) {
    if (_batchCount == 0)
        return;
    Upload();
    sheet.Bind();
    size_t firstIndex = 0;
    // The count drops to 0 here, while the span still covers the batches to draw.
    for (Batch& batch : std::span(_batches).first(std::exchange(_batchCount, 0))) {
        Prepare(batch, sheet);
        const size_t indexCount = 6 * batch.UploadedCount;
        glDrawElements(GL_TRIANGLES, GLsizei(indexCount), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(firstIndex * sizeof(GLuint)));
        statistics.CountCall(indexCount / 3);
        firstIndex += indexCount;
        batch.Quads.clear();
    }
    // Undoes what the last batch left set, so later drawing starts with blending on and no
    // scissor.
    glEnable(GL_BLEND);
    glDisable(GL_SCISSOR_TEST);
    // Marks hold batch indices, which mean nothing once the count starts again from 0.
    for (std::vector<Mark>& marks : _cells)
        marks.clear();
}

}  // namespace engine
