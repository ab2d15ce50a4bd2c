#pragma once

#include <vector>

#include "game/interface/UIBase.h"
#include "game/production/recipes/FarmMixResultIcon.h"

namespace engine {
class Text;
}

namespace game {

class RecipeFacts;
class UIButton;

/// The card of a recipe; for a locked one, with the level that unlocks it. A tap beside the card's icon chooses the
/// recipe, and a drag from anywhere on the card carries the icon.
class FarmMixRecipeSlot : public UIBase, public DragHandler {
public:
    void SetContent(const cfg::Recipe& recipe, ProductionRecipePanel& parent, float workerTimeMod);

    const cfg::Recipe& Data() const { return _icon->Data(); }
    FarmMixResultIcon& Icon() const { return *_icon; }
    UIButton* Button() const { return _button; }
    bool IsDragging() const { return _icon->IsDragged(); }

private:
    void Initialize() override;
    void HandleClick();

    bool WantsDrag(const PointerEvent& event) const override { return _icon->WantsDrag(event); }
    void OnBeginDrag(const PointerEvent& event) override { _icon->OnBeginDrag(event); }
    void OnDrag(const PointerEvent& event) override { _icon->OnDrag(event); }
    void OnEndDrag(const PointerEvent& event) override { _icon->OnEndDrag(event); }

    Ref<UIButton> _button;
    Ref<FarmMixResultIcon> _icon;
    Ref<RecipeFacts> _facts;
    std::vector<Ref<Node>> _normalState, _lockedState;
    Ref<Text> _unlockLevel;
    Ref<ProductionRecipePanel> _parent;

    BOOST_DESCRIBE_CLASS(FarmMixRecipeSlot, (UIBase), (), (),
                         (_button, _icon, _facts, _normalState, _lockedState, _unlockLevel))
};

}  // namespace game
