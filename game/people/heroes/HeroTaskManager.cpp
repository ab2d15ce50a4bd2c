#include "game/people/heroes/HeroTaskManager.h"

#include <algorithm>

#include "game/configuration/DB.h"
#include "game/configuration/documents/Heroes.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/core/utils/WeightedRollUtils.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/economy/SpeedupManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/farm/SceneManager.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/IHeroTaskTarget.h"
#include "game/people/heroes/RequestGoods.h"
#include "game/people/jobs/FarmCommunal.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/player/PlayerState.h"
#include "game/player/state/SceneStates.h"
#include "game/scripting/LuaExtension.h"
#include "game/scripting/Phrases.h"

namespace game {
namespace {

const IHeroTaskState* TaskStateOf(const SceneObjectBase* object) {
    if (const auto* house = dynamic_cast<const FarmHouse*>(object))
        return &house->HouseState();
    const auto* communal = dynamic_cast<const FarmCommunal*>(object);
    return communal ? &communal->CommunalState() : nullptr;
}

/// A communal building gets only the orders that name it, and a house those that name none.
bool IsMeantFor(const cfg::HeroTaskOrder& order, const SceneObjectBase& source) {
    if (!dynamic_cast<const FarmCommunal*>(&source))
        return !order.StrictRules || order.StrictRules->CommunalBuilding.empty();
    return order.StrictRules && std::ranges::any_of(order.StrictRules->CommunalBuilding,
                                                    [&](const auto& named) { return named.Id == source.DataId(); });
}

std::vector<const cfg::HeroTaskOrder*> OrdersFor(const SceneObjectBase& source) {
    std::vector<const cfg::HeroTaskOrder*> orders;
    const int level = LevelManager::instance->CurrentLevel();
    for (const cfg::HeroTaskOrder& order : DB::instance->GameData.GetHeroTaskOrders()) {
        if (order.LevelRequirement == level && IsMeantFor(order, source) && LuaExtension::IsTrue(order.Condition))
            orders.push_back(&order);
    }
    return orders;
}

bool HasOwnPhrases(const cfg::HeroTaskOrder& order) {
    const auto isText = [](const std::string& term) {
        const std::string text = term.empty() ? "" : LocalizationEngine::GetTerm(term);
        return !text.empty() && text != "Empty";
    };
    return order.StrictRules && isText(order.StrictRules->StartPhrase) && isText(order.StrictRules->EndPhrase);
}

void DropRequest(IHeroTaskState& building) {
    building.TaskGenerationTimer.Reset();
    building.TaskRequest.reset();
}

/// Draws a request's time, price and reward.
std::optional<HeroTaskRequestState> RollTerms(const cfg::HeroTaskOrder& order) {
    HeroTaskRequestState request{.RequestTime = RequestGoods::GenerateRequestTime(order)};
    if (order.StrictRules) {
        request.RequestItems = ItemPileState::Create(order.StrictRules->Required);
        request.RewardItems = ItemPileState::Create(order.StrictRules->Reward);
    } else {
        request.RequestItems = RequestGoods::GenerateRequestItems(*order.Generator);
        if (request.RequestItems.empty())
            return std::nullopt;
        request.RewardItems = RequestGoods::GenerateRewardItems(request.RequestItems, request.RequestTime);
    }
    if (order.IsFree)
        request.RequestItems.clear();
    return request;
}

}  // namespace

void HeroTaskManager::Initialize(PlayerState& state) {
    _state = &state.HeroTaskManagerState;
    EventAggregator::instance->OnSceneObjectsLoaded.Add(this, &HeroTaskManager::RefreshHouses);
    EventAggregator::instance->OnHalfSecondTick.Add(this, &HeroTaskManager::LetBuildingsAsk);
}

void HeroTaskManager::RefreshHouses() {
    _buildings.emplace();
    for (const SceneObjectBase* object : SceneManager::instance->SceneObjects()) {
        if (TaskStateOf(object))
            _buildings->emplace_back(object);
    }
}

// The pace

const cfg::HeroTaskSettingData* HeroTaskManager::GetCurrentSetting() {
    const int level = LevelManager::instance->CurrentLevel();
    for (const cfg::HeroTaskSettingData& setting : DB::HeroesSettings().TaskGeneration) {
        if (setting.Level->Min <= level && level <= setting.Level->Max)
            return &setting;
    }
    return nullptr;
}

float HeroTaskManager::GetTaskGenerationTime() {
    const cfg::HeroTaskSettingData* setting = GetCurrentSetting();
    return setting ? setting->TaskGenerationTime.count() : 0;
}

int HeroTaskManager::GetMaxTaskCount() {
    const cfg::HeroTaskSettingData* setting = GetCurrentSetting();
    return setting ? setting->MaxTaskCount : 0;
}

// The open requests

int HeroTaskManager::CountRequests(const auto& fits) const {
    if (!_buildings)
        return 0;
    return std::ranges::count_if(*_buildings, [&](const SceneObjectBase* building) {
        const IHeroTaskState* state = TaskStateOf(building);
        return state && state->TaskRequest && fits(*state->TaskRequest);
    });
}

int HeroTaskManager::GetTotalAvailableTasks() const {
    return CountRequests([](const HeroTaskRequestState&) { return true; });
}

int HeroTaskManager::GetReadyToExecuteTaskCount() const {
    return CountRequests([](const HeroTaskRequestState& request) {
        return !request.InWork && !request.Done && InventoryManager::instance->CanTake(request.RequestItems);
    });
}

int HeroTaskManager::GetHeroAvailableTasks(const cfg::Hero& hero) const {
    return CountRequests([&](const HeroTaskRequestState& request) {
        return std::ranges::any_of(hero.Sepcialization,
                                   [&](const auto& kind) { return kind->Specialization == request.Specialization; });
    });
}

bool HeroTaskManager::HasRoomFor(const cfg::HeroTaskPool& pool) const {
    const cfg::HeroSpecialization& kind = *pool.Specialization;
    const auto isOfKind = [&](const HeroTaskRequestState& open) { return open.Specialization == kind.Specialization; };
    return CountRequests(isOfKind) < kind.MaxTaskCount;
}

// New ones

void HeroTaskManager::LetBuildingsAsk() {
    if (GetTotalAvailableTasks() >= GetMaxTaskCount())
        return;
    std::vector<SceneObjectBase*> buildings;
    for (SceneObjectBase* object : SceneManager::instance->SceneObjects()) {
        if (TaskStateOf(object))
            buildings.push_back(object);
    }
    // Whoever has waited longest asks first. Otherwise the oldest buildings would take every free place.
    std::ranges::stable_sort(buildings, std::greater(), [](const SceneObjectBase* building) {
        return TaskStateOf(building)->TaskGenerationTimer.ElapsedMillis();
    });
    for (SceneObjectBase* building : buildings) {
        if (auto* house = dynamic_cast<FarmHouse*>(building))
            house->CheckTaskGeneration();
        else
            dynamic_cast<FarmCommunal&>(*building).CheckTaskGeneration();
    }
}

bool HeroTaskManager::NewTaskAvailable(const SceneObjectBase& source) const {
    if (!_buildings || GetTotalAvailableTasks() >= GetMaxTaskCount())
        return false;
    return std::ranges::any_of(OrdersFor(source), [this](const cfg::HeroTaskOrder* order) {
        return std::ranges::any_of(order->Pool, [this](const auto& pool) { return HasRoomFor(*pool); });
    });
}

std::optional<HeroTaskRequestState> HeroTaskManager::GenerateNewTask(const SceneObjectBase& source) {
    std::vector<const cfg::HeroTaskOrder*> orders = OrdersFor(source);
    std::erase_if(orders, [this](const cfg::HeroTaskOrder* order) {
        const auto used = _state->UsedOrderCount.find(order->Id);
        return order->MaxCount > 0 && used != _state->UsedOrderCount.end() && used->second >= order->MaxCount;
    });
    const cfg::HeroTaskOrder* order = WeightedRollUtils::WeightedRoll(orders, &cfg::HeroTaskOrder::Weight);
    std::optional<HeroTaskRequestState> request = order ? RollTerms(*order) : std::nullopt;
    if (!request)
        return std::nullopt;

    std::vector<const cfg::HeroTaskPool*> pools;
    for (const auto& pool : order->Pool) {
        if (HasRoomFor(*pool))
            pools.push_back(&*pool);
    }
    const cfg::HeroTaskPool* pool = GetRandomItem(pools);
    if (!pool)
        return std::nullopt;
    request->Specialization = pool->Specialization->Specialization;
    request->CfgId = pool->Id;

    if (HasOwnPhrases(*order)) {
        request->StartPhrase = order->StrictRules->StartPhrase;
        request->EndPhrase = order->StrictRules->EndPhrase;
    } else if (const cfg::HeroTaskMessageData* phrase = GetAvailableTaskMessage(*pool)) {
        request->Phrases = phrase->Id;
    } else {
        return std::nullopt;
    }

    ++_state->UsedOrderCount[order->Id];
    // The building may be newer than the list.
    RefreshHouses();
    return request;
}

const cfg::HeroTaskMessageData* HeroTaskManager::GetAvailableTaskMessage(const cfg::HeroTaskPool& taskPool) {
    return DrawUnusedPhrase(taskPool.Phrases, _state->UsedPoolItems[taskPool.Specialization->Specialization]);
}

// What becomes of them

bool HeroTaskManager::TryDecline(IHeroTaskState& building) {
    if (!building.TaskRequest || building.TaskRequest->InWork)
        return false;
    DropRequest(building);
    return true;
}

bool HeroTaskManager::TrySpeedUp(const IHeroTaskTarget& building) {
    const auto& request = building.TaskState().TaskRequest;
    FarmCharacter* hero = request && !request->Done ? CharacterManager::instance->Get(request->Hero) : nullptr;
    if (!hero || hero->TryGetCurrentTask() != &building)
        return false;
    const float remaining = hero->SaveState->CurrentTask->Timer.Remaining();
    if (!SpeedupManager::TrySpeedUp(remaining, request->CfgId, SpeedUpTypes::HouseTask))
        return false;
    hero->FinishTask(true);
    return true;
}

JobRewardResult HeroTaskManager::TryReward(IHeroTaskTarget& building, bool fromSpeedup) {
    const auto& request = building.TaskState().TaskRequest;
    if (!request || !request->Done)
        return JobRewardResult::NotDone;
    const cfg::HeroSpecialization& kind =
        DB::instance->GameData.GetHeroSpecializationBySpecialization(request->Specialization);
    const std::string source(NameOf(request->Specialization));
    if (!RewardManager::TryPayForJob(request->RewardItems, fromSpeedup, CurrencySource::CityOrder, source))
        return JobRewardResult::StorageFull;

    if (FarmCharacter* hero = CharacterManager::instance->Get(request->Hero)) {
        hero->AddExperience(kind.HeroExp);
        // Told before the request goes, so that whoever counts it can still ask what it was.
        EventAggregator::instance->HandleHeroTaskRewarded(hero, &building);
    }
    DropRequest(building.TaskState());
    building.TaskRewarded();
    return JobRewardResult::Given;
}

}  // namespace game
