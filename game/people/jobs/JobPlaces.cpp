/*
 * Moves heroes to and from the places where they work. Sending a hero picks one of the place's
 * anchors, drops his old commands and has him run there; he then either plays an animation or is
 * removed from the farm as if he had gone in. Bringing him out spawns him again at the first
 * anchor. The position saved with the hero is what links him to an anchor later on.
 */
#include "game/people/jobs/JobPlaces.h"

#include <algorithm>
#include <limits>

#include "engine/core/Random.h"
#include "engine/scene/Node.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Characters.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/interface/UIManager.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/IHeroTarget.h"
#include "game/people/heroes/window/UIContextMenuHeroes.h"

namespace game {
namespace {

/// The spot at which the hero has worked already, as before a restart. Null if he hasn't.
Node* OwnAnchor(const FarmCharacter& hero, const IHeroTarget& place) {
    const auto& anchors = place.CharacterAnchor();
    const auto own = std::ranges::find_if(anchors, [&](const Node* anchor) {
        // Positions are compared with a tolerance, not for equality: a spot 0.05 away from the
        // saved one matches, one 0.2 away doesn't.
        return glm::distance(anchor->Position(), hero.SaveState->TaskPosition) < 0.1f;
    });
    return own != anchors.end() ? own->Get() : nullptr;
}

// Prefers the spot he had before, so that a hero who is sent again doesn't change places.
// Otherwise it is drawn at random, for which the place needs at least one anchor.
Node& ChooseAnchor(const FarmCharacter& hero, const IHeroTarget& place) {
    if (Node* own = OwnAnchor(hero, place))
        return *own;
    const auto& anchors = place.CharacterAnchor();
    return *anchors[Random::Shared().Range(0, static_cast<int>(anchors.size()))];
}

void RunToAnchor(FarmCharacter& hero, const IHeroTarget& place, Callback<> onArrival) {
    // The queue is cleared before the run is ordered, so that the new run isn't among the commands
    // dropped.
    hero.ClearActiveCommandsQueue(true, false);
    hero.RunTo(ChooseAnchor(hero, place), std::move(onArrival), true);
    hero.LookAt(*place.OffsetTransform());
}

}  // namespace

Node* CreateAnchor(std::string name, Node* parent, const cfg::Vector& point) {
    Node* anchor = Node::Create(std::move(name), parent);
    anchor->SetLocalPosition(ToVector3(point));
    return anchor;
}

void SendHeroToWork(FarmCharacter& hero, const IHeroTarget& place, const std::string& animation) {
    RunToAnchor(hero, place, {});
    // Without an animation name he stands idle.
    hero.PlayAnim(animation.empty() ? "idle" : animation, std::numeric_limits<float>::infinity());
}

void SendHeroInside(FarmCharacter& hero, const IHeroTarget& place) {
    // He is removed on arrival, not when this returns, and until then he can be seen running.
    RunToAnchor(hero, place, {&hero, [&hero] { CharacterManager::instance->Remove(hero.ChibiData->Id); }});
}

bool IsSentTo(const FarmCharacter& hero, const IHeroTarget& place) {
    return OwnAnchor(hero, place);
}

void BringHeroOutside(FarmCharacter& hero, const IHeroTarget& place) {
    // He is spawned by his id, as going in has removed him. A building with a single door lets him
    // out where he went in.
    CharacterManager::instance->Spawn(hero.ChibiData->Id, place.CharacterAnchor().front()->Position());
}

void CloseHeroesMenu() {
    UIManager::instance->DeactivateContextMenu<UIContextMenuHeroes>();
}

}  // namespace game
