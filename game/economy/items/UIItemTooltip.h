#pragma once

#include "engine/core/Callback.h"
#include "game/economy/items/GameDataItemWrapper.h"
#include "game/interface/tooltips/UITooltipBase.h"

namespace engine {
class Text;
}

namespace game {

class CityRatingView;
class UIButton;
class UIResourceItem;

/// Tells what is in a cell, and may offer to show where it comes from: "UI/Tooltips/ItemTooltip".
///
///     cell->OnDragStart.Add(this, [this](UIResourceItem* pressed) { _tooltip->Show(pressed, true); });
class UIItemTooltip : public UIItemPopup {
public:
    /// If set, the button for finding the item calls this with the item's id, and doesn't start the finder.
    Callback<const std::string&> CustomFindCallback;

    void Show(UIResourceItem* view, bool findButton = false, Callback<const std::string&> customFind = {});

private:
    void Initialize() override;
    void ListenMissclicks(float deltaTime) override;
    void ShowRating();
    void HandleFindClick();

    Ref<Text> _title, _description, _recipeTimeCaption;
    Ref<Node> _recipeTimeObject;
    Ref<CityRatingView> _rating;
    Ref<UIButton> _findButton;
    GameDataItemWrapper _data;

    BOOST_DESCRIBE_CLASS(UIItemTooltip, (UIItemPopup), (), (),
                         (_title, _description, _recipeTimeCaption, _recipeTimeObject, _rating, _findButton))
};

}  // namespace game
