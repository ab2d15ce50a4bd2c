#pragma once

#include "game/configuration/Document.h"
#include "game/configuration/documents/Values.h"

namespace cfg {

/// A figure that walks about the farm.
struct ChibiCharacter : Data {
    std::string Id;                 ///< character key; scripts match it ignoring case, saves keep it
    std::string PrefabPath;         ///< template path of the figure
    Embedded<Vector> IdlePosition;  ///< resting place on the farm
    std::vector<DataReference<cfg::BubblePool>> BubblePool;  ///< remark pools it talks from; empty: silent
    std::string Skin;                                        ///< skin name of the skeletal figure
    std::string MainColor;                                   ///< colour code without # for main parts
    std::string LipsColor;                                   ///< colour code without # for the lips
    std::string EyeBrowsColor;                               ///< colour code without # for the eyebrows
    std::string PupilsColor;                                 ///< colour code without # for the pupils
    std::string BlushColor;                                  ///< colour code without # for the cheeks
};
BOOST_DESCRIBE_STRUCT(ChibiCharacter, (),
                      (Id, PrefabPath, IdlePosition, BubblePool, Skin, MainColor, LipsColor, EyeBrowsColor, PupilsColor,
                       BlushColor))
REQUIRED(ChibiCharacter, Id, IdlePosition, BubblePool)

/// A figure that appears in conversations.
struct ConversationCharacter : Data {
    std::string Id;          ///< name in conversation scripts, case ignored
    TextKey Name;            ///< name plate
    std::string PrefabPath;  ///< template path of the figure
};
BOOST_DESCRIBE_STRUCT(ConversationCharacter, (), (Id, Name, PrefabPath))
REQUIRED(ConversationCharacter, Id, Name)

struct BubbleMessageData : Data {
    std::string Id;  ///< unique within its pool, kept in saves
    TextKey Message;
    ScriptCondition Condition;  ///< remark may be chosen
};
BOOST_DESCRIBE_STRUCT(BubbleMessageData, (), (Id, Message, Condition))
REQUIRED(BubbleMessageData, Id, Message)

/// Remarks that characters make by themselves.
struct BubblePool : Data {
    std::string Id;                          ///< saves remember shown remarks under it
    std::vector<BubbleMessageData> Phrases;  ///< remarks of the pool
};
BOOST_DESCRIBE_STRUCT(BubblePool, (), (Id, Phrases))
REQUIRED(BubblePool, Id, Phrases)

struct GrannyBubbleMessage : Data {
    int Id = 0;
    TextKey Message;  ///< remark of the grandmother
};
BOOST_DESCRIBE_STRUCT(GrannyBubbleMessage, (), (Id, Message))
REQUIRED(GrannyBubbleMessage, Id, Message)

struct BubbleDialogSettings : Data {
    std::string Id;
    Duration BubbleLifetime{};      ///< time a bubble stays when nothing else is given
    Duration DialogDelay{};         ///< pause after a bubble before the next random one
    Duration GrannyTriggerDelay{};  ///< silence after which the grandmother speaks
    Duration TimePerWord{};         ///< display time per word
};
BOOST_DESCRIBE_STRUCT(BubbleDialogSettings, (), (Id, BubbleLifetime, DialogDelay, GrannyTriggerDelay, TimePerWord))
REQUIRED(BubbleDialogSettings, Id, BubbleLifetime, DialogDelay, GrannyTriggerDelay, TimePerWord)

}  // namespace cfg
