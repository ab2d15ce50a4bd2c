#pragma once

#include "game/interface/controls/bars/ProgressBar.h"
#include "game/interface/controls/buttons/UISpeedupButton.h"
#include "game/orders/OrderBoardContent.h"
#include "game/orders/RequestItems.h"

namespace game {

/// The card of one place on the order board: the order's rewards, or the time until the next one.
class UIRequestListItem : public UIComponentBase {
public:
    Event<UIRequestListItem*> OnItemClick;

    const OrderSlotContent& Slot() const { return _slot; }
    void SetContent(const OrderSlotContent& slot);
    void SetSelected(bool value);
    /// The cards in the board's corners hang askew.
    void SetAngle(int index);

protected:
    void Initialize() override;
    void PointerClicked() override;

private:
    void ShowOrder(const OrderContent& order);

    Ref<Node> _turnNode, _scaleNode;
    float _selectedScale = 1.2f;
    Ref<Node> _orderGroup, _selectedMark, _completionMark, _stickersParent;
    Ref<UIRequestItemSticker> _stickerPrefab;
    Ref<ProgressBar> _progressBar;
    Ref<Node> _emptyGroup;
    Ref<Text> _timerText;
    Ref<UISpeedupButton> _speedupButton;

    OrderSlotContent _slot;

    BOOST_DESCRIBE_CLASS(UIRequestListItem, (UIComponentBase), (), (),
                         (_turnNode, _scaleNode, _selectedScale, _orderGroup, _selectedMark, _completionMark,
                          _stickersParent, _stickerPrefab, _progressBar, _emptyGroup, _timerText, _speedupButton))
};

}  // namespace game
