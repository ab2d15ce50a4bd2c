// Not in use: animals are fed for nothing, so no window offers food.
#pragma once

#include "engine/core/Callback.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/Catalogue.h"
#include "game/production/recipes/FarmDragAndDropableBase.h"

namespace game {

/// Food that the player can sweep over animals, with how much of it is in the storage. It is never dropped on anything.
class UIFoodIcon : public FarmDragAndDropableBase {
public:
    Event<> OnFoodIconStartDrag, OnFoodIconEndDrag;
    Event<const PointerEvent&> OnFoodIconDrag;

    /// Sets the food. A drag needs the whole pile in the storage; `onNotEnoughFood` is called when a drag is refused.
    void SetContent(const cfg::ItemPile& food, Callback<> onNotEnoughFood = {});
    /// Changes only the look: the food can be dragged either way.
    void SetEnabled(bool isEnabled) { _icon->Greyscale = isEnabled ? 0 : 1; }
    void StopDragWithEvent() { CancelDrag(); }

private:
    void Created() override;
    void OnBeginDrag(const PointerEvent& event) override;
    void HandleDrag(const PointerEvent& event) override { OnFoodIconDrag.Raise(event); }
    void UpdateCount();

    Ref<Image> _icon;
    Ref<Node> _countBack;
    Ref<Text> _countText;

    const cfg::ItemPile* _foodPile = nullptr;
    Callback<> _handleNotEnoughFood;

    BOOST_DESCRIBE_CLASS(UIFoodIcon, (FarmDragAndDropableBase), (), (), (_icon, _countBack, _countText))
};

}  // namespace game
