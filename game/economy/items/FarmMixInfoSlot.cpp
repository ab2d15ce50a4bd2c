/*
 * Shows one ingredient as held against needed. SetContent() stores the pile, and UpdateView()
 * draws it from the current stock, also on enabling and, while running, on each inventory change.
 */
#include "game/economy/items/FarmMixInfoSlot.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/InventoryManager.h"

namespace game {

COMPONENT(FarmMixInfoSlot)

void FarmMixInfoSlot::Created() {
    EventAggregator::instance->OnInventoryItemsChanged.Add(this, [this] {
        // Changes missed while the slot isn't running are made up for by Enabled().
        if (IsRunning())
            UpdateView();
    });
}

void FarmMixInfoSlot::SetContent(const ItemPileState& pile) {
    _data = pile;
    UpdateView();
}

void FarmMixInfoSlot::UpdateView() {
    const cfg::Item* item = _data.Item();
    if (!item)
        return;
    const int held = InventoryManager::instance->Count(*item);
    const bool isShort = held < _data.Count;
    const std::string have = GroupDigits(held), need = GroupDigits(_data.Count);
    _image->SetPicture(GetIconPath(*item));
    // For 2 needed, 4 held gives "4/2", or "2" in the mini version, and 1 held gives a red 1
    // before "/2". The soft currency shows the need alone, even when short.
    if (item == &InventoryManager::SoftCurrency() || (_miniVersion && !isShort))
        _text->SetText(need);
    else if (isShort)
        _text->SetText(fmt::format("<color={}>{}</color>/{}", DB::UiSettings().RedTextColor, have, need));
    else
        _text->SetText(fmt::format("{}/{}", have, need));
}

}  // namespace game
