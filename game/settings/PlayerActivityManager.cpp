#include "game/settings/PlayerActivityManager.h"

#include "game/configuration/documents/Items.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryItemsEvent.h"
#include "game/economy/InventoryManager.h"
#include "game/player/PlayerState.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {
namespace {

const LuaRegistrator activityFunctions([](Script& script) {
    script.Register("launches", [] { return PlayerActivityManager::instance->LaunchCounter(); });
});

}  // namespace

void PlayerActivityManager::Initialize(PlayerState& state) {
    _state = &state.ActivityState;
    EventAggregator::instance->OnInventoryItemsChanged.Add(this, &PlayerActivityManager::HandleInventoryItemsChange);
    EventAggregator::instance->OnSecondTick.Add(this, [this] { _state->CountDay(); });
    _state->TryIncreaseCounters();
}

int PlayerActivityManager::LaunchCounter() const {
    return _state->LaunchCounter;
}

void PlayerActivityManager::HandleInventoryItemsChange(const InventoryItemsEvent& change) {
    if (change.DeltaCount < 0 && EqualsIgnoringCase(change.ItemId, InventoryManager::HardCurrency().Id))
        _state->HardSpend -= change.DeltaCount;
}

}  // namespace game
