/*
 * Draws one card from a slot's content, of which it keeps a copy that the window reads back
 * through `Slot` when it selects a card. A click only raises `OnItemClick`; the listener decides
 * on the selection and answers with `SetSelected`.
 */
#include "game/orders/UIRequestListItem.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "game/core/NotYet.h"
#include "game/core/SoundEngine.h"
#include "game/core/time/TimeUtils.h"
#include "game/interface/ShowCopies.h"
#include "game/interface/controls/Sprites.h"

namespace game {

COMPONENT(UIRequestListItem)

namespace {

// Each item counts up to what is asked, so plenty of one does not hide the lack of another: 5 held
// of 2 and 1 held of 4 give (2 + 1) / (2 + 4) = 0.5.
float ShareAtHand(const OrderContent& order) {
    int held = 0, requested = 0;
    for (const ItemAmount& goods : order.RequestItems) {
        held += std::min(goods.Held, goods.Count);
        requested += goods.Count;
    }
    return requested > 0 ? static_cast<float>(held) / static_cast<float>(requested) : 0;
}

}  // namespace

void UIRequestListItem::Initialize() {
    UIComponentBase::Initialize();
    _speedupButton->OnClick.Add(this, [] { NotYet("orders: end the wait for the next order"); });
}

void UIRequestListItem::PointerClicked() {
    SoundEngine::PlaySound("request_select");
    OnItemClick.Raise(this);
}

void UIRequestListItem::SetContent(const OrderSlotContent& slot) {
    _slot = slot;
    _orderGroup->SetActive(slot.Request.has_value());
    // With neither an order nor time left, both groups are hidden.
    _emptyGroup->SetActive(!slot.Request && slot.SecondsUntilNext > 0);
    if (slot.Request)
        return ShowOrder(*slot.Request);
    _timerText->SetText(TimeUtils::GetTimeCaption(slot.SecondsUntilNext, 1));
    _speedupButton->SetPrice(slot.SpeedupPrice);
}

void UIRequestListItem::ShowOrder(const OrderContent& order) {
    const bool canDeliver = order.IsEnough();
    const auto stickers = ShowCopies(*_stickerPrefab, *_stickersParent, order.RewardItems.size());
    for (size_t i = 0; i < stickers.size(); ++i)
        stickers[i]->SetContent(order.RewardItems[i], canDeliver);
    _completionMark->SetActive(canDeliver);
    // The bar and the completion mark take turns, so a full bar is not seen.
    SetShown(_progressBar, !canDeliver);
    _progressBar->SetProgress(ShareAtHand(order));
}

void UIRequestListItem::SetSelected(bool value) {
    constexpr float Seconds = 0.5f;
    _selectedMark->SetActive(value);
    // A scaling still under way is stopped first, or two tweens would pull at the same node when
    // the selection changes quickly.
    StopTweens(_scaleNode);
    TweenScale(this, _scaleNode, value ? _selectedScale : 1, Seconds);
    if (value)
        GetNode()->SetAsLastSibling();
}

void UIRequestListItem::SetAngle(int index) {
    constexpr float Degrees[] = {5, 0, -5, 0, 0, 0, 2, 0, -2};
    // In rows of three, the corners are 0, 2, 6 and 8. From 9 on, cards hang straight instead of
    // reading past the table.
    _turnNode->SetLocalEuler({0, 0, index < std::ssize(Degrees) ? Degrees[index] : 0});
}

}  // namespace game
