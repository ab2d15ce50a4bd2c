#pragma once

#include <optional>
#include <vector>

#include "game/production/factory/ProductPlace.h"

namespace game {

class FarmFactory;

/// The table of a factory's finished products, which the player swipes into the storage. Each product keeps its place
/// until it is taken, so that none slips away under the finger.
class FactoryTable : public UIBase {
public:
    void SetContent(FarmFactory& factory);
    /// Shows what the factory's table holds now. New products come flying from `newFrom`, a `Node::Position`, if it is
    /// given.
    void Refresh(std::optional<Vec3> newFrom);
    /// Whether a new product is still on its way.
    bool AwaitsProduct() const;
    StorageItem* FirstStorage() const { return _storage.front(); }
    /// The first place with that product. Null for none.
    StorageItem* StorageOf(std::string_view item) const;

private:
    void Initialize() override;
    void Update(float deltaTime) override;
    void HandleResourceSwiped(StorageItem& storageItem);
    void RecountStorageIndexes(int index);
    /// The place that shows a product of the factory's table; for -1 the first free place. Null for none.
    StorageItem* PlaceOf(int productionIndex) const;
    void StorageWaveAnim();

    std::vector<Ref<StorageItem>> _storage;
    Ref<FarmFactory> _factory;
    float _storageTimer = 0;

    BOOST_DESCRIBE_CLASS(FactoryTable, (UIBase), (), (), (_storage))
};

}  // namespace game
