// The ways in which the workers' manager leads to its windows.

#include "game/configuration/documents/SceneObjects.h"
#include "game/farm/shop/ShopManager.h"
#include "game/interface/UIManager.h"
#include "game/people/cards/UIPopupWorkerRemove.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/people/window/UIWindowWorkers.h"
#include "game/people/workers/WorkersManager.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {
namespace {

const LuaRegistrator workersWindows([](Script& script) {
    script.Register("showHireWorkers", [] {
        WorkersManager::instance->OpenWorkerAccounting();
        UIManager::instance->HideDevkeys();
    });
});

}  // namespace

void WorkersManager::OpenWorkersWindow(WorkersTabs onTab, const FarmHouse* house, std::string_view shopReturn,
                                       SceneObjectBase* building) {
    if (!UIManager::instance->Initialized())
        return;
    if (const Ref window = UIManager::instance->EnqueueWindow<UIWindowWorkers>(PrevWindow::MainScreen)) {
        window->SetCurrentHouse(house);
        window->SetReturnShopTarget(std::string(shopReturn));
        window->SetReturnBuilding(building);
        window->SetTabToOpen(onTab);
    }
}

void WorkersManager::OpenHireWindow(const FarmHouse* house, std::string_view shopReturn, SceneObjectBase* building) {
    if (!LockHireOpen)
        OpenWorkersWindow(WorkersTabs::ToHireWorkers, house, shopReturn, building);
}

void WorkersManager::ShowInviteHint(SceneObjectBase* building) {
    if (FreeHouseSlots() < 1)
        return ShopManager::ShowInviteHouseHint();
    OpenHireWindow(nullptr, {}, building);
    if (UIManager::instance->IsTopWindow() || UIManager::instance->IsTopPopup())
        UIManager::instance->DeactivateTop();
}

void WorkersManager::OpenWorkerAccounting(const FarmHouse* house) {
    OpenWorkersWindow(WorkersTabs::ActiveWorkers, house, {});
}

bool WorkersManager::OpenHireWindowFromHouse(const FarmHouse* house) {
    if (!house || house->HasWorker() || house->Data().HouseData->WorkerSlots < 1)
        return false;
    NextFrameCall(house, [house] { instance->OpenHireWindow(house); });
    return true;
}

void WorkersManager::HandleHouseEvolve(SceneObjectBase* object) {
    // The house bursts out of its parcel first, and the player wants to see it.
    constexpr float SecondsToLook = 3;
    const auto* house = dynamic_cast<FarmHouse*>(object);
    if (!house)
        return;
    DelayedCall(house, SecondsToLook, [house] {
        UIManager& interface = *UIManager::instance;
        if (interface.IsTopWindow<UIWindowWorkers>() || interface.IsBusyWith(Activity::Building))
            return;
        interface.WaitForActivities(house, [house] {
            // A finger that is busy on the farm must not hire somebody whom the player hasn't seen.
            if (instance->OpenHireWindowFromHouse(house))
                UIManager::instance->ExpectNoTap();
        });
    });
}

void WorkersManager::OpenWorkerRemovePopup(const IWorkersTarget& target, Callback<> onAccept) {
    if (const Ref popup = UIManager::instance->ActivatePopup<UIPopupWorkerRemove>())
        popup->SetContent(target, std::move(onAccept));
}

}  // namespace game
