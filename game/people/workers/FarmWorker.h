#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "game/people/workers/FarmWorkerStateMachine.h"
#include "game/people/workers/WorkerEnergy.h"
#include "game/people/workers/WorkerTraining.h"
#include "game/player/state/WorkerStates.h"

namespace cfg {
struct Recipe;
struct UniqueRecipes;
}  // namespace cfg

namespace game {

class IWorkersTarget;
class IWorkerView;
enum class WorkerMood;

/// A hired worker: where he works, what he is told to do, and what he can do.
///
/// The `WorkersManager` makes, assigns and removes workers. A worker needs no view: without one, every walk ends at
/// once, and the nodes that he is sent to may be missing.
class FarmWorker : public Object {
public:
    /// The saved state must outlive the worker.
    explicit FarmWorker(WorkerState& state);
    ~FarmWorker() override;

    /// The share of the production time that his perks save.
    float BonusEfficiency = 0;
    /// A figure for developers. Nothing raises it.
    int ProductionPointBoost = 0;
    /// While this is true, he stands plainly when he has nothing to do, and neither waves nor dozes.
    bool NeedTutorialIdle = false;
    /// Raised each time that he leaves a building.
    Event<FarmWorker*> OnFree;

    WorkerState& SaveState() const { return _state; }
    int WorkerId() const { return _state.id; }
    const std::string& WorkerDataId() const { return _state.dataId; }
    /// The text key of his name.
    const std::string& NameTerm() const { return _state.UniqueName; }
    /// The document of his look. If the configuration has lost that, he borrows the first look of all.
    const cfg::Worker& Data() const;
    /// Whether a lesson keeps him where he is, so that he takes no touches.
    bool Locked() const { return _state.Lock; }

    /// Pictures of him for cards: asleep without work, and happy for some minutes after he has learnt something.
    std::string Portrait() const;
    std::string PortraitIcon() const;

    WorkerEnergy& Energy() { return _energy; }
    const WorkerEnergy& Energy() const { return _energy; }
    WorkerTraining& Training() { return _training; }
    const WorkerTraining& Training() const { return _training; }

    // On the farm

    /// Gives him a figure: a node with an `IWorkerView`. The node is destroyed with the worker.
    void SetView(Node& node);
    /// His figure; one that shows nothing where the farm is not shown.
    IWorkerView& View() const;
    /// The node of his figure. Null where the farm is not shown.
    Node* GetTransform() const { return _node; }
    Vec3 Position() const;

    void Teleport(Vec3 position);
    /// Teleports him, and saves the place as his.
    void SetToPosition(Vec3 target);
    /// The doorstep of his house. If that is gone, one of the farm's idle points.
    Vec3 HomePosition() const;
    void SendHome() { Teleport(HomePosition()); }
    void ClearPath();
    void MoveToLastPosition();
    bool IsReachTarget() const;
    /// A place for somebody who has nowhere to be. Each call gives another one, in turn.
    Vec3 GetIdlePoint() const;

    // At work

    /// The building that employs him. Null for a free worker.
    IWorkersTarget* BuildingTarget() const { return _buildingTarget; }
    bool IsFree() const { return !_buildingTarget; }
    bool OnWork() const { return _buildingTarget; }
    bool IsRestingInHouse() const;
    /// Whether he is employed, and not at a factory that has nothing to make.
    bool HasActiveWork() const;
    /// Claims a place at his building: the one that he has, else a free one, else the building itself. Null for a free
    /// worker.
    Node* GetTargetDeviceTransform();
    /// Puts him onto his place at the building.
    void HandleViewLoaded();

    // One half of an assignment each. The `WorkersManager` and the building keep the other half, and call these.

    void SetBuildingTarget(IWorkersTarget& target);
    void SetFree();

    // Commands. Each is carried out after those that were given before it.

    bool IsIdling() const { return _stateMachine.CurrentState() == FarmWorkerState::Idle; }
    bool IsRunning() const { return _stateMachine.CurrentState() == FarmWorkerState::Move; }
    bool IsWorking() const { return _stateMachine.LastTransientState == FarmWorkerState::Work; }

    void MoveTo(Node* targetTransform, Callback<> onComplete = {});
    /// Drops all earlier commands, and sends him to a point.
    void MoveToPoint(Vec3 target, Callback<> onComplete = {});
    /// Sends him to his place at the building. Does nothing for a free worker.
    void MoveToTargetBuilding(Callback<> onComplete = {});
    /// Sends him to his place at the building, to work there. Does nothing for a free worker.
    void MoveToTargetAndWork();
    void Work();
    void FeedAnimal(Node* animal, Node* feeder, Callback<> onComplete, bool perkActive);
    void MoveToAndPlayAnim(Node* target, std::string_view animName, float duration, Callback<> onComplete);
    /// Has him hold up each kind of ingredient for a moment, and then work.
    void BringFromBarn(const std::vector<cfg::ItemPile>& ingredients);
    /// Drops all commands, whose completions then never come. With `setSomeState` he gets a new one: an employed worker
    /// goes to his place, where `onComplete` comes; a free one is put at home with `moveToIdle`, or else stands idle.
    void ClearActiveCommandsQueue(bool setSomeState, bool moveToIdle, Callback<> onComplete = {});

    // What he shows at once. His commands go on.

    void Idle();
    void AttentionIdle();
    void StartCapturingAttention();

    /// Holds up his commands until `Resume`.
    void Pause();
    /// With `restoreLastState`, a worker who has no command left shows again what his last one did.
    void Resume(bool moveToLastPosition, bool restoreLastState);

    // Speeds. A worker with any energy is twice as fast.

    float AnimationSpeed() const;
    float WalkSpeed() const;
    float RunSpeed() const;
    /// His speed of now: an employed worker runs, and a free one strolls.
    float TargetSpeed() const;

    // Touches, which his view hands on

    /// While this is false, taps on him are ignored.
    bool CanClick = true;

    void OnPointerClick();
    /// Holds up a free worker for a moment.
    void OnPointerDown();
    void OnPointerUp() { _longTapTimeLeft = 0; }

    // Skills

    const std::vector<WorkerSkillState>& Skills() const { return _state.Skills; }
    /// His first skill that helps at a workplace. Null if none does.
    const WorkerSkillState* TryGetSkill(const IWorkersTarget& target) const;
    /// The number of the farm's buildings at which a skill of his helps. One where two skills help counts twice.
    int GetAmountBuildingsForSkills() const;
    /// The recipes and extra drops that his skills have unlocked for one kind of building; for all, with an empty id.
    std::vector<const cfg::UniqueRecipes*> GetWorkerUniques(std::string_view buildingId) const;
    /// Call this when a skill has risen: he is happy for some minutes, and his building makes use of it.
    void HandleWorkerLeveled();

    // Only tests call this at present.

    /// The recipes of `GetWorkerUniques`.
    std::vector<const cfg::Recipe*> GetUniqueRecipes(std::string_view buildingId = {}) const;

    // Nothing calls these at present.

    /// Lifts or lowers him to a height, within some seconds.
    void MoveAlongY(float endValue, float duration);
    void MoveToIdle(Callback<> onComplete = {});
    bool IsBusy() const { return OnWork() && _stateMachine.LastTransientState != FarmWorkerState::Idle; }
    bool CanRun() const { return OnWork() && !IsRunning(); }
    /// Sets whether taps on him are ignored while a lesson runs.
    void SetCheckTutorial(bool isCheck) { _checkTutorial = isCheck; }
    void SetDraggable(bool canDrag) { _canDrag = canDrag; }

private:
    void Leave() override;
    WorkerMood Mood() const;
    void Update(float deltaTime);
    void ShowNoWorkOrb();
    void EnqueueMove(WorkerStateData data);
    bool TakesTouches() const;

    WorkerState& _state;
    WorkerEnergy _energy{*this};
    WorkerTraining _training{*this};
    FarmWorkerStateMachine _stateMachine{*this};
    IWorkersTarget* _buildingTarget = nullptr;  // a building that goes frees its workers first
    Ref<Node> _node;
    IWorkerView* _view = nullptr;  // on that node
    float _walkSpeedOffset = 0;
    float _longTapTimeLeft = 0;
    double _happyUntil = 0;  // by the engine's clock
    bool _canDrag = true;
    bool _checkTutorial = true;
};

}  // namespace game
