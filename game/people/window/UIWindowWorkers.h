#pragma once

#include <string>
#include <vector>

#include "game/interface/overlays/UIWindowBase.h"
#include "game/people/cards/WorkerTooltips.h"
#include "game/people/window/UIWorkersTab.h"

namespace game {

class CityRatingView;
class FarmHouse;
class SceneObjectBase;
class UIHeroAccountingView;
class UIHireWorkersView;
class UIWorkerAccountingView;

/// The people of the farm: pages of those who work here, of those who would, and of the heroes. `WorkersManager` opens
/// it.
class UIWindowWorkers : public UIWindowBase {
public:
    using Tabs = WorkersTabs;

    bool HavePages() const override { return true; }
    WindowLoadType LoadType() const override { return WindowLoadType::WhenQuiet; }
    PrevWindow AsSource() const override { return PrevWindow::WorkerHire; }

    // For the next opening

    void SetCurrentHouse(const FarmHouse* house);
    void SetReturnShopTarget(std::string objId);
    /// Names the building whose window opens again after a hire. Null for none.
    void SetReturnBuilding(SceneObjectBase* building);
    /// Chooses the page. A window that is open turns to it at once.
    void SetTabToOpen(Tabs tab);

    void OpenTab(Tabs id);

    // For the pages

    WorkerIconClicks IconClicks() const { return WorkerIconClicks::ExplainedIn(*_tooltip); }
    void ShowPopup(CityRatingView& view);
    void HideTooltip() { _tooltip->Hide(); }

    // For lessons

    UIWorkerAccountingView& AccountingPage() const { return *_workerAccountingView; }
    UIHireWorkersView& HiringPage() const { return *_hireWorkersView; }
    void ToggleTooltipMissclicks(bool doIgnore);

private:
    void Initialize() override;
    void Opened() override;
    void HandleDeactivationStarted() override;
    std::vector<UIWorkersTab*> TabButtons() const { return _tabsParent->GetAllBelow<UIWorkersTab>(Search::All); }

    Ref<Node> _tabsParent;
    Ref<UIHireWorkersView> _hireWorkersView;
    Ref<UIWorkerAccountingView> _workerAccountingView;
    Ref<UIHeroAccountingView> _heroAccountingView;
    Ref<UITextPopup> _tooltip;
    Ref<UISimpleTextPopup> _cityRatingTooltip;

    Tabs _currentTab = Tabs::None;
    Tabs _tabToOpen = Tabs::None;
    Ref<const FarmHouse> _currentHouse;

    BOOST_DESCRIBE_CLASS(UIWindowWorkers, (UIWindowBase), (), (),
                         (_tabsParent, _hireWorkersView, _workerAccountingView, _heroAccountingView, _tooltip,
                          _cityRatingTooltip))
};

}  // namespace game
