#pragma once

#include <vector>

#include "game/economy/items/UIResourceItem.h"
#include "game/player/ItemPileState.h"

namespace engine {
class Panel;
}

// The ways in which the order board shows an item with a number.

namespace game {

/// Sorts rewards for showing: coins first, then experience, then whatever else.
std::vector<ItemPileState> InOrderOfShowing(std::vector<ItemPileState> rewards);

/// A reward on an order's card.
class UIRequestItemSticker : public UIBase {
public:
    void SetContent(const ItemPileState& reward);
    /// The number is green while the order can be delivered.
    void SetEnough(bool isEnough);

private:
    Ref<Image> _icon;
    Ref<Text> _count;

    BOOST_DESCRIBE_CLASS(UIRequestItemSticker, (UIBase), (), (), (_icon, _count))
};

/// A good that the selected order asks for, with how many are held and needed. The numbers follow the storage.
class UIRequestItemBig : public UIResourceItem {
public:
    void SetContent(const ItemPileState& goods);
    void RefreshCount() override;

private:
    void Enabled() override;
    void Disabled() override;

    Ref<Panel> _back;
    Ref<Node> _iconScale, _checkMark;
    int _denominatorSize = 38;
    Subscription _following;

    BOOST_DESCRIBE_CLASS(UIRequestItemBig, (UIResourceItem), (), (), (_back, _iconScale, _checkMark, _denominatorSize))
};

}  // namespace game
