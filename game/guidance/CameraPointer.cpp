/*
 * Finds something on the farm worth looking at and moves the camera there, either from a list of
 * events in order of priority or from a clicked notification. Both ways end in small functions
 * whose result tells whether a target was found, and at the start a false lets the next event have
 * its try. Mail and bank do more than move the camera: they leave delayed calls or routines
 * behind, which open the mail or show the hand later. These check the state again when they run,
 * since it may have changed by then.
 */
#include "game/guidance/CameraPointer.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/scene/Node.h"
#include "game/camera/FarmCamera.h"
#include "game/community/MailManager.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Mail.h"
#include "game/configuration/documents/Presentation.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Store.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/TimeManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/models/ConstructionSpot.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/orders/OrderBoardView.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/orders/orbs/OrderBoardOrbs.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/orders/trucks/TruckVisual.h"
#include "game/orders/visitor/EventDirectorTruckView.h"
#include "game/production/models/FarmFactory.h"
#include "game/production/models/FarmField.h"
#include "game/production/models/FarmPasture.h"
#include "game/scripting/LuaRegistrator.h"
#include "game/settings/notifications/NotificationManager.h"
#include "game/store/bank/BankCards.h"
#include "game/store/bank/UIWindowBank.h"
#include "game/tutorial/TutorialHand.h"
#include "game/tutorial/TutorialManager.h"

// Each of the functions that point says whether there was something to point at.

namespace game::CameraPointer {
namespace {

// How the camera frames a building of one slot type: `Offset` is added to the building's anchor,
// and `Zoom` is set along with it.
struct Framing {
    std::string_view SlotType;
    Vec3 Offset;
    float Zoom;
};
const Framing Framings[] = {
    {"Small", {0.2f, 0, -0.2f}, 0.96f},
    {"Medium", {0.55f, 0, -0.8f}, 1.24f},
    {"Big", {-0.8f, 0, 0.3f}, 0.88f},
};

// The result is true even without a camera, so the target counts as found and the search ends.
bool PointAt(Vec3 position) {
    if (FarmCamera::Instance)
        FarmCamera::Instance->SetPosition(position);
    return true;
}

bool PointAtBuilding(const Node& target, std::string_view slotType) {
    const auto known = std::ranges::find(Framings, slotType, &Framing::SlotType);
    // A slot type that isn't in the table gets no offset and a zoom of 1. With "Medium", an anchor
    // at (10, 0, 10) makes the camera look at (10.55, 0, 9.2).
    const Framing framing = known != std::end(Framings) ? *known : Framing{slotType, {0, 0, 0}, 1};
    FarmCamera::Zoom(framing.Zoom, 0, Ease::OutQuad);
    return PointAt(target.Position() + framing.Offset);
}

bool PointAtTruck(Vec3 position) {
    FarmCamera::Zoom(0.96f, 0.5f, Ease::OutQuad);
    return PointAt(position);
}

bool PointAtVazezazi() {
    const std::vector<TruckVisual*> yards = SceneManager::instance->GetObjectViewsByType<TruckVisual>();
    // The test for an empty list has to come first, because `front` must not be called on one.
    return !yards.empty() && PointAtTruck(yards.front()->TutorialAnchor()->Position() + Vec3{1.7f, 0, -1.35f});
}

bool PointAtDirector() {
    const auto trucks = SceneManager::instance->GetObjectViewsByType<EventDirectorTruckView>();
    // Without a truck the camera goes to a fixed place, so this target always counts as found.
    return PointAtTruck(trucks.empty() ? Vec3{202, 0, 205} : trucks.front()->OffsetTransform()->Position());
}

bool PointAtRequests() {
    const OrderBoardView* board = BoardRequestsManager::BoardWorldView();
    return board && PointAt(board->GetNode()->Position());
}

bool OpenMail() {
    // The board only gives the camera a place to look at. Without one, the mail is opened all the
    // same.
    if (const OrderBoardView* board = BoardRequestsManager::BoardWorldView())
        PointAt(board->OffsetTransform()->Position());
    // What has fallen due meanwhile is delivered only once the game has started, and the server has answered.
    constexpr float SecondsForThePost = 1;
    TimeManager::instance->DelayedCall(MailManager::instance, SecondsForThePost, [] {
        // Asked when the delay is over, not before it, because a lesson may have begun in the
        // meantime.
        if (!TutorialManager::instance->IsActiveAny())
            MailManager::instance->OpenMail();
    });
    return true;
}

// Takes the target by value: the routine goes on over many frames, when a reference to the
// caller's argument could already be dangling.
Routine PointUntilPress(HandPlace target) {
    TutorialHand::Get().Show(target);

    // A press anywhere ends the wait, not just one on the target, and so does a lesson that starts
    // teaching.
    co_await Until([&] { return Input::WentDown() || TutorialManager::instance->IsTeaching(); });
    TutorialHand::Hide();
}

/// The bank opens only when the server has answered.
Routine PointAtFreeGift() {
    constexpr float Patience = 5;
    UIManager& interface = *UIManager::instance;
    for (float waited = 0; waited < Patience && !interface.IsTop<UIWindowBank>();) {
        co_await NextFrame();
        // Frames spent waiting for the server don't count against the limit: after eight seconds
        // of such waiting and one second without, `waited` is 1 and the loop goes on.
        waited += interface.IsWaitingForServer() ? 0 : Clock::DeltaTime();
    }
    // The loop may also have ended because time ran out, so the bank can still be missing here.
    const auto* bank = interface.GetTop<UIWindowBank>();
    const BankFreeOptionElement* gift = bank ? bank->GetFirstFree() : nullptr;
    if (gift && !RewardManager::instance->FreeRewardTaken(gift->Data->Id))
        co_await PointUntilPress(gift->FreeButton);
}

bool PointAtBank() {
    if (!UIHelper::ShowBank(false, false, true, true, {}, PrevWindow::MainScreen))
        return false;
    StartRoutine(UIManager::instance, PointAtFreeGift());
    return true;
}

// Returns false for a slot that has no view and for a target that matches no case, so that the
// caller can tell that nothing was shown.
bool ShowTarget(const NotificationTarget& target) {
    if (const auto* slot = std::get_if<SlotNotificationTarget>(&target)) {
        const SceneObjectView* view = SceneManager::instance->GetObjectViewById(slot->SlotName);
        if (!view)
            spdlog::warn("Camera point target slot is non-existent");
        return view && PointAtBuilding(*view->OffsetTransform(), slot->SlotType);
    }
    if (const auto* special = std::get_if<SpecialTarget>(&target)) {
        switch (*special) {
            case SpecialTarget::Vazezazi: return PointAtVazezazi();
            case SpecialTarget::Requests: return PointAtRequests();
            case SpecialTarget::Mail: return OpenMail();
            case SpecialTarget::Bank: return PointAtBank();
            case SpecialTarget::Director: return PointAtDirector();
        }
    }
    return false;
}

bool TryNotification() {
    const UnpackedNotification* clicked = NotificationManager::instance->GetClickedNotification();
    if (!clicked || !ShowTarget(clicked->Payload.Target))
        return false;
    // Reached only once the target was found; a notification that leads nowhere doesn't touch the
    // mail manager. For a mail target this runs before the delayed `OpenMail`.
    MailManager::instance->LeaveCameraAlone();
    return true;
}

/// The slot type under which `Framings` has a building of this size.
std::string_view SlotTypeOf(const cfg::Size* size) {
    if (!size || (size->Width == 1 && size->Height == 1))
        return "Small";
    // One long side makes "Medium" and two make "Big": 1 by 2 is "Medium", 2 by 3 is "Big". A
    // building without a size was treated as 1 by 1 above.
    return (size->Width >= 2) != (size->Height >= 2) ? "Medium" : "Big";
}

// Points at the first building, in the scene manager's order, that has a view and passes the test.
// `std::invoke` lets the test be a plain function or a member function such as
// `ConstructionSpot::IsReady`.
template <class Building, class Test>
bool PointAtFirst(Test test) {
    for (const Building* building : SceneManager::instance->GetObjectsByType<Building>()) {
        // The view is checked first, since its anchor is dereferenced below.
        if (!building->View() || !std::invoke(test, *building))
            continue;
        const auto& size = building->Data().Size;
        return PointAtBuilding(*building->View()->OffsetTransform(), SlotTypeOf(size ? &*size : nullptr));
    }
    return false;
}

bool IsIdleFactory(const FarmFactory& factory) {
    return factory.Slot().TakenSlots() < 1;
}

bool HasProducts(const ProductionObjectBase& building) {
    return !building.FinishedProducts().empty();
}

bool IsFullOfProducts(const ProductionObjectBase& building) {
    // Reaching the maximum is enough, and a count above it is full as well.
    return std::ssize(building.FinishedProducts()) >= building.FinishedProductionMaxCount();
}

// Unlike a clicked notification, an event from the list is only a kind of thing to look for, so
// the farm's present state decides. The conditions stand before the pointing calls, so that the
// camera doesn't move for an event that doesn't apply. An event without a case gives false.
bool TryPoint(cfg::NotificationEvent event) {
    using enum cfg::NotificationEvent;
    const SalesTruckManager& trucks = *SalesTruckManager::instance;
    switch (event) {
        case Notification: return TryNotification();
        case VazezaziArrived:
            return !trucks.IsSalesTruckLocked() && trucks.AnyInState(SalesStatus::Arrived) && PointAtVazezazi();
        case VazezaziReady: return trucks.CanLoadAny() && PointAtVazezazi();
        case RequestReady: return BoardRequestsManager::instance->HasCompletableRequest() && PointAtRequests();
        case BuildingCompleted: return PointAtFirst<ConstructionSpot>(&ConstructionSpot::IsReady);
        case ProdNoQueue: return PointAtFirst<FarmFactory>(IsIdleFactory);
        case FactoryNoSpace: return PointAtFirst<FarmFactory>(IsFullOfProducts);
        case PastureNoSpace: return PointAtFirst<FarmPasture>(IsFullOfProducts);
        case FieldNoSpace: return PointAtFirst<FarmField>(IsFullOfProducts);
        case CanCollect: return PointAtFirst<ProductionObjectBase>(HasProducts);
        default: return false;
    }
}

void PointAtMail() {
    OrderBoardView* board = BoardRequestsManager::BoardWorldView();
    if (!board || TutorialManager::instance->IsActiveAny())
        return;
    PointAt(board->OffsetTransform()->Position());
    // `Orb` is read only after this update. If there is none even then, the camera has moved but
    // no hand appears.
    board->UpdateOrb();
    if (board->Orb)
        StartRoutine(MailManager::instance, PointUntilPress(board->Orb));
}

const LuaRegistrator pointerFunctions([](Script& script) {
    script.Register("mail_point", [] {
        // `PointAtMail` looks for the board and for a running lesson when the second is over, not
        // when the script calls.
        TimeManager::instance->DelayedCall(MailManager::instance, 1, PointAtMail);
        UIManager::instance->HideDevkeys();
    });
});

}  // namespace

void PointCameraOnStart() {
    // Added before the check for a lesson, so that later taps are heard even if the game opens in
    // the middle of one.
    EventAggregator::instance->OnNotificationClicked.Add(
        NotificationManager::instance.Get(), [](const UnpackedNotification&) { PointCameraFromNotification(); });
    if (TutorialManager::instance->IsActiveAny())
        return;
    // The order of the list decides. If it holds RequestReady and then CanCollect, and no request
    // can be completed, the camera goes to the first building with finished products.
    for (const cfg::NotificationType& type : DB::CameraSettings().FocusPriority) {
        if (TryPoint(type.Event))
            return;
    }
}

void PointCameraFromNotification() {
    // A tap during a lesson is passed over here, not kept for later.
    if (!TutorialManager::instance->IsActiveAny())
        TryNotification();
}

}  // namespace game::CameraPointer
