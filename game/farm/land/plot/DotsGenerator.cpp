/*
 * Draws a plot's border as small round faces in one mesh. Opacities gather at the corners, and
 * each change rebuilds the mesh with alphas blended along the sides. `SetSize` only stores the
 * size, so it has to come before the corners are lit.
 */
#include "game/farm/land/plot/DotsGenerator.h"

#include "engine/draw/visuals/Glaze.h"
#include "engine/draw/visuals/Mesh.h"
#include "engine/scene/ComponentClass.h"
#include "game/farm/land/plot/EdgeHelpers.h"

namespace game {

COMPONENT(DotsGenerator)

void DotsGenerator::SetCornerAlpha(Vec4 value) {
    // Adding (1, 1, 0, 0) and then (0, 1, 1, 0) gives (1, 1, 1, 0), as the clamp holds the shared
    // corner at 1.
    const Vec4 corners = glm::clamp(_cornerVector + value, 0.0f, 1.0f);
    if (std::exchange(_cornerVector, corners) != corners)
        Build();
}

void DotsGenerator::Build() {
    constexpr int DotCorners = 8;
    constexpr int PlaneTriangles[] = {0, 1, 2, 0, 2, 3};
    const Outline dot = RegularOutline(DotCorners, dotRadius);
    const Vec2 corners[] = {{0, 0}, {0, _size.y}, _size, {_size.x, 0}};
    Mesh dots;
    // The diagonal runs both ways and drops out, which leaves the sides 0-1, 1-2, 2-3 and 3-0.
    for (const EdgeHelpers::Edge& edge : EdgeHelpers::FindBoundary(EdgeHelpers::GetEdges(PlaneTriangles))) {
        // The count is cut to a whole number and the dots spread evenly: a side of 3.2 at a
        // density of 0.5 gets 6 dots, about 0.53 apart. A side shorter than the density gets none.
        const int from = edge.v1, to = edge.v2;
        // An edge's end is the next one's first dot.
        const int count = static_cast<int>(glm::distance(corners[from], corners[to]) / pointsEdgeDensity);
        for (int index = 0; index < count; ++index) {
            const float share = static_cast<float>(index) / count;
            const float alpha = glm::mix(_cornerVector[from], _cornerVector[to], share);
            if (alpha == 0)
                continue;
            std::vector<Vec3> face;
            for (const Vec2& corner : dot)
                face.push_back(OnGround(glm::mix(corners[from], corners[to], share) + corner));
            dots.AddFace(face, Color().WithAlpha(alpha));
        }
    }
    GetNode()->Get<Glaze>()->SetMesh(std::move(dots));
}

}  // namespace game
