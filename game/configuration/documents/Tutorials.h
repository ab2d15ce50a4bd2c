#pragma once

#include "game/configuration/Document.h"
#include "game/configuration/documents/Values.h"

namespace cfg {

struct TutorialBubbleCharacter : Data {
    std::string Id;          ///< key of the speaker
    std::string PrefabPath;  ///< template path of the animated portrait
};
BOOST_DESCRIBE_STRUCT(TutorialBubbleCharacter, (), (Id, PrefabPath))
REQUIRED(TutorialBubbleCharacter, Id)

enum class TutorialBubbleOrientation { Left, Right, LeftBottom, RightBottom };
BOOST_DESCRIBE_ENUM(TutorialBubbleOrientation, Left, Right, LeftBottom, RightBottom)

enum class Align {
    None,
    MiddleCenter,
    TopCenter,
    BottomCenter,
    MiddleLeft,
    TopLeft,
    BottomLeft,
    MiddleRight,
    TopRight,
    BottomRight,
};
BOOST_DESCRIBE_ENUM(Align, None, MiddleCenter, TopCenter, BottomCenter, MiddleLeft, TopLeft, BottomLeft, MiddleRight,
                    TopRight, BottomRight)

struct TutorialBubble : Data {
    std::string Id;
    TextKey Text;  ///< text of the bubble
    DataReference<TutorialBubbleCharacter> Portrait;
    TutorialBubbleOrientation Orientation = TutorialBubbleOrientation::LeftBottom;  ///< where the speaker is
    Embedded<Vector> Position;  ///< from the middle of the screen; else along the edge
    cfg::Align Align{};         ///< point of the bubble that lies on Position
};
BOOST_DESCRIBE_STRUCT(TutorialBubble, (), (Id, Text, Portrait, Orientation, Position, Align))
REQUIRED(TutorialBubble, Id, Text, Portrait, Orientation, Align)

struct TutorialSettings : Data {
    std::string Id;
    Unread<float> NeedExpForStartBuildHouseTutorial;
    ScriptCondition QuestHelperRequirement;  ///< journal reminder for new quests is allowed
};
BOOST_DESCRIBE_STRUCT(TutorialSettings, (), (Id, NeedExpForStartBuildHouseTutorial, QuestHelperRequirement))
REQUIRED(TutorialSettings, Id, NeedExpForStartBuildHouseTutorial)

enum class HintTypes {
    None,
    CollectFromField,
    CollectFromPasture,
    CollectFromDevice,
    BuildHouse,
    CompleteBuild,
    StartTruckRequest,
    CompleteTruckRequest,
    StartProductionDevice,
    StartProductionField,
    BuyAnimal,
    BuyFieldCell,
    RequestBoard,
};
BOOST_DESCRIBE_ENUM(HintTypes, None, CollectFromField, CollectFromPasture, CollectFromDevice, BuildHouse, CompleteBuild,
                    StartTruckRequest, CompleteTruckRequest, StartProductionDevice, StartProductionField, BuyAnimal,
                    BuyFieldCell, RequestBoard)

/// What an idle player may be pointed to.
struct TutorialHint : Data {
    std::string Id;
    std::optional<HintTypes> Type;  ///< situation the hint looks for; none: never offered
    Duration ActivateDelay{};       ///< wait before the hint may be offered
    TextKey Phrase;                 ///< text of the opened orb
    int Priority = 0;               ///< lower value wins
    std::string Icon;               ///< sprite file name under Sprites/Hints/; empty: default icon
};
BOOST_DESCRIBE_STRUCT(TutorialHint, (), (Id, Type, ActivateDelay, Phrase, Priority, Icon))
REQUIRED(TutorialHint, Id, ActivateDelay, Phrase, Priority)

struct TutorialHintSettings : Data {
    std::string Id;
    ScriptCondition Requirement;       ///< idle hints run
    float NoScrollRunDelay = 0;        ///< seconds the camera must rest before a hint
    float PlayerInactiveRunDelay = 0;  ///< seconds without player action before a hint
    std::vector<TutorialHint> Hints;   ///< hint kinds; earlier ones win ties
    float HideDelay = 0;               ///< seconds until an untouched orb counts as ignored
    float CloseDelay = 0;              ///< seconds until an opened orb folds back
};
BOOST_DESCRIBE_STRUCT(TutorialHintSettings, (),
                      (Id, Requirement, NoScrollRunDelay, PlayerInactiveRunDelay, Hints, HideDelay, CloseDelay))
REQUIRED(TutorialHintSettings, Id, NoScrollRunDelay, PlayerInactiveRunDelay, Hints, HideDelay, CloseDelay)

}  // namespace cfg
