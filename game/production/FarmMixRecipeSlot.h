#pragma once

#include "game/interface/controls/buttons/UIButton.h"
#include "game/production/FactoryContent.h"
#include "game/production/FarmMixInfoSlot.h"

namespace game {

/// The card of a recipe: its product, time and ingredients, or the level that unlocks it.
class FarmMixRecipeSlot : public UIBase {
public:
    void SetContent(const RecipeContent& recipe);
    void SetSelected(bool isSelected) { _selectedState->SetActive(isSelected); }

    /// Not for a locked recipe.
    Event<FarmMixRecipeSlot*> OnChosen;

protected:
    void Initialize() override;

private:
    void HandleClick();

    Ref<UIButton> _button;
    Ref<Node> _normalState, _selectedState, _lockedState;
    Ref<Image> _icon, _lockedIcon;
    Ref<Text> _time, _unlockLevel;
    Ref<Node> _recipeParent;
    Ref<FarmMixInfoSlot> _infoItemPrefab;
    bool _toUnlock = false;

    BOOST_DESCRIBE_CLASS(FarmMixRecipeSlot, (UIBase), (), (),
                         (_button, _normalState, _selectedState, _lockedState, _icon, _lockedIcon, _time, _unlockLevel,
                          _recipeParent, _infoItemPrefab))
};

}  // namespace game
