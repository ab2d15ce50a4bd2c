#pragma once

#include "engine/motion/Tween.h"
#include "game/interface/UIBase.h"
#include "game/interface/controls/UIItemCell.h"

namespace cfg {
struct Item;
}

namespace game {

class UIMultiIcon;

/// A place of a factory that holds one product or none. What it shows is always true at once; motions only decorate.
class ProductPlace : public UIBase {
public:
    /// No item frees it. Gives whether anything has changed.
    bool SetContent(const cfg::Item* item, int count = 1);
    const cfg::Item* Item() const { return _item; }

    /// Its product comes flying from a `Node::Position`, and lands with a bounce.
    void FlyIn(Vec3 from);
    /// The place itself grows in.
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

    BOOST_DESCRIBE_CLASS(ProductPlace, (UIBase), (), (_icon), (_cell, _takenState, _freeState))
};

/// The place of the current task, or one in the queue.
class FarmMixQueueSlotItem : public ProductPlace {
public:
    /// A free place blinks with what a drop would put there; none ends that.
    void SetRecipePreview(const cfg::Item* item);
    /// For a place that is only lent.
    void ToggleShine(bool isOn) { _shineImage->SetActive(isOn); }
    void SetDimmed(bool isDimmed);

private:
    Ref<Node> _shineImage;
    const cfg::Item* _previewed = nullptr;

    BOOST_DESCRIBE_CLASS(FarmMixQueueSlotItem, (ProductPlace), (), (), (_shineImage))
};

/// A place on the table of finished products.
class StorageItem : public ProductPlace, public HoverHandler {
public:
    /// Of its product on the factory's table; -1 without one.
    int ProductionIndex = -1;
    /// A finger has come down on it, or passes over it.
    Event<StorageItem&> OnSwipe;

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
