#include "game/production/factory/FxController.h"

#include "engine/motion/clips/ClipPlayer.h"
#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(FxController)

void FxController::PlayFx() {
    Particles::PlayAll(*GetNode());
    for (ClipPlayer* clip : GetNode()->GetAllBelow<ClipPlayer>())
        clip->Resume();
}

void FxController::StopFx() {
    Particles::StopAll(*GetNode());
    for (ClipPlayer* clip : GetNode()->GetAllBelow<ClipPlayer>())
        clip->Pause();
    if (_specialEffects)
        _specialEffects->StopAll();
}

}  // namespace game
