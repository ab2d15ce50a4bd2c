#include "game/community/cleanup/CleanObjectsController.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/core/Random.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/scene/Roster.h"
#include "engine/scene/Template.h"
#include "engine/time/Clock.h"
#include "game/camera/FarmCamera.h"
#include "game/community/cleanup/CleanObjectVisual.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Leaderboards.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/SpeedupManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/land/ExpansionsManager.h"
#include "game/farm/views/Touches.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"

namespace game {
namespace {

/// By then a new building has its full height.
constexpr float SecondsToGrow = 1.5f;

/// An object for which no point was free waits off the map.
bool HasPlace(const CleanObjectState& object) {
    return object.X != 0 || object.Z != 0;
}

/// Whether the player would see a thing with its cloud over somebody who stands there, or him over the thing.
bool Overlaps(Vec3 thing, const NavMeshAgent& person) {
    constexpr float Breadth = 0.9f, Height = 1.6f;
    if (!FarmCamera::Instance || person.GetProgress() == NavMeshAgent::Progress::Walking)
        return false;
    const Node& eye = *FarmCamera::Instance->EngineCamera()->GetNode();
    const Vec3 way = person.GetNode()->Position() - thing;
    return std::abs(glm::dot(way, eye.Right())) < Breadth && std::abs(glm::dot(way, eye.Up())) < Height;
}

/// Whether a thing would stick into a fence, a wall or a bed. It is broader than a footpath.
bool Touches(Vec2 thing, const SceneObjectBase& object) {
    constexpr float Reach = 0.7f;
    const Area tiles = object.Footprint();
    return thing.x + Reach > tiles.X && thing.x - Reach < tiles.X + tiles.Width && thing.y + Reach > tiles.Y &&
           thing.y - Reach < tiles.Y + tiles.Height;
}

/// How good a place is for a thing. The worst comes last.
enum class Spot { InTheOpen, InTheWay, Hidden };

Spot SpotAt(Vec2 point) {
    const Vec3 ground(point.x, 0, point.y);
    const auto overlaps = [&](const NavMeshAgent* person) { return Overlaps(ground, *person); };
    const auto touches = [&](const SceneObjectBase* object) { return Touches(point, *object); };
    if (IsHidden(ground))
        return Spot::Hidden;
    const bool isInTheWay = std::ranges::any_of(Roster<NavMeshAgent>::All(), overlaps) ||
                            std::ranges::any_of(SceneManager::instance->SceneObjects(), touches);
    return isInTheWay ? Spot::InTheWay : Spot::InTheOpen;
}

bool HasRunOut(const std::optional<TimerState>& timer) {
    return !timer || timer->IsDone();
}

}  // namespace

void CleanObjectsController::Init(CleanObjectsState& state, Callback<const cfg::CleanEventObjectType&> onCleanObject) {
    _state = &state;
    _onCleanObject = std::move(onCleanObject);

    // The event may have lost a kind since the farm was saved.
    std::erase_if(state.Objects, [this](const auto& object) { return !GetObjectCustomSettings(object->Type); });
    for (const cfg::EventCleanObject& entry : _settings.Objects) {
        const cfg::CleanEventObjectType& kind = *entry.ObjectType;
        auto count = std::ranges::count_if(state.Objects, [&](const auto& object) { return object->Type == kind.Id; });
        for (; count < kind.Limit; ++count) {
            if (CleanObjectState& object = CreateObject(kind); HasPlace(object))
                object.Status = CleanObjectStatus::Interactable;
        }
    }
    for (const Own<CleanObjectState>& object : state.Objects) {
        if (object->Status != CleanObjectStatus::WaitToSpawn)
            CreateVisual(*object);
    }
    // A slow server's board comes after the heroes.
    for (FarmCharacter* hero : CharacterManager::instance->Characters()) {
        if (hero && hero->SaveState->CleanEventInProgress)
            hero->ReturnToTask(false);
    }
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnHalfSecondTick.Add(this, &CleanObjectsController::HandleHalfSecondTick);
    hub.OnNewSceneObjectViewCreated.Add(this,
                                        [this] { DelayedCall(this, SecondsToGrow, [this] { BringBackIntoReach(); }); });
    hub.OnObjectFinishMoving.Add(this, &CleanObjectsController::BringBackIntoReach);
}

void CleanObjectsController::TearDown() {
    for (CleanObjectVisual* visual : std::exchange(_visuals, {})) {
        if (visual)
            visual->Remove();
    }
}

const cfg::EventCleanObject* CleanObjectsController::GetObjectCustomSettings(std::string_view kind) const {
    const auto found =
        std::ranges::find_if(_settings.Objects, [&](const auto& entry) { return entry.ObjectType->Id == kind; });
    return found != _settings.Objects.end() ? &*found : nullptr;
}

// Turning up

CleanObjectState& CleanObjectsController::CreateObject(const cfg::CleanEventObjectType& kind) {
    CleanObjectState& object = *_state->Objects.emplace_back(Make<CleanObjectState>());
    object.Id = ++_state->LastObjectId;
    object.Type = kind.Id;
    TryPlace(object);
    return object;
}

bool CleanObjectsController::TryPlace(CleanObjectState& object) const {
    std::map<Spot, std::vector<Vec2>> free;
    for (const cfg::Vector& point : _cfgSpawnPoints) {
        const auto standsThere = [&](const auto& other) { return other->X == point.X && other->Z == point.Z; };
        if (std::ranges::none_of(_state->Objects, standsThere) &&
            !ExpansionsManager::instance->ExpansionContains({static_cast<int>(point.X), static_cast<int>(point.Z)}))
            free[SpotAt({point.X, point.Z})].emplace_back(point.X, point.Z);
    }
    if (free.empty())
        return false;
    // Better behind a building than nowhere.
    const std::vector<Vec2>& best = free.begin()->second;
    const Vec2 chosen = best[Random::Shared().Range(0, static_cast<int>(best.size()))];
    object.X = chosen.x;
    object.Z = chosen.y;
    return true;
}

void CleanObjectsController::KeepInReach(CleanObjectState& object) const {
    const Vec2 lies{object.X, object.Z};
    const Spot spot = SpotAt(lies);
    if (object.Status != CleanObjectStatus::Interactable || spot == Spot::InTheOpen)
        return;
    if (TryPlace(object) && SpotAt({object.X, object.Z}) >= spot) {
        object.X = lies.x;
        object.Z = lies.y;
    }
}

void CleanObjectsController::BringBackIntoReach() {
    for (CleanObjectVisual* visual : _visuals) {
        // What is merely in somebody's way doesn't leap aside before the player's eyes.
        if (!visual || !IsHidden(visual->GetNode()->Position()))
            continue;
        KeepInReach(*visual->State);
        visual->GetNode()->SetPosition({visual->State->X, 0, visual->State->Z});
    }
}

void CleanObjectsController::CreateVisual(CleanObjectState& object) {
    KeepInReach(object);
    auto* visual = Instantiate<CleanObjectVisual>(CleanObjectVisual::TemplatePath);
    if (!visual)
        return;
    const cfg::EventCleanObject& config = *GetObjectCustomSettings(object.Type);
    std::vector<ItemPileState> reward = ItemPileState::Create(config.Reward);
    reward.insert(reward.begin(), {InventoryManager::LeaderboardScore().Id, config.ObjectType->Points});
    _visuals.emplace_back(visual);
    visual->Init(*this, object, std::move(reward), config);
}

void CleanObjectsController::HandleHalfSecondTick() {
    using enum CleanObjectStatus;
    for (const Own<CleanObjectState>& object : _state->Objects) {
        if (object->Status == WaitToSpawn && HasRunOut(object->SpawnTimer) &&
            (HasPlace(*object) || TryPlace(*object))) {
            object->Status = Interactable;
            CreateVisual(*object);
        }
    }
    for (CleanObjectVisual* visual : _visuals) {
        if (visual && visual->State->Status == Cleaning && HasRunOut(visual->State->CleanTimer)) {
            visual->State->Status = WaitToCollectReward;
            visual->CompleteCleaning();
        }
    }
}

// Being seen to

void CleanObjectsController::StartClean(CleanObjectVisual& visual) {
    visual.State->Status = CleanObjectStatus::Cleaning;
    visual.State->CleanTimer.emplace().SetTarget(static_cast<float>(visual.Kind().CleanTimer.count()));
    visual.SetTimer();
}

bool CleanObjectsController::TrySpeedUp(CleanObjectVisual& visual) {
    return visual.State->Status == CleanObjectStatus::Cleaning &&
           SpeedupManager::TrySpeedUp(visual.TimeToClear(), visual.Kind().Id, SpeedUpTypes::Blocker) &&
           TryCollect(visual, true);
}

bool CleanObjectsController::TryCollect(CleanObjectVisual& visual, bool wasSpedUp) {
    if (!RewardManager::TryPayForJob(visual.Reward(), wasSpedUp, CurrencySource::FinishClear, visual.Kind().Id))
        return false;
    Replace(visual);
    return true;
}

/// The reward flies off, and another thing of the kind will turn up somewhere.
void CleanObjectsController::Replace(CleanObjectVisual& visual) {
    const cfg::CleanEventObjectType& kind = visual.Kind();
    const int id = visual.Id();
    visual.ShowRewardFly();
    visual.Remove();
    std::erase_if(_visuals, [](const auto& one) { return !one; });
    std::erase_if(_state->Objects, [id](const auto& object) { return object->Id == id; });
    CreateObject(kind).SpawnTimer.emplace().SetTarget(static_cast<float>(kind.SpawnTimer.count()));

    _onCleanObject(kind);
    EventAggregator::instance->HandleCleanObject(&kind);
}

}  // namespace game
