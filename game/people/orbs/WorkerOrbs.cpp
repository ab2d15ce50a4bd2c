/*
 * Sets up two orbs that belong to workers and heroes. One only remembers its worker and places
 * itself behind its siblings, so that touches can be matched to him. The other shows the portrait
 * of the hero a job waits for, and a tap on it explains the queue in a bubble.
 */
#include "game/people/orbs/WorkerOrbs.h"

#include "engine/input/Input.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Heroes.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/people/workers/FarmWorker.h"

namespace game {

COMPONENT(UIOrbWorkerInteract)
COMPONENT(UIOrbWorkerQueue)

void UIOrbWorkerInteract::SetContent(Ref<FarmWorker> worker) {
    GetNode()->SetAsFirstSibling();
    _worker = std::move(worker);
}

// An id that isn't configured leaves the picture as it was.
void UIOrbWorkerQueue::SetWorker(std::string_view chibiId) {
    if (const cfg::Hero* hero = DB::instance->GameData.FindHero(chibiId))
        SetContent(GetIconPath(*hero));
}

void UIOrbWorkerQueue::SetContent(std::string_view icon) {
    if (!icon.empty())
        _icon->SetPicture(icon);
}

void UIOrbWorkerQueue::PointerClicked() {
    UIHelper::ShowBubbleInfoUi(Input::PointerPosition(), "Heroes_task_line");
}

}  // namespace game
