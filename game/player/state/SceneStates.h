#pragma once

#include "game/core/Grid.h"
#include "game/core/RotationType.h"
#include "game/player/TimerState.h"
#include "game/player/state/HeroStates.h"
#include "game/player/state/Records.h"

// The farm, saved as its difference from the layout of a new game. Factories, fields, pastures and the academy are in
// ProductionStates.h.

namespace cfg {
struct SceneObject;
enum class SceneObjectType;
}  // namespace cfg

namespace game {

/// One object on the farm. Kinds of objects that remember more have a class of their own: see
/// `SceneObjectStateFactory`.
struct SceneObjectState : Object {
    int Id = 0;
    std::string Key;  ///< the id of its document
    Point Position;
    bool Starting = false;     ///< it is one of the layout's objects
    std::string SelectedSkin;  ///< empty for the default look
    std::string ParentId;      ///< the key of the object that it evolved from
    RotationType CurrentRotation = RotationType::Left;
    RotationType DefaultRotation = RotationType::Left;  ///< not saved: as the layout has it

    /// The state of a new object. Its class is the one for `type`, or else for the document's own type.
    static Own<SceneObjectState> CreateDefaultState(int id, const cfg::SceneObject& sceneObject, Point position,
                                                    RotationType rotation = RotationType::Left,
                                                    std::optional<cfg::SceneObjectType> type = {},
                                                    std::string_view parentId = {});

    /// The object's document. Null where the configuration has lost it.
    const cfg::SceneObject* SceneObject() const;
    bool TryGetSceneObject(const cfg::SceneObject*& sceneObject) const;

    /// Fills a new state. Not called on one that is read from a save.
    virtual void InitState(const cfg::SceneObject& /*sceneObject*/) {}
    /// Takes over from the object whose place this one takes.
    virtual void MigrateState(const cfg::SceneObject& prevData, const SceneObjectState& prevState);
};
BOOST_DESCRIBE_STRUCT(SceneObjectState, (), (Id, Key, Position, Starting, SelectedSkin, ParentId, CurrentRotation))

struct DecorState : SceneObjectState {
    bool IsFromShop = false;
};
BOOST_DESCRIBE_STRUCT(DecorState, (SceneObjectState), (IsFromShop))

struct ConstructionSlotState : SceneObjectState {
    game::TimerState TimerState;  ///< runs from the moment at which the site was placed

    void InitState(const cfg::SceneObject& sceneObject) override;
};
BOOST_DESCRIBE_STRUCT(ConstructionSlotState, (SceneObjectState), (TimerState))

struct CommunalState : SceneObjectState, IHeroTaskState {
    std::string ParentStageId;
    bool FirstAppearance = true;
    bool SkinSelected = false;

    void MigrateState(const cfg::SceneObject& prevData, const SceneObjectState& prevState) override;
};
BOOST_DESCRIBE_STRUCT(CommunalState, (SceneObjectState, IHeroTaskState), (ParentStageId, FirstAppearance, SkinSelected))

struct EvolvableSceneObjectState : SceneObjectState {
    std::optional<TimerState> ConstructionTimer;  ///< none until the work begins
    bool Done = false;                            ///< the finished work was accepted
};
BOOST_DESCRIBE_STRUCT(EvolvableSceneObjectState, (SceneObjectState), (ConstructionTimer, Done))

struct FarmHouseState : EvolvableSceneObjectState, IHeroTaskState {
    bool StartedUpgrade = false;
};
BOOST_DESCRIBE_STRUCT(FarmHouseState, (EvolvableSceneObjectState, IHeroTaskState), (StartedUpgrade))

struct SocialConstructionState : EvolvableSceneObjectState {};
BOOST_DESCRIBE_STRUCT(SocialConstructionState, (EvolvableSceneObjectState), ())

struct PreviewState : SceneObjectState {};
BOOST_DESCRIBE_STRUCT(PreviewState, (SceneObjectState), ())

struct TruckState : SceneObjectState {};
BOOST_DESCRIBE_STRUCT(TruckState, (SceneObjectState), ())

struct BlockerState : SceneObjectState {
    bool Done = false;    ///< cleared
    bool InWork = false;  ///< being cleared
};
BOOST_DESCRIBE_STRUCT(BlockerState, (SceneObjectState), (Done, InWork))

namespace SceneObjectStateFactory {

/// Creates an empty state, of the class that objects of this type have.
Own<SceneObjectState> Create(cfg::SceneObjectType type);
/// Whether the state is of exactly the class for this type. A saved one may not be, where the content has changed
/// since.
bool IsStateOf(const SceneObjectState& state, cfg::SceneObjectType type);

}  // namespace SceneObjectStateFactory

struct SceneDiffState {
    int LastDynamicSceneObjectId = -1;  ///< the last id given to an object that was placed in play
    std::set<int> RemovedStartObjects;
    std::map<int, Own<SceneObjectState>> SceneObjects;  ///< all that were placed or changed
    IdSet UnlockedExpansions;
};
BOOST_DESCRIBE_STRUCT(SceneDiffState, (),
                      (LastDynamicSceneObjectId, RemovedStartObjects, SceneObjects, UnlockedExpansions))

struct ScenesState {
    std::string CurrentScene;
    IdMap<SceneDiffState> ScenesDiff;
    bool NeedVerify = true;     ///< the objects are to be checked before they are created
    int ExpansionsVersion = 0;  ///< up to which the scene's gifts of land were given
};
BOOST_DESCRIBE_STRUCT(ScenesState, (), (CurrentScene, ScenesDiff, NeedVerify, ExpansionsVersion))

}  // namespace game
