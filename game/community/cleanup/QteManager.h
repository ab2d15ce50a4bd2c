#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/core/BaseManager.h"
#include "game/player/state/StoryStates.h"

namespace game {

/// A part of the farm's scene with a short game of its own, a quick-time event, that remembers how that went.
class AbstractWorldQteObject : public Component {
public:
    QteObjectState SaveState;

    /// Its event has the same name, and no other object has.
    virtual std::string QteObjectName() const = 0;
    /// Shows what `SaveState` says.
    virtual void ApplyVisualState() = 0;

    bool IsQteCompleted() const { return SaveState.IsCompleted; }
    int VariantId() const { return SaveState.VariantId; }
    void SetVariantId(int variant) { SaveState.VariantId = variant; }
    /// Another object's state is ignored.
    void ApplyState(const QteObjectState& state);

protected:
    void Created() override;

private:
    void CheckWorldQteCompleted(const std::string& worldQteName);
};

/// Holds the camera still during a quick-time event, saves its object afterwards, and restores that at the next start.
class QteManager : public BaseManager<QteManager> {
public:
    void Initialize(PlayerState& state) override;

private:
    void FindBuildings();
    void RestoreState();
    void HandleQteStarted(const std::string& qteName);
    void HandleQteCompleted(std::string qteName);

    std::vector<Ref<AbstractWorldQteObject>> _qteWorldObjects;
    QteState* _managerState = nullptr;
};

}  // namespace game
