#pragma once

#include "game/guidance/lessons/AbstractTutorialSequence.h"

namespace game {

class UIWindowInventory;

/// What the lessons on selling and on a larger barn share: the way into the storage window.
class StorageLesson : public AbstractTutorialSequence {
protected:
    /// For `Initialize`. Skips the way for a player who is there already, and opens the window again after a restart.
    void CatchUpWithWindow();
    /// The parts up to the open window. The first bubble goes with the barn.
    void OpenStorageParts();
    /// A part that holds the window open, and its shelves still.
    LessonScript InStorage(std::string name);

    Ref<UIWindowInventory> _window;
};

}  // namespace game
