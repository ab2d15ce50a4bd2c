#include "game/production/ProductPlace.h"

#include "engine/scene/ComponentClass.h"
#include "game/configuration/AssetPaths.h"
#include "game/core/NotYet.h"

namespace game {

COMPONENT(FarmMixQueueSlotItem)
COMPONENT(StorageItem)

void ProductPlace::SetContent(const ItemAmount& product) {
    CellContent cell{.State = product.Item ? _takenState : _freeState};
    if (product.Item)
        cell.Icon = GetIconPath(*product.Item);
    if (product.Count > 1)
        cell.Count = product.Count;
    _icon->Show(std::move(cell));
}

void StorageItem::OnPointerDown(const PointerEvent& event) {
    ProductPlace::OnPointerDown(event);
    NotYet("production: collect a finished product");
}

}  // namespace game
