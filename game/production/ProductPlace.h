#pragma once

#include "game/interface/ItemAmount.h"
#include "game/interface/UIBase.h"
#include "game/interface/controls/UIItemCell.h"

namespace game {

/// A place of a factory that holds one product or none.
class ProductPlace : public UIBase {
public:
    /// No item frees it.
    void SetContent(const ItemAmount& product);

private:
    Ref<UIItemCell> _icon;
    CellState _takenState = CellState::Item, _freeState = CellState::Free;

    BOOST_DESCRIBE_CLASS(ProductPlace, (UIBase), (), (), (_icon, _takenState, _freeState))
};

/// The place of the current task, or one in the queue.
class FarmMixQueueSlotItem : public ProductPlace {
    BOOST_DESCRIBE_CLASS(FarmMixQueueSlotItem, (ProductPlace), (), (), ())
};

/// A place on the table of finished products.
class StorageItem : public ProductPlace {
public:
    void OnPointerDown(const PointerEvent& event) override;

    BOOST_DESCRIBE_CLASS(StorageItem, (ProductPlace), (), (), ())
};

}  // namespace game
