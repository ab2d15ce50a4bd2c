/*
 * Builds a field's cells from its configuration and keeps them, their crops and the worker in step
 * with the field's model. Initialize makes the cells and the worker animator before it subscribes,
 * because the handlers use both. Sowing, finished production and unlocking arrive as events with a
 * cell index, while growth is read from the model on each half-second tick. Crops come from a
 * pool, keyed by recipe id, and go back to it some time after they were pulled out.
 */
#include "game/production/field/FieldView.h"

#include <algorithm>

#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/core/time/TimeManager.h"
#include "game/farm/effects/EffectsManager.h"
#include "game/farm/scene/SceneObjectFactory.h"
#include "game/interface/UIManager.h"
#include "game/production/field/FarmFieldCellView.h"
#include "game/production/field/FieldMeshesContainer.h"
#include "game/production/field/FieldOrbs.h"
#include "game/production/field/FieldWorkerAnimator.h"
#include "game/production/field/UIWindowField.h"
#include "game/production/models/FarmField.h"

namespace game {
namespace {

void PlayOnCell(const FarmFieldCellView& cell, ParticleEffectType effect, std::string_view sound) {
    EffectsManager::instance->CreateEffect(effect, {.Position = cell.GetNode()->Position()});
    SoundEngine::PlaySound(sound);
}

}  // namespace

COMPONENT(FieldView)
SCENE_OBJECT(Field, FarmField, FieldView)

void FieldView::Initialize(SceneObjectBase& sceneObject, bool initialCreation) {
    ProductionView::Initialize(sceneObject, initialCreation);
    CreateCells();
    UpdateFieldMesh();
    _workerAnimator = Make<FieldWorkerAnimator>(_fieldCells);

    FarmField& field = Field();
    field.OnCellSeeded.Add(this, &FieldView::HandleCellAdded);
    field.OnCompleteProduction.Add(this, &FieldView::FieldOnCompleteProduction);
    field.OnCellUnlocked.Add(this, &FieldView::HandleCellUnlocked);
    field.OnFieldWorkerChanged.Add(this, &FieldView::HandleWorkerChanged);
    field.OnChanged.Add(this, &FieldView::RefreshCells);
    // This tick also drives the worker, since RefreshCells ends by asking for his next task.
    EventAggregator::instance->OnHalfSecondTick.Add(this, [this](float) { RefreshCells(); });
    RefreshCells();
}

void FieldView::PostInitialize() {
    ProductionView::PostInitialize();
    if (auto* window = UIManager::instance->GetTop<UIWindowField>())
        window->Refresh();
}

void FieldView::Destroyed() {
    ProductionView::Destroyed();
    if (_buyCellOrb)
        _buyCellOrb->GetNode()->Destroy();
}

FarmField& FieldView::Field() const {
    return dynamic_cast<FarmField&>(Model());
}

// Cells

void FieldView::CreateCells() {
    // Beside "Geo", not below it: ears and blossoms are made to face the camera, and must not turn with the field.
    Node* cells = Node::Create("FieldCells", OffsetTransform());
    for (const cfg::VectorPair& place : Model().Data().FieldData->FieldCells) {
        auto* cell = Instantiate<FarmFieldCellView>("Prefabs/Recipes/field_cell", cells);
        if (!cell)
            return;
        const auto [position, workerTarget] = ToCellData(place);
        cell->GetNode()->SetLocalPosition(position);
        // The difference gives the worker's place relative to the cell: a cell at (2, 0, 1) and a
        // worker at (3, 0, 1) give (1, 0, 0).
        cell->TransformTarget->SetLocalPosition(workerTarget - position);
        // The index is taken before the push, so it equals the cell's place in both vectors.
        // SetCellVisual needs that index, the collider made here and the slot in _cropIds, and so
        // comes last.
        cell->SetContent(Field(), static_cast<int>(_fieldCells.size()));
        _fieldCells.push_back(cell);
        _cropIds.emplace_back();
        SetCellVisual(*cell);
    }
}

FarmFieldCellView* FieldView::GetFreeSlot() const {
    return CellAt(Field().GetFreeCell());
}

FarmFieldCellView* FieldView::GetCellToCollect() const {
    const auto cell = std::ranges::find_if(_fieldCells, &FarmFieldCellState::IsReadyCollect, &FarmFieldCellView::State);
    return cell != _fieldCells.end() ? *cell : nullptr;
}

FarmFieldCellView* FieldView::GetCellToUnlock() const {
    return CellAt(Field().GetCellToUnlock());
}

bool FieldView::CanBySlot() const {
    // A locked cell without a price can't be offered.
    return GetCellToUnlock() && Field().GetCellPrice();
}

void FieldView::UpdateFieldMesh() {
    if (auto* meshes = GetNode()->GetBelow<FieldMeshesContainer>())
        meshes->Show(Field().LockedCellsCount());
}

void FieldView::HandleCellUnlocked(int index) {
    FarmFieldCellView* cell = CellAt(index);
    cell->PlayUnlock();
    PlayOnCell(*cell, ParticleEffectType::Seeding, "building_unwrap");
    UpdateFieldMesh();
    if (!_window)
        return;
    // Not even the new cell stays selected: whoever has bought one wants to sow them all.
    Select(nullptr);
    // The plus sign moves on to the next locked cell, or hides if none can be bought.
    UpdateBuyCellOrb();
}

// Crops

FarmFieldCellVisual* FieldView::CreateCropsVisual(const cfg::Recipe& recipe) {
    // The pool calls this with the recipe that was passed to Get.
    return Instantiate<FarmFieldCellVisual>(PrefabPath(recipe));
}

void FieldView::SetCellVisual(FarmFieldCellView& cell) {
    if (const cfg::Recipe* recipe = cell.State().CurrentRecipe()) {
        _cropIds[cell.Index()] = recipe->Id;
        cell.SetVisual(_cropsPool.Get(recipe->Id, true, *recipe));
    }
}

void FieldView::RefreshCells() {
    for (FarmFieldCellView* cell : _fieldCells) {
        const FarmFieldCellState& state = cell->State();
        // A cell without a recipe is left alone, so Collected stays until the delayed call in
        // FieldOnCompleteProduction sets Empty.
        if (state.IsGrowing())
            cell->SetStatus(FieldCellStatus::Growing);
        else if (state.CurrentRecipe())
            cell->SetStatus(state.Harvested ? FieldCellStatus::Harvested : FieldCellStatus::Harvesting);
    }
    // A field that is carried takes its worker along.
    if (CurrentState() == EditObjectState::Landed)
        _workerAnimator->TrySetWorkerTask();
}

void FieldView::HandleCellAdded(int index) {
    FarmFieldCellView& cell = *CellAt(index);
    // The crop must be on the cell before SetStatus, which hands the growth on to it. It then
    // comes up at once and not only at the next tick.
    SetCellVisual(cell);
    cell.SetStatus(FieldCellStatus::Growing);
    if (_window && cell.Orb())
        cell.Orb()->PlayScatter();
    PlayOnCell(cell, ParticleEffectType::Seeding, "field_plant");
    _workerAnimator->AddCellToCultivate(cell);
}

void FieldView::FieldOnCompleteProduction(int index) {
    constexpr float SecondsToClear = 3;
    FarmFieldCellView* cell = CellAt(index);
    // This starts the pulling out, so the crop must still be on the cell.
    cell->SetStatus(FieldCellStatus::Collected);
    PlayOnCell(*cell, ParticleEffectType::Harvesting, "field_harvest");
    // Whoever harvests goes on to sow whatever is empty, not only what was marked before.
    Select(nullptr);

    // The cell may be sown again while the old crop is still being pulled out.
    TimeManager::instance->DelayedCall(this, SecondsToClear, [this, cell, crop = cell->Visual(), id = _cropIds[index]] {
        // Crop and id were captured at the harvest. If the cell is sown again after one second,
        // the old crop still goes back under its old id, though _cropIds holds the new one.
        if (crop)
            _cropsPool.Release(crop, id);
        // A cell sown in the meantime has another status by now and must not be set back to Empty.
        if (cell->Status() == FieldCellStatus::Collected)
            cell->SetStatus(FieldCellStatus::Empty);
    });
    // This comes last, because the delayed call has to capture the crop first.
    cell->SetVisual(nullptr);
}

// The worker

void FieldView::SendWorkers() {
    ProductionView::SendWorkers();
    _workerAnimator->SetWorker(GetWorker(), Field().WorkerHasPerk());
}

void FieldView::HandleWorkerChanged(FarmWorker* worker) {
    // A null worker is allowed: the animator then gives out no tasks until another one is set.
    _workerAnimator->SetWorker(worker, Field().WorkerHasPerk());
    UpdateInteractOrb(_window);
}

}  // namespace game
