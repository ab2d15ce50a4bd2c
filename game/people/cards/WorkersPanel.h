#pragma once

#include <vector>

#include "game/core/EventPayloads.h"
#include "game/interface/UIBase.h"

namespace game {

class UIDialogWorkerItem;

/// Who works at a building, in small. A tap sends a worker away, or calls one to an empty place.
/// "UI/People/WorkersPanel".
class WorkersPanel : public UIBase {
public:
    void SetTarget(BuildingObjectBase& target);
    void UpdateWorkerList();

    /// Frees the worker, or calls the nearest free one for none. With a negative slot, the building chooses one.
    static void FreeOrCall(BuildingObjectBase& target, FarmWorker* worker, int slotId);

private:
    void HandleWorkerItemClick(const UIDialogWorkerItem& item);

    std::vector<Ref<UIDialogWorkerItem>> _workers;
    Ref<BuildingObjectBase> _target;

    BOOST_DESCRIBE_CLASS(WorkersPanel, (UIBase), (), (), (_workers))
};

}  // namespace game
