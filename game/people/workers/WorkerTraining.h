#pragma once

#include <vector>

namespace cfg {
struct ItemPile;
struct SkillLevelingCost;
}  // namespace cfg

namespace game {

class FarmWorker;
struct WorkerSkillState;

enum class TrainingResult { Trained, NothingToLearn, RequirementNotMet, MissingItems };

/// How a worker learns. Each step raises one of his skills by a level; it has a price, and may require a city rating.
class WorkerTraining {
public:
    using Price = std::vector<cfg::ItemPile>;

    explicit WorkerTraining(FarmWorker& worker) : _worker(worker) {}

    /// The level at which a skill stops rising.
    static int GetMaxSkillLevel();
    /// Whether there is nothing left to learn: for want of a skill, of levels, or of a further step in the settings.
    bool IsMaxSkillLevel() const;
    /// The settings of the next step. Null if there is none; its price and its requirement are then empty.
    const cfg::SkillLevelingCost* LevelingData() const;
    Price GetUpgradeCost() const;
    Price GetUpgradeRequirement() const;
    /// Whether the player holds what the next step requires. Unlike the price, that is never taken.
    bool RequirementCheck() const;
    /// Whether the next step can be taken now.
    bool CanLevel() const;

    /// Takes the price, raises a skill and tells the hub.
    TrainingResult TryTrain();

    /// The payment alone, all or nothing. False where the player has too little, or the worker nothing left to learn.
    bool PayToUpgradeSkill();
    /// The lesson alone: raises one skill, drawn from those that can still rise. Null if none can.
    WorkerSkillState* UpgradeSkills();

private:
    FarmWorker& _worker;
};

}  // namespace game
