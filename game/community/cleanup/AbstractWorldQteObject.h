#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "game/player/state/StoryStates.h"

namespace game {

/// A part of the farm's scene with a short game of its own, a quick-time event. `QteManager` saves how that went.
class AbstractWorldQteObject : public Component {
public:
    QteObjectState SaveState;

    /// The name of the object's event. No other object has it.
    virtual std::string QteObjectName() const = 0;
    /// Shows what `SaveState` says.
    virtual void ApplyVisualState() = 0;

    bool IsQteCompleted() const { return SaveState.IsCompleted; }
    int VariantId() const { return SaveState.VariantId; }
    /// Another object's state is ignored.
    void ApplyState(const QteObjectState& state);

protected:
    void Created() override;

private:
    void CheckWorldQteCompleted(const std::string& worldQteName);
};

}  // namespace game
