#include "game/people/jobs/FarmHouse.h"

#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/people/jobs/HeroTaskOffer.h"
#include "game/people/workers/WorkersManager.h"
#include "game/player/state/SceneStates.h"
#include "game/tutorial/LessonNames.h"
#include "game/tutorial/TutorialManager.h"

namespace game {

void FarmHouse::HandIdOver(int newId) {
    WorkersManager::instance->MirgateWorker(Id(), newId);
}

FarmHouseState& FarmHouse::HouseState() const {
    return dynamic_cast<FarmHouseState&>(State());
}

bool FarmHouse::HasWorker() const {
    return WorkersManager::instance->HouseHasWorker(Id());
}

Vec3 FarmHouse::WorkerSpawnPoint() const {
    return ToVector3(*Data().HouseData->WorkerSpawn);
}

bool FarmHouse::Upgrading() const {
    return HouseState().StartedUpgrade;
}

bool FarmHouse::CanStartUpgrade() const {
    if (Upgrading() || !Data().SocialConstructionData || HouseState().TaskRequest)
        return false;
    return HasWorker() || IsUpgradeGift;
}

void FarmHouse::StartUpgrade() {
    HouseState().StartedUpgrade = true;
    StartConstruction();
}

void FarmHouse::CheckTaskGeneration() {
    if (!HasWorker() || Upgrading())
        return;
    // The lesson on upgrading needs the first house without a task.
    if (Id() != FirstHouseId || TutorialManager::instance->SequenceIsCompleted(Lessons::HouseUpgrade))
        OfferHeroTaskWhenDue(*this, HouseState());
}

}  // namespace game
