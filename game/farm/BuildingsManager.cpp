/*
 * Weighs whether another copy of a building may be started, and opens its placement preview if so.
 * CheckSceneObject is the core: it asks the count rules, the inventory and the shop in turn and
 * returns the first objection, on which TryActivateSceneObject then acts. Beside this the manager
 * keeps the communal capacity and the places taken in the player's state, to which Initialize must
 * point it before its other instance methods are used. A finished building arrives as an event and
 * is answered with a reward.
 */
#include "game/farm/BuildingsManager.h"

#include <algorithm>

#include "engine/scene/Node.h"
#include "game/camera/FarmCamera.h"
#include "game/configuration/DB.h"
#include "game/configuration/Evolution.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Levels.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/scene/GroundPoints.h"
#include "game/farm/scene/ObjectCounts.h"
#include "game/farm/shop/ShopManager.h"
#include "game/farm/shop/ShopOffer.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/interface/flights/FlyAnimationsManager.h"
#include "game/player/PlayerState.h"
#include "game/tutorial/LessonNames.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

/// Each fits both ways round; the shorter side comes first.
constexpr Point ScaffoldingSizes[] = {{2, 3}, {3, 3}, {3, 4}, {4, 4}};

/// For houses. A village building may give more of them today than on the day when it was built.
int PlacesGivenToday(const ScenesState& farm) {
    int places = DB::StartSettings().StartingCommunalCapacity;
    for (const auto& [sceneId, scene] : farm.ScenesDiff) {
        for (const auto& [id, object] : scene.SceneObjects) {
            // Entries without an object, or whose object has no configuration, give no places and
            // are passed over.
            const cfg::SceneObject* data = object ? object->SceneObject() : nullptr;
            if (data && data->Type == cfg::SceneObjectType::Communal)
                places += data->CommunalData->CommunalCapacity;
        }
    }
    return places;
}

}  // namespace

void BuildingsManager::Initialize(PlayerState& state) {
    _state = &state.BuildingsState;
    // Raises a saved capacity to what today's configuration gives, but does not lower it: 50 saved
    // against 60 today becomes 60, while 70 saved stays 70. Lowering it could leave houses without
    // their places.
    _state->CommunalCapacity = std::max(_state->CommunalCapacity, PlacesGivenToday(state.ScenesState));
    _people = &state.WorkerState;
    _mail = &state.MailState;
    EventAggregator::instance->OnFinishEvolve.Add(this, &BuildingsManager::AddRewardByFinishBuilding);
}

int BuildingsManager::CommunalLimit() const {
    return _state->CommunalCapacity;
}

bool BuildingsManager::HasCommunalCapacity(int forRequired) const {
    // Widened to 64 bits so that the subtraction cannot overflow. With 20 places and 18 taken, 2
    // more fit and 3 do not; if more are taken than exist, the difference is negative and any
    // positive need is refused.
    return int64_t{_state->CommunalCapacity} - _state->CommunalCount >= forRequired;
}

void BuildingsManager::IncrementCommunalCount(int byAmount) {
    _state->CommunalCount += byAmount;
    EventAggregator::instance->HandleCommunalCountChange();
}

void BuildingsManager::IncrementCommunalCapacity(int byAmount) {
    // Raises no event, unlike the change of the count above.
    _state->CommunalCapacity += byAmount;
}

bool BuildingsManager::IsProduction(const cfg::SceneObject& data) {
    using Type = cfg::SceneObjectType;
    return data.Type == Type::Factory || data.Type == Type::Field || data.Type == Type::Pasture;
}

bool BuildingsManager::IsProductionLimitReached() const {
    return ObjectCounts::GetProductionBuildingsCount() >= std::ssize(_people->Workers);
}

int BuildingsManager::Cap(const cfg::SceneObject& data) {
    const std::optional<ObjectLevelData> limits = ObjectCounts::LevelForCount(data);
    // Held extras add to the level's limit: 3 by level and 2 of the resource allow 5. Without a
    // limit for the level only the extras count, and with neither the cap is 0.
    return (data.AdditionalCapResource ? InventoryManager::instance->Count(*data.AdditionalCapResource) : 0) +
           (limits ? limits->Current.Count : 0);
}

bool BuildingsManager::IsMaxCount(const cfg::SceneObject& dataEndObject, const cfg::SceneObject& data) {
    // The copies are counted for the object that is started, but the cap is taken from the
    // finished building it grows into, so the two arguments are not interchangeable.
    return ObjectCounts::CountWithEvolve(data, false) >= Cap(dataEndObject);
}

int BuildingsManager::CountGifts(const cfg::SceneObject& building) const {
    return std::ranges::count_if(_mail->Local.StoredSceneObjects, [&](const auto& gift) {
        const cfg::SceneObject* object = DB::instance->GameData.FindSceneObject(gift->SoId);
        // A gift may hold an early stage, so it is followed to its finished building before
        // comparing. The comparison is by address: `building` must be the finished object from the
        // configuration itself. Gifts whose id is no longer found are left out.
        return object && &GetEndChildResult(*object) == &building;
    });
}

int BuildingsManager::GetCurrentLevelMaxCount(const cfg::SceneObject& data) {
    return data.MaximumCount.Value.value_or(0);
}

const std::vector<cfg::ItemPile>* BuildingsManager::GetNextRequirement(const cfg::SceneObject& sceneObject) {
    // The number of copies already there picks the requirement, so it can differ from one copy to
    // the next.
    return GetRequirement(GetEndChildResult(sceneObject), ObjectCounts::CountWithEvolve(sceneObject, false));
}

ActivateResult BuildingsManager::CheckSceneObject(const cfg::SceneObject& sceneObject,
                                                  const cfg::ShopItem* shopData) const {
    // The order of the checks decides which reason the player gets: requirement, then limit, then
    // communal places, then money. Someone short of both places and coins hears of the places
    // first.
    const std::vector<cfg::ItemPile>* requirement = GetNextRequirement(sceneObject);
    if (requirement && !InventoryManager::instance->CanTake(*requirement))
        return ActivateResult::RequirementNotMet;
    // A purchase follows the shop's own cap; otherwise the building's cap applies directly.
    if (shopData ? !ShopOffer(*shopData).IsBelowCap() : IsMaxCount(GetEndChildResult(sceneObject), sceneObject))
        return ActivateResult::LimitReached;
    if (!shopData)
        return ActivateResult::Started;

    const auto& house = shopData->PreviewSceneObject->HouseData;
    // Houses that need no places pass even if the town is already over its capacity.
    if (house && house->CommunalRequired > 0 && !HasCommunalCapacity(house->CommunalRequired))
        return ActivateResult::NeedsCommunalPlaces;
    return ShopManager::IsEnoughMoney(*shopData) ? ActivateResult::Started : ActivateResult::TooExpensive;
}

ActivateResult BuildingsManager::TryActivateSceneObject(const cfg::SceneObject& sceneObject, std::string_view previewId,
                                                        Sources source, cfg::SceneZone priorityZone,
                                                        const cfg::ShopItem* shopData) {
    const ActivateResult result = CheckSceneObject(sceneObject, shopData);
    // Only the preview is created here; neither the requirement nor the price is taken.
    if (result == ActivateResult::Started)
        SceneManager::instance->Edit().CreatePreviewSceneObject(sceneObject.Id, previewId, {}, true, Vec3(0),
                                                                priorityZone, source);
    return result;
}

std::string BuildingsManager::GetScaffoldingBySize(Point size) {
    // Puts the shorter side first, as in the table: 4 by 3 becomes 3 by 4 and finds its prefab,
    // while 2 by 2 is not listed and gives an empty path.
    const Point upright{std::min(size.X, size.Y), std::max(size.X, size.Y)};
    if (std::ranges::count(ScaffoldingSizes, upright) == 0)
        return {};
    return fmt::format("SceneObjects/Scaffoldings/scaffolding_houses_{}x{}.prefab", upright.X, upright.Y);
}

void BuildingsManager::AddRewardByFinishBuilding(SceneObjectBase* object) {
    const std::vector<ItemPileState> reward = RewardManager::BuildingReward(object->Data());
    // The reward is credited before the animation, which is handed the same piles and only has to
    // show them.
    RewardManager::instance->AddReward(RewardObject(reward), CurrencySource::FinishBuild);
    FlyAnimationsManager::instance->RunDropsAnimation(reward, ToWorld(object->Position()), false,
                                                      {.Type = FlyTypes::GroundDrop});
}

void BuildingsManager::LookAtBuilding(const SceneObjectView* building) {
    // Null is allowed and moves nothing. Until the lesson is completed the camera stays where it
    // is.
    if (building && TutorialManager::instance->SequenceIsCompleted(Lessons::FirstProduction))
        FarmCamera::LookAt(building->GetNode()->Position(), false, false);
}

}  // namespace game
