#include "game/settings/portraits/UIPortraitGroup.h"

#include "engine/scene/ComponentClass.h"
#include "game/configuration/documents/Quests.h"
#include "game/interface/ShowCopies.h"
#include "game/settings/portraits/ProfilePortraitsManager.h"

namespace game {

COMPONENT(UIPortraitListItem)
COMPONENT(UIPortraitGroup)

void UIPortraitListItem::SetContent(const cfg::Portrait& portrait, Callback<const cfg::Portrait&> onTapped) {
    _data = &portrait;
    _onTapped = std::move(onTapped);
    GetNode()->SetName(portrait.Id);
    Portrait->SetContent(portrait);
    _selectedSign->SetActive(ProfilePortraitsManager::instance->ActivePortraitId() == portrait.Id);
    _newSign->SetActive(ProfilePortraitsManager::instance->CheckIfPortraitNewUnlocked(portrait.Id));
}

void UIPortraitListItem::PointerClicked() {
    UIButton::PointerClicked();
    _newSign->SetActive(false);
    ProfilePortraitsManager::instance->RemovePortraitFromNewUnlockedList(_data->Id);
    _onTapped(*_data);
}

void UIPortraitGroup::SetContent(const std::vector<const cfg::Portrait*>& portraits,
                                 const Callback<const cfg::Portrait&>& onTapped) {
    Show(!portraits.empty());
    const auto items = ShowCopies(*_itemPrefab, *_itemPrefab->GetNode()->Parent(), portraits.size());
    for (size_t i = 0; i < items.size(); ++i)
        items[i]->SetContent(*portraits[i], onTapped);
}

}  // namespace game
