/*
 * Fills a small card with a worker's portrait, place arrows and energy, and passes a click on its
 * button to the callback given in the last `SetContent`.
 */
#include "game/people/spare/UIDialogWorkerItem.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/Sprites.h"
#include "game/people/spare/UIWorkerEnergyIndicator.h"
#include "game/people/workers/FarmWorker.h"

namespace game {

COMPONENT(UIDialogWorkerItem)

void UIDialogWorkerItem::Initialize() {
    UIBase::Initialize();
    _button->OnClick.Add(this, [this] { _actionOnClick(*this); });
}

void UIDialogWorkerItem::SetContent(FarmWorker* worker, int index, Callback<UIDialogWorkerItem&> workerItemClick) {
    _worker = worker;
    _index = index;
    _actionOnClick = std::move(workerItemClick);
    _image->SetPicture(worker ? worker->PortraitIcon() : _brokenWorkerSprite);
    // Index 2 shows arrows 0, 1 and 2. For an empty place they still show, but grey.
    for (int i = 0; i < std::ssize(_imageArrows); ++i) {
        SetShown(_imageArrows[i], i <= index);
        UIManager::SetGrayscale(_imageArrows[i], !worker);
    }
    _energyIndicator->Show(worker);
    _energyIndicator->SetContent(worker);
}

}  // namespace game
