/*
 * Shows a building's workers and free places on a fixed row of cards, and turns a click on one
 * into freeing or calling a worker. Each click ends in a full refresh, so the cards follow what
 * the building holds.
 */
#include "game/people/spare/WorkersPanel.h"

#include "engine/scene/ComponentClass.h"
#include "game/core/utils/Sequences.h"
#include "game/interface/display/UIHelper.h"
#include "game/people/spare/UIDialogWorkerItem.h"
#include "game/people/workers/BuildingObjectBase.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/WorkersManager.h"

namespace game {

COMPONENT(WorkersPanel)

void WorkersPanel::SetTarget(BuildingObjectBase& target) {
    _target = &target;
    UpdateWorkerList();
}

void WorkersPanel::UpdateWorkerList() {
    if (!_target)
        return;
    // Two workers and one free slot make three places: cards 0 and 1 get a worker, card 2 shows as
    // empty, and later cards are hidden.
    const int places = static_cast<int>(_target->GetWorkers().size()) + _target->FreeWorkerSlotsCount();
    for (int i = 0; i < std::ssize(_workers); ++i) {
        FarmWorker* worker = ElementAt(_target->GetWorkers(), i);
        _workers[i]->Show(i < places);
        _workers[i]->SetContent(worker, i,
                                {this, [this](const UIDialogWorkerItem& item) { HandleWorkerItemClick(item); }});
    }
}

void WorkersPanel::HandleWorkerItemClick(const UIDialogWorkerItem& item) {
    if (_target)
        FreeOrCall(*_target, item.Worker(), -1);
    UpdateWorkerList();
}

void WorkersPanel::FreeOrCall(BuildingObjectBase& target, FarmWorker* worker, int slotId) {
    WorkersManager& workers = *WorkersManager::instance;
    // The message appears only when nobody is free. A call that fails for another reason stays
    // silent.
    if (worker)
        workers.SetWorkerFree(target, *worker);
    else if (!workers.TrySetWorker(target, true, "", -1, slotId) && !workers.AnyWorkerFree())
        UIHelper::Refuse("Menu_not_enough_free_workers_message");
}

}  // namespace game
