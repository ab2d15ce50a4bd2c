#pragma once

#include "game/production/recipes/FarmScrollingDrag.h"

namespace cfg {
struct Recipe;
}

namespace game {

class ProductionRecipePanel;
class UIMultiIcon;

/// The product on a recipe's card. The player drags it to where it is to be made, taps it to read about it, or holds it
/// for a short look. Any drop target that accepts it will do.
class FarmMixResultIcon : public FarmScrollingDrag, public IDropable, public ClickHandler {
public:
    /// Raised after each tap that was answered.
    Event<> OnClick;

    void SetContent(const cfg::Recipe& recipe, ProductionRecipePanel& parent);
    const cfg::Recipe& Data() const { return *_data; }
    bool IsRecipeAvailable() const;

    // The recipe's card passes the drags that begin on it to these.
    bool WantsDrag(const PointerEvent& event) const override;
    void OnBeginDrag(const PointerEvent& event) override;
    using FarmScrollingDrag::OnDrag;
    using FarmScrollingDrag::OnEndDrag;

private:
    void Created() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;
    void CompleteLongTap() override;
    void HandleDrag(const PointerEvent& event) override;
    bool CanBeDroppedOn(IDropTarget& /*target*/, const PointerEvent& /*event*/) override { return IsRecipeAvailable(); }
    void DropOn(IDropTarget& /*target*/, const PointerEvent& /*event*/) override {}

    void HandleDragEnd();
    void Swell(float scale);

    Ref<UIMultiIcon> _image;
    Ref<ProductionRecipePanel> _parent;
    const cfg::Recipe* _data = nullptr;

    BOOST_DESCRIBE_CLASS(FarmMixResultIcon, (FarmScrollingDrag), (), (), (_image))
};

}  // namespace game
