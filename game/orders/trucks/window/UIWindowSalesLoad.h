#pragma once

#include <vector>

#include "game/interface/overlays/UIWindowBase.h"

namespace game {

class SalesBoxIcon;
class SalesBoxReward;
class UIButton;
class UISalesItemContext;
class UISalesTruckLane;
class UITruckVideoAdButton;

/// The loading yard: a lane for each truck, and the one popup that all their boxes share. The window passes the news of
/// a truck on to its lane, and tells whoever wants to point at a box or a button where that is.
class UIWindowSalesLoad : public UIWindowBase {
public:
    /// Nothing raises this event at present: a press is told by the box's own `OnClick`.
    Event<> OnShowBoxContext;

    WindowLoadType LoadType() const override { return WindowLoadType::WhenQuiet; }
    PrevWindow AsSource() const override { return PrevWindow::SalesTruck; }

    UISalesItemContext& ItemContext() const;
    /// The button that hurries the first truck.
    UIButton* SpeedupButton() const;

    // These are null for a truck or a box that there is no place for.
    UITruckVideoAdButton* GetAdButton(int truckIndex) const;
    SalesBoxIcon* GetBox(int truckIndex, int index) const;
    SalesBoxReward* GetReward(int truckIndex, int index) const;
    /// The first box that waits to be loaded or unloaded, if any.
    SalesBoxIcon* GetAvailableBox() const;

private:
    void Initialize() override;
    void Opened() override;
    UISalesTruckLane* FindLane(int truckIndex) const;

    std::vector<Ref<UISalesTruckLane>> _lanes;
    Ref<UISalesItemContext> _itemContext;

    BOOST_DESCRIBE_CLASS(UIWindowSalesLoad, (UIWindowBase), (), (), (_lanes, _itemContext))
};

}  // namespace game
