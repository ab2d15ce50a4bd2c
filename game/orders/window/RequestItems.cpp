#include "game/orders/window/RequestItems.h"

#include <algorithm>

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Panel.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/InventoryManager.h"
#include "game/interface/controls/Sprites.h"

namespace game {

COMPONENT(UIRequestItemSticker)
COMPONENT(UIRequestItemBig)

std::vector<ItemPileState> InOrderOfShowing(std::vector<ItemPileState> rewards) {
    std::ranges::stable_sort(rewards, {}, [](const ItemPileState& pile) {
        return std::pair(pile.Item() != &InventoryManager::SoftCurrency(),
                         pile.Item() != &InventoryManager::Experience());
    });
    return rewards;
}

void UIRequestItemSticker::SetContent(const ItemPileState& reward) {
    const cfg::Item* item = reward.Item();
    SetShown(_icon, item != nullptr);
    if (item)
        _icon->SetPicture(GetIconPath(*item));
    _count->SetText(reward.Count < 1000 ? std::to_string(reward.Count) : fmt::format("{}k", reward.Count / 1000));
}

void UIRequestItemSticker::SetEnough(bool isEnough) {
    const cfg::UiSettings& settings = DB::UiSettings();
    _count->Ink = ParseAs<Color>(isEnough ? settings.GreenTextColor : settings.DefaultTextColor);
}

void UIRequestItemBig::SetContent(const ItemPileState& goods) {
    GetNode()->SetName(goods.ItemName);
    UIResourceItem::SetContent(goods);
}

void UIRequestItemBig::Enabled() {
    UIResourceItem::Enabled();
    _following = EventAggregator::instance->OnInventoryItemsChanged.Add(this, &UIRequestItemBig::RefreshCount);
}

void UIRequestItemBig::Disabled() {
    UIResourceItem::Disabled();
    _following.Remove();
}

void UIRequestItemBig::RefreshCount() {
    constexpr float ShortScale = 0.78f;
    const cfg::UiSettings& settings = DB::UiSettings();
    const int held = InventoryManager::instance->Count(ItemId());
    const bool isShort = held < Item().Count;
    _iconScale->SetLocalScale(Vec3(isShort ? ShortScale : 1));
    _back->SetLook(isShort ? "cell" : "cell-enough");
    _checkMark->SetActive(!isShort);
    SetText(fmt::format("<color={}>{}</color>/<size={}>{}", isShort ? settings.RedTextColor : settings.DefaultTextColor,
                        GroupDigits(held), _denominatorSize, GroupDigits(Item().Count)));
}

}  // namespace game
