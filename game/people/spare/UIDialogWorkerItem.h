#pragma once

#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/LinkTo.h"
#include "game/core/EventPayloads.h"
#include "game/interface/controls/buttons/UIButton.h"

// Spare: only windows that are spare themselves have such cards.

namespace game {

class UIWorkerEnergyIndicator;

/// One of a building's places for workers, in small: who has it, and how rested. Its template is
/// "UI/People/WorkerPlace".
class UIDialogWorkerItem : public UIBase {
public:
    /// Shows who has a place; with null, that it is empty. The first place has one arrow, the next two, and so on.
    virtual void SetContent(FarmWorker* worker, int index, Callback<UIDialogWorkerItem&> workerItemClick);

    FarmWorker* Worker() const { return _worker; }
    int Index() const { return _index; }

private:
    void Initialize() override;

    Ref<UIButton> _button;
    Ref<Image> _image;
    std::vector<Ref<Image>> _imageArrows;
    Ref<UIWorkerEnergyIndicator> _energyIndicator;
    LinkTo<Texture> _brokenWorkerSprite;

    Ref<FarmWorker> _worker;
    int _index = 0;
    Callback<UIDialogWorkerItem&> _actionOnClick;

    BOOST_DESCRIBE_CLASS(UIDialogWorkerItem, (UIBase), (), (),
                         (_button, _image, _imageArrows, _energyIndicator, _brokenWorkerSprite))
};

}  // namespace game
