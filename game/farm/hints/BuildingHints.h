#pragma once

#include "engine/core/Callback.h"
#include "engine/core/LinkTo.h"
#include "game/core/EventPayloads.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/overlays/UIPopupBase.h"

namespace game {

/// Tells a new player that buildings raise the town's rating. All of it is in its template.
class UIWindowBuildRatingHint : public UIPopupBase {
    BOOST_DESCRIBE_CLASS(UIWindowBuildRatingHint, (UIPopupBase), (), (), ())
};

/// Tells a new player of the perks of workers. All of it is in its template.
class UIWindowWorkersHint : public UIPopupBase {
    BOOST_DESCRIBE_CLASS(UIWindowWorkersHint, (UIPopupBase), (), (), ())
};

/// The place that is tapped to hear why no more houses can be built.
class HouseLimitView : public UIButton {
    BOOST_DESCRIBE_CLASS(HouseLimitView, (UIButton), (), (), ())
};

/// Tells that the town's rating is too low, and offers to show what raises it.
class UIWindowRatingHint : public UIPopupBase {
    void Initialize() override;
    void Opened() override;
    void HandleShowClick();

    Ref<UIButton> _showButton;
    Ref<Image> _icon;

    BOOST_DESCRIBE_CLASS(UIWindowRatingHint, (UIPopupBase), (), (), (_showButton, _icon))
};

/// Tells that some kind of building is needed first, and offers to show one.
class NeededBuildingHint : public UIPopupBase {
public:
    void SetContent(const cfg::SceneObject& buildingData, Callback<> onShowClick);
    /// For any building of the kind: the button opens the shop's page of them.
    void SetDefaultContent();

protected:
    virtual ShopPage DefaultPage() const = 0;

private:
    void Initialize() override;
    void HandleShowClick();

    Ref<UIButton> _showButton;
    Ref<Image> _buildingIcon;
    LinkTo<Texture> _recreationsPageIcon;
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
