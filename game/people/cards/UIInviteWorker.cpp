#include "game/people/cards/UIInviteWorker.h"

#include "engine/scene/ComponentClass.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/people/window/UIWindowWorkers.h"
#include "game/people/workers/WorkersManager.h"

namespace game {

COMPONENT(UIInviteWorker)

void UIInviteWorker::Initialize() {
    UIWorkerPanelElement::Initialize();
    _inviteButton->OnClick.Add(this, &UIInviteWorker::Invite);
}

void UIInviteWorker::Invite() {
    WorkersManager& workers = *WorkersManager::instance;
    workers.ShowInviteHint();
    if (workers.FreeHouseSlots() < 1 || workers.LockHireOpen)
        return;
    // The candidates' window waits until this one has closed, and so is the same.
    if (const Ref window = UIManager::instance->EnqueueWindow<UIWindowWorkers>())
        window->SetReturnBuilding(Building);
}

}  // namespace game
