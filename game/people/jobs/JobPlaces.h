#pragma once

#include <string>

#include "game/Game.h"

namespace cfg {
struct Vector;
}

namespace engine {
class Node;
}

namespace game {

class FarmCharacter;
class IHeroTarget;
class SceneObjectView;

// What all places at which heroes work have in common.

Node* CreateAnchor(std::string name, Node* parent, const cfg::Vector& point);
/// For a point that is measured from the corner of the footprint. It turns with the model.
Node* CreateAnchorFromCorner(std::string name, SceneObjectView& view, const cfg::Vector& point);
/// Where the object's `OrbData` says, or in its middle.
Node* CreateOrbAnchor(SceneObjectView& view);

/// The hero drops what he was doing, runs to one of the place's anchors and turns towards it. There he works with that
/// animation until he is called away.
void SendHeroToWork(FarmCharacter& hero, const IHeroTarget& place, const std::string& animation);
/// The same, but he vanishes through the door.
void SendHeroInside(FarmCharacter& hero, const IHeroTarget& place);
void BringHeroOutside(FarmCharacter& hero, const IHeroTarget& place);

/// Does nothing unless it is on top.
void CloseHeroesMenu();

}  // namespace game
