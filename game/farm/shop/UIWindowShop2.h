#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/time/Routine.h"
#include "game/core/EventPayloads.h"
#include "game/core/utils/ComponentObjectPool.h"
#include "game/farm/shop/UIShopItemCard.h"
#include "game/interface/overlays/UIWindowBase.h"

namespace engine {
class Animator;
}

namespace game {

class UIScrollRect;
class UIShopCategoryCard;
class UISimpleTextPopup;

/// The building shop. It opens on a card for each page; a page is a row of buildings, with the other pages as tabs.
class UIWindowShop2 : public UIWindowBase {
public:
    enum class CardAlign { Left, Center };

    UIWindowShop2();

    /// The page that is open. `Later` until one is chosen.
    ShopPage CurrentPage() const { return _currentPage; }
    /// Whether the page's cards are all there, and the right one is in view.
    bool IsReady() const { return _isReady; }
    const std::vector<Ref<UIShopItemCard>>& Cards() const { return _cards; }
    /// The large card that leads to a page, or null.
    UIShopCategoryCard* GetPage(ShopPage page) const;

    /// Opens a page with that building's card in view. A shop that still waits for its turn will open there.
    void OpenCategory(ShopPage page, std::string focusCardName);
    void OpenCategory(int index);
    /// Opens the page that the player has chosen.
    void SwitchPage(ShopPage page);
    void CloseFromCard() { Close(); }

    void ShowPointer() { _pointer->SetActive(true); }
    void HidePointer() { _pointer->SetActive(false); }
    void SetScrollActive(bool isActive);
    void ScrollToStart();
    void ScrollTo(const UIShopItemCard& card, CardAlign align);
    /// Explains a figure on a card.
    void ShowTooltip(UIBase& view, std::string_view term);

    bool HavePages() const override { return true; }
    PrevWindow AsSource() const override { return PrevWindow::Shop; }
    WindowLoadType LoadType() const override { return WindowLoadType::WarmUp; }
    void HandleDeactivationStarted() override;

private:
    void Initialize() override;
    void Opened() override;

    /// Opens a page, or tells the player that it is locked or empty.
    void EnterPage(ShopPage page, std::string focusCardName);
    void ShowPage(ShopPage page);
    void GoBack();

    Routine RefreshContent(std::string focusCardName);
    UIShopItemCard* CreateCard();
    void AddCard(const cfg::ShopItem& good);
    UIShopItemCard* CardOf(std::string_view building) const;
    void BringCardIntoView(std::string_view focusCardName);
    void HandleCardTouch(UIShopItemCard* pressed);
    void HandleCardRelease();

    std::vector<Ref<UIShopCategoryCard>> _categoryCards, _tabs;
    Ref<Node> _currencyCounters, _leaderboardCounter, _pointer, _meadow;
    Ref<Text> _title;
    Ref<UIButton> _backButton;
    Ref<Animator> _views;
    Ref<UIScrollRect> _scrollRect;
    Ref<UISimpleTextPopup> _cityRatingTooltip;

    ShopPage _currentPage;
    bool _isReady = false;
    std::optional<std::pair<ShopPage, std::string>> _openOn;
    ComponentObjectPool<UIShopItemCard> _cardPool{[this] { return CreateCard(); }};
    std::vector<Ref<UIShopItemCard>> _cards;
    RunningRoutine _refreshing;
    PendingCall _pointerHiding;

    BOOST_DESCRIBE_CLASS(UIWindowShop2, (UIWindowBase), (), (),
                         (_categoryCards, _tabs, _currencyCounters, _leaderboardCounter, _pointer, _title, _backButton,
                          _views, _scrollRect, _cityRatingTooltip, _meadow))
};

}  // namespace game
