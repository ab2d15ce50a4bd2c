#include "game/economy/spending/UICostItem.h"

#include "engine/scene/ComponentClass.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/InventoryManager.h"
#include "game/interface/controls/Sprites.h"
#include "game/player/ItemPileState.h"

namespace game {
namespace {

constexpr std::string_view CommunalId = "communal";
constexpr size_t DigitsInOneLine = 7;

}  // namespace

COMPONENT(UICostItem)

GameDataItemWrapper UICostItem::Communal(int count) {
    return {.Id = std::string(CommunalId),
            .NameLocale = "currency_communal_title",
            .DescriptionLocale = "currency_communal_desc",
            .IconPath = "Sprites/Items/house_limit_icon.png",
            .Count = count};
}

void UICostItem::Initialize() {
    UIResourceItem::Initialize();
    for (UIButton* button : {_resourceButton.Get(), _findButton.Get()})
        button->OnClick.Add(this, [this] { OnResourceBuyClick.Raise(this); });
}

bool UICostItem::IsCommunal() const {
    return ItemId() == CommunalId;
}

bool UICostItem::IsCurrency() const {
    return game::IsCurrency(ItemPileState{ItemId()}.Item());
}

int UICostItem::GetCurrentCount() const {
    return IsCommunal() ? CountHouses() : InventoryManager::instance->Count(ItemId());
}

void UICostItem::RefreshCount() {
    const int shortfall = Item().Count - GetCurrentCount();
    const bool isShort = shortfall > 0;
    const std::string have = GroupDigits(GetCurrentCount()), need = GroupDigits(Item().Count);
    const size_t digits = std::to_string(GetCurrentCount()).size() + std::to_string(Item().Count).size();
    const bool wraps = WrapDelimiter && digits > DigitsInOneLine;
    _coloredCount->SetText(isShort, have, need, wraps ? "/\n" : "/");

    _checkIcon->SetActive(!isShort);
    SetShown(_resourceButton, isShort && !IgnoreBuyButton && !IsCommunal() && !IsCurrency());
    SetShown(_findButton, isShort && !IgnoreFindButton && IsCommunal());
    _resourceButton->SetText(GroupDigits(shortfall * Item().PurchaseCost));
    ShowSprite(_back, isShort ? _noResourceBack : _enoughResourceBack);
}

}  // namespace game
