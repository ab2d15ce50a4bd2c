/*
 * Adds one key that goes through the pasture views of the scene and sends a debug click to each
 * animal in them.
 */
#include "game/developer/devkeys/Devkey.h"
#include "game/farm/SceneManager.h"
#include "game/production/pasture/FarmAnimalView.h"
#include "game/production/pasture/PastureView.h"

namespace game {
namespace {

const Devkey nextCoat("Game", "Next coat", [] {
    for (const PastureView* pasture : SceneManager::instance->GetObjectViewsByType<PastureView>()) {
        for (FarmAnimalView* animal : pasture->Animals())
            animal->DebugClick();
    }
});

}  // namespace
}  // namespace game
