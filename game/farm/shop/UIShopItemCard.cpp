/*
 * Draws one shop entry and carries out its purchase. `SetContent` must come first, as it sets the
 * entry and the window that the other methods use. `RefreshContent` then builds a fresh
 * `ShopOffer` and hands it to the `Show` methods, and it runs again after each inventory change
 * and each purchase attempt that reaches the shop manager. `Buy` either closes the window or
 * passes the refusal on to a matching hint. Cards are reused, so `SetContent` also resets what
 * belonged to the last entry.
 */
#include "game/farm/shop/UIShopItemCard.h"

#include "engine/input/Input.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/paint/Panel.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/economy/counters/CityRatingView.h"
#include "game/economy/spending/MissingItems.h"
#include "game/farm/BuildingsManager.h"
#include "game/farm/shop/PseudoQuestManager.h"
#include "game/farm/shop/ShopManager.h"
#include "game/farm/shop/ShopOffer.h"
#include "game/farm/shop/UIWindowShop2.h"
#include "game/farm/shop/UnlockManager.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/controls/UINotify.h"
#include "game/interface/display/UIHelper.h"

namespace game {

COMPONENT(UIShopItemCard)

void UIShopItemCard::Initialize() {
    UIBase::Initialize();
    ButtonBuy->OnClick.Add(this, &UIShopItemCard::Buy);
    ButtonBuy->OnDown.Add(this, [this] { OnDown.Raise(this); });
    ButtonBuy->OnUp.Add(this, [this] { OnUp.Raise(this); });
    // Leaving the button counts as letting go. Otherwise a finger that slides off would leave the
    // other cards locked by the window.
    ButtonBuy->OnExit.Add(this, [this] { OnUp.Raise(this); });
    ButtonBuy->OnLockedClick.Add(this, [] {
        if (!UIManager::IsMultitouch())
            UIHelper::ShowNotEnoughResourcesUI();
    });
    // Both handlers read `_window` when clicked, not now, because it is still unset until
    // `SetContent`.
    _requiredRating->OnClick.Add(this, [this] { _window->ShowTooltip(*_requiredRating, "required_city_rating"); });
    _ratingReward->OnClick.Add(this, [this] { _window->ShowTooltip(*_ratingReward, "city_rating"); });
}

void UIShopItemCard::Enabled() {
    // The window may have cleared this flag on a reused card while another one was pressed.
    ButtonBuy->SetClickFlag(true);
    EventAggregator::instance->OnInventoryItemsChanged.Add(WhileActive(), [this] { RefreshContent(); });
}

void UIShopItemCard::SetContent(const cfg::ShopItem& item, UIWindowShop2& window) {
    _content = &item;
    _window = &window;
    // `RefreshContent` never clears these two, so without this a reused card would keep the green
    // price or the badge of its last entry.
    _isRecommended = _isNew = false;
    GetNode()->SetName(item.PreviewSceneObject.Id);
    RefreshContent();
}

void UIShopItemCard::RefreshContent() {
    // The inventory event can arrive while the card has no entry yet.
    if (!_content)
        return;
    const ShopOffer offer(*_content);
    _name->SetTerm(_content->SceneObject->Name);
    _picture->SetPicture(_content->Icon.empty() ? GetIconPath(*offer.Building) : GetShopIconPath(*_content));
    ShowPrice();
    ShowLimit(offer);
    ShowRating(offer);
    ShowBadges(offer);
}

// Looks at the cap alone: a card whose price or rating is still out of reach counts too.
bool UIShopItemCard::IsFirstToBuy() const {
    return ShopOffer(*_content).IsBelowCap();
}

void UIShopItemCard::Recommend() {
    _isRecommended = true;
    ShowPrice();
}

void UIShopItemCard::ShowPrice() {
    const cfg::ItemPile* price = ShopManager::GetCurrentPrice(*_content);
    const bool isPayable = ShopManager::IsEnoughMoney(*_content);
    // A recommended card that the player can't pay for stays blue. As `ShowPrice` runs on each
    // refresh, it turns green once the money is there.
    const char* button = _isRecommended && isPayable ? "button-green" : "button-blue";
    _priceBackground->SetLook(button);
    _priceText->SetStyle(isPayable ? button : "price-too-high");
    _priceText->SetText(GroupDigits(price ? price->Count : 0));
    _priceIcon->SetPicture(price ? GetIconPath(*price->Item) : "");
}

void UIShopItemCard::ShowLimit(const ShopOffer& offer) {
    // A card is in one of three states: below the cap, at a cap that a later level raises, or at
    // the final limit. With 2 of 2 built and a higher level to come it is dimmed and names that
    // level. With 0 of 0 it is also grey and padlocked.
    const bool waitsForLevel = !offer.IsBelowCap() && !offer.IsLimitReached();
    const bool isUnknown = waitsForLevel && offer.Built == 0;
    _paper->SetLook(isUnknown ? "card-locked" : "card");
    _padlock->SetActive(isUnknown);
    CanvasGroup& dimmed = *_dimmed->GetOrAdd<CanvasGroup>();
    dimmed.Opacity = waitsForLevel ? 0.5f : 1;
    dimmed.Greyscale = isUnknown ? 1 : 0;

    SetShown(_priceBackground, offer.IsBelowCap());
    _limitReached->SetActive(offer.IsLimitReached());
    _levelNeeded->SetActive(waitsForLevel);
    // Waiting for a level implies that `Levels` is set, so the text is empty only while its node
    // is hidden.
    _levelNeededText->SetParameters({offer.Levels ? std::to_string(offer.Levels->Next.Level) : ""});

    const cfg::UiSettings& colors = DB::UiSettings();
    _limit->SetActive(!waitsForLevel);
    _limitText->SetText(fmt::format("<color={}>{}/{}</color>",
                                    offer.IsBelowCap() ? colors.DefaultTextColor : colors.RedTextColor, offer.Built,
                                    offer.Cap));
}

void UIShopItemCard::ShowRating(const ShopOffer& offer) {
    // The two ratings never show together: one needs an unmet requirement, the other a met one.
    SetShown(_requiredRating, offer.IsBelowCap() && !offer.IsRequirementMet);
    _requiredRating->SetRatingNeed(offer.RatingRequired, DB::UiSettings().RedTextColor);
    SetShown(_ratingReward, offer.IsAvailable() && offer.RatingReward > 0);
    _ratingReward->SetRatingReward(offer.RatingReward, DB::UiSettings().ShopGreenTextColor, "+");
}

/// What is new is so only this once, but for as long as the page is shown.
void UIShopItemCard::ShowBadges(const ShopOffer& offer) {
    UnlockManager& unlocks = *UnlockManager::instance;
    const std::string& id = _content->SceneObject.Id;
    const bool isCappedByItem = static_cast<bool>(offer.Building->AdditionalCapResource);
    // An object with an additional cap resource is tracked by the player's own level, others by
    // the level entry that applies now. 0 means there is no such level.
    const int level = isCappedByItem ? LevelManager::instance->CurrentLevel()
                      : offer.Levels ? offer.Levels->Current.Level
                                     : 0;
    // This must be asked before the item is recorded as shown below. `_isNew` keeps the answer, so
    // a later refresh of the same page doesn't take the badge away.
    _isNew |= offer.IsAvailable() && unlocks.IsNew(id, level);
    if (_isNew)
        _newNotify->Show(NotifyType::ShopNew);
    else
        _newNotify->Hide();
    if (isCappedByItem || (offer.IsAvailable() && level != 0)) {
        unlocks.AddShownNewItem(id, level);
        unlocks.AddShownByRequirement(id);
    }

    if (PseudoQuestManager::instance->NeedShowNotify(_content->PreviewSceneObject.Id))
        _questNotify->Show(NotifyType::ShopQuest);
    else
        _questNotify->Hide();
}

void UIShopItemCard::BounceLimit() {
    // Ends a bounce that is still running, so that quick repeated clicks don't pile up on the same
    // node.
    _bounce.Finish();
    // `ShowLimit` hides the count while a level is awaited, and then the level text bounces
    // instead.
    Node* reason = _limit->IsActive() ? _limit.Get() : _levelNeededText->GetNode();
    _bounce = PunchScale(this, reason, Vec3(0.25f), 2 * DB::UiSettings().ButtonScaleTime, 5, 2);
}

void UIShopItemCard::Buy() {
    if (UIManager::IsMultitouch())
        return;
    const cfg::ItemPile* price = ShopManager::GetCurrentPrice(*_content);
    // A lack of this currency ends in a bubble before the purchase is tried, so it never reaches
    // `OfferMissingMoney`.
    if (price && price->Item.Id == InventoryManager::LeaderboardCurrency().Id && !ShopManager::IsEnoughMoney(*_content))
        return UIHelper::ShowBubbleInfoUi(Input::PointerPosition(), "Not_enough_leaderboard_currency");
    const ActivateResult result = ShopManager::BuyBuilding(*_content);
    if (result == ActivateResult::Started)
        _window->CloseFromCard();
    else
        ShowRefusal(result);
    // Reached after a refusal as well as after a start, so price and count match the state that
    // the attempt left.
    RefreshContent();
}

void UIShopItemCard::ShowRefusal(ActivateResult refusal) {
    switch (refusal) {
        case ActivateResult::Started: return;
        case ActivateResult::RequirementNotMet: return ShopManager::ShowRatingHint();
        case ActivateResult::LimitReached: return BounceLimit();
        case ActivateResult::NeedsCommunalPlaces: return ShopManager::ShowCommunalHint();
        case ActivateResult::TooExpensive: return OfferMissingMoney();
    }
}

void UIShopItemCard::OfferMissingMoney() {
    // The whole price is passed on, not the difference to what the player owns. Without a price
    // nothing is offered.
    if (const cfg::ItemPile* price = ShopManager::GetCurrentPrice(*_content))
        OfferMissing(std::vector{*price}, {.From = PrevWindow::Shop, .WithBubble = false});
}

}  // namespace game
