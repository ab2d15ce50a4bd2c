/*
 * Ties the board that stands on the farm to the managers of orders and mail. Each second the rows
 * below it are redrawn from their slots, while inventory, order and mail events refresh the orb.
 * The orb and the click handler both put mail before orders, and so they must be changed together.
 * A completed order starts two delayed shows: a parcel that flies to a random house, and the
 * animation of a second orb. The orbs need the interface, so their creation waits for it if the
 * board comes first.
 */
#include "game/orders/OrderBoardView.h"

#include "engine/scene/Template.h"
#include "engine/time/Clock.h"
#include "game/community/MailManager.h"
#include "game/configuration/DB.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Requests.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/core/utils/Sequences.h"
#include "game/farm/SceneManager.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/farm/scene/SceneObjectFactory.h"
#include "game/interface/UIManager.h"
#include "game/orders/OrderSendAnim.h"
#include "game/orders/ParkingViewList.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/orders/orbs/OrderBoardOrbs.h"
#include "game/people/jobs/HouseView.h"

namespace game {
namespace {

constexpr float SecondsBeforeThanks = 1, SecondsBeforeParcel = 1;

}  // namespace

/// The board's orders are `BoardRequestsManager`'s: the object itself has no rules.
class OrderBoard : public SceneObjectBase {};
SCENE_OBJECT(OrderBoard, OrderBoard, OrderBoardView)

void OrderBoardView::Initialize(SceneObjectBase& sceneObject, bool initialCreation) {
    SceneObjectView::Initialize(sceneObject, initialCreation);
    EventAggregator::instance->OnSecondTick.Add(this, &OrderBoardView::UpdateOrders);
    EventAggregator::instance->OnRequestCompleted.Add(
        this, [this] { DelayedCall(this, SecondsBeforeParcel, [this] { SendParcel(); }); });
    // The board may be initialized before or after the interface. In the second branch the handler
    // is added for one call, so that a repeated event would not make another pair of orbs.
    if (UIManager::instance->HaveComponentsFound())
        CreateOrbs();
    else
        EventAggregator::instance->OnUIComponentsFound.AddOnce(this, &OrderBoardView::CreateOrbs);
}

void OrderBoardView::UpdateOrders() {
    // A row's slot number is its place among the nodes found, so moving rows about in the scene
    // changes which slot they show.
    for (int slot = 0; ParkingViewList * row : GetNode()->GetAllBelow<ParkingViewList>())
        row->UpdateList(slot++);
}

void OrderBoardView::SendParcel() const {
    const std::vector<HouseView*> houses = SceneManager::instance->GetObjectViewsByType<HouseView>();
    // By now the order has been completed, so without a house just the flight is dropped.
    if (houses.empty())
        return;
    auto* parcel = Instantiate<OrderSendAnim>("Prefabs/order_send_anim", GetNode()->Parent());
    if (!parcel)
        return;
    const Vec3 offset = ToVector3(*DB::instance->GameData.RequestVisualSettings().FlyingBoxOffset);
    // The parcel's last step is to destroy its own node, so nothing here has to keep track of it.
    parcel->Play(GetNode()->Position() + offset, GetRandomItem(houses)->OffsetTransform(),
                 {parcel, [parcel] { parcel->GetNode()->Destroy(); }});
}

void OrderBoardView::CreateOrbs() {
    // If this returns, both orbs stay null, which is why `UpdateOrb` and `Destroyed` test them
    // first.
    if (!HasModel() || !UIManager::instance->OrbsRoot)
        return;
    Node* anchor = CreateOrbAnchor();
    Orb = UIManager::instance->CreateOrb<UIOrbOrderBoard>(anchor);
    Orb->OnClick.Add(this, &OrderBoardView::EnterUi);
    _completedOrb = UIManager::instance->CreateOrb<UIOrbOrderBoardCompleted>(anchor);
    _completedOrb->OnClick.Add(this, &OrderBoardView::EnterUi);

    EventAggregator& hub = *EventAggregator::instance;
    const auto follow = [this](auto&... events) { (events.Add(this, &OrderBoardView::UpdateOrb), ...); };
    follow(hub.OnInventoryItemsChanged, hub.OnNewBoardRequest, hub.OnNewMail, hub.OnOpenMail, hub.OnRequestCancel);
    // The orbs are captured as they are now, but whether the first one is visible is asked only
    // when the delay is over.
    hub.OnRequestCompleted.Add(this, [this] {
        DelayedCall(_completedOrb.Get(), SecondsBeforeThanks,
                    [orb = _completedOrb, call = Orb] { orb->ShowAnim(call && call->IsVisible()); });
    });
    // The events tell of changes only, so the first state is set by hand.
    UpdateOrb();
}

void OrderBoardView::Destroyed() {
    SceneObjectView::Destroyed();
    if (Orb)
        Orb->GetNode()->Destroy();
    if (_completedOrb)
        _completedOrb->GetNode()->Destroy();
}

void OrderBoardView::UpdateOrb() {
    if (!Orb)
        return;
    const bool hasMail = MailManager::instance->HasNewMail;
    const bool calls = hasMail || BoardRequestsManager::instance->HasCompletableRequest();
    // A hidden orb keeps its last occasion; it gets a new one when it is shown again.
    if (calls)
        Orb->SetOccasion(hasMail ? UIOrbOrderBoard::Occasions::Mail : UIOrbOrderBoard::Occasions::Orders);
    Orb->SetVisibility(calls);
}

void OrderBoardView::EnterUi() {
    if (MailManager::instance->HasNewMail)
        MailManager::instance->OpenMail();
    else
        BoardRequestsManager::instance->ShowRequestList();
}

}  // namespace game
