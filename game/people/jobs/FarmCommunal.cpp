#include "game/people/jobs/FarmCommunal.h"

#include "game/configuration/documents/Buildings.h"
#include "game/core/EventAggregator.h"
#include "game/farm/skins/SkinManager.h"
#include "game/people/jobs/HeroTaskOffer.h"
#include "game/player/state/SceneStates.h"

namespace game {

void FarmCommunal::Initialize(SceneObjectState& state, const cfg::SceneObject& data) {
    SceneObjectBase::Initialize(state, data);
    EventAggregator::instance->OnHalfSecondTick.Add(this, &FarmCommunal::CheckTaskGeneration);
}

CommunalState& FarmCommunal::CommunalState() const {
    return dynamic_cast<game::CommunalState&>(State());
}

void FarmCommunal::ChooseSkin(const cfg::BuildingSkin& skin) {
    SkinManager::instance->UnlockSkin(skin.Id);
    CommunalState().SkinSelected = true;
}

void FarmCommunal::CheckTaskGeneration() {
    OfferHeroTaskWhenDue(*this, CommunalState());
}

}  // namespace game
