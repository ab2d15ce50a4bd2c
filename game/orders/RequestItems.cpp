/*
 * Fills the three item displays from an `ItemAmount`. Each call sets colours, scale and marks for
 * both outcomes, so a display that is filled again keeps nothing of its former content.
 */
#include "game/orders/RequestItems.h"

#include "engine/scene/ComponentClass.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/core/texts/GroupDigits.h"

namespace game {

COMPONENT(UIRequestItemSticker)
COMPONENT(UIRequestItemBig)
COMPONENT(UIRequestRewardItem)

void UIRequestItemSticker::SetContent(const ItemAmount& reward, bool canDeliver) {
    const cfg::UiSettings& settings = DB::UiSettings();
    _icon->SetPicture(GetIconPath(*reward.Item));
    _count->Ink = ParseAs<Color>(canDeliver ? settings.GreenTextColor : settings.DefaultTextColor);
    // Thousands are cut off, not rounded: 999 stays "999", while 1000 and 1999 both become "1k".
    _count->SetText(reward.Count < 1000 ? std::to_string(reward.Count) : fmt::format("{}k", reward.Count / 1000));
}

void UIRequestItemBig::SetContent(const ItemAmount& goods) {
    constexpr float ShortScale = 0.78f;
    const cfg::UiSettings& settings = DB::UiSettings();
    const bool isShort = goods.IsShort();
    // The icon is given a count of 1 because the real numbers stand in `_count`.
    Icon->SetContent(goods.Item, 1);
    Icon->GetNode()->SetLocalScale(Vec3(isShort ? ShortScale : 1));
    _back->SetLook(isShort ? "cell" : "cell-enough");
    _checkMark->SetActive(!isShort);
    _count->SetColor(ParseAs<Color>(isShort ? settings.RedTextColor : settings.GreenTextColor));
    _count->SetText(true, std::to_string(goods.Held), std::to_string(goods.Count), "/");
}

void UIRequestRewardItem::SetContent(const ItemAmount& reward) {
    _icon->SetContent(reward.Item, 1);
    // Unlike the sticker, this shows the full number.
    Count->SetText(GroupDigits(reward.Count));
}

}  // namespace game
