#pragma once

#include "game/configuration/Document.h"
#include "game/configuration/documents/Hiring.h"
#include "game/configuration/documents/Values.h"

namespace cfg {

struct ConversationName : Data {
    std::string Id;
    std::string Value;  ///< name of the conversation script
};
BOOST_DESCRIBE_STRUCT(ConversationName, (), (Id, Value))
REQUIRED(ConversationName, Id)

/// What the settings of nearly all lessons share.
struct Lesson : Data {
    std::string Id;
    std::vector<DataReference<TutorialBubble>> Bubbles;  ///< speech bubbles, shown by position
    std::vector<ConversationName> Conversations;         ///< conversation scripts, played by position
};
BOOST_DESCRIBE_STRUCT(Lesson, (), (Id, Bubbles, Conversations))
REQUIRED(Lesson, Id)

struct AnimalUpgradeSequence : Lesson {
    Unread<bool> Enabled;
};
BOOST_DESCRIBE_STRUCT(AnimalUpgradeSequence, (Lesson), (Enabled))
REQUIRED(AnimalUpgradeSequence, Enabled)

struct BankGift : Data {
    std::string Id;
    std::vector<DataReference<TutorialBubble>> Bubbles;  ///< speech bubbles, shown by position
    int StartLevel = 0;                                  ///< player level that starts it
};
BOOST_DESCRIBE_STRUCT(BankGift, (), (Id, Bubbles, StartLevel))
REQUIRED(BankGift, Id, Bubbles, StartLevel)

struct BuildFieldTutorial : Lesson {
    Unread<bool> Enabled;
    DataReference<SceneObject> FieldData;  ///< field to build
};
BOOST_DESCRIBE_STRUCT(BuildFieldTutorial, (Lesson), (Enabled, FieldData))
REQUIRED(BuildFieldTutorial, Enabled, FieldData)

struct BuildHouseTutorial : Lesson {
    Unread<bool> Enabled;
    DataReference<SceneObject> HouseData;  ///< house to build
};
BOOST_DESCRIBE_STRUCT(BuildHouseTutorial, (Lesson), (Enabled, HouseData))
REQUIRED(BuildHouseTutorial, Enabled, HouseData)

struct ClearTrash : Lesson {
    Embedded<Vector> TrashPosition;  ///< the blocker nearest to this point is cleared
};
BOOST_DESCRIBE_STRUCT(ClearTrash, (Lesson), (TrashPosition))
REQUIRED(ClearTrash, TrashPosition)

struct DailyTutorialSettings : Lesson {
    bool Enabled = false;  ///< false ends the lesson at once
};
BOOST_DESCRIBE_STRUCT(DailyTutorialSettings, (Lesson), (Enabled))
REQUIRED(DailyTutorialSettings, Enabled)

struct DirectorSequence : Lesson {};
BOOST_DESCRIBE_STRUCT(DirectorSequence, (Lesson), ())

struct ExpansionTutorial : Lesson {
    float StartOnLevel = 0;  ///< player level that starts it, fraction dropped
};
BOOST_DESCRIBE_STRUCT(ExpansionTutorial, (Lesson), (StartOnLevel))
REQUIRED(ExpansionTutorial, StartOnLevel)

struct FairRepairSequence : Lesson {};
BOOST_DESCRIBE_STRUCT(FairRepairSequence, (Lesson), ())

struct FieldProductionTutorial : Lesson {
    Unread<bool> Enabled;
    Unread<DataReference<SceneObject>> FieldData;
};
BOOST_DESCRIBE_STRUCT(FieldProductionTutorial, (Lesson), (Enabled, FieldData))
REQUIRED(FieldProductionTutorial, Enabled, FieldData)

struct HeroLevelUpSequence : Lesson {};
BOOST_DESCRIBE_STRUCT(HeroLevelUpSequence, (Lesson), ())

struct HintsTutorial : Lesson {
    bool Enabled = false;  ///< false ends the lesson at once
    std::string Hint;      ///< key of the hint that the lesson teaches
};
BOOST_DESCRIBE_STRUCT(HintsTutorial, (Lesson), (Enabled, Hint))
REQUIRED(HintsTutorial, Enabled)

struct HouseUpgradeSequence : Lesson {};
BOOST_DESCRIBE_STRUCT(HouseUpgradeSequence, (Lesson), ())

struct JournalTutorialSettings : Lesson {};
BOOST_DESCRIBE_STRUCT(JournalTutorialSettings, (Lesson), ())

struct MiniGameSheduleSequence : Lesson {};
BOOST_DESCRIBE_STRUCT(MiniGameSheduleSequence, (Lesson), ())

struct MiniGameStartSequence : Lesson {};
BOOST_DESCRIBE_STRUCT(MiniGameStartSequence, (Lesson), ())

struct NarrativeSequence : Lesson {};
BOOST_DESCRIBE_STRUCT(NarrativeSequence, (Lesson), ())

struct PerkLevelingTutorial : Lesson {
    Unread<bool> Enabled;
};
BOOST_DESCRIBE_STRUCT(PerkLevelingTutorial, (Lesson), (Enabled))
REQUIRED(PerkLevelingTutorial, Enabled)

struct QuestTutorial : Lesson {
    Unread<bool> Enabled;
    float ZoomSpeed = 0;  ///< camera zoom speed at the end of the field production lesson
};
BOOST_DESCRIBE_STRUCT(QuestTutorial, (Lesson), (Enabled, ZoomSpeed))
REQUIRED(QuestTutorial, Enabled, ZoomSpeed)

struct SalesTruckSequence : Lesson {};
BOOST_DESCRIBE_STRUCT(SalesTruckSequence, (Lesson), ())

struct SocialBuildTutorialSettings : Lesson {
    Unread<bool> Enabled;
};
BOOST_DESCRIBE_STRUCT(SocialBuildTutorialSettings, (Lesson), (Enabled))
REQUIRED(SocialBuildTutorialSettings, Enabled)

struct TutorialHouseTask : Lesson {
    bool Enabled = false;        ///< false ends the lesson at once
    int StartOnLevel = 0;        ///< player level that starts it, at most 127
    DataReference<Hero> Helper;  ///< hero whose card the lesson points at
};
BOOST_DESCRIBE_STRUCT(TutorialHouseTask, (Lesson), (Enabled, StartOnLevel, Helper))
REQUIRED(TutorialHouseTask, Enabled, StartOnLevel, Helper)

struct TutorialInventoryUpgrade : Lesson {
    bool Enabled = false;  ///< false ends the lesson at once
};
BOOST_DESCRIBE_STRUCT(TutorialInventoryUpgrade, (Lesson), (Enabled))
REQUIRED(TutorialInventoryUpgrade, Enabled)

struct TutorialLeaderboard : Lesson {};
BOOST_DESCRIBE_STRUCT(TutorialLeaderboard, (Lesson), ())

struct TutorialMail : Lesson {
    Unread<bool> Enabled;
    DataReference<UserProgressMessage> Message;  ///< first mail, around which the mail lesson starts
};
BOOST_DESCRIBE_STRUCT(TutorialMail, (Lesson), (Enabled, Message))
REQUIRED(TutorialMail, Enabled, Message)

struct TutorialPiggyBank : Data {
    std::string Id;
    std::vector<DataReference<TutorialBubble>> Bubbles;  ///< speech bubbles, shown by position
};
BOOST_DESCRIBE_STRUCT(TutorialPiggyBank, (), (Id, Bubbles))
REQUIRED(TutorialPiggyBank, Id)

struct TutorialSell : Lesson {
    DataReference<Item> SellItem;  ///< item to sell; also listed first in the storage window
    bool Enabled = false;          ///< false ends the lesson at once
};
BOOST_DESCRIBE_STRUCT(TutorialSell, (Lesson), (SellItem, Enabled))
REQUIRED(TutorialSell, SellItem, Conversations, Enabled)

struct TutorialSlotBuy : Lesson {
    Unread<bool> Enabled;
    int StartLevel = 0;  ///< least player level for the lesson
};
BOOST_DESCRIBE_STRUCT(TutorialSlotBuy, (Lesson), (Enabled, StartLevel))
REQUIRED(TutorialSlotBuy, Enabled, StartLevel)

struct TutorialTruckAd : Lesson {
    Unread<bool> Enabled;
    Unread<int> StartOrder;
};
BOOST_DESCRIBE_STRUCT(TutorialTruckAd, (Lesson), (Enabled, StartOrder))
REQUIRED(TutorialTruckAd, Enabled, StartOrder)

struct WorkerPerksTutorial : Lesson {
    Unread<bool> Enabled;
    Unread<Embedded<PregeneratedWorker>> TutorialWorker;
};
BOOST_DESCRIBE_STRUCT(WorkerPerksTutorial, (Lesson), (Enabled, TutorialWorker))
REQUIRED(WorkerPerksTutorial, Enabled, TutorialWorker)

}  // namespace cfg
