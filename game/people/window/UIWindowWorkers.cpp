#include "game/people/window/UIWindowWorkers.h"

#include "engine/scene/ComponentClass.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/people/heroes/window/UIHeroAccountingView.h"
#include "game/people/hiring/UIHireWorkersView.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/people/window/UIWorkerAccountingView.h"

namespace game {

COMPONENT(UIWindowWorkers)

void UIWindowWorkers::Initialize() {
    UIWindowBase::Initialize();
    _hireWorkersView->Parent = _workerAccountingView->Parent = _heroAccountingView->Parent = this;
    for (const UIWorkersTab* tab : TabButtons())
        tab->Button().OnClick.Add(this, [this, id = tab->Id] { OpenTab(id); });
}

void UIWindowWorkers::SetCurrentHouse(const FarmHouse* house) {
    _currentHouse = house;
}

void UIWindowWorkers::SetReturnShopTarget(std::string objId) {
    _hireWorkersView->SetShopReturnTarget(std::move(objId));
}

void UIWindowWorkers::SetReturnBuilding(SceneObjectBase* building) {
    _hireWorkersView->ReturnBuilding = building;
}

void UIWindowWorkers::SetTabToOpen(Tabs tab) {
    if (IsShowing())
        OpenTab(tab);
    else
        _tabToOpen = tab;
}

void UIWindowWorkers::Opened() {
    const Tabs wanted = std::exchange(_tabToOpen, Tabs::None);
    OpenTab(wanted == Tabs::None ? Tabs::ActiveWorkers : wanted);
}

void UIWindowWorkers::HandleDeactivationStarted() {
    SetReturnShopTarget("");
    SetReturnBuilding(nullptr);
    _currentTab = Tabs::None;
    UIWindowBase::HandleDeactivationStarted();
}

void UIWindowWorkers::OpenTab(Tabs id) {
    if (id == Tabs::None || std::exchange(_currentTab, id) == id)
        return;
    for (const UIWorkersTab* tab : TabButtons())
        tab->Button().ToggleSelected(tab->Id == id);

    // The candidates take the whole window, and have a way back in place of tabs and cross.
    const bool isHiring = id == Tabs::ToHireWorkers;
    _tabsParent->SetActive(!isHiring);
    _closeButton->Show(!isHiring);
    const std::pair<Tabs, UIWorkerWindowView*> pages[] = {{Tabs::ActiveWorkers, _workerAccountingView},
                                                          {Tabs::ToHireWorkers, _hireWorkersView},
                                                          {Tabs::Heroes, _heroAccountingView}};
    const Callback<> back{this, [this] { OpenTab(Tabs::ActiveWorkers); }};
    for (const auto& [tab, page] : pages) {
        if (tab == id)
            page->Activate(_currentHouse, isHiring ? back : Callback<>());
        else
            page->Deactivate();
    }
    EventAggregator::instance->HandleWindowPageOpen(this, std::string(NameOf(id)));
}

void UIWindowWorkers::ShowPopup(CityRatingView& view) {
    _cityRatingTooltip->Show(&view, LocalizationEngine::GetTerm("required_city_rating"));
}

void UIWindowWorkers::ToggleTooltipMissclicks(bool doIgnore) {
    _tooltip->IgnoreMissclicks = doIgnore;
    _workerAccountingView->ToggleTooltipMissclicks(doIgnore);
}

}  // namespace game
