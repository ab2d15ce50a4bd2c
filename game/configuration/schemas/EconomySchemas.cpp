/*
 * Compiles `BuildSchema` for values, items, levels and production. Each line is an explicit
 * instantiation: it emits the function into this object file, so code that sees only a declaration
 * of the template can link to it. Nothing is built until one of these functions is called.
 */
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Levels.h"
#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/Values.h"
#include "game/configuration/schemas/SchemaBuilder.h"

namespace cfg {

// Even the small value types are documents: `BuildSchema` binds its sample to a `Data` reference,
// so a type that does not derive from `Data` fails to compile here.
template Schema BuildSchema<Vector>();
template Schema BuildSchema<VectorPair>();
template Schema BuildSchema<Size>();
template Schema BuildSchema<RangeNumber>();
template Schema BuildSchema<RangeInteger>();
template Schema BuildSchema<WeightedNumber>();
template Schema BuildSchema<StringElement>();
template Schema BuildSchema<ParameterString>();
template Schema BuildSchema<TimeData>();

template Schema BuildSchema<ItemPile>();
template Schema BuildSchema<SceneObjectPile>();
template Schema BuildSchema<ComplexReward>();
template Schema BuildSchema<OrderItemGroup>();
template Schema BuildSchema<HeroOrderData>();
template Schema BuildSchema<Item>();
template Schema BuildSchema<CurrencySettings>();
template Schema BuildSchema<InventoryUpgrade>();

template Schema BuildSchema<Level>();
template Schema BuildSchema<CityRatingLevel>();
template Schema BuildSchema<DropPile>();
template Schema BuildSchema<TaxPoolSettings>();
template Schema BuildSchema<StartSettings>();

// The order of these lines has no effect, even where one type holds another.
template Schema BuildSchema<Recipe>();
template Schema BuildSchema<ProductionSettings>();
template Schema BuildSchema<SpeedUp>();
template Schema BuildSchema<FactoryData>();
template Schema BuildSchema<FieldData>();
template Schema BuildSchema<PastureData>();
template Schema BuildSchema<BuildingSlotPrices>();
template Schema BuildSchema<AnimalSkinChange>();
template Schema BuildSchema<AnimalSpeedBonus>();
template Schema BuildSchema<AnimalMultipleDrop>();
template Schema BuildSchema<AnimalUpgradeLevel>();
template Schema BuildSchema<AnimalUpgrades>();

}  // namespace cfg
