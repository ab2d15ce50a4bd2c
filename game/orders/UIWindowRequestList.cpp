/*
 * Lays out a card for each slot, selects one and shows its order in full. `SetContent` places the
 * cards, hooks their clicks and then makes a first choice. That choice and the player's clicks
 * both end in `Select`, which keeps a single card marked and the details in step with it.
 */
#include "game/orders/UIWindowRequestList.h"

#include "engine/scene/ComponentClass.h"
#include "game/core/NotYet.h"
#include "game/interface/ShowCopies.h"
#include "game/interface/controls/bars/UIProgressBar.h"
#include "game/orders/UIRequestListItem.h"

namespace game {

COMPONENT(UIWindowRequestList)

void UIWindowRequestList::Initialize() {
    UIWindowBase::Initialize();
    // `Place` divides by this number, so zero must not get through.
    RowLength = std::max(RowLength, 1);
    _acceptButton->OnClick.Add(this, [] { NotYet("orders: deliver an order"); });
    _removeButton->OnClick.Add(this, [] { NotYet("orders: decline an order"); });
    _tooltipButton->OnClick.Add(this, [] { NotYet("orders: show or give the gift for delivered orders"); });
}

void UIWindowRequestList::SetContent(const OrderBoardContent& board) {
    Stickers.clear();
    for (UIRequestListItem* card : ShowCopies(*_cardPrefab, *_cardHolder, board.Slots)) {
        // The list's size serves as the number of the card, so it is read before the card is
        // added.
        Place(*card, static_cast<int>(Stickers.size()));
        Stickers.emplace_back(card);
    }
    _progressBar->SetProgress(static_cast<float>(board.ProgressScore), static_cast<float>(board.ProgressTarget));
    // New content always leads to a new choice; what the player had selected is not kept.
    SelectRequest();
}

/// Not left to a grid, since the selected card changes its turn to lie above the others.
void UIWindowRequestList::Place(UIRequestListItem& card, int index) {
    RectFrame& frame = RectFrame::Of(&card);
    // With three in a row, card 4 goes to column 1, row 1. The row is negated because the rows run
    // downwards.
    frame.SetAnchoredPosition(Vec2(index % RowLength, -(index / RowLength)) * (frame.Size() + _spacing));
    card.GetNode()->SetName(fmt::format("Order {}", index + 1));
    card.SetAngle(index);
    // A card that is placed again would otherwise call `Select` twice for one click.
    card.OnItemClick.RemoveAll(this);
    card.OnItemClick.Add(this, &UIWindowRequestList::Select);
}

void UIWindowRequestList::SelectRequest() {
    UIRequestListItem* best = nullptr;
    for (UIRequestListItem* card : Stickers) {
        const std::optional<OrderContent>& order = card->Slot().Request;
        if (order && order->IsEnough())
            return Select(card);
        if (order && !best)
            best = card;
    }
    // Null if no slot holds an order, which clears the selection.
    Select(best);
}

void UIWindowRequestList::Select(UIRequestListItem* card) {
    // The old card is unmarked first, so selecting the same card again leaves it marked.
    if (CurrentlySelected)
        CurrentlySelected->SetSelected(false);
    CurrentlySelected = card;
    if (card)
        card->SetSelected(true);

    // A card that waits for its next order can be selected too, but has no details to show.
    const bool hasOrder = card && card->Slot().Request;
    _details->SetActive(hasOrder);
    if (hasOrder)
        OpenDetails(*card->Slot().Request);
}

void UIWindowRequestList::OpenDetails(const OrderContent& order) {
    _portrait->SetPicture(order.Requester.Portrait);
    _requesterName->SetTerm(order.Requester.NameTerm);
    _bark->SetTerm(order.Requester.BarkTerm);
    ShowCopies(*_itemPrefab, *_itemHolder, order.RequestItems);
    ShowCopies(*_rewardPrefab, *_rewardHolder, order.RewardItems);
    _removeButton->SetEnabled(order.CanDecline);
}

}  // namespace game
