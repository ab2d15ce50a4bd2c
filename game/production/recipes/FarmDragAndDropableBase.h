#pragma once

#include <string>

#include "game/interface/controls/DragAndDropable.h"

namespace game {

/// What the player drags on the farm or in its windows. A thing that lives in the world is carried in front of all
/// others.
class FarmDragAndDropableBase : public DragAndDropable {
protected:
    /// An override calls its base.
    void Created() override;

private:
    std::string layerSave;

    BOOST_DESCRIBE_CLASS(FarmDragAndDropableBase, (DragAndDropable), (), (), ())
};

}  // namespace game
