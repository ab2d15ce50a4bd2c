/*
 * Compiles the schema builders of buildings, scene objects, expansions and the shop. The document
 * headers have to come in whole, since the template needs the complete type and its description,
 * for which a forward declaration is not enough.
 */
#include "game/configuration/documents/Buildings.h"
#include "game/configuration/documents/Expansions.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/configuration/schemas/SchemaBuilder.h"

namespace cfg {

// Public fields of a base class are part of the table as well, so a field added to a shared base
// and its description shows up in the schema of each type derived from it.
template Schema BuildSchema<ConstructionData>();
template Schema BuildSchema<SocialConstructionData>();
template Schema BuildSchema<HouseData>();
template Schema BuildSchema<CommunalChoice>();
template Schema BuildSchema<CommunalData>();
template Schema BuildSchema<AcademySlotData>();
template Schema BuildSchema<AcademyData>();
template Schema BuildSchema<WorkerBuildingData>();
template Schema BuildSchema<BlockerData>();
template Schema BuildSchema<LevelData>();
template Schema BuildSchema<OrbData>();
template Schema BuildSchema<TooltipData>();
template Schema BuildSchema<BuildingSkin>();
template Schema BuildSchema<SkinData>();

template Schema BuildSchema<LevelLock>();
template Schema BuildSchema<SceneObjectAmountData>();
template Schema BuildSchema<SceneObject>();
template Schema BuildSchema<SceneObjectSettings>();
template Schema BuildSchema<DecorAnimationEffects>();
template Schema BuildSchema<Car>();
template Schema BuildSchema<MovingCarsSettings>();

template Schema BuildSchema<ExpansionList>();
template Schema BuildSchema<Expansion>();
template Schema BuildSchema<ExpansionCostEntry>();
template Schema BuildSchema<ExpansionSettings>();

template Schema BuildSchema<ShopCatergory>();
template Schema BuildSchema<ShopItem>();

}  // namespace cfg
