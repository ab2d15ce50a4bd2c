#pragma once

#include "engine/core/Event.h"
#include "game/core/BaseManager.h"
#include "game/core/NotYet.h"

namespace game {

/// Checks the connection before what needs it, and keeps the attempts that failed.
class ConnectivityManager : public BaseManager<ConnectivityManager> {
public:
    Event<> CheckDone;

    /// Whether attempts are running now.
    bool RetryAll() {
        NotYet("network: retry the failed attempts");
        return false;
    }
    void FinalizeAll() { NotYet("network: give up the failed attempts"); }
};

}  // namespace game
