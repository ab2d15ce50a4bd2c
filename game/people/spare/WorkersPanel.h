#pragma once

#include <vector>

#include "game/core/EventPayloads.h"
#include "game/interface/UIBase.h"

// Spare: no window has such a panel yet.

namespace game {

class UIDialogWorkerItem;

/// The places of a building's workers, in small. A tap sends a worker away, or calls one to an empty place. Its
/// template is "UI/People/WorkersPanel".
class WorkersPanel : public UIBase {
public:
    void SetTarget(BuildingObjectBase& target);
    void UpdateWorkerList();

    /// Frees a worker; with null, calls the nearest free one to the slot. The building chooses one for a negative slot.
    static void FreeOrCall(BuildingObjectBase& target, FarmWorker* worker, int slotId);

private:
    void HandleWorkerItemClick(const UIDialogWorkerItem& item);

    std::vector<Ref<UIDialogWorkerItem>> _workers;
    Ref<BuildingObjectBase> _target;

    BOOST_DESCRIBE_CLASS(WorkersPanel, (UIBase), (), (), (_workers))
};

}  // namespace game
