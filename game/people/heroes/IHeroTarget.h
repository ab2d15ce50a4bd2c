#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/configuration/Catalogue.h"
#include "game/core/EventPayloads.h"
#include "game/player/state/HeroStates.h"

namespace engine {
class Node;
}

namespace game {

enum class JobType { Scavenging, Cityorder, BuildingUpgrade, CleanEvent };

/// How it ends when the player collects the reward of a job.
enum class JobRewardResult { Given, NotDone, StorageFull };

/// Whether a job of that kind may wait in a hero's queue. An upgrade and a clean-up run on their place's own clock, and
/// so cannot wait.
constexpr bool CanWaitInQueue(JobType job) {
    return job == JobType::Scavenging || job == JobType::Cityorder;
}

/// A place at which a hero works. Whatever implements it is an Object too, so that it can be kept as a `Ref`. One that
/// is no object of the farm, and so is not found by its id there, joins the `Roster<IHeroTarget>`.
class IHeroTarget {
public:
    /// Begins the job, and gives the task for the hero's queue with the time that this hero needs. A job that cannot
    /// wait in a queue gives none.
    virtual std::optional<HeroTaskState> StartTask(FarmCharacter& character) = 0;
    /// Sends the hero to the place.
    virtual void HeroAssigned(FarmCharacter& character) = 0;
    /// Ends the job.
    virtual void Done(FarmCharacter& character) = 0;
    /// Shows the hero's current task at the place; with `task`, one that waits in his queue. Tasks move along the
    /// queue: keep a copy of the timer, never a pointer to it.
    virtual void LoadTask(FarmCharacter& /*handler*/) {}
    virtual void LoadTask(FarmCharacter& /*handler*/, const HeroTaskState& /*task*/) {}
    /// Called as the heroes' menu opens for the place and closes again.
    virtual void SelectAsTarget(bool /*selected*/) {}
    /// Called when the player declines the job.
    virtual void CancelTask() {}

    // The text keys of the job's name and description.

    virtual std::string Label() const = 0;
    virtual std::string Description() const = 0;
    /// The node over which the orbs of the job stand.
    virtual Node* OrbAnchor() const = 0;
    /// The node that a hero faces at work.
    virtual Node* OffsetTransform() const = 0;
    /// The points at which a hero may stand.
    virtual const std::vector<Ref<Node>>& CharacterAnchor() const = 0;
    virtual std::vector<ItemPileState> Reward() const = 0;
    virtual std::vector<ItemPileState> Cost() const = 0;
    /// The seconds that the job takes a hero without any bonus. For one that has begun on its own clock: what is left.
    virtual float TimeToClear() const = 0;
    /// The id of the object on the farm to which the place belongs.
    virtual int Id() const = 0;
    virtual JobType GetJobType() const = 0;
    /// The kind of help that people ask for here. Null at places where nobody asks.
    virtual const cfg::HeroSpecialization* AskedHelp() const { return nullptr; }
    /// The upgrade that a hero builds at this house, which is a place of work of its own. Null while there is none.
    virtual IHeroTarget* RunningUpgrade() { return nullptr; }

protected:
    ~IHeroTarget() = default;
};

}  // namespace game
