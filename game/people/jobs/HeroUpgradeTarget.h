#pragma once

#include "game/people/heroes/IHeroTarget.h"

namespace game {

class HouseView;

/// A house as the place of work of a hero who extends it.
class HeroUpgradeTarget : public Object, public IHeroTarget {
public:
    explicit HeroUpgradeTarget(HouseView& house) : _house(house) {}

    std::optional<HeroTaskState> StartTask(FarmCharacter& character) override;
    void HeroAssigned(FarmCharacter& character) override;
    void Done(FarmCharacter& character) override;

    std::string Label() const override;
    std::string Description() const override;
    Node* OrbAnchor() const override;
    Node* OffsetTransform() const override;
    const std::vector<Ref<Node>>& CharacterAnchor() const override;
    std::vector<ItemPileState> Reward() const override { return {}; }
    /// The price of the upgrade. It is free during the lesson on upgrades.
    std::vector<ItemPileState> Cost() const override;
    float TimeToClear() const override;
    int Id() const override;
    JobType GetJobType() const override { return JobType::BuildingUpgrade; }

private:
    HouseView& _house;
};

}  // namespace game
