#pragma once

#include "engine/core/Callback.h"
#include "game/core/EventPayloads.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/overlays/UIPopupBase.h"

namespace game {

/// Tells a new player that buildings raise the town's rating. All of it is in its template.
class UIWindowBuildRatingHint : public UIPopupBase {
    BOOST_DESCRIBE_CLASS(UIWindowBuildRatingHint, (UIPopupBase), (), (), ())
};

/// The same for the perks of workers.
class UIWindowWorkersHint : public UIPopupBase {
    BOOST_DESCRIBE_CLASS(UIWindowWorkersHint, (UIPopupBase), (), (), ())
};

/// The place that is tapped to hear why no more houses can be built.
class HouseLimitView : public UIButton {
    BOOST_DESCRIBE_CLASS(HouseLimitView, (UIButton), (), (), ())
};

/// The town's rating is too low: offers to show what raises it.
class UIWindowRatingHint : public UIPopupBase {
    void Initialize() override;
    void Opened() override;
    void HandleShowClick();

    Ref<UIButton> _showButton;
    Ref<Image> _icon;

    BOOST_DESCRIBE_CLASS(UIWindowRatingHint, (UIPopupBase), (), (), (_showButton, _icon))
};

/// Some kind of building is needed first: offers to show one.
class NeededBuildingHint : public UIPopupBase {
public:
    void SetContent(const cfg::SceneObject& buildingData, Callback<> onShowClick);
    /// Any of its kind: the button opens their page of the shop.
    void SetDefaultContent();

protected:
    virtual ShopPage DefaultPage() const = 0;

private:
    void Initialize() override;
    void HandleShowClick();

    Ref<UIButton> _showButton;
    Ref<Image> _buildingIcon;
    std::string _recreationsPageIcon;
    Callback<> _onShowClick;

    BOOST_DESCRIBE_CLASS(NeededBuildingHint, (UIPopupBase), (), (), (_showButton, _buildingIcon, _recreationsPageIcon))
};

class UIWindowCommunalHint : public NeededBuildingHint {
    ShopPage DefaultPage() const override;

    BOOST_DESCRIBE_CLASS(UIWindowCommunalHint, (NeededBuildingHint), (), (), ())
};

class UIWindowHouseHint : public NeededBuildingHint {
    ShopPage DefaultPage() const override;

    BOOST_DESCRIBE_CLASS(UIWindowHouseHint, (NeededBuildingHint), (), (), ())
};

}  // namespace game
