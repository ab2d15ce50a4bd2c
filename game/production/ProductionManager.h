#pragma once

#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/core/NotYet.h"

namespace game {

/// Keeps the books of all that factories, fields and pastures make.
class ProductionManager : public BaseManager<ProductionManager> {
public:
    void RegisterBuilding(ProductionObjectBase& /*building*/) { NotYet("production: keep the books of a building"); }
};

}  // namespace game
