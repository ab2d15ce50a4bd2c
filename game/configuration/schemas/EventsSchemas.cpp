/*
 * Compiles the schema builders of the store, fair and leaderboard documents. The lines only
 * instantiate the template from SchemaBuilder.h, and the tables come into being when the functions
 * are called.
 */
#include "game/configuration/documents/Fair.h"
#include "game/configuration/documents/Leaderboards.h"
#include "game/configuration/documents/Store.h"
#include "game/configuration/schemas/SchemaBuilder.h"

namespace cfg {

// An explicit instantiation may appear only once in a program, so a type that moves to another
// file of this folder has to take its line along.
template Schema BuildSchema<Billing>();
template Schema BuildSchema<FreeBankOptions>();
template Schema BuildSchema<SubscriptionTooltip>();
template Schema BuildSchema<Subscriptions>();
template Schema BuildSchema<SubscriptionBoughtData>();
template Schema BuildSchema<OfferTriggerType>();
template Schema BuildSchema<LocalPurchase>();
template Schema BuildSchema<TriggerOffer>();
template Schema BuildSchema<TriggerOfferSettings>();
template Schema BuildSchema<DisabledOffers>();
template Schema BuildSchema<RewardPoolItem>();
template Schema BuildSchema<AdsSettings>();
template Schema BuildSchema<PiggyBankSettings>();
template Schema BuildSchema<RateSettings>();

template Schema BuildSchema<FairDaySettings>();
template Schema BuildSchema<FairGames>();
template Schema BuildSchema<FairDays>();
template Schema BuildSchema<FairSettings>();

// Each type needs a default constructor, because the table is measured on a default-made sample
// and `New` creates documents the same way.
template Schema BuildSchema<LeaderboardSettings>();
template Schema BuildSchema<LeaderboardRequestSettings>();
template Schema BuildSchema<LeaderboardRewards>();
template Schema BuildSchema<LeaderboardBots>();
template Schema BuildSchema<BotScoreElement>();
template Schema BuildSchema<BotScores>();
template Schema BuildSchema<TutorialRewards>();
template Schema BuildSchema<CleanEventObjectType>();
template Schema BuildSchema<EventCleanObject>();
template Schema BuildSchema<CustomEventCleanSettings>();
template Schema BuildSchema<LeaderboardCleanSettings>();

}  // namespace cfg
