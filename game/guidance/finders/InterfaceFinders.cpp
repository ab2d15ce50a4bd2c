// The finds that lead to a button of the heads-up display, into the shop, or open a window.

#include "engine/core/Errors.h"
#include "game/configuration/documents/Quests.h"
#include "game/core/EventAggregator.h"
#include "game/core/utils/ParseUtils.h"
#include "game/farm/SceneManager.h"
#include "game/farm/shop/ShopManager.h"
#include "game/farm/shop/UIShopCategoryCard.h"
#include "game/farm/shop/UIWindowShop2.h"
#include "game/guidance/finders/Finding.h"
#include "game/hud/UIHUD.h"
#include "game/interface/UIManager.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/orders/trucks/window/UIWindowSalesLoad.h"
#include "game/orders/window/UIWindowRequestList.h"
#include "game/people/workers/WorkersManager.h"
#include "game/player/state/OrderStates.h"

namespace game::Finding {

namespace {

// A missing HUD is reported as a ContentError before a button is asked for. The last branch takes
// each value not tested above it, so a value added to TargetButton points at the settings button
// until it gets a branch of its own.
void PointAtHud(PointerFinder& find, TargetButton which) {
    const UIHUD* hud = UIManager::instance->HUD;
    if (!hud)
        throw ContentError("Something went wrong, couldn't find required button");
    const UIButton* button = which == TargetButton::Requests ? hud->ButtonRequests()
                             : which == TargetButton::Barn   ? hud->ButtonStorage()
                             : which == TargetButton::Shop   ? hud->ButtonShop()
                                                             : hud->ButtonSettings();
    find.PointAt(button->GetNode(), PointerType::UI);
}

void OnHudFinder(PointerFinder& find) {
    // The target is text from the content and has to name a TargetButton value. Otherwise the
    // finder stops here, before it touches the HUD.
    const auto button = ParseUtils::EnumeratorNamed<TargetButton>(find.Data.Target);
    if (!button)
        throw ContentError("Wrong button id");
    PointAtHud(find, *button);
}

/// The shop then points at the card by itself.
ShopPage AskShopForTarget(PointerFinder& find) {
    const ShopPage page = ShopManager::GetPageToOpen(find.Data.Target);
    if (page == ShopPage::Later)
        throw ContentError("No such item in our shop");
    // Set only once the page is known to be open to the player, so a rejected target leaves ShopId
    // as it was.
    find.ShopId = find.Data.Target;
    return page;
}

void ShopFinder(PointerFinder& find) {
    const ShopPage page = AskShopForTarget(find);
    find.StartHideTimer();
    ShopManager::OpenShopOnPage(page, find.Data.Target);
}

// Second step of the full path. Without a card for the page no pointer is set, yet the search
// still waits for a page to open.
void PointAtPage(PointerFinder& find, const UIWindowShop2& shop, ShopPage page) {
    if (const UIShopCategoryCard* card = shop.GetPage(page))
        find.PointAt(card->GetNode(), PointerType::UI);
    // The first page opened ends the search, whichever it is. The handler runs after this function
    // has returned and holds `find` by reference, so it is tied to WhileShown().
    EventAggregator::instance->OnShopOpenPage.AddOnce(find.WhileShown(), [&find, page](ShopPage opened) {
        // On another page the pointer would be out of place, so it is hidden first. Finished()
        // follows in both cases.
        if (opened != page)
            find.HidePointer();
        find.Finished();
    });
}

void ShopFinderFullPath(PointerFinder& find) {
    const ShopPage page = AskShopForTarget(find);
    // With the shop already on top, the step over the HUD button is skipped and the card is
    // pointed at directly.
    if (const auto* shop = UIManager::instance->GetTop<UIWindowShop2>())
        return PointAtPage(find, *shop, page);
    PointAtHud(find, TargetButton::Shop);
    // Only the next window counts. If it is the shop, the pointer moves on to the card; if it is
    // another one, the player has left the path and the pointer is hidden.
    EventAggregator::instance->OnEnqueueWindow.AddOnce(find.WhileShown(), [&find, page](UIWindowBase* window) {
        if (const auto* shop = dynamic_cast<UIWindowShop2*>(window))
            PointAtPage(find, *shop, page);
        else
            find.HidePointer();
    });
}

void ShowContestOrders() {
    const BoardRequestsManager& board = *BoardRequestsManager::instance;
    // A slot may hold no request, so that is tested before the request is dereferenced.
    const bool isAnyThere = std::ranges::any_of(board.State().RequestSlots, [](const auto& slot) {
        return slot->Request && BoardRequestsManager::RequestHasLeaderboardScore(*slot->Request);
    });
    if (!isAnyThere)
        return SayWhyNot("Bubble_no_access_tasks");
    if (const Ref window = UIManager::instance->EnqueueWindow<UIWindowRequestList>(PrevWindow::Journal))
        window->ShowContestOrder();
}

// A target that names no WindowType throws, while a valid name without a branch here does nothing.
void WindowFinder(PointerFinder& find) {
    const auto window = ParseUtils::EnumeratorNamed<WindowType>(find.Data.Target);
    if (!window)
        throw ContentError("Invalid target window");
    if (window == WindowType::Requests)
        UIManager::instance->EnqueueWindow<UIWindowRequestList>(PrevWindow::Journal);
    if (window == WindowType::ContestRequests)
        ShowContestOrders();
    // What follows is for Sales alone, so a branch for another window type belongs above this
    // return.
    if (window != WindowType::Sales)
        return;
    if (const SceneObjectView* yard = SceneManager::instance->GetObjectViewByDataId("SalesTruck"))
        LookAt(*yard->OffsetTransform());
    // The camera has turned to the yard by now even if the truck is locked; the lock only keeps
    // the window closed.
    if (!SalesTruckManager::instance->IsSalesTruckLocked())
        UIManager::instance->EnqueueWindow<UIWindowSalesLoad>(PrevWindow::Journal);
}

void WorkerFinder(PointerFinder& /*find*/) {
    WorkersManager::instance->OpenWorkerAccounting();
}

// Each function takes just a PointerFinder&, which is why WorkerFinder accepts one that it does
// not use.
const FinderKinds interfaceKinds{
    {cfg::FindTarget::OnHud, OnHudFinder},
    {cfg::FindTarget::InShop, ShopFinder},
    {cfg::FindTarget::InShopFullPath, ShopFinderFullPath},
    {cfg::FindTarget::Window, WindowFinder},
    {cfg::FindTarget::UpgradeWorker, WorkerFinder},
};

}  // namespace
}  // namespace game::Finding
