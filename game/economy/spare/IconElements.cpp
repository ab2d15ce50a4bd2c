#include "game/economy/spare/IconElements.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/documents/Items.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/InventoryManager.h"

namespace game {

COMPONENT(UIIconObject)
COMPONENT(UIIconTextObject)
COMPONENT(UIItemIconText)
COMPONENT(UIItem)
COMPONENT(UIItemIcon)
COMPONENT(UIResourceIconPile)
COMPONENT(UITaxOrbRewardItem)

void UIIconTextObject::SetPile(const cfg::ItemPile& pile) {
    SetIcon(GetIconPath(*pile.Item));
    SetText(GroupDigits(pile.Count));
}

void UIItemIconText::SetContent(const cfg::Item& item) {
    _trackedItem = &item;
    SetIcon(GetIconPath(item));
    UpdateCount();
}

void UIItemIconText::UpdateCount() {
    if (_trackedItem)
        SetText(GroupDigits(InventoryManager::instance->Count(*_trackedItem)));
}

UIItem* UIItem::CreateInstance(Node* parent) {
    return Instantiate<UIItem>(UIItemPath, parent);
}

UIItemIcon* UIItemIcon::CreateInstance(Node* parent) {
    return Instantiate<UIItemIcon>(UIItemPath, parent);
}

}  // namespace game
