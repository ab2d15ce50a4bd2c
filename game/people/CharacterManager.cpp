#include "game/people/CharacterManager.h"

#include "game/interface/UIManager.h"

namespace game {

void CharacterManager::Initialize(PlayerState& /*state*/) {
    UIManager::instance->AddActivity(Activity::HeroPresentation, this, [this] { return ShowHeroInProgress(); });
}

}  // namespace game
