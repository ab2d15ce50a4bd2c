#pragma once

#include <vector>

#include "game/core/utils/ComponentObjectPool.h"
#include "game/hud/BubbleInfo.h"
#include "game/hud/CountPanel.h"
#include "game/hud/UIInventoryBar.h"
#include "game/hud/UINotify.h"

namespace engine {
class Animator;
}

namespace game {

class UIOverlayBase;

/// The counters and buttons at the screen's edges. They give way to whatever opens, and come back when all is closed.
class UIHUD : public UIBase {
public:
    Ref<UINotify> ShopNotify, RequestsNotify;

    game::CoinsCountPanel* CoinsCountPanel() const { return _coinsCountPanel; }
    game::BoostCountPanel* BoostCountPanel() const { return _boostCountPanel; }
    game::ExperienceCountPanel* ExperienceCountPanel() const { return _experienceCountPanel; }
    game::CityRatingCountPanel* CityRatingCountPanel() const { return _cityRatingCountPanel; }
    UIInventoryBar* InventoryBar() const { return _inventoryBar; }
    UIButton* ButtonRequests() const { return _buttonRequests; }
    UINotify* MinigameNotify() const { return _minigameNotify; }
    UINotify* JournalNotify() const { return _journalNotify; }
    UINotify* MailNotify() const { return _mailNotify; }

    void ShowHUDElementsAnimated();
    void HideHUDElementsAnimated(bool instantCounters);
    /// Level, coins and gems stay.
    void HideHUDElementsAnimatedWithoutTopRight();
    void SetTopPanelVisibilityAnimated(bool visible, bool instantCounters);
    /// With the buttons at the side, which go at once.
    void SetBottomPartVisibilityAnimated(bool visible);

    /// A line that rises from a pixel, or from a point of the farm, for two seconds.
    void ShowBubbleInfoUi(Vec2 pixel, std::string_view term, std::vector<std::string> parameters = {},
                          BubbleTextAlign align = BubbleTextAlign::Center);
    void ShowBubbleInfoWorld(Vec3 position, std::string_view term, std::vector<std::string> parameters = {});
    /// For refusals that come in showers: shows nothing within 1.5 s of the last one.
    void ShowBubbleInfoWorldWithInterval(Vec3 position, std::string_view term, float fontSize,
                                         std::vector<std::string> parameters = {});

protected:
    void Initialize() override;

private:
    void SubscribeGameButtons();
    void Appear();
    void GiveWayTo(UIOverlayBase* overlay);
    void HandleOverlayDeactivated();

    BubbleInfo* CreateBubble() const;
    void ShowBubble(Vec2 pixel, std::string_view term, std::vector<std::string> parameters, BubbleTextAlign align,
                    std::optional<float> fontSize);

    ComponentObjectPool<BubbleInfo> _bubblePool{[this] { return CreateBubble(); }};
    PendingCall _bubblePause;
    Ref<UIButton> _buttonSettings, _buttonShop, _buttonWorkers, _buttonJournal, _buttonStorage, _buttonExp,
        _buttonRequests, _buttonMinigame, _buttonMail;
    Ref<game::CoinsCountPanel> _coinsCountPanel;
    Ref<game::BoostCountPanel> _boostCountPanel;
    Ref<game::ExperienceCountPanel> _experienceCountPanel;
    Ref<game::CityRatingCountPanel> _cityRatingCountPanel;
    Ref<UIInventoryBar> _inventoryBar;
    Ref<UINotify> _minigameNotify, _journalNotify, _mailNotify;
    /// Top right are the counters that stay above large windows, top left is all else along the top.
    std::vector<Ref<Animator>> _leftSidePanels, _topLeftPanels, _topRightPanels, _bottomLeftSide, _bottomRightSide;

    BOOST_DESCRIBE_CLASS(UIHUD, (UIBase), (ShopNotify, RequestsNotify), (),
                         (_buttonSettings, _buttonShop, _buttonWorkers, _buttonJournal, _buttonStorage, _buttonExp,
                          _buttonRequests, _buttonMinigame, _buttonMail, _coinsCountPanel, _boostCountPanel,
                          _experienceCountPanel, _cityRatingCountPanel, _inventoryBar, _minigameNotify, _journalNotify,
                          _mailNotify, _leftSidePanels, _topLeftPanels, _topRightPanels, _bottomLeftSide,
                          _bottomRightSide))
};

}  // namespace game
