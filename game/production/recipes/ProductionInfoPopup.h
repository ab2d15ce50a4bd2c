#pragma once

#include "game/interface/tooltips/UITooltipBase.h"

namespace cfg {
struct Recipe;
}

namespace engine {
class Text;
}

namespace game {

class RecipeFacts;
class UIButton;

/// The popup beside a recipe's icon that tells all about the recipe.
class ProductionInfoPopup : public UITooltipBase {
public:
    /// `Short` shows while the icon is held. `Full` comes after a tap, with the button that starts the recipe.
    enum class Styles { Short, Full };

    /// Fills the popup and shows it. Production times are multiplied by `workerTimeMod`.
    void SetContent(const cfg::Recipe& recipe, Styles style, float workerTimeMod);
    void StandAt(const Node& icon) { PointAt(icon); }

    const cfg::Recipe* Data() const { return _data; }
    Styles Style() const { return _style; }
    UIButton* StartRecipeButton() const { return _startRecipe; }

private:
    Ref<Text> _itemCaption;
    Ref<RecipeFacts> _facts;
    Ref<UIButton> _startRecipe;
    const cfg::Recipe* _data = nullptr;
    Styles _style = Styles::Short;

    BOOST_DESCRIBE_CLASS(ProductionInfoPopup, (UITooltipBase), (), (), (_itemCaption, _facts, _startRecipe))
};

}  // namespace game
