#include "game/people/workers/FarmWorker.h"

#include "engine/core/Random.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/Node.h"
#include "game/camera/FarmCamera.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/EventAggregator.h"
#include "game/farm/SceneManager.h"
#include "game/farm/views/Touches.h"
#include "game/interface/UIManager.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/people/skills/SkillUtils.h"
#include "game/people/workers/BuildingObjectBase.h"
#include "game/people/workers/IWorkerView.h"
#include "game/people/workers/WorkersManager.h"
#include "game/player/state/ProductionStates.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

// In tiles a second.
constexpr float DefaultRunSpeed = 2, DefaultWalkSpeed = 0.5f, WalkSpeedSpread = 0.1f;

constexpr float LongTapTargetTime = 0.3f;
constexpr float FeedingSeconds = 1.4f;
constexpr float UnpackingSeconds = 1.2f;
constexpr double HappySeconds = 180;

}  // namespace

FarmWorker::FarmWorker(WorkerState& state) : _state(state) {
    if (!state.Data())
        spdlog::warn("Worker {} has the unknown look '{}', and borrows another", state.id, state.dataId);
    EventAggregator::instance->OnFrameTick.Add(this, &FarmWorker::Update);
    EventAggregator::instance->OnHalfMinuteTick.Add(this, &FarmWorker::ShowNoWorkOrb);
}

FarmWorker::~FarmWorker() = default;

void FarmWorker::Leave() {
    if (_node)
        _node->Destroy();
}

const cfg::Worker& FarmWorker::Data() const {
    const cfg::Worker* look = _state.Data();
    return look ? *look : DB::instance->GameData.GetWorkers()[0];
}

WorkerMood FarmWorker::Mood() const {
    if (Clock::Time() < _happyUntil)
        return WorkerMood::Happy;
    return IsFree() || IsRestingInHouse() ? WorkerMood::Asleep : WorkerMood::Idle;
}

std::string FarmWorker::Portrait() const {
    return GetPortraitPath(Data(), Mood());
}

std::string FarmWorker::PortraitIcon() const {
    return GetPortraitIconPath(Data(), Mood());
}

void FarmWorker::Update(float deltaTime) {
    if (_longTapTimeLeft > 0)
        _longTapTimeLeft = FarmCamera::IsMovedByHand() ? 0 : _longTapTimeLeft - deltaTime;
    else
        _stateMachine.Update(deltaTime);

    if (OnWork())
        View().UpdateAnimationSpeed(AnimationSpeed());
    if (!_stateMachine.Paused)
        View().UpdateSpeed(TargetSpeed(), IsFree() && IsRunning());
}

void FarmWorker::ShowNoWorkOrb() {
    if (IsFree() && IsIdling() && !_energy.IsExhausted() && _longTapTimeLeft <= 0)
        Idle();
}

// On the farm

void FarmWorker::SetView(Node& node) {
    _node = &node;
    _view = node.Get<IWorkerView>();
    View().Init(*this);
}

IWorkerView& FarmWorker::View() const {
    static IWorkerView unseen;
    return _node && _view ? *_view : unseen;
}

Vec3 FarmWorker::Position() const {
    return _node ? _node->Position() : _state.position;
}

void FarmWorker::Teleport(Vec3 position) {
    if (_node)
        View().Teleport(position);
    else
        _state.position = position;
}

void FarmWorker::SetToPosition(Vec3 target) {
    _state.position = target;
    Teleport(target);
}

Vec3 FarmWorker::HomePosition() const {
    const auto* house = dynamic_cast<FarmHouse*>(SceneManager::instance->GetObjectById(_state.HouseId));
    return house ? WorkersManager::DoorstepOf(*house) : GetIdlePoint();
}

void FarmWorker::MoveAlongY(float endValue, float duration) {
    if (_node)
        TweenPosition(this, _node, Coordinate::Y, endValue, duration);
}

void FarmWorker::ClearPath() {
    View().ClearPath();
}

void FarmWorker::MoveToLastPosition() {
    View().MoveToLastPosition();
}

bool FarmWorker::IsReachTarget() const {
    return View().IsReachTarget();
}

Vec3 FarmWorker::GetIdlePoint() const {
    return WorkersManager::instance->TakeIdlePoint(*this);
}

// At work

bool FarmWorker::IsRestingInHouse() const {
    return OnWork() && _buildingTarget->BuildingData().Id == "RestHouse";
}

bool FarmWorker::HasActiveWork() const {
    const auto* building = dynamic_cast<const BuildingObjectBase*>(_buildingTarget);
    const auto* factory = building ? dynamic_cast<const FarmFactoryState*>(&building->State()) : nullptr;
    if (!factory)
        return OnWork();
    const ProductionItemState* task = factory->Slot.CurrentTask();
    return task && !task->IsDone;
}

Node* FarmWorker::GetTargetDeviceTransform() {
    if (IsFree() || !_buildingTarget->GetTransform())
        return nullptr;
    WorkerTargetPoint* point = _buildingTarget->FindWorkerPointWith(this);
    if (!point)
        point = _buildingTarget->FindNextWorkerPointOrNull();
    if (!point)
        return _buildingTarget->GetTransform();
    point->Worker = this;
    return point->GetNode();
}

void FarmWorker::HandleViewLoaded() {
    if (const Node* place = GetTargetDeviceTransform())
        Teleport(place->Position());
}

void FarmWorker::SetBuildingTarget(IWorkersTarget& target) {
    _buildingTarget = &target;
    ClearActiveCommandsQueue(false, true);
    HandleViewLoaded();
    MoveToTargetBuilding({this, [this] { _buildingTarget->OnWorkerArrive(*this); }});
    if (IsRestingInHouse())
        EventAggregator::instance->HandleWorkerStartResting(this);
}

void FarmWorker::SetFree() {
    _state.Lock = false;
    if (OnWork()) {
        if (WorkerTargetPoint* point = _buildingTarget->FindWorkerPointWith(this))
            point->Worker = nullptr;
        if (IsRestingInHouse())
            EventAggregator::instance->HandleWorkerStopResting(this);
        _buildingTarget = nullptr;
        // What he did there is over, also if the building is just being carried.
        _stateMachine.LastTransientState = FarmWorkerState::None;
        _stateMachine.Paused = false;
        ClearActiveCommandsQueue(true, true);
        Idle();
    }
    OnFree.Raise(this);
    EventAggregator::instance->HandleWorkerFree(this);
}

// Commands

void FarmWorker::EnqueueMove(WorkerStateData data) {
    // Speeds differ a little, so that two who set out together don't march in step.
    _walkSpeedOffset = IsFree() ? Random::Shared().Range(-WalkSpeedSpread / 2, WalkSpeedSpread / 2) : 0;
    _stateMachine.EnqueueCommand(FarmWorkerState::Move, std::move(data));
}

void FarmWorker::MoveTo(Node* targetTransform, Callback<> onComplete) {
    EnqueueMove({.transform = targetTransform, .action = std::move(onComplete)});
    _stateMachine.EnqueueCommand(FarmWorkerState::Idle);
}

void FarmWorker::MoveToPoint(Vec3 target, Callback<> onComplete) {
    ClearActiveCommandsQueue(false, true);
    _state.position = GetIdlePoint();
    EnqueueMove({.targetPosition = target, .action = std::move(onComplete)});
    _stateMachine.EnqueueCommand(FarmWorkerState::Idle);
}

void FarmWorker::MoveToIdle(Callback<> onComplete) {
    _state.position = GetIdlePoint();
    EnqueueMove({.targetPosition = _state.position, .action = std::move(onComplete)});
    _stateMachine.EnqueueCommand(FarmWorkerState::Idle);
}

void FarmWorker::MoveToTargetBuilding(Callback<> onComplete) {
    if (OnWork())
        MoveTo(GetTargetDeviceTransform(), std::move(onComplete));
}

void FarmWorker::MoveToTargetAndWork() {
    if (IsFree())
        return;
    EnqueueMove({.transform = GetTargetDeviceTransform()});
    Work();
}

void FarmWorker::Work() {
    _stateMachine.EnqueueCommand(FarmWorkerState::Work);
}

void FarmWorker::FeedAnimal(Node* animal, Node* feeder, Callback<> onComplete, bool perkActive) {
    const std::string animation = perkActive ? "feed_02" : "feed";
    EnqueueMove({.transform = feeder});
    EnqueueMove({.transform = animal, .animation = animation});
    _stateMachine.EnqueueCommand(FarmWorkerState::WaitWithAnim,
                                 {.action = std::move(onComplete), .waitTime = FeedingSeconds, .animation = animation});
}

void FarmWorker::MoveToAndPlayAnim(Node* target, std::string_view animName, float duration, Callback<> onComplete) {
    MoveTo(target);
    _stateMachine.EnqueueCommand(
        FarmWorkerState::WaitWithAnim,
        {.action = std::move(onComplete), .waitTime = duration, .animation = std::string(animName)});
    _stateMachine.EnqueueCommand(FarmWorkerState::Idle);
}

void FarmWorker::BringFromBarn(const std::vector<cfg::ItemPile>& ingredients) {
    for (const cfg::ItemPile& pile : ingredients) {
        _stateMachine.EnqueueCommand(
            FarmWorkerState::WaitWithAnim,
            {.sprite = GetIconPath(*pile.Item), .waitTime = UnpackingSeconds, .animation = "idle_hands"});
    }
    Work();
}

void FarmWorker::ClearActiveCommandsQueue(bool setSomeState, bool moveToIdle, Callback<> onComplete) {
    View().TogglePerk(false);
    View().DisableDeliveryOrb();
    _stateMachine.ClearActiveCommands();
    if (!setSomeState)
        return;
    if (OnWork())
        MoveToTargetBuilding(std::move(onComplete));
    else if (moveToIdle)
        SendHome();
    else
        Idle();
}

void FarmWorker::Idle() {
    View().Idle();
}

void FarmWorker::AttentionIdle() {
    View().AttentionIdle();
}

void FarmWorker::StartCapturingAttention() {
    View().StartCapturingAttention();
}

void FarmWorker::Pause() {
    View().Pause();
    _stateMachine.Pause();
}

void FarmWorker::Resume(bool moveToLastPosition, bool restoreLastState) {
    if (restoreLastState && _stateMachine.CurrentState() == FarmWorkerState::None &&
        _stateMachine.LastTransientState != FarmWorkerState::None)
        return _stateMachine.ResumePrevious();
    View().Resume(moveToLastPosition);
    _stateMachine.Resume();
}

float FarmWorker::AnimationSpeed() const {
    return _energy.IsExhausted() ? 1 : 2;
}

float FarmWorker::WalkSpeed() const {
    return DefaultWalkSpeed * AnimationSpeed();
}

float FarmWorker::RunSpeed() const {
    return DefaultRunSpeed * AnimationSpeed();
}

float FarmWorker::TargetSpeed() const {
    return OnWork() ? RunSpeed() : WalkSpeed() + _walkSpeedOffset;
}

// Touches

bool FarmWorker::TakesTouches() const {
    return _node && !Locked() && TouchCounts(*_node);
}

void FarmWorker::OnPointerClick() {
    if (CanClick && TakesTouches() && !(_checkTutorial && TutorialManager::instance->IsTeaching()) && TapIsFor(*_node))
        EventAggregator::instance->HandleWorkerClicked(this);
}

void FarmWorker::OnPointerDown() {
    if (_canDrag && IsFree() && TakesTouches() && !UIManager::instance->TopWindow())
        _longTapTimeLeft = LongTapTargetTime;
}

// Skills

const WorkerSkillState* FarmWorker::TryGetSkill(const IWorkersTarget& target) const {
    const auto found = std::ranges::find_if(
        Skills(), [&](const WorkerSkillState& skill) { return SkillUtils::HelpsAt(skill, target.BuildingData().Id); });
    return found != Skills().end() ? &*found : nullptr;
}

int FarmWorker::GetAmountBuildingsForSkills() const {
    size_t count = 0;
    for (const WorkerSkillState& skill : Skills()) {
        count += std::ranges::count_if(SceneManager::instance->SceneObjects(), [&](const SceneObjectBase* object) {
            return SkillUtils::HelpsAt(skill, object->DataId());
        });
    }
    return static_cast<int>(count);
}

std::vector<const cfg::UniqueRecipes*> FarmWorker::GetWorkerUniques(std::string_view buildingId) const {
    std::vector<const cfg::UniqueRecipes*> uniques;
    for (const WorkerSkillState& skill : Skills()) {
        if (buildingId.empty() || SkillUtils::HelpsAt(skill, buildingId))
            std::ranges::copy(SkillUtils::GetSkillUniques(skill, false), std::back_inserter(uniques));
    }
    return uniques;
}

std::vector<const cfg::Recipe*> FarmWorker::GetUniqueRecipes(std::string_view buildingId) const {
    return SkillUtils::RecipesOf(GetWorkerUniques(buildingId));
}

void FarmWorker::HandleWorkerLeveled() {
    _happyUntil = Clock::Time() + HappySeconds;
    if (OnWork())
        _buildingTarget->HandleWorkerLeveled(*this);
}

}  // namespace game
