#pragma once

#include "game/interface/controls/lists/ScrollListItem.h"

namespace cfg {
struct Item;
}

namespace engine {
class Text;
}

namespace game {

class UIButton;
class UIMultiIcon;

struct InventoryItemData : IScrollListItemData {
    explicit InventoryItemData(const cfg::Item* item) : Item(item) {}

    const cfg::Item* Item;
};

/// A slot of the storage window: one kind of goods, and how many there are.
class UIInventoryItemSlot : public ScrollListItem {
public:
    void SetContent(IScrollListItemData* data) override;

    /// The goods in the slot. Null while the slot isn't in use.
    const cfg::Item* Data() const { return _data; }
    UIButton* Button() const { return _itemButton; }

    // Nothing calls this at present.

    Node* TutorialHandPosition() const;

private:
    void Initialize() override;

    Ref<UIButton> _itemButton;
    Ref<UIMultiIcon> _itemIcon;
    Ref<Text> _countCaption;
    const cfg::Item* _data = nullptr;

    BOOST_DESCRIBE_CLASS(UIInventoryItemSlot, (ScrollListItem), (), (), (_itemButton, _itemIcon, _countCaption))
};

}  // namespace game
