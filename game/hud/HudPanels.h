#pragma once

#include <vector>

#include "game/interface/UIBase.h"

namespace engine {
class Animator;
class Canvas;
}  // namespace engine

namespace game {

class BoostCountPanel;
class CityRatingCountPanel;
class CoinsCountPanel;
class ExperienceCountPanel;
class UIInventoryBar;

/// The counters of the heads-up display, and the groups of panels in which it comes and goes. Top right are the
/// counters that may stay above a window; top left is all else along the top.
class HudPanels : public UIBase {
public:
    /// The top of the display stays as it is, whatever opens or closes. A lesson may set it with `Override`.
    bool HudTopPanelLocked = false;

    game::CoinsCountPanel* CoinsCountPanel() const { return _coinsCountPanel; }
    game::BoostCountPanel* BoostCountPanel() const { return _boostCountPanel; }
    game::ExperienceCountPanel* ExperienceCountPanel() const { return _experienceCountPanel; }
    game::CityRatingCountPanel* CityRatingCountPanel() const { return _cityRatingCountPanel; }
    UIInventoryBar* InventoryBar() const { return _inventoryBar; }

    void ShowHUDElementsAnimated();
    void HideHUDElementsAnimated();
    /// Leaves the counters at the top right.
    void HideHUDElementsAnimatedWithoutTopRight();

    // One group or two

    /// Does nothing while the top is locked.
    void SetTopPanelVisibilityAnimated(bool visible);
    void SetTopLeftVisibilityAnimated(bool visible);
    void SetTopRightVisibilityAnimated(bool visible);
    /// Takes the buttons at the sides along, which hide at once.
    void SetBottomPartVisibilityAnimated(bool visible);
    void SetBottomLeftVisibilityAnimated(bool visible);
    void SetBottomRightVisibilityAnimated(bool visible);
    /// Draws the counters before the dimming behind a popup too, and not only before a window's.
    void SetCurrencyPanelsVisibilityByHider(bool visible);

    // Nothing calls these at present. The last four hide a group at once.

    void SetLeftPanelVisibilityAnimated(bool visible);
    void SetRightPanelVisibilityAnimated(bool visible);
    void DropBottomPanelImmediately();
    void DisableBottomPanel();
    void DisableTopPanel();
    void DisableCounters();

protected:
    using PanelGroup = std::vector<Ref<Animator>>;
    static void SetGroupShown(const PanelGroup& group, bool isShown);

private:
    static void DropGroup(const PanelGroup& group);

    Ref<game::CoinsCountPanel> _coinsCountPanel;
    Ref<game::BoostCountPanel> _boostCountPanel;
    Ref<game::ExperienceCountPanel> _experienceCountPanel;
    Ref<game::CityRatingCountPanel> _cityRatingCountPanel;
    Ref<UIInventoryBar> _inventoryBar;
    Ref<Canvas> _currencyElementsGroup;
    PanelGroup _leftSidePanels, _rightSidePanels, _topLeftPanels, _topRightPanels, _bottomLeftSide, _bottomRightSide;

    BOOST_DESCRIBE_CLASS(HudPanels, (UIBase), (), (),
                         (_coinsCountPanel, _boostCountPanel, _experienceCountPanel, _cityRatingCountPanel,
                          _inventoryBar, _currencyElementsGroup, _leftSidePanels, _rightSidePanels, _topLeftPanels,
                          _topRightPanels, _bottomLeftSide, _bottomRightSide))
};

}  // namespace game
