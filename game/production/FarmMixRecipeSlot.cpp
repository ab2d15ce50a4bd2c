#include "game/production/FarmMixRecipeSlot.h"

#include "engine/scene/ComponentClass.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/documents/Production.h"
#include "game/core/NotYet.h"
#include "game/core/time/TimeUtils.h"
#include "game/interface/ShowCopies.h"

namespace game {

COMPONENT(FarmMixRecipeSlot)

void FarmMixRecipeSlot::Initialize() {
    UIBase::Initialize();
    _button->OnClick.Add(this, &FarmMixRecipeSlot::HandleClick);
}

void FarmMixRecipeSlot::SetContent(const RecipeContent& recipe) {
    GetNode()->SetName(recipe.Recipe->Id);
    _toUnlock = recipe.LockedUntilLevel.has_value();
    _normalState->SetActive(!_toUnlock);
    _lockedState->SetActive(_toUnlock);
    SetSelected(false);
    (_toUnlock ? _lockedIcon : _icon)->SetPicture(GetIconPath(*recipe.Recipe->Result));
    _unlockLevel->SetParameters({std::to_string(recipe.LockedUntilLevel.value_or(0))});
    _time->SetText(TimeUtils::GetTimeCaption(static_cast<float>(recipe.Recipe->MinimalProductionTime), 2, true));
    ShowCopies(*_infoItemPrefab, *_recipeParent, recipe.Ingredients);
}

void FarmMixRecipeSlot::HandleClick() {
    if (_toUnlock)
        NotYet("production: tell what unlocks a recipe");
    else
        OnChosen.Raise(this);
}

}  // namespace game
