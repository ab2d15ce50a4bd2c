#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/fair/tractor/Level.h"

namespace game::tractor {

/// A circle around its node that wrecks the tractor.
class TractorObstacle : public Component {
public:
    float Radius = 0.5f;

    BOOST_DESCRIBE_CLASS(TractorObstacle, (Component), (Radius), (), ())
};

/// The root of a level's template, which holds its scenery and its obstacles.
class TractorField : public Component {
public:
    Level ReadLevel() const;

private:
    Vec2 _size{0};  // within the fence
    std::vector<Vec2> _itemSpawnPositions;
    Ref<Node> _tractorSpawnPosition;

    BOOST_DESCRIBE_CLASS(TractorField, (Component), (), (), (_size, _itemSpawnPositions, _tractorSpawnPosition))
};

}  // namespace game::tractor
