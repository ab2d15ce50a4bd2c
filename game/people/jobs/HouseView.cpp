/*
 * Ties a house on the farm to its resident, its requests and its upgrade. Initialize sets up the
 * request side inherited from TaskBuilding, the target that a hero takes for an upgrade, and the
 * shading; Remove takes them down again. A tap is led to one action, depending on the state of the
 * house. For an upgrade, the menu offers the upgrade target to a hero, whose start of the job
 * comes back to StartUpgrade, and FinishConstruction releases him.
 */
#include "game/people/jobs/HouseView.h"

#include "game/configuration/Evolution.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/farm/SceneManager.h"
#include "game/farm/scene/SceneObjectFactory.h"
#include "game/farm/views/components/SkinSelectableComponentView.h"
#include "game/farm/visuals/ShadedView.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/HeroTaskController.h"
#include "game/people/heroes/window/UIContextMenuHeroes.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/people/jobs/HeroUpgradeTarget.h"
#include "game/people/jobs/JobPlaces.h"
#include "game/people/workers/WorkersManager.h"
#include "game/player/state/SceneStates.h"

namespace game {

SCENE_OBJECT(House, FarmHouse, HouseView)

HouseView::HouseView() : TaskBuilding(static_cast<SceneObjectView&>(*this)) {}
HouseView::~HouseView() = default;

// The base class comes first, since the anchors and the model are used right after it. The
// configuration must have house data with both an orb anchor and a worker spawn, as they are
// dereferenced unchecked.
void HouseView::Initialize(SceneObjectBase& sceneObject, bool initialCreation) {
    EvolvableView::Initialize(sceneObject, initialCreation);
    const cfg::HouseData& data = *sceneObject.Data().HouseData;
    BeginTasks(CreateAnchorFromCorner("OrbAnchor", *data.OrbAnchor),
               CreateAnchorFromCorner("Worker point", *data.WorkerSpawn));
    // Made before the check for a shaded view, so that a house without one can still be upgraded.
    _upgradeTarget = Make<HeroUpgradeTarget>(*this);

    ShadedView* shade = GetNode()->Get<ShadedView>();
    if (!shade)
        return;
    // Shaded means that nobody lives here. The first update is done at once, and the tick then
    // follows a worker who moves in or out later.
    shade->UpdateShade(!House().HasWorker());
    _shading =
        EventAggregator::instance->OnFrameTick.Add(shade, [=, this] { shade->UpdateShade(!House().HasWorker()); });
    if (auto* skins = GetNode()->GetBelow<SkinSelectableComponentView>())
        skins->OnSetSkin.Add(shade, &ShadedView::Refresh);
}

// Undoes Initialize in the reverse order, with the base class last. The tick goes first, as it
// reads the model through House().
void HouseView::Remove() {
    _shading.Remove();
    _upgradeTarget.Reset();
    EndTasks();
    EvolvableView::Remove();
}

// Throws std::bad_cast if the model is of another class.
FarmHouse& HouseView::House() const {
    return dynamic_cast<FarmHouse&>(Model());
}

// Taps

void HouseView::HandleClick() {
    if (SceneManager::instance->CurrentGameMode() != GameMode::Game || IsLongTap)
        return SceneObjectView::HandleClick();

    const auto& tooltip = Model().Data().TooltipData;
    // The first case that fits wins, so the order is the priority. A lived-in house that can be
    // upgraded and also has a request shows the upgrade tooltip, not the request. An empty house
    // whose upgrade is a gift skips the hiring window and goes on to the upgrade check.
    if (House().Upgrading())
        HandleConstructionClick();
    else if (!House().HasWorker() && !House().IsUpgradeGift)
        WorkersManager::instance->OpenHireWindowFromHouse(&House());
    else if (House().CanStartUpgrade())
        ShowCommonTooltip(true, {this, [this] { OpenUpgradeMenu(); }});
    else if (TaskState().TaskRequest)
        TaskController().TaskOrbClick();
    else if (tooltip && tooltip->OpenTooltip)
        ShowCommonTooltip(false, {});
}

void HouseView::Click() {
    IsLongTap = false;  // that was the last press on the house, and this may be one on its orb
    SceneObjectView::HandleClick();
}

void HouseView::EnterUi() {
    SceneObjectView::EnterUi();
    if (WaitsForHero())
        CharacterManager::instance->OpenCharacterMenu(this, true);
}

void HouseView::ExitUi() {
    CloseHeroesMenu();
}

// Does nothing unless there is a request and it is done, so it may be called at any time while the
// house has its tasks.
void HouseView::TrySilentCollectTaskReward() {
    if (const auto& request = TaskState().TaskRequest; request && request->Done)
        TaskController().GiveReward(true, false);
}

// The upgrade

void HouseView::OpenUpgradeMenu() {
    // A request may have come while the tooltip was open.
    if (!HasModel() || !House().CanStartUpgrade())
        return;
    const cfg::SceneObject& data = Model().Data();
    // The menu is filled only if it was opened. It gets the upgrade target rather than the house,
    // so the hero chosen there takes the upgrade and not a request.
    if (const Ref menu = CharacterManager::instance->OpenCharacterMenu(_upgradeTarget.Get(), false))
        menu->SetUpgradeContent(CountGrade(data), _upgradeTarget->TimeToClear(), data, *data.EvolutionObject);
}

// The model is checked first, because House() needs one. Null means that no upgrade is under way.
IHeroTarget* HouseView::RunningUpgrade() {
    return HasModel() && House().IsStarted() ? _upgradeTarget.Get() : nullptr;
}

// Reached through HeroUpgradeTarget::StartTask. A request that a hero has already taken is left
// alone.
void HouseView::StartUpgrade() {
    // One that came while the player chose the hero could not be answered any more.
    if (WaitsForHero())
        CancelTask();
    House().StartUpgrade();
}

void HouseView::FinishConstruction() {
    EvolvableView::FinishConstruction();
    // The hero comes out while the house that he knows still stands.
    for (FarmCharacter* hero : CharacterManager::instance->Characters()) {
        // The hero is recognised by the identity of his target, so the upgrade target must stay
        // the same object from the start of the job to its end. The search stops at the first
        // match.
        if (hero->TryGetCurrentTask() == _upgradeTarget.Get())
            return hero->FinishUpgrade();
    }
}

}  // namespace game
