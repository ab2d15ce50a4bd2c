/*
 * Compiles the schema builders of workers, hiring and heroes. Every function made here has the
 * same form and differs only in the document type it samples, creates and deletes.
 */
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Hiring.h"
#include "game/configuration/documents/Workers.h"
#include "game/configuration/schemas/SchemaBuilder.h"

namespace cfg {

// `Gender` is instantiated as a document type, not as an enumeration; the values of an enumeration
// reach a table through the field that uses them.
template Schema BuildSchema<Gender>();
template Schema BuildSchema<Worker>();
template Schema BuildSchema<WorkerName>();
template Schema BuildSchema<PerkAdditionalDrop>();
template Schema BuildSchema<UniqueRecipes>();
template Schema BuildSchema<WorkerSkill>();
template Schema BuildSchema<WorkerSkillType>();
template Schema BuildSchema<WorkerPerk>();
template Schema BuildSchema<SkillEfficiency>();
template Schema BuildSchema<SkillLevelingCost>();
template Schema BuildSchema<WorkerSettings>();

template Schema BuildSchema<PregenSkill>();
template Schema BuildSchema<PregeneratedWorker>();
template Schema BuildSchema<StartingSkillSets>();
template Schema BuildSchema<PremiumWorker>();
template Schema BuildSchema<WorkerSkillPointWeight>();
template Schema BuildSchema<WorkerGenSettingsByLevel>();
template Schema BuildSchema<WorkerGenerator>();

// A member that holds another document stores only that type's identity, and the schema is looked
// up when it is needed. These types can therefore refer to one another in any direction.
template Schema BuildSchema<HeroSoAnchor>();
template Schema BuildSchema<Hero>();
template Schema BuildSchema<HeroLevel>();
template Schema BuildSchema<HeroSpecialization>();
template Schema BuildSchema<HeroTypeCountSetting>();
template Schema BuildSchema<HeroTaskMessageData>();
template Schema BuildSchema<HeroTaskPool>();
template Schema BuildSchema<OrderGenerator>();
template Schema BuildSchema<HeroTaskOrderStrict>();
template Schema BuildSchema<HeroTaskOrder>();
template Schema BuildSchema<HeroTaskSettingData>();
template Schema BuildSchema<HeroesSettings>();

}  // namespace cfg
