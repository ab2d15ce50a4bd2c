#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/LinkTo.h"
#include "game/core/utils/ComponentObjectPool.h"
#include "game/interface/overlays/UIWindowBase.h"
#include "game/orders/window/UIRequestListItem.h"

namespace engine {
class Animator;
}

namespace game {

class OrderDetails;
class UIButton;
class UIItemTooltip;
class UIProgressBar;
class UIResourceItem;
class UITooltipReward;
struct ItemPileState;

/// The order board: a card for each of the neighbours' orders, the selected one in full, and the way to the next gift.
/// It closes after each delivery, so that the player sees the parcel fly.
class UIWindowRequestList : public UIWindowBase {
public:
    /// The cards, in the order in which their places opened.
    std::vector<Ref<UIRequestListItem>> Stickers;
    Ref<UIRequestListItem> CurrentlySelected;
    int RowLength = 3;

    WindowLoadType LoadType() const override { return WindowLoadType::WarmUp; }
    PrevWindow AsSource() const override { return PrevWindow::OrderBoard; }
    void Close() override;

    /// Shows all cards anew; without `force`, those that show the right order only have their marks refreshed.
    void UpdateStickersContent(bool force);
    /// Selects the first order that can be delivered, of the pattern `id` if one is named; else the first of all.
    void SelectRequest(std::string_view id = "");
    /// Looks for an order that scores in a contest, at once or as soon as the window has opened.
    void ShowContestOrder();

    // Where a lesson's hand can point
    UIButton* AcceptButton() const { return _acceptButton; }

    // Nothing calls these at present.

    /// Shows where these goods are made. The goods' tooltip asks by itself.
    static void FindProduction(const ItemPileState& goods);
    UIRequestListItem* FirstItem() const { return Stickers.empty() ? nullptr : Stickers.front().Get(); }
    Node* RequestList() const { return _cardHolder; }

private:
    void Initialize() override;
    void Opened() override;
    void Closed() override { RestoreZoom(); }
    void PerSecondUpdate(float deltaTime) override;
    void RestoreZoom() const;

    void UpdateListCount();
    void AddCard(RequestSlot& slot, int index);
    void RemoveCard(UIRequestListItem& card);
    UIRequestListItem* CardOf(const RequestSlot* slot) const;
    /// Does what `UpdateStickersContent` does, but the orders don't count as shown.
    void RefreshCards(bool force);
    void HandleNewRequest(RequestSlot* slot);

    void Select(UIRequestListItem* card);
    void SelectContestOrder();
    const RequestState* SelectedRequest() const { return CurrentlySelected ? CurrentlySelected->Request() : nullptr; }
    void OpenDetails();
    void ShowItemHint(UIResourceItem* view);

    void HandleAcceptClick();
    void Deliver(RequestSlot& slot);
    void OfferGoods(RequestSlot& slot);
    void WatchVideo(RequestSlot& slot);
    void HandleRemoveClicked();
    void AskBeforeRemoving(RequestSlot& slot);
    void Remove(RequestSlot& slot);

    /// Shows how far the run has come. If the bar is `animated`, the window closes when it has arrived.
    void UpdateProgress(bool animated);
    void ActivateTooltip();

    Ref<Node> _cardHolder;
    Ref<UIRequestListItem> _cardPrefab;
    Vec2 _spacing{0};

    Ref<OrderDetails> _details;
    Ref<Node> _noneSelected;
    Ref<UIButton> _acceptButton, _removeButton;
    LinkTo<Texture> _deliverIcon, _watchIcon;
    Ref<Node> _leaderboardFlightStart;
    Ref<UIItemTooltip> _itemTooltip;

    Ref<UIProgressBar> _progressBar;
    Ref<UIButton> _tooltipButton;
    Ref<Animator> _rewardAnimator;
    Ref<Node> _shine, _clickBlocker;
    Ref<UITooltipReward> _rewardTooltip;

    ComponentObjectPool<UIRequestListItem> _cards{
        [this] { return _cardPrefab->GetNode()->Clone(_cardHolder)->Get<UIRequestListItem>(); }};
    /// The window is closing, or about to: no order is delivered or removed any more.
    bool _closed = false;
    bool _opensOnContest = false;
    float _zoomFactor = 1;

    BOOST_DESCRIBE_CLASS(UIWindowRequestList, (UIWindowBase), (RowLength), (),
                         (_cardHolder, _cardPrefab, _spacing, _details, _noneSelected, _acceptButton, _removeButton,
                          _deliverIcon, _watchIcon, _leaderboardFlightStart, _itemTooltip, _progressBar, _tooltipButton,
                          _rewardAnimator, _shine, _clickBlocker, _rewardTooltip))
};

}  // namespace game
