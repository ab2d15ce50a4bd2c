#include "game/production/views/UIOrbGroupProduction.h"

#include <algorithm>

#include "engine/input/Pick.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/time/DateUtils.h"
#include "game/core/time/TimeUtils.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/controls/bars/UIProgressBar.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/production/ProductionObjectBase.h"
#include "game/production/ProductionOffers.h"
#include "game/production/views/CollectedFlights.h"
#include "game/production/views/ProductionOrb.h"

namespace game {
namespace {

struct NextProduct {
    const cfg::Item* Item = nullptr;
    float SecondsLeft = 0;
};

NextProduct NextProductOf(const ProductionObjectBase& building) {
    NextProduct next;
    for (const auto& [itemId, times] : building.GetProductionTimes()) {
        for (const float seconds : times) {
            if (seconds > 0 && (!next.Item || seconds < next.SecondsLeft))
                next = {DB::instance->GameData.FindItem(itemId), seconds};
        }
    }
    return next;
}

float SecondsToMake(const cfg::Item& item, const ProductionObjectBase& building) {
    float seconds = 0;
    if (const auto& pasture = building.Data().PastureData)
        seconds = DateUtils::SecondsIn(pasture->DropDelay);
    for (const cfg::Recipe* recipe : building.Recipes()) {
        if (recipe->Result == &item)
            seconds = static_cast<float>(recipe->MinimalProductionTime);
    }
    return seconds * building.WorkerTimeMod();
}

}  // namespace

COMPONENT(UIOrbGroupProduction)

void UIOrbGroupProduction::Initialize() {
    UiOrbMultiForBuilding::Initialize();
    Children.emplace_back(_productionOrb.Get());
    ProductionOrbButton()->OnClick.Add(this, &UIOrbGroupProduction::HandleProductsClick);
    for (UIButton* bubble : {_noWorker.Get(), _working.Get()})
        bubble->OnClick.Add(this, &UIOrbGroupProduction::EnterBuilding);
}

void UIOrbGroupProduction::SetContent(ProductionObjectBase& building) {
    if (_building) {
        _building->OnChanged.RemoveAll(this);
        _building->OnWorkerChanged.RemoveAll(this);
    }
    _building = &building;
    GetNode()->SetName("Orb of " + building.Data().Id);
    building.OnChanged.Add(this, [this] { _isStale = true; });
    building.OnWorkerChanged.Add(this, [this] { _isStale = true; });
    RefreshProduction(false);
}

void UIOrbGroupProduction::ToggleNoWorkerOrb(bool isOn) {
    _allowsNoWorkerOrb = isOn;
    _isStale = true;
}

UIButton* UIOrbGroupProduction::ProductionOrbButton() const {
    return _productionOrb->Button();
}

void UIOrbGroupProduction::HandleProductsClick() {
    if (!_building || (!_ableToCollect && MayClick(*_building->View()->GetNode())))
        return EnterBuilding();
    const Collected collected = _building->TryCollectAll();
    if (collected)
        FlyToStorage(collected, _productionOrb->GetNode()->Position(), true);
    const bool isFull = collected && !_building->FinishedProducts().empty();
    ShowRefusal(isFull ? ProductionResult::StorageFull : collected.Result);
}

void UIOrbGroupProduction::EnterBuilding() {
    if (_building && _building->View())
        _building->View()->EnterUi();
}

void UIOrbGroupProduction::UpdateByFrameTick(float deltaTime) {
    UiOrbMultiForBuilding::UpdateByFrameTick(deltaTime);
    _secondsSinceWorkShown += deltaTime;
    if (!_building)
        return;
    SetCondition(_hasGrown, !_building->View() || !_building->View()->IsGrowing());
    if (!IsVisibleOnScreen())
        return;
    if (_isStale)
        RefreshProduction(true);
    else if (_secondsSinceWorkShown >= 1 && _working->IsVisible())
        ShowWork();
}

void UIOrbGroupProduction::RefreshProduction(bool animated) {
    if (!_building)
        return;
    _isStale = false;
    _productionOrb->Refresh(*_building, animated);
    // What is ready lies over what isn't.
    const int priority = _productionOrb->HasProducts() ? 1 : 0;
    if (std::exchange(Priority, priority) != priority)
        UIManager::instance->SortOrbs();
    SetShown(_noWorker, !_productionOrb->HasProducts() && !_building->HasWorker() && _allowsNoWorkerOrb);
    ShowWork();
}

void UIOrbGroupProduction::ShowWork() {
    _secondsSinceWorkShown = 0;
    const bool hasRoom = !_productionOrb->HasProducts() && _building->HasWorker();
    const NextProduct next = hasRoom ? NextProductOf(*_building) : NextProduct();
    SetShown(_working, next.Item != nullptr);
    if (!next.Item)
        return;
    const float whole = std::max(SecondsToMake(*next.Item, *_building), next.SecondsLeft);
    _workIcon->SetPicture(GetIconPath(*next.Item));
    _workProgress->SetProgress(whole - next.SecondsLeft, whole, {.IgnoreCaption = true});
    _workProgress->SetCaption(TimeUtils::GetTimeCaption(next.SecondsLeft, 1));
}

}  // namespace game
