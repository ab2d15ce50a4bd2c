#include "game/people/orbs/WorkerOrbs.h"

#include "engine/scene/ComponentClass.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/configuration/documents/Sounds.h"
#include "game/core/SoundEngine.h"

namespace game {

COMPONENT(UIOrbHiringCompleted)
COMPONENT(UIOrbAcademyDone)

void UIOrbHiringCompleted::PointerClicked() {
    SoundEngine::PlaySound(DB::UiSettings().ButtonTapSound);
}

}  // namespace game
