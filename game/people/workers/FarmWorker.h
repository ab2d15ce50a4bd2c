#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "game/people/workers/FarmWorkerStateMachine.h"
#include "game/player/state/WorkerStates.h"

namespace cfg {
struct Recipe;
struct SkillLevelingCost;
struct UniqueRecipes;
}  // namespace cfg

namespace game {

class IWorkersTarget;
class IWorkerView;
enum class WorkerMood;

/// A hired worker: where he works, what he is told to do, his energy, skills and perks.
///
/// The `WorkersManager` makes, assigns and removes him. He needs no view: without one, every walk ends at once, and
/// nodes to go to may be missing.
class FarmWorker : public Object {
public:
    /// The state outlives the worker.
    explicit FarmWorker(WorkerState& state);
    ~FarmWorker() override;

    /// The share of the production time that perks save.
    float BonusEfficiency = 0;
    /// Shown to developers; nothing raises it.
    int ProductionPointBoost = 0;
    /// He stands plainly, and neither waves nor dozes.
    bool NeedTutorialIdle = false;
    Event<FarmWorker*> OnFree;

    WorkerState& SaveState() const { return _state; }
    int WorkerId() const { return _state.id; }
    const std::string& WorkerDataId() const { return _state.dataId; }
    const std::string& NameTerm() const { return _state.UniqueName; }
    /// His look; the first of all looks where the configuration has lost it.
    const cfg::Worker& Data() const;
    /// A lesson keeps him where he is.
    bool Locked() const { return _state.Lock; }
    void SetLocked(bool locked) { _state.Lock = locked; }

    /// For all cards that show him: asleep while he rests, and happy for some minutes after he has learnt something.
    std::string Portrait() const;
    std::string PortraitIcon() const;

    // On the farm

    /// Takes over a node with an `IWorkerView`, which goes when the worker goes.
    void SetView(Node& node);
    IWorkerView& View() const;
    /// None where the farm is not shown.
    Node* GetTransform() const { return _node; }
    Vec3 Position() const;

    void Teleport(Vec3 position);
    /// The same, and saves the place.
    void SetToPosition(Vec3 target);
    /// The door of his house, or else an idle point.
    Vec3 HomePosition() const;
    void SendHome() { Teleport(HomePosition()); }
    /// Rises or sinks to that height.
    void MoveAlongY(float endValue, float duration);
    void ClearPath();
    void MoveToLastPosition();
    bool IsReachTarget() const;
    /// Each call gives the next one.
    Vec3 GetIdlePoint() const;

    // At work

    IWorkersTarget* BuildingTarget() const { return _buildingTarget; }
    bool IsFree() const { return !_buildingTarget; }
    bool OnWork() const { return _buildingTarget; }
    /// He is employed, and not at a factory that has nothing to make.
    bool HasActiveWork() const;
    /// Claims a place at his building: the one that he has, a free one, or the building itself. None for a free worker.
    Node* GetTargetDeviceTransform();
    /// Puts him onto that place.
    void HandleViewLoaded();

    /// For the `WorkersManager` and the building alone, who keep the other half of an assignment.
    void SetBuildingTarget(IWorkersTarget& target);
    void SetFree();

    // Commands. Each waits for those before it.

    bool IsIdling() const { return _stateMachine.CurrentState() == FarmWorkerState::Idle; }
    bool IsRunning() const { return _stateMachine.CurrentState() == FarmWorkerState::Move; }
    bool IsWorking() const { return _stateMachine.LastTransientState == FarmWorkerState::Work; }
    bool IsBusy() const { return OnWork() && _stateMachine.LastTransientState != FarmWorkerState::Idle; }
    bool CanRun() const { return OnWork() && !IsRunning(); }

    void MoveTo(Node* targetTransform, Callback<> onComplete = {});
    /// This one drops the commands before it.
    void MoveToPoint(Vec3 target, Callback<> onComplete = {});
    void MoveToIdle(Callback<> onComplete = {});
    /// These two do nothing for a free worker.
    void MoveToTargetBuilding(Callback<> onComplete = {});
    void MoveToTargetAndWork();
    void Work();
    void FeedAnimal(Node* animal, Node* feeder, Callback<> onComplete, bool perkActive);
    void MoveToAndPlayAnim(Node* target, std::string_view animName, float duration, Callback<> onComplete);
    /// Takes up each kind of ingredient, and then works.
    void BringFromBarn(const std::vector<cfg::ItemPile>& ingredients);
    /// Drops all commands with their completions. With `setSomeState` an employed worker then goes to his place and
    /// `onComplete` comes there; a free one is sent home with `moveToIdle`, and else stands idle.
    void ClearActiveCommandsQueue(bool setSomeState, bool moveToIdle, Callback<> onComplete = {});

    /// These change only what he shows.
    void Idle();
    void AttentionIdle();
    void StartCapturingAttention();

    void Pause();
    /// With `restoreLastState`, one who has no command shows again what his last one did.
    void Resume(bool moveToLastPosition, bool restoreLastState);

    /// Energy doubles these.
    float AnimationSpeed() const;
    float WalkSpeed() const;
    float RunSpeed() const;
    /// An employed worker runs, and a free one strolls.
    float TargetSpeed() const;

    // Touches, which the view hands on

    bool CanClick = true;
    /// Whether taps are ignored during a lesson.
    void SetCheckTutorial(bool isCheck) { _checkTutorial = isCheck; }
    void SetDraggable(bool canDrag) { _canDrag = canDrag; }

    void OnPointerClick();
    /// A press holds up a free worker for a moment.
    void OnPointerDown();
    void OnPointerUp() { _longTapTimeLeft = 0; }

    // Energy

    static constexpr int SectionsCount = 8;
    /// In gems.
    static constexpr int SpeedUpRestingPrice = 3;

    float MaxEnergy() const;
    bool IsEnergyFull() const { return _state.energy >= MaxEnergy(); }
    bool IsResting() const { return !IsEnergyFull(); }
    bool IsRestingInHouse() const;
    bool IsExhausted() const { return _state.energy <= 0; }
    float EnergyRatio() const;
    /// Down to whole sections.
    float RoundedEnergy() const;
    float EnergyRatioRounded() const;
    /// What the section that is being filled still lacks.
    float GetSectionFillDiff() const;
    /// In seconds.
    float GetFullRegenTimeLeft() const;

    /// A negative amount gives energy.
    void SpendEnergy(float spendAmount);
    void SetEnergyToMax();

    // Skills

    const std::vector<WorkerSkillState>& Skills() const { return _state.Skills; }
    /// The first that helps there, or none.
    const WorkerSkillState* TryGetSkill(const IWorkersTarget& target) const;
    /// How many of the farm's buildings each of his skills helps at, summed up.
    int GetAmountBuildingsForSkills() const;
    /// What his skills bring by now at the buildings of that document; at any, for an empty id.
    std::vector<const cfg::UniqueRecipes*> GetWorkerUniques(std::string_view buildingId) const;
    std::vector<const cfg::Recipe*> GetUniqueRecipes(std::string_view buildingId = {}) const;

    // Training

    using Price = std::vector<cfg::ItemPile>;

    /// The level at which a skill stops.
    static int GetMaxSkillLevel();
    /// Also where no further step is configured.
    bool IsMaxSkillLevel() const;
    /// The next step, or none; then it has no price and no requirement.
    const cfg::SkillLevelingCost* LevelingData() const;
    Price GetUpgradeCost() const;
    Price GetUpgradeRequirement() const;
    /// Whether the player holds what the step requires.
    bool RequirementCheck() const;
    bool CanLevel(bool ignoreRequirement = false) const;
    /// Takes the whole price and gives it; takes nothing where there is too little, or nothing left to learn.
    std::optional<Price> PayToUpgradeSkill();
    /// Raises one skill, chosen by chance among those that can still rise, and gives it.
    WorkerSkillState* UpgradeSkills();

private:
    void Leave() override;
    WorkerMood Mood() const;
    void Update(float deltaTime);
    void ShowNoWorkOrb();
    void EnqueueMove(WorkerStateData data);
    bool TakesTouches() const;

    void ListenForRest();
    void StopRestoreEnergy();
    void GoToRestHouse();
    void SpeedUpResting();
    void ReportExhaustion();

    WorkerState& _state;
    FarmWorkerStateMachine _stateMachine{*this};
    IWorkersTarget* _buildingTarget = nullptr;  // a building that goes frees its workers first
    Ref<Node> _node;
    IWorkerView* _view = nullptr;  // on that node
    float _walkSpeedOffset = 0;
    float _longTapTimeLeft = 0;
    double _happyUntil = 0;  // by the engine's clock
    bool _canDrag = true;
    bool _checkTutorial = true;
    bool _lastIsExhausted = false;
};

}  // namespace game
