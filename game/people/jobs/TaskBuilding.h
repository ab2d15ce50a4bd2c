#pragma once

#include "game/people/heroes/IHeroTaskTarget.h"

namespace game {

class HeroTaskController;
class SceneObjectView;

/// The side of a house's or a communal building's view that the heroes see: one goes in at the door for the request
/// that the building has, and comes out when it is done.
class TaskBuilding : public IHeroTaskTarget {
public:
    HeroTaskController& TaskController() const { return *_taskController; }

    std::optional<HeroTaskState> StartTask(FarmCharacter& character) override;
    void HeroAssigned(FarmCharacter& character) override;
    void Done(FarmCharacter& character) override;
    void LoadTask(FarmCharacter& handler) override;
    void LoadTask(FarmCharacter& handler, const HeroTaskState& task) override;
    void CancelTask() override;

    std::string Label() const override;
    std::string Description() const override;
    Node* OrbAnchor() const override { return _orbAnchor; }
    Node* OffsetTransform() const override;
    const std::vector<Ref<Node>>& CharacterAnchor() const override { return _doors; }
    std::vector<ItemPileState> Reward() const override;
    std::vector<ItemPileState> Cost() const override;
    float TimeToClear() const override;
    int Id() const override;
    JobType GetJobType() const override { return JobType::Cityorder; }
    const cfg::HeroSpecialization* AskedHelp() const override;

    IHeroTaskState& TaskState() const override;
    const std::string& DataId() const override;
    void SceneObjectClick() override;

protected:
    explicit TaskBuilding(SceneObjectView& view);
    ~TaskBuilding();

    void BeginTasks(Node* orbAnchor, Node* door);
    /// Destroys the orbs.
    void EndTasks();
    /// Whether the building has a request that no hero has taken yet.
    bool WaitsForHero() const;

private:
    SceneObjectView& _view;
    Ref<Node> _orbAnchor;
    std::vector<Ref<Node>> _doors;
    Own<HeroTaskController> _taskController;
};

}  // namespace game
