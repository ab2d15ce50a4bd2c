// The finds of two steps: a building, and when the player has opened it, what to touch there.

#include "game/configuration/DB.h"
#include "game/configuration/Evolution.h"
#include "game/configuration/documents/Fair.h"
#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/TimeManager.h"
#include "game/fair/windows/UIWindowFair.h"
#include "game/farm/SceneManager.h"
#include "game/farm/hints/UIOrbTooltip.h"
#include "game/guidance/finders/Finding.h"
#include "game/hud/UIHUD.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/lists/UIScrollRect.h"
#include "game/interface/finding/FindManager.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/orders/trucks/TruckVisual.h"
#include "game/orders/trucks/window/SalesBoxes.h"
#include "game/orders/trucks/window/UIWindowSalesLoad.h"
#include "game/production/ProductionManager.h"
#include "game/production/factory/FactoryTable.h"
#include "game/production/factory/FactoryView.h"
#include "game/production/factory/FarmMixQueueSlot.h"
#include "game/production/factory/ProductPlace.h"
#include "game/production/factory/UIWindowMix.h"
#include "game/production/field/FarmFieldCellView.h"
#include "game/production/field/FieldView.h"
#include "game/production/field/UIWindowField.h"
#include "game/production/models/FarmField.h"
#include "game/production/models/FarmPasture.h"
#include "game/production/pasture/FarmAnimalView.h"
#include "game/production/pasture/PastureView.h"
#include "game/production/pasture/UIOrbAnimal.h"
#include "game/production/pasture/UIWindowPasture.h"
#include "game/production/recipes/FarmMixRecipeSlot.h"
#include "game/production/recipes/ProductionRecipePanel.h"
#include "game/production/units/UIDropCollector.h"
#include "game/production/units/UIOrbWorkerPanel.h"

namespace game::Finding {
namespace {

/// Points at something in the building's open window, if that has anything to point at.
using SecondStep = void (*)(PointerFinder& find, SceneObjectView& view, UIOverlayBase& window);

// Decides for `Guide` whether an overlay belongs to the building. A null overlay fails every cast
// and gives false, so the result of `GetTop` can be passed in unchecked.
bool IsWindowOf(const SceneObjectView& view, const UIOverlayBase* overlay) {
    // The models are compared by address, so the window of another building of the same kind does
    // not match.
    if (const auto* production = dynamic_cast<const UIWorkerListProduction*>(overlay))
        return production->GetTargetDevice() == &view.Model();
    // This window is not compared with a particular truck: any `TruckVisual` matches it.
    if (dynamic_cast<const UIWindowSalesLoad*>(overlay))
        return dynamic_cast<const TruckVisual*>(&view) != nullptr;
    // The fair is recognised by its configuration: the view's data must be the very document
    // object that `GetEndChildResult` returns, not just one with an equal id.
    return dynamic_cast<const UIWindowFair*>(overlay) &&
           &view.Model().Data() == &GetEndChildResult(*DB::instance->GameData.FairSettings().InitialSceneObject);
}

/// Says whether the control is there to be pointed at.
bool PointAtControl(PointerFinder& find, const Component* control) {
    // A control that is null or inactive gives false, which lets callers such as `PointAtBox` try
    // something else.
    if (!control || !control->GetNode()->IsActiveInTree())
        return false;
    // The list scrolls before the pointer is set, so a control further along the row is brought to
    // the centre first.
    if (auto* row = control->GetNode()->GetAbove<UIScrollRect>())
        row->SetScrolled(row->ScrolledToCenter(control->GetNode()));
    find.PointAt(control->GetNode(), PointerType::UI);
    return true;
}

/// Where nobody works yet, the row of workers lies over all else in the window, and the step waits for one to move in.
void ShowStep(PointerFinder& find, SceneObjectView& view, UIOverlayBase& window, SecondStep step) {
    // Windows without workers, such as those of the truck and the fair, give null here and go
    // directly to `step`.
    auto* workplace = dynamic_cast<UIWorkerListProduction*>(&window);
    if (workplace && workplace->WorkerPanelOpened()) {
        PointAtControl(find, workplace->GetSuggestedButton());
        workplace->GetTargetDevice()->OnWorkerChanged.Add(find.WhileShown(), [&find] { find.StartHideTimer(); });
        // Once a worker has moved in, the whole function runs again and checks the panel anew, so
        // `step` waits as long as the panel is open. The view is held as a `Ref` and tested
        // because the building may be gone by then.
        workplace->OnWorkerMovedIn().Add(find.WhileShown(), [&find, &window, view = Ref(&view), step] {
            if (view)
                ShowStep(find, *view, window, step);
        });
    } else {
        step(find, view, window);
    }
    // Reached in both branches, so the find is already finished while the step still waits for a
    // worker, and also when nothing could be pointed at.
    find.Finished();
}

// Takes the pointer off the building, starts the hide timer and ties the find to the window:
// closing the window hides the pointer. The second step itself follows later.
void GoOnIn(UIOverlayBase& window, PointerFinder& find, SceneObjectView& view, SecondStep step) {
    FindManager::instance->HidePointer();
    find.StartHideTimer();
    window.OnDeactivationStarted.Add(find.WhileShown(), [&find] { find.HidePointer(); });
    // By then the window has filled itself.
    const auto show = [&find, &window, view = Ref(&view), step] {
        if (view)
            ShowStep(find, *view, window, step);
    };
    // The delay counts two frames. The call is bound to `WhileShown`, like the subscriptions, and
    // the view is tested again when it runs.
    TimeManager::instance->SkipFramesCall(find.WhileShown(), 2, show, true);
}

/// Anything else that opens ends the find.
void Guide(PointerFinder& find, SceneObjectView* view, SecondStep step) {
    if (!view)
        return;
    // If the building's window is already on top, the first step is skipped. `top` is not null in
    // that branch, since `IsWindowOf` refuses null.
    if (UIOverlayBase* top = UIManager::instance->GetTop(); IsWindowOf(*view, top))
        GoOnIn(*top, find, *view, step);
    else
        ShowOnFarm(find, view);
    // Subscribed in both cases, so opening another window also ends a find that began inside the
    // right one. `HasModel` must be tested before `IsWindowOf`, which reads the model.
    EventAggregator::instance->OnActivateOverlay.Add(find.WhileShown(),
                                                     [&find, view = Ref(view), step](UIOverlayBase* overlay) {
                                                         if (view && view->HasModel() && IsWindowOf(*view, overlay))
                                                             GoOnIn(*overlay, find, *view, step);
                                                         else
                                                             find.HidePointer();
                                                     });
}

// The cast relies on `IsWindowOf`, which pairs a `TruckVisual` with `UIWindowSalesLoad`. When no
// box is available, or it is not active, the reward is pointed at instead.
void PointAtBox(PointerFinder& find, SceneObjectView& /*yard*/, UIOverlayBase& window) {
    if (!PointAtControl(find, static_cast<UIWindowSalesLoad&>(window).GetAvailableBox()))
        PointAtControl(find, window.GetNode()->GetBelow<SalesBoxReward>());
}

void BigRequestFinder(PointerFinder& find) {
    if (const auto yards = SceneManager::instance->GetObjectViewsByType<TruckVisual>(); !yards.empty())
        Guide(find, yards.front(), PointAtBox);
}

// The cast relies on both callers passing a pasture or a field. `AnimalBuyButton` serves for the
// beds of a field as well; a building without the panel gets no second step.
void PointAtBuyButton(PointerFinder& find, SceneObjectView& view, UIOverlayBase& /*window*/) {
    if (const UIOrbWorkerPanel* panel = static_cast<ProductionView&>(view).WorkerPanelOrb())
        find.PointAt(panel->AnimalBuyButton->GetNode(), PointerType::UIOrb);
}

/// Whether a pasture can take one more animal, or a field one more bed.
bool HasRoom(const SceneObjectView& view) {
    if (const auto* pasture = dynamic_cast<const PastureView*>(&view))
        return pasture->Pasture().CanBuyAnimal();
    const auto* field = dynamic_cast<const FieldView*>(&view);
    // A field without a price for another cell counts as full, and so does a building that is
    // neither pasture nor field.
    return field && field->Field().GetCellPrice();
}

/// Where all buildings of the kind are full, it leads to the next one: on its site, or in the shop.
void BuyFarmSlotFinder(PointerFinder& find) {
    const bool isKindOfBuilding = find.IdType == PointerFinder::Types::DataId;
    // A data id brings all buildings of that kind, any other id the single one from `GetSo`. That
    // one may be null, which is why the filter tests for null before it calls `HasRoom`.
    std::vector<SceneObjectView*> views =
        isKindOfBuilding ? SceneManager::instance->GetObjectViewsByDataId(find.Data.Target) : std::vector{GetSo(find)};
    std::erase_if(views, [](const SceneObjectView* view) { return !view || !HasRoom(*view); });
    // A full building named by its state id ends here with nothing shown; only a find by kind goes
    // on to the site or the shop.
    if (SceneObjectView* nearest = Best(views, DistanceToCamera))
        Guide(find, nearest, PointAtBuyButton);
    else if (isKindOfBuilding)
        ShowSiteOrShop(find, find.Data.Target);
}

/// The pasture in which the fewest purchases bring an animal to the wanted level.
void UpgradeAnimalFinder(PointerFinder& find) {
    constexpr int Never = INT32_MAX;
    // A count of -1 stands for level 2.
    const int wanted = find.Data.Count == -1 ? 2 : find.Data.Count;
    // Ranks a pasture by the purchases still needed. `Never` remains if the animal is another, the
    // pasture is empty, all animals have the level, or it can neither upgrade nor buy.
    const auto purchases = [&](const PastureView& view) {
        const FarmPasture& pasture = view.Pasture();
        int fewest = Never;
        if (!find.Data.Target.empty() && pasture.AnimalId() != find.Data.Target)
            return fewest;
        for (int animal = 0; animal < pasture.AnimalCount(); ++animal) {
            // The stored upgrade counts from level 2: with level 4 wanted, an upgrade of 1 is
            // level 3, so 1 is missing. Free places are added to that: with 5 of 6 animals, 1 + 6
            // - 5 makes 2 purchases.
            const int missing = wanted - (pasture.GetAnimalUpgrade(animal) + 2);
            if (missing > 0 && (pasture.CanUpgrade() || pasture.CanBuyAnimal()))
                fewest = std::min(fewest, missing + pasture.MaxAnimals() - pasture.AnimalCount());
        }
        return fewest;
    };
    PastureView* best = Best(SceneManager::instance->GetObjectViewsByType<PastureView>(), purchases);
    // `Best` returns a pasture even when all of them rank `Never`, so the rank has to be asked for
    // again.
    if (best && purchases(*best) != Never)
        Guide(find, best, PointAtBuyButton);
}

// A pasture or field with nothing to collect gets no pointer. The last branch casts to
// `UIWindowMix`, so any other `ProductionView` that comes here must have that window.
void PointAtFinished(PointerFinder& find, SceneObjectView& view, UIOverlayBase& window) {
    if (const auto* pasture = dynamic_cast<PastureView*>(&view)) {
        if (const FarmAnimalView* animal = pasture->GetAnimalToCollect(); animal && animal->MainOrb())
            find.PointAt(animal->MainOrb()->GetNode(), PointerType::UIOrb);
    } else if (const auto* field = dynamic_cast<FieldView*>(&view)) {
        if (const FarmFieldCellView* cell = field->GetCellToCollect())
            find.PointAt(cell->GetNode(), PointerType::World);
    } else if (const StorageItem* first = static_cast<UIWindowMix&>(window).GetSlot()->Table().FirstStorage();
               first->Item()) {
        PointAtControl(find, first);
    }
}

void CollectResourcesFinder(PointerFinder& find) {
    // The cast turns a view that produces nothing into null, which `Guide` ignores.
    Guide(find, dynamic_cast<ProductionView*>(GetSo(find)), PointAtFinished);
}

void PointAtProduct(PointerFinder& find, SceneObjectView& view, UIOverlayBase& window) {
    // False if the product has no recipe or its slot cannot be shown; the field branch uses that
    // to go on to the drop collector.
    const auto pointAtRecipe = [&](const ProductionRecipePanel* panel) {
        const cfg::Recipe* recipe = ProductionManager::FindRecipeFor(find.Data.Target);
        return recipe && PointAtControl(find, panel->GetFirstSlot(recipe->Id));
    };
    if (const auto* factory = dynamic_cast<UIWindowMix*>(&window)) {
        // A finished product in storage goes before the recipe, since it can be taken at once. A
        // field does it the other way round: first the recipe, then the collector.
        if (!PointAtControl(find, factory->GetSlot()->Table().StorageOf(find.Data.Target)))
            pointAtRecipe(factory->RecipePanel());
    } else if (const auto* field = dynamic_cast<UIWindowField*>(&window)) {
        if (!pointAtRecipe(field->RecipePanel()))
            PointAtControl(find, field->DropCollector());
    } else if (const auto* pasture = dynamic_cast<UIWindowPasture*>(&window)) {
        // The collector is tried only when an animal is ready; if it cannot be pointed at either,
        // the pointer goes to the pasture itself.
        if (!static_cast<PastureView&>(view).GetAnimalToCollect() || !PointAtControl(find, pasture->DropCollector()))
            find.PointAt(view.OffsetTransform(), PointerType::World, view.GetNode());
    } else if (const auto* fair = dynamic_cast<UIWindowFair*>(&window)) {
        PointAtControl(find, fair->ButtonStart());
    }
}

/// All buildings of the farm that may make a product: of the first kind that does, and of any other.
std::vector<SceneObjectView*> MakersOf(std::string_view product, std::string_view firstKind) {
    const SceneManager& farm = *SceneManager::instance;
    std::vector<SceneObjectView*> views = farm.GetObjectViewsByDataId(firstKind);
    if (const IdSet* kinds = ProductionManager::instance->GetItemSourceId(product)) {
        for (const std::string& kind : *kinds) {
            // The first kind is in the list already; without this test its buildings would be
            // entered twice.
            if (kind != firstKind)
                std::ranges::copy(farm.GetObjectViewsByDataId(kind), std::back_inserter(views));
        }
    }
    // Evolvable objects are looked up only when no building of any of the kinds stands on the
    // farm.
    return views.empty() ? farm.GetEvolvableObjectViewsByDataId(firstKind) : views;
}

/// The nearest building that has the product ready, or else the nearest that makes it.
void ProductFinder(PointerFinder& find) {
    const std::string& product = find.Data.Target;
    // A product that no building makes ends the find silently, before any window is closed.
    const cfg::SceneObject* maker = ProductionManager::GetBuildingByProduct(product);
    if (!maker)
        return;
    SceneObjectView* view = Best(MakersOf(product, maker->Id), [&](const SceneObjectView& each) {
        const auto* producer = dynamic_cast<const ProductionObjectBase*>(&each.Model());
        const bool isReady = producer && std::ranges::count(producer->FinishedProducts(), product) > 0;
        // Some recipes come and go with a worker.
        const bool isOnOffer = producer && std::ranges::any_of(producer->Recipes(), [&](const cfg::Recipe* recipe) {
                                   return recipe->Result.Id == product;
                               });
        // Ready comes before on offer, and on offer before near, so a distant building with the
        // product finished beats a close one that could make it. A view whose model is no
        // `ProductionObjectBase`, as a truck's may be, ranks behind those but can still be chosen.
        return std::tuple(!isReady, !isOnOffer, DistanceToCamera(each));
    });

    UIManager& interface = *UIManager::instance;
    // The popup has to go first, so that `GetTop` then reports what lay beneath it. Other windows
    // are closed too, unless the chosen building's own is on top; `Guide` then goes on inside it.
    interface.DeactivateTopPopup();
    if (!view || !IsWindowOf(*view, interface.GetTop()))
        interface.DeactivateAllTop(false);
    if (!view)
        return ShowInShop(maker->Id);
    // A locked truck gets the camera and its tooltip but no second step.
    if (dynamic_cast<const TruckVisual*>(view) && SalesTruckManager::instance->IsSalesTruckLocked()) {
        // It says when it opens.
        LookAt(*view->OffsetTransform());
        return view->ShowTooltip();
    }
    Guide(find, view, PointAtProduct);
}

/// The nearest whose next upgrade has the wanted grade; else the one with the lowest grade below that. One that
/// cannot begin now comes last: a house with a request shows the player what is in the way.
SceneObjectView* GetSoToUpgrade(const PointerFinder& find) {
    // Any id other than a data id names its object already, so grade and readiness are not looked
    // at.
    if (find.IdType != PointerFinder::Types::DataId)
        return GetSo(find);
    const FindStateBase& wish = find.Data;
    std::vector<SceneObjectView*> views = SceneManager::instance->SceneObjectViews();
    // Drops objects of another kind, those with no next upgrade, and those whose next grade is
    // above the wanted one. `next` must be tested before it is dereferenced; the ranking below
    // relies on this filter and does not test it again.
    std::erase_if(views, [&](const SceneObjectView* view) {
        const SceneObjectBase& object = view->Model();
        const cfg::SceneObject* next = object.Data().EvolutionObject;
        return (!wish.Target.empty() && object.DataId() != wish.Target) || !next || !IsUpgradeLevel(*next) ||
               CountGrade(*next) > wish.Count;
    });
    return Best(views, [&](const SceneObjectView& view) {
        // With a wanted count of 3, next grades 1, 2 and 3 rank as 3, 1, 2. Being able to start
        // outweighs that: an object that can start towards grade 1 comes before a blocked one at
        // grade 3.
        const int grade = CountGrade(*view.Model().Data().EvolutionObject);
        return std::tuple(!view.Model().CanStartUpgrade(), grade != wish.Count, grade, DistanceToCamera(view));
    });
}

void UpgradeBuildingFinder(PointerFinder& find) {
    const SceneObjectView* view = GetSoToUpgrade(find);
    if (!ShowOnFarm(find, view))
        return;
    // Waits for the player to tap the building. The id is captured instead of the view, so the
    // callback does not depend on the view still existing.
    EventAggregator::instance->OnShowSOTooltip.Add(
        find.WhileShown(), [&find, id = view->Model().Id()](SceneObjectBase* object) {
            const UIOrbTooltip* tooltip = UIOrbTooltip::Current();
            // A tooltip of another object ends the find, as does one that is no longer current.
            if (object->Id() != id || !tooltip)
                return find.HidePointer();
            find.PointAt(tooltip->UpgradeButton()->GetNode(), PointerType::UIOrb);
            // Hides the pointer 0.5 before the tooltip's own reset time, so it does not outlast
            // the button it stands on.
            find.StartHideTimer(UIOrbTooltip::SoToolTipResetTime() - 0.5f);
            // Finished only now: showing the building alone does not complete this find.
            find.Finished();
        });
}

// Animals and field cells share one function, because `HasRoom` tells pastures from fields by the
// view itself.
const FinderKinds guidedKinds{
    {cfg::FindTarget::BigRequest, BigRequestFinder},
    {cfg::FindTarget::BuyAnimal, BuyFarmSlotFinder},
    {cfg::FindTarget::BuyFieldCell, BuyFarmSlotFinder},
    {cfg::FindTarget::CollectResources, CollectResourcesFinder},
    {cfg::FindTarget::Product, ProductFinder},
    {cfg::FindTarget::UpgradeBuilding, UpgradeBuildingFinder},
    {cfg::FindTarget::UpgradeAnimal, UpgradeAnimalFinder},
};

}  // namespace
}  // namespace game::Finding
