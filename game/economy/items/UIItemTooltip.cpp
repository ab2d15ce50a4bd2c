/*
 * Fills a popup with an item's name, description, production time and city rating, and leads to
 * where the item is found. Show() stores the item in `_data`, which ShowRating() and
 * HandleFindClick() read.
 */
#include "game/economy/items/UIItemTooltip.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Quests.h"
#include "game/economy/counters/CityRatingView.h"
#include "game/economy/items/UIResourceItem.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/finding/FindManager.h"

namespace game {

COMPONENT(UIItemTooltip)

void UIItemTooltip::Initialize() {
    UIItemPopup::Initialize();
    _findButton->OnClick.Add(this, &UIItemTooltip::HandleFindClick);
}

void UIItemTooltip::Show(UIResourceItem* view, bool findButton, Callback<const std::string&> customFind) {
    // Replaced on each call, so that a view that gives no callback falls back to FindManager.
    CustomFindCallback = std::move(customFind);
    _data = view->Item();
    _title->SetTerm(_data.NameLocale);
    _description->SetTerm(_data.DescriptionLocale);
    SetShown(_description, !_data.DescriptionLocale.empty());
    _recipeTimeCaption->SetText(_data.TimerCaption);
    _recipeTimeObject->SetActive(!_data.TimerCaption.empty());
    _findButton->Show(findButton);
    ShowRating();
    // Comes last, when the content is in place.
    UIItemPopup::Show(view);
}

void UIItemTooltip::ShowRating() {
    // An id that is no scene object counts as 0, for which the rating hides.
    const cfg::SceneObject* building = DB::instance->GameData.FindSceneObject(_data.Id);
    _rating->ShowGain(building ? RewardManager::GetCityRating(*building) : 0);
}

// A press on the find button must not close the popup before its click is handled.
void UIItemTooltip::ListenMissclicks(float /*deltaTime*/) {
    if (IsPressedBeside(_findButton->GetNode()))
        Hide();
}

void UIItemTooltip::HandleFindClick() {
    if (CustomFindCallback)
        CustomFindCallback(std::string(_data.Id));
    else
        FindManager::instance->FindTarget(cfg::FindTarget::Product, _data.Id);
}

}  // namespace game
