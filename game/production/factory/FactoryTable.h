#pragma once

#include <optional>
#include <vector>

#include "game/production/factory/ProductPlace.h"

namespace game {

class FarmFactory;

/// A factory's finished products, which the player swipes into the storage. Each keeps its place until it is taken, so
/// that none slips away under the finger.
class FactoryTable : public UIBase {
public:
    void SetContent(FarmFactory& factory);
    /// New products come flying from there.
    void Refresh(std::optional<Vec3> newFrom);
    StorageItem* FirstStorage() const { return _storage.front(); }

private:
    void Initialize() override;
    void Update(float deltaTime) override;
    void HandleResourceSwiped(StorageItem& storageItem);
    void RecountStorageIndexes(int index);
    /// With -1, the first free one.
    StorageItem* PlaceOf(int productionIndex) const;
    void StorageWaveAnim();

    std::vector<Ref<StorageItem>> _storage;
    Ref<FarmFactory> _factory;
    float _storageTimer = 0;

    BOOST_DESCRIBE_CLASS(FactoryTable, (UIBase), (), (), (_storage))
};

}  // namespace game
