#pragma once

#include "game/guidance/lessons/AbstractTutorialSequence.h"

namespace game {

class UIWindowInventory;

/// What the lessons on selling and on enlarging the storage share: the way into the storage window.
class StorageLesson : public AbstractTutorialSequence {
protected:
    /// To be called in `Initialize`. Skips the way for a player who is there already, and opens the window again after
    /// a restart.
    void CatchUpWithWindow();
    /// Adds the parts that lead to the open window. The first bubble of the settings belongs to the barn.
    void OpenStorageParts();
    /// Adds a part that keeps the window open, and its shelves where they are.
    LessonScript InStorage(std::string name);

    Ref<UIWindowInventory> _window;
};

}  // namespace game
