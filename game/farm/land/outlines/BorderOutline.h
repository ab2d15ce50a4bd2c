#pragma once

#include <string>
#include <vector>

#include "engine/core/LinkTo.h"
#include "engine/draw/visuals/Sprite.h"
#include "game/core/Grid.h"
#include "game/core/utils/ComponentObjectPool.h"

namespace game {

/// A line of light on the ground around plots or a building, of one piece for each tile's edge. Its node stands at the
/// world's origin.
class BorderOutline : public Component {
public:
    /// How bright the line is. An animator may change it.
    float Opacity = 1;

    /// Outlines these areas, in place of those before.
    void Lay(const std::vector<Area>& areas);
    const std::vector<Area>& Areas() const { return _areas; }

private:
    void Created() override;
    void LateUpdate(float deltaTime) override;
    void LayPiece(Vec3 position, float degrees);

    /// The path of a piece: a sprite that runs along x.
    LinkTo<Template> _fragmentTemplate;
    Ref<Node> _pieces;
    Own<ComponentObjectPool<Sprite>> _pool;
    std::vector<Area> _areas;

    BOOST_DESCRIBE_CLASS(BorderOutline, (Component), (Opacity), (), (_fragmentTemplate))
};

}  // namespace game
