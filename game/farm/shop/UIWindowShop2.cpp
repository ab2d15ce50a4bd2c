/*
 * Runs the shop window: an overview of large category cards, and pages that each hold a scrolling
 * row of building cards. `EnterPage` checks that a page is open, `ShowPage` clears the old row and
 * sets the frame around it, and the `RefreshContent` routine then adds cards over several frames.
 * Only when the routine has brought a card into view does `_isReady` become true. `_cards` holds
 * the row from left to right, and the cards themselves come from a pool. Leaving a page must stop
 * the routine, since it works on this shared state.
 */
#include "game/farm/shop/UIWindowShop2.h"

#include "engine/input/Input.h"
#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "game/configuration/Evolution.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/economy/counters/CountPanels.h"
#include "game/farm/shop/ShopManager.h"
#include "game/farm/shop/ShopOffer.h"
#include "game/farm/shop/UIShopCategoryCard.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/controls/lists/UIScrollRect.h"
#include "game/interface/display/UIHelper.h"
#include "game/interface/finding/FindManager.h"
#include "game/interface/tooltips/TextTooltips.h"
#include "game/tutorial/TutorialManager.h"

namespace game {

COMPONENT(UIWindowShop2)

namespace {

// Spreads the cost of filling a page: with 25 cards the routine pauses after the 11th and the
// 22nd.
constexpr size_t CardsPerFrame = 11;
constexpr float PointerSeconds = 5;

// Each page that can be shown needs a row here, because `ShowPage` uses the search result without
// checking it.
constexpr std::pair<ShopPage, std::string_view> PageTitles[] = {
    {ShopPage::Later, "Menu_shop_title"},
    {ShopPage::Devices, "Menu_shop_factories"},
    {ShopPage::Animals, "Menu_shop_farms"},
    {ShopPage::SpecialBuildings, "Menu_shop_decorations"},
    {ShopPage::Houses, "Menu_shop_buildings"},
    {ShopPage::Recreations, "Menu_shop_sights"},
    {ShopPage::Communal, "Menu_utility_buildings_title"},
};

/// Empty for a page that can be entered.
std::string_view WhyClosed(ShopPage page) {
    // The lock on the sights comes before the test for an empty page, so a locked page gives its
    // own reason.
    if (page == ShopPage::Recreations && !ShopManager::instance->AreSightsOpen())
        return "Leaderboard_locked_description";
    return DB::GetShopData(page).empty() ? "Menu_will_be_available_later_message" : "";
}

/// So many cards leave a third of their page free.
constexpr size_t MostBesideMeadow = 3;

}  // namespace

UIWindowShop2::UIWindowShop2() : _currentPage(ShopPage::Later) {}

void UIWindowShop2::Initialize() {
    UIWindowBase::Initialize();
    // Large cards and tabs share one handler, so both ways of choosing a page behave alike.
    for (const auto* cards : {&_categoryCards, &_tabs}) {
        for (UIShopCategoryCard* card : *cards)
            card->OnPageSwitch.Add(this, &UIWindowShop2::SwitchPage);
    }
    for (CountPanel* panel : _currencyCounters->Parent()->GetAllBelow<CountPanel>(Search::All)) {
        panel->GetNode()->Get<UIButton>()->OnClick.Add(
            this, [this, panel] { ShowTooltip(*panel, DB::instance->GameData.GetItem(panel->ItemName()).Name); });
    }
    // Leaving the bank queues the shop again, so the player comes back to it.
    _currencyCounters->GetBelow<CoinsCountPanel>()->OnBankClosed = {
        this, [] { UIManager::instance->EnqueueWindow<UIWindowShop2>(PrevWindow::Bank); }};
    _backButton->OnClick.Add(this, &UIWindowShop2::GoBack);
    // A press that becomes a drag is no purchase, so the cards it locked are freed.
    _scrollRect->OnDragStarted.Add(this, &UIWindowShop2::HandleCardRelease);
}

void UIWindowShop2::Opened() {
    // The overview is set up before the requested page is tried. If that page is closed, the
    // player still has something to choose from.
    ShowPage(ShopPage::Later);
    EventAggregator::instance->HandleWindowPageOpen(this, "Main");
    // The request is taken out as it is read, so the next opening doesn't repeat it.
    if (const auto wanted = std::exchange(_openOn, std::nullopt))
        EnterPage(wanted->first, wanted->second);
}

void UIWindowShop2::HandleDeactivationStarted() {
    UIWindowBase::HandleDeactivationStarted();
    // The routine may be waiting between two batches and must not go on adding cards to a closing
    // window.
    _refreshing.Stop();
    _currentPage = ShopPage::Later;
    _isReady = false;
    HidePointer();
    FindManager::instance->CancelPoint();
    SetScrollActive(true);
}

// Pages

UIShopCategoryCard* UIWindowShop2::GetPage(ShopPage page) const {
    const auto found = std::ranges::find_if(_categoryCards, [&](const auto& card) { return card->Page == page; });
    return found != _categoryCards.end() ? found->Get() : nullptr;
}

// A closed shop only remembers the request, and a later one replaces it. Another page is entered
// in the usual way. On the current page nothing is rebuilt: a search in progress picks the card
// again once the row is ready, and otherwise the named card is centred if it is there.
void UIWindowShop2::OpenCategory(ShopPage page, std::string focusCardName) {
    if (!IsShowing())
        _openOn = {page, std::move(focusCardName)};
    else if (page != _currentPage)
        EnterPage(page, std::move(focusCardName));
    else if (_isReady && !FindManager::instance->ShopId().empty())
        BringCardIntoView(focusCardName);
    else if (const UIShopItemCard* card = CardOf(focusCardName))
        ScrollTo(*card, CardAlign::Center);
}

// The index counts the large cards in their order, not the values of `ShopPage`. One out of range
// throws.
void UIWindowShop2::OpenCategory(int index) {
    SwitchPage(_categoryCards.at(index)->Page);
}

void UIWindowShop2::SwitchPage(ShopPage page) {
    // Choosing the current tab again would otherwise rebuild the row and lose the scroll position.
    if (page == _currentPage)
        return;
    EnterPage(page, "");
    EventAggregator::instance->HandleWindowPageOpen(this, std::string(NameOf(page)));
}

void UIWindowShop2::EnterPage(ShopPage page, std::string focusCardName) {
    // A refusal returns before anything has changed, so the page that was open stays as it was.
    if (const std::string_view reason = WhyClosed(page); !reason.empty())
        return UIHelper::ShowBubbleInfoUi(Input::PointerPosition(), reason);
    ShowPage(page);
    EventAggregator::instance->HandleShopOpenPage(page);
    // Starts after `ShowPage`, because the routine reads `_currentPage` and expects an empty
    // `_cards`.
    _refreshing = StartRoutine(this, RefreshContent(std::move(focusCardName)));
}

/// `Later` shows the cards of all pages.
void UIWindowShop2::ShowPage(ShopPage page) {
    // Comes first: a routine left over from the last page would add its cards to the new one.
    _refreshing.Stop();
    _cardPool.ReleaseAll();
    _cards.clear();
    _pointerHiding.Cancel();
    HidePointer();
    _cityRatingTooltip->Hide();

    _currentPage = page;
    _isReady = false;
    _title->SetTerm(std::ranges::find(PageTitles, page, [](const auto& title) { return title.first; })->second);
    _views->SetBool("InSubMenu", page != ShopPage::Later);
    SetShown(_backButton, page != ShopPage::Later);
    _currencyCounters->SetActive(page != ShopPage::Recreations);
    _leaderboardCounter->SetActive(page == ShopPage::Recreations);
    // Counts the configured entries, including those that `InShopOrder` drops. Three leave the
    // meadow visible, four hide it.
    _meadow->SetActive(page != ShopPage::Later && DB::GetShopData(page).size() <= MostBesideMeadow);
    for (UIShopCategoryCard* card : page == ShopPage::Later ? _categoryCards : _tabs) {
        card->SetSelected(card->Page == page);
        card->UpdateActiveItemsMarkers();
    }
}

void UIWindowShop2::GoBack() {
    ShowPage(ShopPage::Later);
    FindManager::instance->CancelPoint();
}

void UIWindowShop2::ShowTooltip(UIBase& view, std::string_view term) {
    _cityRatingTooltip->Show(&view, LocalizationEngine::GetTerm(term));
}

// The row of cards

Routine UIWindowShop2::RefreshContent(std::string focusCardName) {
    ScrollToStart();
    const std::vector<const cfg::ShopItem*> goods = InShopOrder(DB::GetShopData(_currentPage));
    for (const cfg::ShopItem* good : goods) {
        AddCard(*good);
        if (_cards.size() % CardsPerFrame == 0)
            co_await NextFrame();
    }
    // Gives the last batch a frame as well, before scrolling reads the cards' places and widths.
    co_await NextFrame();
    BringCardIntoView(focusCardName);
    // Filling the cards marks new items as shown, so the badges that `ShowPage` set may be out of
    // date.
    for (UIShopCategoryCard* tab : _tabs)
        tab->UpdateActiveItemsMarkers();
    // Set before the event, so that its listeners already find the window ready.
    _isReady = true;
    EventAggregator::instance->HandleShopContentRefresh();
}

UIShopItemCard* UIWindowShop2::CreateCard() {
    UIShopItemCard* card =
        Views::Create<UIShopItemCard>("Components/WindowParts/UIShopItemCard", _scrollRect->Content().GetNode());
    card->OnDown.Add(this, &UIWindowShop2::HandleCardTouch);
    card->OnUp.Add(this, [this] { HandleCardRelease(); });
    return card;
}

void UIWindowShop2::AddCard(const cfg::ShopItem& good) {
    UIShopItemCard* card = _cardPool.Get(true);
    // A reused card still has its old place among its siblings. Moving it to the end keeps the
    // visible order equal to `_cards`, on which `ScrollTo` relies.
    card->GetNode()->SetAsLastSibling();
    card->SetContent(good, *this);
    const cfg::ShopItem* taught = ShopManager::instance->TutorialTargetItem;
    card->SetHighlight(taught && taught->PreviewSceneObject.Id == good.PreviewSceneObject.Id);
    _cards.push_back(card);
}

UIShopItemCard* UIWindowShop2::CardOf(std::string_view building) const {
    const auto found = std::ranges::find_if(
        _cards, [&](const auto& card) { return card->Content().PreviewSceneObject.Id == building; });
    return found != _cards.end() ? found->Get() : nullptr;
}

// Picks one card to recommend. A building sought through `FindManager` wins, and it matches at any
// stage of its evolution. Next comes the named card, then the first one below its cap, though not
// during a lesson. If none fits, the row stays at its start.
void UIWindowShop2::BringCardIntoView(std::string_view focusCardName) {
    const std::string_view sought = FindManager::instance->ShopId();
    const auto target = std::ranges::find_if(
        _cards, [&](const auto& card) { return HasInEvolution(*card->Content().SceneObject, sought); });
    if (target != _cards.end()) {
        // Ends the search once it is answered, so the next page doesn't point at the same building
        // again.
        FindManager::instance->CancelPoint();
        (*target)->Recommend();
        ScrollTo(**target, CardAlign::Center);
        _pointer->SetParent((*target)->GetNode());
        ShowPointer();
        // A timer from an earlier search would otherwise hide the pointer before its full time.
        _pointerHiding.Cancel();
        _pointerHiding = DelayedCall(this, PointerSeconds, [this] { HidePointer(); });
        return;
    }

    UIShopItemCard* card = CardOf(focusCardName);
    const auto first = std::ranges::find_if(_cards, [](const auto& each) { return each->IsFirstToBuy(); });
    if (!card && first != _cards.end() && !TutorialManager::instance->IsTeaching())
        card = *first;
    if (card) {
        card->Recommend();
        ScrollTo(*card, CardAlign::Left);
    }
}

void UIWindowShop2::SetScrollActive(bool isActive) {
    _scrollRect->DragEnabled = isActive;
}

void UIWindowShop2::ScrollToStart() {
    _scrollRect->SetScrolled(Vec2(0));
}

void UIWindowShop2::ScrollTo(const UIShopItemCard& card, CardAlign align) {
    // Left alignment multiplies the card's index by its width, so it needs equally wide cards
    // without gaps. The fourth card at a width of 200 scrolls to 600.
    const auto place = std::ranges::find(_cards, &card, &Ref<UIShopItemCard>::Get) - _cards.begin();
    _scrollRect->SetScrolled(align == CardAlign::Center ? _scrollRect->ScrolledToCenter(card.GetNode())
                                                        : Vec2(place * RectFrame::Of(&card).Width(), 0));
}

/// While one card is pressed, a second finger buys nothing.
void UIWindowShop2::HandleCardTouch(UIShopItemCard* pressed) {
    for (UIShopItemCard* card : _cards)
        card->ButtonBuy->SetClickFlag(card == pressed);
    HidePointer();
}

// Serves letting go, leaving the button and the start of a drag alike. It frees all cards, so it
// does no harm when none was pressed.
void UIWindowShop2::HandleCardRelease() {
    for (UIShopItemCard* card : _cards)
        card->ButtonBuy->SetClickFlag(true);
}

}  // namespace game
