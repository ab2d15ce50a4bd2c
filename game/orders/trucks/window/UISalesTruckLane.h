#pragma once

#include <string>
#include <vector>

#include "game/core/EventPayloads.h"
#include "game/interface/UIComponentBase.h"
#include "game/player/state/OrderStates.h"

namespace engine {
class Animator;
class Text;
}  // namespace engine

namespace game {

class SalesBoxIcon;
class SalesBoxReward;
class TruckTimerWithCaption;
class UIButton;
class UISpeedupButton;
class UITruckVideoAdButton;
class UIWindowSalesLoad;

/// One truck's bay, "UI/Trucks/Lane": for sale, with boxes to load, shuttered while the truck is away, or with rewards
/// to unload. It asks the manager, and shows the player what was refused or gained. What has changed comes back as
/// news, and a clip leads from one view to the next.
///
/// The boxes take no presses during such a clip, so each clip must end with a `Timeline_` call that frees them.
class UISalesTruckLane : public UIComponentBase {
public:
    /// Shows the truck as it is now.
    void SetContent(int index, UIWindowSalesLoad* parent);

    const SalesTruckState& Truck() const;
    UISpeedupButton* SpeedupButton() const;
    UITruckVideoAdButton* AdButton() const;
    // The boxes are null beyond the truck's places.
    SalesBoxIcon* GetSaleBox(int index) const;
    SalesBoxReward* GetRewardBox(int index) const;
    /// The first box that is still to be loaded, or the one in whose place a reward stands.
    SalesBoxIcon* GetAvailableBox() const;

    // Called by the boxes
    void HandleBoxClicked(int index);
    void HandleRewardClicked(int index);

    // News of the truck
    void HandleTruckUnlocked();
    void HandleBoxFilled(int index);
    void SendToTown();
    void HandleTruckArrived(TruckArrivedType type);
    void HandleRewardCollected();
    /// A video has shortened the drive: the clock leaps, and the button for the rest comes back with its new price.
    void ReduceWaitingTimer();

private:
    void Initialize() override;
    void Disabled() override;

    void UpdateVisual();
    void UpdateBuyPanel();
    void UpdateBoxes();
    void UpdateOnWayPanel();
    void UpdateClock();
    void UpdateSpeedUpPrice();
    /// Locks the boxes, and calls off what the view before had planned.
    void BeginChange();
    /// Sounds a press on a box of a truck in that state, and says whether it counts.
    bool TakePress(SalesStatus status) const;
    void LoadBox(int index);
    void OfferTruck();
    void HandleSpeedupClick();

    void UpdateVideoAdButton();
    void RefreshVideoAd();
    void HandleVideoAdClick();
    void ShuttersSpeedupOpen();
    void ShowSpeedEffects(bool isOn);
    void EndTimerBoost();

    // Called by the truck's clips, the first two by events with a number: "ToggleShutters 0", "DropReward 2".
    void HandleClipEvent(const std::string& event);
    void Timeline_ToggleShutters(int isOn);
    void Timeline_DropReward(int index);
    void Timeline_RemoveSilhouette();
    void Timeline_TruckArrived() { _isLocked = false; }
    void Timeline_TruckDeparted();
    void Timeline_TruckCollectedReward();
    void Timeline_RefreshFinished();

    Ref<Animator> _truckAnimator, _shuttersAnimator;
    Ref<Node> _truckPanel, _boxesParent, _rewardsParent;
    std::vector<Ref<SalesBoxIcon>> _saleBoxes;
    std::vector<Ref<SalesBoxReward>> _rewardBoxes;
    Ref<Node> _buyPanel;
    Ref<Text> _levelLock;
    Ref<UIButton> _buyButton, _lockedPanelButton;
    Ref<TruckTimerWithCaption> _clock;
    Ref<UISpeedupButton> _speedupButton;
    Ref<UITruckVideoAdButton> _adButton;
    std::vector<Ref<Node>> _speedEffects;

    int _truckIndex = 0;
    Ref<UIWindowSalesLoad> _parent;
    bool _isLocked = false;
    bool _isTimerBoost = false;
    bool _hasShownAdButton = false;
    /// Owns the ticks and delays of the present view, and ends with it.
    Own<Object> _view;
    PendingCall _nextBox;

    BOOST_DESCRIBE_CLASS(UISalesTruckLane, (UIComponentBase), (), (),
                         (_truckAnimator, _shuttersAnimator, _truckPanel, _boxesParent, _rewardsParent, _saleBoxes,
                          _rewardBoxes, _buyPanel, _levelLock, _buyButton, _lockedPanelButton, _clock, _speedupButton,
                          _adButton, _speedEffects, Timeline_RemoveSilhouette, Timeline_TruckArrived,
                          Timeline_TruckDeparted, Timeline_TruckCollectedReward, Timeline_RefreshFinished))
};

}  // namespace game
