// Not in use: no template has such a handle.
#pragma once

#include "game/production/recipes/FarmDragAndDropableBase.h"

namespace game {

/// A handle that only tells how it is dragged, and then goes back to its place.
class FarmFieldCellFiller : public FarmDragAndDropableBase {
public:
    Event<> OnBeginDragAction;
    Event<const PointerEvent&> OnDragAction;
    Event<> OnEndDragAction;

private:
    void Created() override;
    void HandleDrag(const PointerEvent& event) override { OnDragAction.Raise(event); }

    BOOST_DESCRIBE_CLASS(FarmFieldCellFiller, (FarmDragAndDropableBase), (), (), ())
};

}  // namespace game
