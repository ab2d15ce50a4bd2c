/*
 * Shows who holds one numbered place of a field and lets a tap change that. UpdateView reads the
 * worker afresh from the field that the parent window targets; it runs after SetContent, after a
 * tap that finds a field, and whenever a worker is released. A tap frees the worker on the card,
 * or with an empty card asks WorkersManager for one.
 */
#include "game/production/field/UIFieldWorkerSlot.h"

#include "engine/input/Input.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/core/EventAggregator.h"
#include "game/farm/models/BuildingObjectBase.h"
#include "game/hud/UIHUD.h"
#include "game/interface/UIManager.h"
#include "game/people/cards/UIDialogWorkerItem.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/WorkersManager.h"
#include "game/production/field/UIWindowField.h"

namespace game {

COMPONENT(UIFieldWorkerSlot)

void UIFieldWorkerSlot::Initialize() {
    UIBase::Initialize();
    _assignArea->OnClick.Add(this, &UIFieldWorkerSlot::HandleSlotClicked);
    _assignButton->OnClick.Add(this, &UIFieldWorkerSlot::HandleSlotClicked);
    // It doesn't matter who was released: the view is read anew, and before SetContent it simply
    // comes out empty.
    EventAggregator::instance->OnWorkerReleased.Add(this, [this](FarmWorker*) { UpdateView(); });
}

void UIFieldWorkerSlot::SetContent(int index, UIWindowField& parent) {
    _index = index;
    _parent = &parent;
    UpdateView();
}

void UIFieldWorkerSlot::UpdateView() {
    const BuildingObjectBase* field = _parent ? _parent->GetTargetDevice() : nullptr;
    FarmWorker* worker = field ? field->GetWorker(_index) : nullptr;
    _worker->SetContent(worker, _index, {});
    _worker->Show(worker);
    _emptyShadow->SetActive(!worker);
    _nameField->SetActive(worker);
    if (worker)
        _name->SetTerm(worker->NameTerm());
}

void UIFieldWorkerSlot::HandleSlotClicked() {
    BuildingObjectBase* field = _parent ? _parent->GetTargetDevice() : nullptr;
    if (!field)
        return;
    WorkersManager& workers = *WorkersManager::instance;
    // What the card shows decides, so a tap frees the worker that the player sees.
    if (FarmWorker* worker = _worker->Worker()) {
        workers.SetWorkerFree(*field, *worker);
        _parent->Close();
    } else {
        // The bubble only informs. The request below goes out even when nobody is free.
        if (UIHUD* hud = UIManager::instance->HUD; hud && !workers.AnyWorkerFree())
            hud->ShowBubbleInfoUi(Input::PointerPosition(), "Menu_not_enough_free_workers_message");
        workers.TrySetWorker(*field, true, "", -1, _index);
    }
    UpdateView();
}

}  // namespace game
