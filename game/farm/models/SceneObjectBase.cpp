/*
 * Joins one object's saved state to its document and answers questions about its place from both.
 * Initialize sets the two pointers that nearly all other methods follow, so it has to run first.
 * Footprint and the land checks use the saved rotation, not the one that the object shows while it
 * is being turned.
 */
#include "game/farm/models/SceneObjectBase.h"

#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/farm/SceneManager.h"
#include "game/farm/land/ExpansionsManager.h"
#include "game/farm/scene/ObjectCounts.h"
#include "game/player/state/SceneStates.h"

namespace game {

// A size of 3 by 2 stays so when facing Left and becomes 2 by 3 otherwise. A negative size counts
// as 0, and the position stays the same corner either way.
Area FootprintOf(const cfg::SceneObject& data, Point position, RotationType rotation) {
    Area footprint{position.X, position.Y, std::max(data.Size->Width, 0), std::max(data.Size->Height, 0)};
    if (rotation != RotationType::Left)
        std::swap(footprint.Width, footprint.Height);
    return footprint;
}

void SceneObjectBase::Initialize(SceneObjectState& state, const cfg::SceneObject& data) {
    // Only the addresses are kept, so both objects must outlive this one.
    _state = &state;
    _data = &data;
    _rotation = state.CurrentRotation;
}

int SceneObjectBase::Id() const {
    return _state->Id;
}

const std::string& SceneObjectBase::DataId() const {
    return _data->Id;
}

std::string SceneObjectBase::VisualPrefab() const {
    return "SceneObjects/" + _data->Prefab + ".prefab";
}

Point SceneObjectBase::Position() const {
    return _state->Position;
}

RotationType SceneObjectBase::SavedRotation() const {
    return _state->CurrentRotation;
}

void SceneObjectBase::Reposition(Point newPosition) {
    SceneManager::instance->MoveObject(Id(), newPosition);
}

void SceneObjectBase::ChangeSkin(const std::string& skinId) {
    _state->SelectedSkin = skinId;
}

Area SceneObjectBase::Footprint() const {
    return FootprintOf(*_data, Position(), SavedRotation());
}

std::vector<Point> SceneObjectBase::GetTiles() const {
    // An object 3 tiles wide at X = -1 keeps only columns 0 and 1.
    return Footprint().Intersection({0, 0, INT_MAX, INT_MAX}).Tiles();
}

std::optional<std::string> SceneObjectBase::GetParentExpansionId() const {
    return ExpansionsManager::instance->FindExpansion(Footprint(), true);
}

bool SceneObjectBase::IsOnLockedLand() const {
    return ExpansionsManager::instance->FindExpansion(Footprint(), false).has_value();
}

void SceneObjectBase::Evolve() {
    // The flag is set before the event, so a second call, even from a handler, raises nothing.
    // Without a next stage the flag stays false.
    if (_data->EvolutionObject && !std::exchange(_isEvolved, true))
        EventAggregator::instance->HandleEvolved(this);
}

bool SceneObjectBase::DoesBuildObject(const cfg::SceneObject& object) const {
    return ObjectCounts::DoesBuildObject(*_data, object);
}

bool SceneObjectBase::DoesBuildObject(std::string_view id) const {
    const cfg::SceneObject* object = SceneManager::GetDataByName(id);
    // An id without a document gives false.
    return object && DoesBuildObject(*object);
}

}  // namespace game
