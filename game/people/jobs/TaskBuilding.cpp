/*
 * Connects a house or communal building to the heroes' request system. The request itself lies in
 * the state of the building's model, a HeroTaskController works on it, and this class passes calls
 * on to the controller or answers from the model. BeginTasks has to run before a call that needs
 * the controller, and EndTasks ends that period. A hero who is assigned vanishes through the door
 * and reappears there when he is done.
 */
#include "game/people/jobs/TaskBuilding.h"

#include "engine/scene/Node.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/people/heroes/HeroTaskController.h"
#include "game/people/jobs/JobPlaces.h"
#include "game/player/state/SceneStates.h"

namespace game {

// Only keeps the reference. The view is still being built at this point, so its model mustn't be
// asked for here.
TaskBuilding::TaskBuilding(SceneObjectView& view) : _view(view) {}
TaskBuilding::~TaskBuilding() = default;

void TaskBuilding::BeginTasks(Node* orbAnchor, Node* door) {
    _orbAnchor = orbAnchor;
    // There is one door, so each hero sent here runs to the same spot and comes out there too.
    _doors = {door};
    _taskController = Make<HeroTaskController>(*this, TaskState());
    // The controller has no clock of its own; this tick drives it once a frame.
    EventAggregator::instance->OnFrameTick.Add(_taskController.Get(), [this] { _taskController->Update(); });
}

void TaskBuilding::EndTasks() {
    _taskController.Reset();
}

// False both without a request and with one that a hero is working on.
bool TaskBuilding::WaitsForHero() const {
    const auto& request = TaskState().TaskRequest;
    return request && !request->InWork;
}

// The task

std::optional<HeroTaskState> TaskBuilding::StartTask(FarmCharacter& character) {
    // The building's id goes along, so that the task can be linked to this place.
    return _taskController->StartTask(character, Id());
}

void TaskBuilding::HeroAssigned(FarmCharacter& character) {
    SendHeroInside(character, *this);
}

// The hero is spawned outside before the controller is told that the job is over.
void TaskBuilding::Done(FarmCharacter& character) {
    BringHeroOutside(character, *this);
    _taskController->Done();
}

void TaskBuilding::LoadTask(FarmCharacter& handler) {
    _taskController->LoadTask(handler);
}

void TaskBuilding::LoadTask(FarmCharacter& handler, const HeroTaskState& task) {
    _taskController->LoadTask(handler, task);
}

void TaskBuilding::CancelTask() {
    _taskController->CancelTask();
}

std::string TaskBuilding::Description() const {
    return _taskController->Description();
}

std::vector<ItemPileState> TaskBuilding::Reward() const {
    return _taskController->Reward();
}

std::vector<ItemPileState> TaskBuilding::Cost() const {
    return _taskController->Cost();
}

float TaskBuilding::TimeToClear() const {
    return _taskController->RequestTime();
}

// Null if the building has no request.
const cfg::HeroSpecialization* TaskBuilding::AskedHelp() const {
    const auto& request = TaskState().TaskRequest;
    return request ? DB::instance->GameData.FindHeroSpecializationBySpecialization(request->Specialization) : nullptr;
}

// The building

std::string TaskBuilding::Label() const {
    return _view.Model().Data().Name;
}

Node* TaskBuilding::OffsetTransform() const {
    return _view.OffsetTransform();
}

int TaskBuilding::Id() const {
    return _view.Model().Id();
}

// The state is looked up on each call and not cached. Its class must implement IHeroTaskState, or
// the cast throws std::bad_cast.
IHeroTaskState& TaskBuilding::TaskState() const {
    return dynamic_cast<IHeroTaskState&>(_view.Model().State());
}

const std::string& TaskBuilding::DataId() const {
    return _view.Model().Data().Id;
}

void TaskBuilding::SceneObjectClick() {
    EventAggregator::instance->HandleSceneObjectClick(&_view, _view.Model().Data().Type);
}

}  // namespace game
