#include "engine/ui/text/DistanceField.h"

#include <algorithm>
#include <atomic>
#include <cmath>

namespace engine {
namespace {

constexpr int Oversampling = DistanceField::SourcePixelsPerEm / DistanceField::TexelsPerEm;
constexpr int Reach = DistanceField::Outside;

std::atomic<unsigned> nextId = 0;

/// How far the coverage at a pixel is above one half: more than 0 is inside the glyph.
float LevelAt(const Coverage& glyph, int x, int y) {
    const bool isWithin = x >= 0 && y >= 0 && x < glyph.Width && y < glyph.Height;
    return (isWithin ? glyph.Values[y * glyph.Width + x] : 0) - 127.5f;
}

/// Calls `visit` with the ends of each short piece of the contour, in pixels. Tracing the picture in place of the
/// font's curves ignores where those overlap inside a letter.
template <class Visit>
void TraceContour(const Coverage& glyph, Visit visit) {
    constexpr int CornerX[] = {0, 1, 1, 0}, CornerY[] = {0, 0, 1, 1};
    for (int y = -1; y < glyph.Height; ++y) {
        for (int x = -1; x < glyph.Width; ++x) {
            float levels[4];
            for (int corner = 0; corner < 4; ++corner)
                levels[corner] = LevelAt(glyph, x + CornerX[corner], y + CornerY[corner]);

            std::optional<Vec2> start;
            for (int from = 0; from < 4; ++from) {
                const int to = (from + 1) % 4;
                if ((levels[from] > 0) == (levels[to] > 0))
                    continue;
                const Vec2 crossing = Vec2(x, y) + 0.5f +
                                      glm::mix(Vec2(CornerX[from], CornerY[from]), Vec2(CornerX[to], CornerY[to]),
                                               levels[from] / (levels[from] - levels[to]));
                if (start)
                    visit(*std::exchange(start, std::nullopt), crossing);
                else
                    start = crossing;
            }
        }
    }
}

/// Lowers the squared distances of the texels within reach of a piece of contour.
void Approach(std::vector<float>& squares, int width, int height, Vec2 from, Vec2 to) {
    const float alongX = to.x - from.x, alongY = to.y - from.y;
    const float inverseSquare = 1 / std::max(alongX * alongX + alongY * alongY, 1e-9f);
    const int left = std::max(int(from.x) - Reach, 0), right = std::min(int(from.x) + Reach + 2, width);
    const int top = std::max(int(from.y) - Reach, 0), bottom = std::min(int(from.y) + Reach + 2, height);
    for (int y = top; y < bottom; ++y) {
        float* row = squares.data() + y * width;
        for (int x = left; x < right; ++x) {
            const float offX = x - from.x, offY = y - from.y;
            const float share = std::min(std::max((offX * alongX + offY * alongY) * inverseSquare, 0.0f), 1.0f);
            const float gapX = offX - alongX * share, gapY = offY - alongY * share;
            row[x] = std::min(row[x], gapX * gapX + gapY * gapY);
        }
    }
}

}  // namespace

DistanceField::DistanceField(const Coverage& glyph) : Id(nextId++) {
    if (glyph.Values.empty())
        return;
    Width = (glyph.Width + Oversampling - 1) / Oversampling + 2 * Outside;
    Height = (glyph.Height + Oversampling - 1) / Oversampling + 2 * Outside;

    // Each texel's centre lies on that of a pixel, which tells its side of the contour.
    const auto toTexels = [](Vec2 pixels) { return (pixels - 0.5f) / float(Oversampling) + float(Outside); };
    const Vec2 topLeft = (glyph.TopLeft + Vec2(0.5f, -0.5f)) / float(Oversampling) + Vec2(-1, 1) * (Outside + 0.5f);
    Area = {(topLeft - Vec2(0, Height)) / float(TexelsPerEm), (topLeft + Vec2(Width, 0)) / float(TexelsPerEm)};

    std::vector<float> squares(Width * Height, Reach * Reach);
    TraceContour(glyph, [&](Vec2 from, Vec2 to) { Approach(squares, Width, Height, toTexels(from), toTexels(to)); });

    Values.reserve(squares.size());
    for (int y = 0; y < Height; ++y) {
        for (int x = 0; x < Width; ++x) {
            const float level = LevelAt(glyph, (x - Outside) * Oversampling, (y - Outside) * Oversampling);
            const float depth = std::copysign(std::sqrt(squares[y * Width + x]), level);
            Values.push_back(uint8_t(std::min((depth + Outside) / (Outside + Inside), 1.0f) * 255 + 0.5f));
        }
    }
}

}  // namespace engine
