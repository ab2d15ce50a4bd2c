/*
 * Draws a thing's icon and count in a cell and turns presses into events for its tooltip.
 * SetContent stores the item, prefix and resource type before it runs the two virtual refreshes,
 * because they read those fields.
 */
#include "game/economy/items/UIResourceItem.h"

#include "engine/input/Input.h"
#include "engine/input/Pick.h"
#include "engine/scene/ComponentClass.h"
#include "game/configuration/documents/Items.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/CityLevelManager.h"
#include "game/economy/InventoryManager.h"

namespace game {

COMPONENT(UIResourceItem)
COMPONENT(UIBuyResourceItem)

void UIResourceItem::SetContent(GameDataItemWrapper pile, std::string_view countPrefix, ResourceType resourceType,
                                float scale) {
    _item = std::move(pile);
    // Replaces any scale that came with the pile, even when the caller leaves the parameter at 1.
    _item.Scale = scale;
    _countPrefix = countPrefix;
    _resourceType = resourceType;
    RefreshCount();
    RefreshIcon();
}

void UIResourceItem::SetText(std::string_view text) {
    if (_countCaption)
        _countCaption->SetText(text);
}

void UIResourceItem::RefreshCount() {
    SetText(_countPrefix + GroupDigits(_item.Count));
}

void UIResourceItem::RefreshIcon() {
    // The rating's icon depends on its amount, so a changed count needs RefreshIcon as well as
    // RefreshCount.
    const bool isRating = _item.Id == InventoryManager::CityRating().Id;
    _itemIcon->GetNode()->SetLocalScale(Vec3(_item.Scale));
    _itemIcon->SetContent(isRating ? CityLevelManager::instance->GetIconPathByAmount(_item.Count) : _item.IconPath, 1,
                          _item.HasGlitter);
}

void UIResourceItem::OnPointerDown(const PointerEvent& event) {
    UIButton::OnPointerDown(event);
    if (MayClick(*GetNode()))
        OnDragStart.Raise(this);
}

void UIResourceItem::Update(float /*deltaTime*/) {
    if (Input::WentUp())
        OnDragEnd.Raise();
}

void UIBuyResourceItem::RefreshIcon() {
    // The magnifier follows _resourceType, which SetContent has stored by now.
    UIResourceItem::RefreshIcon();
    _lupa->SetActive(CanBeFound(_resourceType));
}

}  // namespace game
