/*
 * Shows a factory's finished products on a given set of places, and lets the player swipe them
 * into the storage. Each place keeps in `ProductionIndex` the index of its product in the
 * factory's `Table()`, or -1 while it is free. `Refresh` matches the places to the table, while a
 * swipe collects from the factory first and then renumbers the places. `SetContent` has to come
 * before `Refresh`, which uses `_factory` without a test.
 */
#include "game/production/factory/FactoryTable.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "engine/scene/ComponentClass.h"
#include "game/configuration/documents/Items.h"
#include "game/production/ProductionOffers.h"
#include "game/production/models/FarmFactory.h"
#include "game/production/views/CollectedFlights.h"

namespace game {
namespace {

constexpr float SecondsBetweenJumps = 4;

}  // namespace

COMPONENT(FactoryTable)

void FactoryTable::Initialize() {
    UIBase::Initialize();
    for (StorageItem* place : _storage)
        place->OnSwipe.Add(this, &FactoryTable::HandleResourceSwiped);
}

void FactoryTable::SetContent(FarmFactory& factory) {
    _factory = &factory;
    // Frees every place, so that an index left from another factory isn't taken for a product of
    // this one.
    for (StorageItem* place : _storage)
        place->ProductionIndex = -1;
    Refresh(std::nullopt);
    StorageWaveAnim();
}

StorageItem* FactoryTable::PlaceOf(int productionIndex) const {
    const auto place = std::ranges::find_if(
        _storage, [=](const StorageItem* each) { return each->ProductionIndex == productionIndex; });
    return place != _storage.end() ? place->Get() : nullptr;
}

StorageItem* FactoryTable::StorageOf(std::string_view item) const {
    const auto place = std::ranges::find_if(
        _storage, [=](const StorageItem* each) { return each->Item() && each->Item()->Id == item; });
    return place != _storage.end() ? place->Get() : nullptr;
}

void FactoryTable::Refresh(std::optional<Vec3> newFrom) {
    const std::vector<FinishedProductWrapper>& table = _factory->Table();
    for (StorageItem* place : _storage) {
        if (place->ProductionIndex < 0 || place->ProductionIndex >= std::ssize(table)) {
            place->ProductionIndex = -1;
            place->SetContent(nullptr);
        }
    }
    for (int index = 0; index < std::ssize(table); ++index) {
        // A product stays at the place that already has its index, and takes a free one only if
        // there is none. If the places run out, the remaining products aren't shown.
        StorageItem* place = PlaceOf(index) ? PlaceOf(index) : PlaceOf(-1);
        if (!place)
            return;
        place->ProductionIndex = index;
        if (place->SetContent(table[index].Item(), table[index].Count) && newFrom)
            place->FlyIn(*newFrom);
    }
}

bool FactoryTable::AwaitsProduct() const {
    return std::ranges::any_of(_storage, [](const StorageItem* place) { return place->IsFlyingIn(); });
}

void FactoryTable::HandleResourceSwiped(StorageItem& storageItem) {
    const int index = storageItem.ProductionIndex;
    if (!_factory || index < 0)
        return;
    const Collected collected = _factory->TryCollect(index);
    // After a refusal the product keeps its place and index, and only jumps.
    if (ShowRefusal(collected.Result))
        return storageItem.AnimJump();
    storageItem.SetContent(nullptr);
    RecountStorageIndexes(index);
    FlyToStorage(collected, storageItem.GetNode()->Position(), true);
}

void FactoryTable::RecountStorageIndexes(int index) {
    for (StorageItem* place : _storage) {
        // If index 1 is taken, places with 0, 1, 2 and 3 become 0, -1, 1 and 2. Free places stay
        // at -1, since the caller passes no negative index.
        if (place->ProductionIndex == index)
            place->ProductionIndex = -1;
        else if (place->ProductionIndex > index)
            --place->ProductionIndex;
    }
}

void FactoryTable::StorageWaveAnim() {
    const TweenSequence wave = TweenSequence(this).AppendInterval(0.2f);
    // The first place jumps 0.3 seconds after the start, the second after 0.4, the third after
    // 0.5.
    for (StorageItem* place : _storage)
        wave.AppendInterval(0.1f).AppendCall([place] { place->AnimJump(); });
    _storageTimer = SecondsBetweenJumps;
}

void FactoryTable::Update(float deltaTime) {
    _storageTimer -= deltaTime;
    // The timer runs on below zero while the table is empty, so the next product to appear there
    // can jump at once.
    if (_storageTimer > 0 || !_factory || _factory->Table().empty())
        return;
    _storageTimer = SecondsBetweenJumps;
    // A product that found no place gives null, and this turn then passes without a jump.
    if (StorageItem* place = PlaceOf(Random::Shared().Range(0, static_cast<int>(_factory->Table().size()))))
        place->AnimJump();
}

}  // namespace game
