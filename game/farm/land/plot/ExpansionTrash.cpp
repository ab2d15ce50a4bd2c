/*
 * Prepares the random scattering of plants on a plot. It shrinks the plot by the inset, paints a
 * small map with black where marked bodies stand, and hands size, amount, seed and map to the
 * script beside it.
 */
#include "game/farm/land/plot/ExpansionTrash.h"

#include <algorithm>

#include "engine/draw/textures/Bitmap.h"
#include "engine/draw/visuals/Body.h"
#include "engine/draw/visuals/Mesh.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Scene.h"
#include "game/configuration/ScenesRegistry.h"
#include "game/farm/land/AreaExtensions.h"
#include "game/farm/visuals/RandomDistributionScript.h"

namespace game {

COMPONENT(SceneExpansionTrashView)
COMPONENT(ExpansionTrashHolder)
COMPONENT(ExpansionTrashController)

void ExpansionTrashController::Scatter(const SceneExpansionData& plot) {
    const Rect whole = ToRect(plot.Area), area{whole.Min + inset, whole.Max - inset};
    std::vector<Rect> marks;
    for (const Body* body : FindAllAnywhere<Body>()) {
        if (body->GetNode()->Tag() == "expansion_mask")
            marks.push_back(ToRect(body->WorldBounds()));
    }

    GetNode()->SetPosition(OnGround(area.Min));
    RandomDistributionScript& scatter = *GetNode()->Get<RandomDistributionScript>();
    scatter.bounds = OnGround(area.Size(), 1);
    // The amount is rounded down: 5 by 5 tiles at 0.3 give 7 copies.
    scatter.amount = static_cast<int>(area.Size().x * area.Size().y * copiesPerTile);
    // The plot's id as seed repeats the same layout each time, while plots with other ids get
    // their own.
    scatter.seed = plot.Id;
    scatter.distributionMap = BakeMask(area, marks, margin);
    // `Create` comes last, once all its settings are in place.
    scatter.Create();
}

Bitmap ExpansionTrashController::BakeMask(const Rect& area, std::span<const Rect> marks, float margin) {
    constexpr int Side = 32;
    return Bitmap::Paint({Side, Side}, [&](Vec2 pixel) {
        // Each pixel stands for its lower corner. On an area 16 wide a pixel covers 0.5, so column
        // 4 lies 2 from the edge.
        const Vec2 point = area.Min + area.Size() * glm::floor(pixel) / float(Side);
        // A mark from 2 to 4 blocks the ground between 2.5 and 3.5 at a margin of 0.5, and between
        // 1.5 and 4.5 at -0.5. A margin of half its width or more leaves nothing blocked.
        const bool isMarked = std::ranges::any_of(marks, [&](const Rect& mark) {
            return mark.Min.x + margin < point.x && point.x < mark.Max.x - margin && mark.Min.y + margin < point.y &&
                   point.y < mark.Max.y - margin;
        });
        return isMarked ? Color{0, 0, 0} : Color{1, 1, 1};
    });
}

}  // namespace game
