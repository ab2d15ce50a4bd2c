#include "game/people/cards/UIInviteWorker.h"

#include "engine/scene/ComponentClass.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/people/workers/WorkersManager.h"

namespace game {

COMPONENT(UIInviteWorker)

void UIInviteWorker::Initialize() {
    UIWorkerPanelElement::Initialize();
    _inviteButton->OnClick.Add(this, [this] { WorkersManager::instance->ShowInviteHint(Building); });
}

}  // namespace game
