/*
 * Compiles the schema builders of tutorials and lessons. The list holds one explicit instantiation
 * per type, and the work lies in the template, which reads the fields from each type's
 * description. A change to a type's fields is made with its declaration and leaves its line here
 * as it is.
 */
#include "game/configuration/documents/Lessons.h"
#include "game/configuration/documents/Tutorials.h"
#include "game/configuration/schemas/SchemaBuilder.h"

namespace cfg {

// A new document type in these headers needs a line of its own; otherwise code that links to its
// `BuildSchema` finds no definition.
template Schema BuildSchema<TutorialBubbleCharacter>();
template Schema BuildSchema<TutorialBubble>();
template Schema BuildSchema<TutorialSettings>();
template Schema BuildSchema<TutorialHint>();
template Schema BuildSchema<TutorialHintSettings>();

// Each sequence or tutorial has its own table, even if its fields equal those of another, because
// offsets, creation and deletion belong to one C++ type.
template Schema BuildSchema<ConversationName>();
template Schema BuildSchema<AnimalUpgradeSequence>();
template Schema BuildSchema<BankGift>();
template Schema BuildSchema<BuildFieldTutorial>();
template Schema BuildSchema<BuildHouseTutorial>();
template Schema BuildSchema<ClearTrash>();
template Schema BuildSchema<DailyTutorialSettings>();
template Schema BuildSchema<DirectorSequence>();
template Schema BuildSchema<ExpansionTutorial>();
template Schema BuildSchema<FairRepairSequence>();
template Schema BuildSchema<FieldProductionTutorial>();
template Schema BuildSchema<HeroLevelUpSequence>();
template Schema BuildSchema<HintsTutorial>();
template Schema BuildSchema<HouseUpgradeSequence>();
template Schema BuildSchema<JournalTutorialSettings>();
template Schema BuildSchema<MiniGameSheduleSequence>();
template Schema BuildSchema<MiniGameStartSequence>();
template Schema BuildSchema<NarrativeSequence>();
template Schema BuildSchema<PerkLevelingTutorial>();
template Schema BuildSchema<QuestTutorial>();
template Schema BuildSchema<SalesTruckSequence>();
template Schema BuildSchema<SocialBuildTutorialSettings>();
template Schema BuildSchema<TutorialHouseTask>();
template Schema BuildSchema<TutorialInventoryUpgrade>();
template Schema BuildSchema<TutorialLeaderboard>();
template Schema BuildSchema<TutorialMail>();
template Schema BuildSchema<TutorialPiggyBank>();
template Schema BuildSchema<TutorialSell>();
template Schema BuildSchema<TutorialSlotBuy>();
template Schema BuildSchema<TutorialTruckAd>();
template Schema BuildSchema<WorkerPerksTutorial>();

}  // namespace cfg
