/*
 * Builds outlines from pooled sprites, one for each tile's edge. `Lay` puts all pieces back into
 * the pool and takes them out again for the new areas, while the opacity is handed to them once a
 * frame.
 */
#include "game/farm/land/outlines/BorderOutline.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "game/farm/scene/GroundPoints.h"

namespace game {

COMPONENT(BorderOutline)

void BorderOutline::Created() {
    _pieces = Node::Create("Pieces", GetNode());
    _pool = Make<ComponentObjectPool<Sprite>>([this] { return Instantiate<Sprite>(_fragmentTemplate, _pieces); });
}

void BorderOutline::Lay(const std::vector<Area>& areas) {
    // The new areas are stored and compared with the old in one step, so laying the same ones
    // again costs no rebuild.
    if (std::exchange(_areas, areas) == areas)
        return;
    _pool->ReleaseAll();
    for (const Area& area : areas) {
        const Vec3 corner = ToWorld(area.Position());
        // Pieces sit in the middle of each tile's edge. An area of 2 by 3 takes 4 along x and 6
        // along z, which are turned by 90 degrees.
        for (int column = 0; column < area.Width; ++column) {
            LayPiece(corner + Vec3(column + 0.5f, 0, 0), 0);
            LayPiece(corner + Vec3(column + 0.5f, 0, area.Height), 0);
        }
        for (int row = 0; row < area.Height; ++row) {
            LayPiece(corner + Vec3(0, 0, row + 0.5f), -90);
            LayPiece(corner + Vec3(area.Width, 0, row + 0.5f), -90);
        }
    }
}

void BorderOutline::LayPiece(Vec3 position, float degrees) {
    Node& piece = *_pool->Get(true)->GetNode();
    piece.SetLocalPosition(position);
    piece.SetLocalEuler({0, degrees, 0});
}

void BorderOutline::LateUpdate(float /*deltaTime*/) {
    // At 0 the parent node goes off, which hides all pieces at once and skips the loop.
    _pieces->SetActive(Opacity > 0);
    if (Opacity <= 0)
        return;
    for (Sprite* piece : _pool->GetAllActive())
        piece->Opacity = Opacity;
}

}  // namespace game
