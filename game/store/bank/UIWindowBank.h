#pragma once

#include "engine/core/Callback.h"
#include "game/core/EventPayloads.h"
#include "game/interface/controls/lists/UIScrollRect.h"
#include "game/interface/overlays/UIPopupBase.h"

namespace game {

class BankFreeOptionElement;
class BankWindowInApp;

/// Sells coins and gems, and gives the day's gifts. It opens with one currency's best cards, which fit the window; the
/// last card leads to a list of everything. `UIHelper::ShowBank` opens it.
class UIWindowBank : public UIPopupBase {
public:
    static inline PrevWindow OpenFrom = PrevWindow::MainScreen;
    /// Called once, when the bank has closed.
    Callback<> OnDone;

    /// Opens the bank. The window manager has this function from the store, and `UIHelper::ShowBank` calls it.
    static bool ShowBank(bool isSoftCurrency, bool openManually, bool showReward, bool closeOnPurchase,
                         Callback<> onPurchaseDone, PrevWindow prevWindow);
    void SetContent(bool isSoftCurrency, bool openManually, bool showReward, bool closeOnPurchase);
    /// The first card with a gift. Null without gifts.
    BankFreeOptionElement* GetFirstFree() const;

    bool HavePages() const override { return true; }
    PrevWindow AsSource() const override { return PrevWindow::Bank; }

private:
    void Initialize() override;
    void Opened() override;
    void Closed() override;
    void HandleClosing();
    void HandlePurchase(const std::string& productId);

    void Build();
    bool HasGiftOnOtherSide() const;
    void BuildSide(BillingType type);
    /// Adds the cards of the subscriptions, and returns how many there are.
    int AddSubscriptions();
    Node* NextSmallSlot();

    /// The room for one currency's best cards and the room that a subscription takes, both counted in small cards.
    int HotSmallLimit = 7, SubscriptionSize = 2;
    Ref<UIScrollRect> _scroll;
    Ref<Node> _cards, _backdrop;

    BillingType _side = BillingType::HardCurrency;
    bool _isOpenedManually = false, _closesOnPurchase = false;
    bool _isExpanded = false;
    /// Something was bought, or a gift taken.
    bool _hasGiven = false;
    Ref<Node> _emptySlot;
    Ref<BankFreeOptionElement> _firstFree;

    BOOST_DESCRIBE_CLASS(UIWindowBank, (UIPopupBase), (), (),
                         (HotSmallLimit, SubscriptionSize, _scroll, _cards, _backdrop))
};

}  // namespace game
