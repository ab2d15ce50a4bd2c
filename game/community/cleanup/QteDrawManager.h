#pragma once

#include "game/core/BaseManager.h"

namespace game {

class QteDrawTarget;

/// The rubbing game: the camera turns to something dirty, and nothing else can be done until the finger has rubbed
/// enough of it clean. A cleaning that is broken off by closing the game begins anew.
class QteDrawManager : public BaseManager<QteDrawManager> {
public:
    QteDrawManager();
    ~QteDrawManager() override;

    void Initialize(PlayerState& state) override;

    /// Begins to clean something, unless a cleaning is going on.
    void BeginStartingQte(QteDrawTarget& target);
    bool IsCleaning() const { return _cleaning.Get() != nullptr; }

private:
    class Cleaning;
    Own<Cleaning> _cleaning;
};

}  // namespace game
