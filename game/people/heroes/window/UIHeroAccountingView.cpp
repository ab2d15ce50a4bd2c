/*
 * Builds and sorts one entry for each configured hero, hands them to the scroll list, and turns a
 * press on the popup's find button into a look at that hero on the farm.
 */
#include "game/people/heroes/window/UIHeroAccountingView.h"

#include <algorithm>

#include "engine/scene/ComponentClass.h"
#include "game/camera/FarmCamera.h"
#include "game/configuration/DB.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Heroes.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/window/UIWindowWorkers.h"

namespace game {

COMPONENT(UIHeroAccountingView)

void UIHeroAccountingView::Initialize() {
    UIWorkerWindowView::Initialize();
    _descPopup->OnFindClick.Add(this, &UIHeroAccountingView::HandleFindClick);
}

void UIHeroAccountingView::UpdateItems() {
    _entries.clear();
    for (const cfg::Hero& hero : DB::instance->GameData.List<cfg::Hero>())
        _entries.push_back(Make<HeroAccountingScrollData>(hero, *this));
    std::ranges::stable_sort(_entries, {}, [](const Own<HeroAccountingScrollData>& entry) {
        // False sorts before true, so residents lead and `Order` decides within each group. A
        // resident with order 7 gives (false, 7) and precedes an absent hero with (true, 2). Equal
        // pairs keep their configured order.
        return std::pair(!CharacterManager::instance->HasHero(entry->Data.Id), entry->Data.Order);
    });
    _scrollList->SetContent(_entries);
}

void UIHeroAccountingView::HandleFindClick(const cfg::Hero& hero) {
    Parent->Close();
    if (const FarmCharacter* character = CharacterManager::instance->GetCharacter(ChibiId(hero)))
        FarmCamera::LookAt(character->GetNode()->Position(), false, false);
}

}  // namespace game
