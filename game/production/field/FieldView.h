#pragma once

#include <string>
#include <vector>

#include "game/core/EventPayloads.h"
#include "game/core/utils/ComponentObjectPool.h"
#include "game/production/field/FarmFieldCellVisual.h"
#include "game/production/views/ProductionView.h"

namespace game {

class FieldWorkerAnimator;
class UIOrbFieldCellBuy;
class UIWindowField;
struct Collected;

/// Shows a field: its cells with their crops, and the worker who tends them. While the window of any field is open, it
/// also answers the touches on its own cells; that half is in FieldViewWindow.cpp.
class FieldView : public ProductionView {
public:
    void Initialize(SceneObjectBase& sceneObject, bool initialCreation) override;
    void PostInitialize() override;

    FarmField& Field() const;
    const std::vector<FarmFieldCellView*>& FieldCells() const { return _fieldCells; }
    // The first cell that can be sown, collected or bought. Null for none.
    FarmFieldCellView* GetFreeSlot() const;
    FarmFieldCellView* GetCellToCollect() const;
    FarmFieldCellView* GetCellToUnlock() const;
    bool CanBySlot() const override;
    void SendWorkers() override;

    // With the window

    void EnterUi() override;
    void ExitUi() override;
    /// Also called when the open window turns to another field.
    void HandleWindowOpen(bool fromThisView) override;
    void HandleWindowClose(bool fromThisView) override;

    /// The cell that the player has marked for the next seeds. Null for none.
    FarmFieldCellView* SelectedCell() const { return _selectedCell; }
    void Select(FarmFieldCellView* cell);
    /// The orb on the cell that can be bought. Null before it was first shown.
    UIOrbFieldCellBuy* BuyCellOrb() const;
    /// Collects the cell's crop and lets it fly to the storage. False if it stays.
    bool HandleCollect(FarmFieldCellView& cell, bool byDrag);

private:
    void Destroyed() override;

    void CreateCells();
    FarmFieldCellView* CellAt(int index) const { return index >= 0 ? _fieldCells.at(index) : nullptr; }
    static FarmFieldCellVisual* CreateCropsVisual(const cfg::Recipe& recipe);
    void SetCellVisual(FarmFieldCellView& cell);
    void UpdateFieldMesh();
    void RefreshCells();
    void HandleCellAdded(int index);
    void FieldOnCompleteProduction(int index);
    void HandleCellUnlocked(int index);
    void HandleWorkerChanged(FarmWorker* worker);

    void StopListeningToCells();
    void HandleCellClick(FarmFieldCellView* cell);
    void TryShowTimerOrb(FarmFieldCellView& cell);
    void HideOrbs();
    void HandleSpeedUpClick(FarmFieldCellView* cell);
    void TrySpeedup(FarmFieldCellView& cell);
    void HandleCellBuyClick(FarmField* field);
    void UpdateBuyCellOrb();

    std::vector<FarmFieldCellView*> _fieldCells;
    std::vector<std::string> _cropIds;  // for each cell, the id of the recipe whose crop it shows
    ComplexComponentObjectPool<std::string, FarmFieldCellVisual, const cfg::Recipe&> _cropsPool{&CreateCropsVisual};
    Own<FieldWorkerAnimator> _workerAnimator;

    /// The window of whichever field is open. Null while none is.
    Ref<UIWindowField> _window;
    FarmFieldCellView* _selectedCell = nullptr;
    Ref<UIOrbFieldCellBuy> _buyCellOrb;

    BOOST_DESCRIBE_CLASS(FieldView, (ProductionView), (), (), ())
};

}  // namespace game
