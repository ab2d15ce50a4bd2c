#pragma once

#include "engine/motion/Tween.h"
#include "game/interface/ClickControl.h"
#include "game/interface/UIBase.h"
#include "game/interface/controls/UIItemCell.h"

namespace cfg {
struct Item;
}

namespace game {

class UIMultiIcon;

/// A place in a factory's window that holds one kind of product or is free. What it shows is true at once; motions only
/// decorate.
class ProductPlace : public UIBase {
public:
    /// Shows a product; null frees the place. Answers whether anything has changed.
    bool SetContent(const cfg::Item* item, int count = 1);
    const cfg::Item* Item() const { return _item; }

    /// Lets the product come flying from a `Node::Position` and land with a bounce.
    void FlyIn(Vec3 from);
    bool IsFlyingIn() const { return _isFlyingIn; }
    /// Lets the place itself grow in.
    void PopIn();
    void AnimJump();

protected:
    /// An override calls its base.
    void Disabled() override;
    void ShowItem(const cfg::Item* item, int count);

    Ref<UIMultiIcon> _icon;

private:
    Ref<UIItemCell> _cell;
    CellState _takenState = CellState::Item, _freeState = CellState::Free;

    const cfg::Item* _item = nullptr;
    int _count = 0;
    RunningTween _currentAnimation;
    bool _isFlyingIn = false;

    BOOST_DESCRIBE_CLASS(ProductPlace, (UIBase), (), (_icon), (_cell, _takenState, _freeState))
};

/// The place of a factory's current task, or one in its queue.
class FarmMixQueueSlotItem : public ProductPlace {
public:
    /// While a recipe is dragged over the queue, a free place blinks with what the drop would put there. Null ends
    /// that.
    void SetRecipePreview(const cfg::Item* item);
    /// Marks a place that the factory has only while its worker stays.
    void ToggleShine(bool isOn) { _shineImage->SetActive(isOn); }
    void SetDimmed(bool isDimmed);

private:
    Ref<Node> _shineImage;
    const cfg::Item* _previewed = nullptr;

    BOOST_DESCRIBE_CLASS(FarmMixQueueSlotItem, (ProductPlace), (), (), (_shineImage))
};

/// A place on the table of a factory's finished products.
class StorageItem : public ProductPlace, public HoverHandler, public GiftHolder {
public:
    /// The index of its product on the factory's table; -1 without one.
    int ProductionIndex = -1;
    /// Raised when a finger comes down on the place, or passes over it.
    Event<StorageItem&> OnSwipe;

    bool HasGift() const override { return Item(); }

private:
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& /*event*/) override { _isTouched = false; }
    void OnPointerUp(const PointerEvent& event) override;
    void HandleSwipe();

    bool _isTouched = false;

    BOOST_DESCRIBE_CLASS(StorageItem, (ProductPlace), (), (), ())
};

}  // namespace game
