/*
 * Compiles the schema builders of characters, quests and mail. As with any explicit instantiation,
 * the whole function is generated for each type whether or not this file calls it, which it does
 * not.
 */
#include "game/configuration/documents/Characters.h"
#include "game/configuration/documents/Mail.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/schemas/SchemaBuilder.h"

namespace cfg {

// Members stand in the table in the order of the type's description. A patch adds missing members
// to a document in that order, too.
template Schema BuildSchema<ChibiCharacter>();
template Schema BuildSchema<ConversationCharacter>();
template Schema BuildSchema<BubbleMessageData>();
template Schema BuildSchema<BubblePool>();
template Schema BuildSchema<GrannyBubbleMessage>();
template Schema BuildSchema<BubbleDialogSettings>();

template Schema BuildSchema<FindData>();
template Schema BuildSchema<QuestGoal>();
template Schema BuildSchema<QuestStartCutscene>();
template Schema BuildSchema<Quest>();
template Schema BuildSchema<QuestSettings>();
template Schema BuildSchema<DailyQuestGoalReward>();
template Schema BuildSchema<DailyQuestReward>();
template Schema BuildSchema<DailyQuestGoal>();
template Schema BuildSchema<DailyQuest>();
template Schema BuildSchema<NarrativeMilestone>();
template Schema BuildSchema<NarrativeArc>();
template Schema BuildSchema<Portrait>();
template Schema BuildSchema<ActionData>();

// Whether a member is required is asked per type and field name, so the same name can be required
// in one of these types and optional in another.
template Schema BuildSchema<StartMail>();
template Schema BuildSchema<UserActivityGoal>();
template Schema BuildSchema<UserProgressMessage>();
template Schema BuildSchema<NotificationType>();
template Schema BuildSchema<NotificationLocale>();
template Schema BuildSchema<DayNotification>();
template Schema BuildSchema<NotificationSettings>();

}  // namespace cfg
