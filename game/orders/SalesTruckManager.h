/*
 * Gives fixed answers about the sales trucks, each after a call to `NotYet`. Together they
 * describe one state: the trucks are locked, no reward has come, no box is full or can be filled,
 * and no truck is on its way.
 */
#pragma once

#include "game/core/BaseManager.h"
#include "game/core/NotYet.h"

namespace game {

/// Runs the sales trucks.
class SalesTruckManager : public BaseManager<SalesTruckManager> {
public:
    bool IsSalesTruckLocked() const {
        NotYet("orders: are the trucks locked");
        return true;
    }
    bool HaveRewardAny() const {
        NotYet("orders: has a truck brought a reward");
        return false;
    }
    int FullBoxesAmount() const {
        NotYet("orders: how many of the trucks' boxes are full");
        return 0;
    }
    bool CanFillOneBox() const {
        NotYet("orders: can a truck's box be filled");
        return false;
    }
    /// In seconds; negative while no truck is on its way.
    float GetNearestArrival() const {
        NotYet("orders: when does the next truck come");
        // Zero would read as a truck that arrives now.
        return -1;
    }
    void HandleSalesTruckClicked() { NotYet("orders: open the trucks"); }
};

}  // namespace game
