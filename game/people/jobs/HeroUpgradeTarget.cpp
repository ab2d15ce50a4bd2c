/*
 * Lets a hero take the extension of a house as a job. The answers come from the house view and its
 * model, so nothing is stored here but the reference to the view, which has to outlive this
 * object. Taking the job starts the construction, the hero then goes in at the house's door, and
 * he is put back outside when the job ends.
 */
#include "game/people/jobs/HeroUpgradeTarget.h"

#include "game/configuration/documents/SceneObjects.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/people/jobs/HouseView.h"
#include "game/people/jobs/JobPlaces.h"

namespace game {

// No task state is handed back, because the house itself keeps the progress; TimeToClear reads it
// from there.
std::optional<HeroTaskState> HeroUpgradeTarget::StartTask(FarmCharacter& /*character*/) {
    _house.StartUpgrade();
    return std::nullopt;
}

void HeroUpgradeTarget::HeroAssigned(FarmCharacter& character) {
    SendHeroInside(character, *this);
}

void HeroUpgradeTarget::Done(FarmCharacter& character) {
    BringHeroOutside(character, *this);
}

std::string HeroUpgradeTarget::Label() const {
    return _house.Label();
}

std::string HeroUpgradeTarget::Description() const {
    return _house.Model().Data().Description;
}

Node* HeroUpgradeTarget::OrbAnchor() const {
    return _house.OrbAnchor();
}

Node* HeroUpgradeTarget::OffsetTransform() const {
    return _house.OffsetTransform();
}

const std::vector<Ref<Node>>& HeroUpgradeTarget::CharacterAnchor() const {
    return _house.CharacterAnchor();
}

int HeroUpgradeTarget::Id() const {
    return _house.Id();
}

// The list is empty if the house has no construction data or its upgrade is a gift. Otherwise it
// holds the start cost.
std::vector<ItemPileState> HeroUpgradeTarget::Cost() const {
    const auto& upgrade = _house.Model().Data().SocialConstructionData;
    if (!upgrade || _house.House().IsUpgradeGift)
        return {};
    return ItemPileState::Create(upgrade->StartCost);
}

float HeroUpgradeTarget::TimeToClear() const {
    return _house.House().TimeLeft();
}

}  // namespace game
