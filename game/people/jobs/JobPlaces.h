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

// What all places at which heroes work have in common.

Node* CreateAnchor(std::string name, Node* parent, const cfg::Vector& point);

/// Has a hero drop what he was doing and run to the place, where he plays the animation until he is called away.
void SendHeroToWork(FarmCharacter& hero, const IHeroTarget& place, const std::string& animation);
/// Has a hero drop what he was doing, run to the place and vanish through its door.
void SendHeroInside(FarmCharacter& hero, const IHeroTarget& place);
/// Whether one of the place's spots is the one to which the hero was last sent. None is, once a building has been
/// moved.
bool IsSentTo(const FarmCharacter& hero, const IHeroTarget& place);
void BringHeroOutside(FarmCharacter& hero, const IHeroTarget& place);

/// Closes the heroes' menu if it is on top.
void CloseHeroesMenu();

}  // namespace game
