/*
 * Covers closed ground with a flat mesh whose vertex colours carry the shade. The first mask is
 * painted at the start. Each unlocking waits 1.5 seconds, then the two masks swap roles, the new
 * state of the land is painted into the hidden one, and a tween of half a second crosses from old
 * to new.
 */
#include "game/farm/land/Scene_1_Controller.h"

#include <algorithm>
#include <set>

#include "engine/draw/visuals/Glaze.h"
#include "engine/input/Collider.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Scene.h"
#include "game/configuration/ScenesRegistry.h"
#include "game/core/EventAggregator.h"
#include "game/farm/land/AreaExtensions.h"
#include "game/farm/land/ExpansionsManager.h"

namespace game {

COMPONENT(HiddenZoneController)
COMPONENT(Scene_1_Controller)

namespace {

constexpr float SecondsBeforeBlend = 1.5f, SecondsOfBlend = 0.5f;
/// How far the shade's edge reaches to either side of a border.
constexpr float Blur = 0.3f;

/// Where along an axis the shade may begin or cease to change.
std::vector<float> MaskLines(std::span<const Rect> zones, int axis) {
    // The set sorts the lines and drops equal ones, as where zones share a border. A zone from 0
    // to 10 gives -0.3, 0.3, 9.7 and 10.3.
    std::set<float> lines;
    for (const Rect& zone : zones)
        lines.insert({zone.Min[axis] - Blur, zone.Min[axis] + Blur, zone.Max[axis] - Blur, zone.Max[axis] + Blur});
    return {lines.begin(), lines.end()};
}

}  // namespace

void Scene_1_Controller::Started() {
    mask->SetMesh(PaintMask());
    EventAggregator::instance->OnExpansionUnlocked.Add(
        this, [this] { DelayedCall(this, SecondsBeforeBlend, [this] { TextureUpdate(); }); });
}

void Scene_1_Controller::TextureUpdate() {
    // The tween's callback looks up both masks at each step, so a blend still running must end
    // before they swap.
    _blend.Finish();
    std::swap(mask, mask2);
    mask->SetMesh(PaintMask());
    BlendMask();
}

void Scene_1_Controller::BlendMask() {
    mask->Opacity = 0;
    // With a shade alpha of 0.5 and a share of 0.5, the old mask gets 0.5 / 0.75 = 0.67. The light
    // let through is 0.75 * 0.67 = 0.5, as under one full mask.
    _blend = Tween(this, 0.0f, 1.0f, SecondsOfBlend, [this](float share) {
        mask->Opacity = share;
        // Where both lie on each other, they let as much light through as one does.
        mask2->Opacity = (1 - share) / (1 - share * shade.A);
    });
}

Mesh Scene_1_Controller::PaintMask() const {
    std::vector<Rect> zones;
    for (const HiddenZoneController* zone : FindAllAnywhere<HiddenZoneController>()) {
        const Node& node = *zone->GetNode();
        const Bounds box = node.Get<BoxCollider>()->LocalBounds();
        zones.push_back(ToRect(Bounds{node.ToWorld(box.Min), node.ToWorld(box.Max)}));
    }
    // The plots are read when painting, so a bought one must have left this collection by then to
    // light up.
    for (const auto& [id, plot] : ExpansionsManager::instance->Expansions())
        zones.push_back(ToRect(plot.Model->Data().Area));
    return MasksMerge(zones, shade);
}

// Vertices lie 0.3 to either side of each border, so the shade fades over 0.6 between a dark one
// and a clear one. Where two zones meet at 10, both 9.7 and 10.3 are dark and no seam shows.
Mesh Scene_1_Controller::MasksMerge(std::span<const Rect> zones, Color shade) {
    const std::vector<float> columns = MaskLines(zones, 0), rows = MaskLines(zones, 1);
    Mesh sheet;
    for (const float x : columns) {
        for (const float z : rows) {
            const bool isDark = std::ranges::any_of(zones, [&](const Rect& zone) { return zone.Contains({x, z}); });
            sheet.AddVertex({x, 0, z}, Axis::Up, isDark ? shade : shade.WithAlpha(0));
        }
    }

    // Vertices were added column by column. With 4 rows, column 2 and row 1 start at vertex 9, and
    // the cell's two triangles are 9, 10, 14 and 9, 14, 13.
    const auto stride = static_cast<uint32_t>(rows.size());
    for (uint32_t column = 0; column + 1 < columns.size(); ++column) {
        for (uint32_t row = 0; row + 1 < stride; ++row) {
            const uint32_t first = column * stride + row;
            const std::array cell{first, first + 1, first + stride + 1, first, first + stride + 1, first + stride};
            // Cells with four clear corners get no triangles, which leaves open ground without any
            // mesh.
            if (std::ranges::any_of(cell, [&](uint32_t corner) { return sheet.Vertices[corner].Rgba.a > 0; }))
                sheet.Indices.insert(sheet.Indices.end(), cell.begin(), cell.end());
        }
    }
    return sheet;
}

}  // namespace game
