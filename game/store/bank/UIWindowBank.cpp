#include "game/store/bank/UIWindowBank.h"

#include <algorithm>
#include <climits>

#include "engine/scene/ComponentClass.h"
#include "game/configuration/DB.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Store.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/farm/shop/UnlockManager.h"
#include "game/interface/UIManager.h"
#include "game/interface/Views.h"
#include "game/interface/popups/Notices.h"
#include "game/network/ConnectivityManager.h"
#include "game/network/NetworkEngine.h"
#include "game/store/BillingManager.h"
#include "game/store/SubscriptionManager.h"
#include "game/store/bank/BankCards.h"
#include "game/store/bank/BankLayout.h"
#include "game/store/bank/SubscriptionElement.h"
#include "game/tutorial/LessonNames.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

/// Whether a product has a price, and holds some of the currency.
bool IsWorthShowing(const std::string& storeId, const cfg::Item& currency) {
    const BillingManager& billing = *BillingManager::instance;
    return !billing.GetPriceString(storeId).empty() &&
           std::ranges::count(billing.GetProductDrop(storeId), currency.Id, &ItemPileState::ItemName) > 0;
}

}  // namespace

COMPONENT(UIWindowBank)

bool UIWindowBank::ShowBank(bool isSoftCurrency, bool openManually, bool showReward, bool closeOnPurchase,
                            Callback<> onPurchaseDone, PrevWindow prevWindow) {
    const auto open = [=] {
        const Ref bank = UIManager::instance->ActivatePopup<UIWindowBank>();
        if (!bank)
            return onPurchaseDone();
        bank->OpenFrom = prevWindow;
        bank->OnDone = onPurchaseDone;
        bank->SetContent(isSoftCurrency, openManually, showReward, closeOnPurchase);
        SubscriptionManager::instance->NewDealViewed();
    };
    // The lesson needs only the gift, which needs neither store nor server.
    if (!TutorialManager::instance->IsInactiveOrCompleted(Lessons::BankGift)) {
        open();
        return true;
    }
    if (!BillingManager::instance->IsInitialized()) {
        if (const Ref popup = UIManager::instance->ActivatePopup<UIPopupBankError>())
            popup->SetContent("menu_billing_error", UIPopupBankError::BankErrorType::BillingInitializationError);
        return false;
    }
    ConnectivityManager::instance->CheckConnection(UIManager::instance, NetworkEngine::PingRequest, open,
                                                   [=] { onPurchaseDone(); }, ConnectionCheckType::OpenDisposable,
                                                   {.BlockGame = true, .ShowRetry = true});
    return true;
}

void UIWindowBank::Initialize() {
    UIPopupBase::Initialize();
    OnDeactivationStarted.Add(this, &UIWindowBank::HandleClosing);
}

void UIWindowBank::Opened() {
    _hasGiven = false;
    UIManager::instance->OnPutCountersInFront.Raise(true);
    UnlockManager::instance->AddToUnlocked(SubscriptionElement::FirstShownUnlockKey);
    EventAggregator::instance->OnBillingProcessCompleted.Add(
        WhileOpen(), [this](const std::string& productId, int) { HandlePurchase(productId); });
    // Whoever came for the gift is not asked for money on the way out.
    EventAggregator::instance->OnFreeOptionRedeemed.Add(WhileOpen(), [this] { _hasGiven = true; });
}

void UIWindowBank::HandlePurchase(const std::string& productId) {
    _hasGiven = true;
    // A subscription's first reward is collected here.
    if (_closesOnPurchase && !SubscriptionManager::IsSubscription(productId))
        Close();
}

void UIWindowBank::HandleClosing() {
    EventAggregator::instance->HandleBankDeactivation(_isOpenedManually, _hasGiven, _side, OpenFrom, _isExpanded);
}

void UIWindowBank::Closed() {
    UIManager::instance->OnPutCountersInFront.Raise(false);
    _cards->DestroyChildren();
    std::exchange(OnDone, {})();
}

void UIWindowBank::SetContent(bool isSoftCurrency, bool openManually, bool showReward, bool closeOnPurchase) {
    _side = isSoftCurrency ? BillingType::SoftCurrency : BillingType::HardCurrency;
    _isOpenedManually = openManually;
    _closesOnPurchase = closeOnPurchase;
    _isExpanded = false;
    BillingManager::instance->ShowRewardWindow = showReward;
    _backdrop->SetActive(!openManually);
    Build();
    EventAggregator::instance->HandleWindowPageOpen(this, isSoftCurrency ? "BankCoins" : "BankBucks");
}

BankFreeOptionElement* UIWindowBank::GetFirstFree() const {
    return _firstFree;
}

void UIWindowBank::Build() {
    _cards->DestroyChildren();
    _scroll->StopMovement();
    _scroll->SetNormalizedPosition(Vec2(0));
    _scroll->DragEnabled = _isExpanded;

    BuildSide(_side);
    if (_isExpanded)
        return BuildSide(_side == BillingType::SoftCurrency ? BillingType::HardCurrency : BillingType::SoftCurrency);
    const Ref more = Views::Create<UIButton>("Bank/PageButton", NextSmallSlot());
    more->GetNode()->Find("GiftNotify")->SetActive(HasGiftOnOtherSide());
    more->OnClick.Add(this, [this] {
        _isExpanded = true;
        Build();
    });
}

bool UIWindowBank::HasGiftOnOtherSide() const {
    const bool isForGems = _side != BillingType::HardCurrency;
    return (isForGems && SubscriptionManager::instance->HasRewardToCollect()) ||
           std::ranges::any_of(RewardManager::instance->GetAvailableOptions(false),
                               [&](const auto* gift) { return gift->InHardGroup == isForGems; });
}

void UIWindowBank::BuildSide(BillingType type) {
    const bool isHard = type == BillingType::HardCurrency;
    const cfg::Item& currency = isHard ? InventoryManager::HardCurrency() : InventoryManager::SoftCurrency();
    std::vector products = BillingManager::instance->GetProductsData(type);
    std::erase_if(products, [&](const cfg::Billing* product) {
        return !(_isExpanded || product->IsHot) || !IsWorthShowing(GetStoreId(*product), currency);
    });
    std::vector gifts = RewardManager::instance->GetAvailableOptions(true);
    std::erase_if(gifts, [&](const cfg::FreeBankOptions* gift) { return gift->InHardGroup != isHard; });

    const int taken = (isHard ? AddSubscriptions() * SubscriptionSize : 0) + static_cast<int>(gifts.size());
    const BankLayout layout = BankLayout::Fit(products, _isExpanded ? INT_MAX : HotSmallLimit - taken);
    for (const cfg::Billing* product : layout.Big) {
        Views::Create<BankWindowInAppElement>(product->Pack ? "Bank/Pack" : "Bank/BluePack", _cards)
            ->SetContent(*product, currency);
    }
    _emptySlot = nullptr;
    for (const cfg::FreeBankOptions* gift : gifts) {
        const Ref card = Views::Create<BankFreeOptionElement>("Bank/Gift", NextSmallSlot());
        card->SetContent(*gift);
        RewardManager::instance->OptionSeen(gift->Id);
        if (!_firstFree)
            _firstFree = card;
    }
    for (const cfg::Billing* product : layout.Small)
        Views::Create<BankWindowInAppElement>("Bank/Product", NextSmallSlot())->SetContent(*product, currency);
}

int UIWindowBank::AddSubscriptions() {
    int count = 0;
    for (const cfg::Subscriptions& item : DB::instance->GameData.GetSubscriptions()) {
        // One that is running stays, also when it is no longer sold.
        const SubscriptionState* state = SubscriptionManager::instance->GetItemState(item.Id);
        if (!state || (state->CanBuy() && !IsWorthShowing(GetStoreId(item), InventoryManager::HardCurrency())))
            continue;
        Views::Create<SubscriptionElement>("Bank/Subscription", _cards)->SetContent(item);
        ++count;
    }
    return count;
}

Node* UIWindowBank::NextSmallSlot() {
    if (_emptySlot)
        return std::exchange(_emptySlot, nullptr);
    const Ref column = Views::Create<BankWindowInApp>("Bank/Column", _cards);
    _emptySlot = column->Slots.back();
    return column->Slots.front();
}

}  // namespace game
