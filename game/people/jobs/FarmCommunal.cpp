#include "game/people/jobs/FarmCommunal.h"

#include "game/configuration/Evolution.h"
#include "game/configuration/documents/Buildings.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/farm/SceneManager.h"
#include "game/farm/skins/SkinManager.h"
#include "game/people/jobs/HeroTaskOffer.h"
#include "game/player/state/SceneStates.h"

namespace game {
namespace {

/// The id that is saved for the look of a building without looks.
constexpr std::string_view NoSkin = "NaN";

}  // namespace

CommunalState& FarmCommunal::CommunalState() const {
    return dynamic_cast<game::CommunalState&>(State());
}

void FarmCommunal::EndFirstAppearance() {
    CommunalState().FirstAppearance = false;
}

void FarmCommunal::ChooseSkin(const cfg::BuildingSkin& skin) {
    SkinManager::instance->UnlockSkin(skin.Id);
    CommunalState().SkinSelected = true;
}

void FarmCommunal::KeepDefaultSkin() {
    CommunalState().SkinSelected = true;
    if (!Data().SkinData)
        CommunalState().SelectedSkin = NoSkin;
}

const cfg::SceneObject* FarmCommunal::ParentStage() {
    std::string& id = CommunalState().ParentStageId;
    const cfg::SceneObject* stage = id.empty() ? FindParent(Data()) : SceneManager::GetDataByName(id);
    if (stage)
        id = stage->Id;
    return stage;
}

void FarmCommunal::CheckTaskGeneration() {
    OfferHeroTaskWhenDue(*this, CommunalState());
}

}  // namespace game
