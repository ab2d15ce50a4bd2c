#pragma once

#include <string>
#include <vector>

#include "game/core/BaseManager.h"

namespace game {

class AbstractWorldQteObject;
struct QteState;

/// Holds the camera still during a quick-time event, saves afterwards how it went, and restores that at the next start.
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
