#include "game/economy/storage/UIInventoryItemSlot.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/storage/UIWindowInventory.h"
#include "game/economy/storage/UIWindowSaleFromInventory.h"
#include "game/interface/Fades.h"
#include "game/interface/controls/UIMultiIcon.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

COMPONENT(UIInventoryItemSlot)

void UIInventoryItemSlot::Initialize() {
    ScrollListItem::Initialize();
    _itemButton->OnClick.Add(this, [this] { GetNode()->GetAbove<UIWindowInventory>()->SaleWindow->Show(this); });
}

void UIInventoryItemSlot::SetContent(IScrollListItemData* data) {
    ScrollListItem::SetContent(data);
    const auto* entry = dynamic_cast<InventoryItemData*>(data);
    const bool wasEmpty = !std::exchange(_data, entry ? entry->Item : nullptr);
    _itemButton->Show(_data);
    if (!_data)
        return;
    _itemIcon->SetContent(_data, 1);
    _countCaption->SetText(GroupDigits(InventoryManager::instance->Count(*_data)));
    if (!wasEmpty)
        return;
    const auto fadeIn = [this](Node* node, float seconds) {
        SetOpacity(node, 0);
        Fade(this, node, 1, seconds);
    };
    fadeIn(_itemIcon->GetNode(), DB::UiSettings().InventoryItemIconAppearanceTime);
    fadeIn(_countCaption->GetNode(), DB::UiSettings().InventoryItemCountTextAppearanceTime);
}

Node* UIInventoryItemSlot::TutorialHandPosition() const {
    return _itemButton->TutorialHandParent();
}

}  // namespace game
