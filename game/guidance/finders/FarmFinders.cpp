// The finds that show one thing of the farm.

#include "engine/core/Parse.h"
#include "engine/core/Random.h"
#include "engine/scene/Scene.h"
#include "game/camera/FarmCamera.h"
#include "game/community/LeaderboardManager.h"
#include "game/community/cleanup/CleanObjectVisual.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Expansions.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/utils/ParseUtils.h"
#include "game/farm/SceneManager.h"
#include "game/farm/construction/IBuilderView.h"
#include "game/farm/land/ExpansionsManager.h"
#include "game/farm/land/plot/ExpansionView.h"
#include "game/farm/models/ConstructionSpot.h"
#include "game/farm/models/EvolvableSceneObject.h"
#include "game/farm/views/Touches.h"
#include "game/guidance/finders/Finding.h"
#include "game/interface/UIManager.h"
#include "game/interface/orbs/UIWorldAttachable.h"
#include "game/orders/trucks/TruckVisual.h"
#include "game/orders/visitor/DirectorEventManager.h"
#include "game/orders/visitor/EventDirectorTruckView.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/HeroTaskController.h"
#include "game/people/jobs/BlockerView.h"
#include "game/people/jobs/HouseView.h"
#include "game/people/workers/FarmWorker.h"
#include "game/player/state/HeroStates.h"
#include "game/production/ProductionManager.h"
#include "game/production/field/FieldView.h"
#include "game/production/models/FarmFactory.h"
#include "game/production/models/ItemProductionInfo.h"

namespace game::Finding {
namespace {

// Takes the view that the scene manager lists first, with no ranking by distance. Null for a farm
// without such a view; callers hand the result straight to `ShowOnFarm`, which answers null with
// false.
template <class View>
View* FirstView() {
    const std::vector<View*> views = SceneManager::instance->GetObjectViewsByType<View>();
    return views.empty() ? nullptr : views.front();
}

/// A building whose orb has nothing to show gets the arrow.
void ShowOrb(PointerFinder& find, const SceneObjectView& view, Node* orbNode, PointerType mode) {
    // `orbNode` may be null, and a node without `UIWorldAttachable` counts the same as none: in
    // both cases just the building is shown.
    const UIWorldAttachable* orb = orbNode ? orbNode->Get<UIWorldAttachable>() : nullptr;
    ShowOnFarm(find, &view);
    // The building is shown before the orb is checked, so the camera has been sent there whichever
    // of the two ends up with the pointer.
    if (orb && orb->IsVisible())
        find.PointAt(orbNode, mode);
}

void OnMapFinder(PointerFinder& find) {
    if (Node* node = FindNode(find.Data.Target)) {
        LookAt(*node);
        find.PointAt(node, PointerType::World);
    }
}

// The target matches any part of a node's name, regardless of case: "corn" finds "OrbCornField".
// The first match that is active and attachable wins, so the order of the children decides between
// several. An empty target is part of every name and yields the first active orb.
void OrbFinder(PointerFinder& find) {
    for (Node* node : UIManager::instance->OrbsRoot->Children()) {
        const bool isNamed = ToLower(node->Name()).find(ToLower(find.Data.Target)) != std::string::npos;
        if (isNamed && node->IsActive() && node->Get<UIWorldAttachable>())
            return find.PointAt(node, PointerType::WorldOrb);
    }
}

// Buildings

/// What will become such a building first: a site, a building in stages, or what waits on a plot of land.
SceneObjectView* ConstructionOf(std::string_view id) {
    // Compares the building in stages that is ready soonest with the plain site that is ready
    // soonest, and turns to the plots of land when there is neither.
    const SceneManager& farm = *SceneManager::instance;
    auto staged = farm.GetObjectsByType<SocialConstructionBase>();
    std::erase_if(staged, [id](const SceneObjectBase* each) { return !each->DoesBuildObject(id); });
    const SocialConstructionBase* social = Best(staged, std::mem_fn(&SocialConstructionBase::TimeLeft));
    SceneObjectView* site = SiteOf(id);
    // The staged building wins only with strictly less time left: 30 against 50 picks it, 50
    // against 50 picks the site. The static cast holds because `SiteOf` chooses among
    // `ConstructionSpot` objects alone.
    if (social && (!site || social->TimeLeft() < static_cast<ConstructionSpot&>(site->Model()).TimeLeft()))
        return social->View();
    if (site)
        return site;
    // The first plot in document order wins here, not the nearest. A plot whose object is not on
    // the farm gives null and is passed over.
    for (const cfg::Expansion& plot : DB::instance->GameData.GetExpansions()) {
        if (const SceneObjectBase* waiting = farm.GetObjectByDataId(plot.UnlockSceneObject.Id);
            waiting && waiting->DoesBuildObject(id))
            return waiting->View();
    }
    return nullptr;
}

/// None where the shop is shown instead.
SceneObjectView* PointOnDevice(PointerFinder& find) {
    // Chooses in this order: a finished factory without a worker, then a building under
    // construction, then the finished building nearest to the camera. The shop comes in when
    // nothing is under construction and fewer stand than the find asks for.
    const std::string& id = find.Data.Target;
    const auto built = SceneManager::instance->GetObjectViewsByDataId(id);
    SceneObjectView* chosen = ConstructionOf(id);
    // A count below 1 is read as 1. With a count of 3 and two built, the player goes to the shop;
    // with a count of 0, one built is enough. This also guarantees that `built` is not empty when
    // `Best` is called on it below, so `chosen` cannot be null there.
    if (!chosen && std::ssize(built) < std::max(find.Data.Count, 1)) {
        ShowInShop(id);
        return nullptr;
    }
    // Buildings that are not a `FarmFactory` fail the cast and so do not count as unstaffed.
    const auto unstaffed = std::ranges::find_if(built, [](const SceneObjectView* view) {
        const auto* factory = dynamic_cast<FarmFactory*>(&view->Model());
        return factory && !factory->GetWorker();
    });
    // This replaces even a construction found above, so a factory waiting for a worker goes before
    // one still being built.
    if (unstaffed != built.end())
        chosen = *unstaffed;
    else if (!chosen)
        chosen = Best(built, DistanceToCamera);

    // `ShowOnFarm` would look at the object's full position. Here z is capped for the camera
    // alone: with a limit of 9, a building at 12 is looked at as if at 9, while the arrow still
    // stands on the real transform.
    Vec3 place = chosen->OffsetTransform()->Position();
    place.z = std::min(place.z, FarmCamera::Instance->SafeCameraPosition.z);
    FarmCamera::LookAt(place, false, false);
    find.PointAt(chosen->OffsetTransform(), PointerType::World, chosen->GetNode());
    return chosen;
}

// Drops the returned view, which `WorkerTargetWithSkillFinder` needs for its further step.
void DeviceFinder(PointerFinder& find) {
    PointOnDevice(find);
}

/// Whoever has the trade already may still have to learn more of it, which the building's own window tells.
void WorkerTargetWithSkillFinder(PointerFinder& find) {
    const cfg::WorkerSkill* skill = DB::instance->GameData.FindWorkerSkill(find.Data.WorkerSkill);
    // The building is shown before the skill is checked, so an unknown skill still leaves the
    // player looking at it. The cast gives null both when the shop was opened and when the chosen
    // view is no `ProductionView`.
    auto* view = dynamic_cast<ProductionView*>(PointOnDevice(find));
    if (!view || !skill)
        return;
    const FarmWorker* worker = view->GetWorker();
    // The orb flashes when nobody works there or when the worker's skills do not include this one.
    // A worker who has it at whatever level gets no flash.
    if (!worker || std::ranges::count(worker->Skills(), skill->Id, &WorkerSkillState::SkillId) == 0)
        view->FlashNeedSkillOrb(*skill);
}

// Throws when the farm has no field, where `BuyTruckFinder` would simply show nothing.
void FieldFinder(PointerFinder& find) {
    if (!ShowOnFarm(find, FirstView<FieldView>()))
        throw ContentError("Not found field");
}

// The target is an object's state id and must parse as a number, unlike the data ids that
// `SceneObjectFinder` takes. A null view fails both casts and leaves through the last branch.
void BuildingOrbFinder(PointerFinder& find) {
    const SceneObjectView* view = SceneManager::instance->GetObjectViewById(ParseAs<int>(find.Data.Target));
    if (const auto* production = dynamic_cast<const ProductionView*>(view))
        ShowOrb(find, *view, production->OrbTransform(), PointerType::WorldOrb);
    else if (const auto* builder = dynamic_cast<const IBuilderView*>(view))
        ShowOrb(find, *view, builder->OrbTransform(), PointerType::WorldOrb);
    else
        return;
    // Reached once a building with an orb of either sort was shown, even if the orb was invisible
    // and the arrow stands on the building.
    find.Finished();
}

// The find is finished only if `GetSo` gave a view; otherwise it stays open with nothing pointed
// at.
void BuildingFinder(PointerFinder& find) {
    if (ShowOnFarm(find, GetSo(find)))
        find.Finished();
}

// Looks up the data id directly, so it neither compares distances nor falls back on a construction
// site as `GetSo` does. Without such an object nothing happens.
void SceneObjectFinder(PointerFinder& find) {
    ShowOnFarm(find, SceneManager::instance->GetObjectViewByDataId(find.Data.Target));
}

/// The first of the shop's buildings that produce in this way.
const cfg::SceneObject* FirstToBuy(SourceType type) {
    // Shop order decides between several. `None` gives null outright, since it would otherwise
    // match a building that `GetBuildingType` classes as `None`.
    for (const cfg::ShopItem& good : DB::instance->GameData.GetShopItems()) {
        if (const cfg::SceneObject* building = good.PreviewSceneObject;
            type != SourceType::None && ProductionManager::GetBuildingType(building) == type)
            return building;
    }
    return nullptr;
}

/// Any of those with products; else of those at work; else of all. Without any, the player needs the first.
void ProductionFinder(PointerFinder& find) {
    // The name must be an enumerator of `SourceType`; `IsNamed<SourceType>` in FinderRules.cpp
    // checks the documents for the same thing.
    const std::optional<SourceType> type = ParseUtils::EnumeratorNamed<SourceType>(find.Data.Target);
    if (!type)
        throw ContentError("Wrong source type");
    auto buildings = SceneManager::instance->GetObjectsByType<ProductionObjectBase>();
    std::erase_if(buildings,
                  [&](const auto* each) { return ProductionManager::GetBuildingType(&each->Data()) != type; });
    // Finished products outrank work in progress: a building that has both gets 0, not 1.
    const auto rank = [](const ProductionObjectBase& each) {
        return !each.FinishedProducts().empty() ? 0 : each.HasWork() ? 1 : 2;
    };
    if (const ProductionObjectBase* best = Best(buildings, rank)) {
        // `Best` serves only to learn the lowest rank; then one of all buildings with that rank is
        // drawn at random. Ranks 1, 0, 2, 0 leave two candidates. `best` points at the object
        // itself and not into the vector, so it stays valid while entries are erased.
        std::erase_if(buildings, [&](const auto* each) { return rank(*each) != rank(*best); });
        ShowOnFarm(find, buildings[Random::Shared().Range(0, static_cast<int>(buildings.size()))]->View());
    } else if (const cfg::SceneObject* first = FirstToBuy(*type)) {
        ShowSiteOrShop(find, first->Id);
    }
}

// Land and trucks

/// One that the player can tap, rather than one behind a building or on land that he has still to buy.
void TrashFinder(PointerFinder& find) {
    // The rank orders the obstacles but excludes none: if all lie on locked land, the first of
    // them is still shown. The lock is tested first, so `IsHidden` runs only for obstacles on land
    // that is open.
    const auto obstacles = SceneManager::instance->GetObjectViewsByType<BlockerView>();
    ShowOnFarm(find, Best(obstacles, [](const BlockerView& each) {
                   return each.IsInLockedExpansion() ? 2 : IsHidden(each.OffsetTransform()->Position(), &each) ? 1 : 0;
               }));
}

void CleanObjectFinder(PointerFinder& find) {
    const std::vector<Ref<CleanObjectVisual>> objects = LeaderboardManager::instance->GetCleanObjects();
    if (objects.empty())
        return;
    LookAt(*objects.front()->OffsetTransform());
    find.PointAt(objects.front()->OffsetTransform(), PointerType::World, objects.front()->GetNode());
}

void ExpansionFinder(PointerFinder& find) {
    const ExpansionsManager& land = *ExpansionsManager::instance;
    std::vector<const ExpansionsManager::LockedPlot*> plots;
    for (const auto& [id, plot] : land.Expansions()) {
        // A named plot matches even when it is already unlocked; without a name, those still
        // locked are candidates. Plots without a view are left out, since there would be nothing
        // to look at.
        if (plot.View && (find.Data.Target.empty() ? !land.IsUnlocked(id) : id == find.Data.Target))
            plots.push_back(&plot);
    }
    // The rank is a bool and false sorts before true, so plots that are ready to unlock come
    // first.
    if (const auto* plot = Best(plots, [&](const auto& each) { return !land.IsReadyToUnlock(*each.Model); })) {
        LookAt(*plot->View->OffsetTransform());
        find.PointAt(plot->View->OffsetTransform(), PointerType::World, plot->View->GetNode());
    }
}

void BuyTruckFinder(PointerFinder& find) {
    ShowOnFarm(find, FirstView<TruckVisual>());
}

void EventDirectorFinder(PointerFinder& find) {
    if (DirectorEventManager::instance->IsTruckOnScene())
        ShowOnFarm(find, FirstView<EventDirectorTruckView>());
    else
        SayWhyNot("Director_wait");
    // Both branches arrive here, so the find is finished even when the player has merely seen the
    // bubble.
    find.Finished();
}

// Heroes

/// `wish` is empty, a specialization, or a hero who could take the request.
bool IsRequestWanted(const HeroTaskRequestState& request, std::string_view wish) {
    if (wish.empty())
        return true;
    // The wish is tried as a specialization before it is taken for a hero's id, so a name that is
    // both counts as the specialization. This branch accepts requests already in work, which the
    // hero branch refuses.
    if (const auto specialization = ParseUtils::EnumeratorNamed<cfg::Specialization>(wish))
        return request.Specialization == specialization;
    const FarmCharacter* hero = CharacterManager::instance->Get(wish);
    if (!hero || !hero->HeroData || request.InWork)
        return false;
    // Any hero can take a request whose specialization is not special; a special one must be among
    // the hero's own.
    return !DB::instance->GameData.GetHeroSpecializationBySpecialization(request.Specialization).IsSpecial ||
           std::ranges::any_of(hero->HeroData->Sepcialization,
                               [&](const auto& own) { return own->Specialization == request.Specialization; });
}

void HeroTaskFinder(PointerFinder& find) {
    auto places = SceneManager::instance->GetObjectViewsByType<TaskBuilding>();
    // Places without a request must go first, because the ranking below dereferences the request
    // unchecked.
    std::erase_if(places, [&](const TaskBuilding* place) {
        const auto& request = place->TaskState().TaskRequest;
        return !request || !IsRequestWanted(*request, find.Data.Target);
    });
    const TaskBuilding* chosen = Best(places, [](const TaskBuilding& place) {
        const HeroTaskRequestState& request = *place.TaskState().TaskRequest;
        // Tuples compare from left to right: houses first, then requests not done, then those not
        // in work, and distance last. So a far house beats a near building of another sort. The
        // reference cast throws if a `TaskBuilding` is not also a `SceneObjectView`.
        return std::tuple(!dynamic_cast<const HouseView*>(&place), request.Done, request.InWork,
                          DistanceToCamera(dynamic_cast<const SceneObjectView&>(place)));
    });
    if (!chosen)
        return SayWhyNot("Bubble_no_access_tasks");
    ShowOrb(find, dynamic_cast<const SceneObjectView&>(*chosen), chosen->TaskController().Orb(), PointerType::UIOrb);
}

/// Only the camera moves: to the hero who is named, or ready for a level, or else closest to the wanted one.
void HeroFinder(PointerFinder& find) {
    const FindStateBase& wish = find.Data;
    std::vector<FarmCharacter*> heroes;
    for (FarmCharacter* each : CharacterManager::instance->Characters()) {
        // A count of -1 sets no limit. A count of 5 keeps heroes up to level 4, and also those of
        // any level who are ready to level up.
        if (each && each->HeroData && (each->IsReadyToLevelUp() || wish.Count == -1 || each->HeroLevel() < wish.Count))
            heroes.push_back(each);
    }
    // Lower is better, so levels are negated: 2 and 4 give -2 and -4, and level 4 wins.
    // `INT32_MIN` puts a hero who is ready ahead of them all.
    const auto rank = [](const FarmCharacter& each) { return each.IsReadyToLevelUp() ? INT32_MIN : -each.HeroLevel(); };
    // A named hero is taken whatever the filter above has kept; an id without a hero leaves the
    // camera where it is.
    if (FarmCharacter* hero = wish.Target.empty() ? Best(heroes, rank) : CharacterManager::instance->Get(wish.Target))
        LookAt(*hero->GetNode());
}

// Assigns each kind its function; no kind appears both here and in `guidedKinds`. A new kind that
// reads a target also needs a row in `Targets` of FinderRules.cpp, or its target goes unchecked.
const FinderKinds farmKinds{
    {cfg::FindTarget::OnFarm, OnMapFinder},
    {cfg::FindTarget::Orb, OrbFinder},
    {cfg::FindTarget::Device, DeviceFinder},
    {cfg::FindTarget::Field, FieldFinder},
    {cfg::FindTarget::WorkerTarget, [](PointerFinder&) {}},  // it only ends the find before it
    {cfg::FindTarget::WorkerTargetWithSkill, WorkerTargetWithSkillFinder},
    {cfg::FindTarget::BuildingOrb, BuildingOrbFinder},
    {cfg::FindTarget::Building, BuildingFinder},
    {cfg::FindTarget::SceneObject, SceneObjectFinder},
    {cfg::FindTarget::Trash, TrashFinder},
    {cfg::FindTarget::HeroTask, HeroTaskFinder},
    {cfg::FindTarget::EventDirector, EventDirectorFinder},
    {cfg::FindTarget::Production, ProductionFinder},
    {cfg::FindTarget::CleanObject, CleanObjectFinder},
    {cfg::FindTarget::UnlockExpansion, ExpansionFinder},
    {cfg::FindTarget::BuyTruck, BuyTruckFinder},
    {cfg::FindTarget::UpgradeHero, HeroFinder},
};

}  // namespace
}  // namespace game::Finding
