#include "game/store/rating/RateManager.h"

#include "engine/device/Device.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Buildings.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Store.h"
#include "game/core/EventAggregator.h"
#include "game/economy/LevelManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/interface/UIManager.h"
#include "game/network/NetworkEngine.h"
#include "game/network/Wire.h"
#include "game/player/PlayerState.h"
#include "game/scripting/LuaRegistrator.h"
#include "game/store/rating/UIWindowRate.h"

namespace game {
namespace {

// What analytics is told of the two answers.
constexpr int StarsForRating = 5;
constexpr int StarsForDeclining = 4;

const cfg::RateSettings& Thresholds() {
    return DB::instance->GameData.RateSettings();
}

/// From an object of item ids and counts. What this version of the game doesn't know is left out.
std::optional<RewardObject> RateRewardIn(const Wire::Json& rewards, const char* key) {
    if (!rewards.contains(key))
        return std::nullopt;
    std::vector<ItemPileState> piles;
    for (const auto& [id, count] : Wire::Read<std::map<std::string, int>>(Wire::Member(rewards, key))) {
        if (count > 0 && DB::instance->GameData.HasItem(id))
            piles.push_back({id, count});
    }
    return piles.empty() ? std::nullopt : std::optional(RewardObject(piles));
}

const LuaRegistrator ratingFunctions([](Script& script) {
    script.Register("rateus", [] { RateManager::instance->ShowRateOffer(PrevWindow::MainScreen); });
});

}  // namespace

void RateManager::Initialize(PlayerState& state) {
    _state = &state.RateState;
    if (_state->IsShown)
        return;
    Subscribe();
    if (NetworkEngine::IsLoggedIn())
        return LoadRewards();
    NetworkEngine::LoggedIn().AddOnce(this, [this](bool isLoggedIn) {
        if (isLoggedIn)
            LoadRewards();
    });
}

void RateManager::Subscribe() {
    _watching = Make<Object>();
    const Object* owner = _watching.Get();
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnLevelUp.Add(owner,
                      [this](int newLevel) { Trigger(newLevel >= Thresholds().PlayerLevel, PrevWindow::LevelUp); });
    hub.OnHeroTaskRewarded.Add(
        owner, [this] { Trigger(++_state->HeroTaskCounter >= Thresholds().HeroTasks, PrevWindow::MainScreen); });
    hub.OnEvolved.Add(owner, [this](SceneObjectBase* object) { HandleEvolved(*object); });
    hub.OnRequestCompleted.Add(owner, [this](RequestState* request) { HandleRequestCompleted(*request); });
    hub.OnMiniGameComplete.Add(
        owner, [this] { Trigger(++_state->MiniGameCounter >= Thresholds().MiniGameCount, PrevWindow::Fair); });
}

void RateManager::Trigger(bool isReached, PrevWindow source) {
    if (isReached && !_state->IsShown && UIManager::instance->Initialized())
        ShowRateOffer(source);
}

void RateManager::HandleEvolved(const SceneObjectBase& object) {
    const cfg::SceneObject& site = object.Data();
    if (!site.EvolutionObject->EvolutionObject && site.ConstructionData &&
        site.ConstructionData->Time >= Thresholds().BuildingTimer)
        Trigger(++_state->BuildingCounter >= Thresholds().BuildingsCount, PrevWindow::MainScreen);
}

void RateManager::HandleRequestCompleted(const RequestState& request) {
    int value = 0;
    for (const ItemPileState& pile : request.RequestItems) {
        const cfg::Item* item = DB::instance->GameData.FindItem(pile.ItemName);
        value += item && item->HeroTaskOrderData ? item->HeroTaskOrderData->Value * pile.Count : 0;
    }
    if (value >= Thresholds().OrderValue && LevelManager::instance->CurrentLevel() >= Thresholds().OrdersPlayerLevel)
        Trigger(++_state->RequestCounter >= Thresholds().OrdersCount, PrevWindow::OrderBoard);
}

void RateManager::LoadRewards() {
    const auto receive = [this](std::vector<PresetInfo> presets) {
        const auto preset =
            std::ranges::find_if(presets, [](PresetInfo& each) { return each.attributes["type"] == "RateUs"; });
        if (preset != presets.end())
            ReadRewards(preset->attributes["data"]);
    };
    NetworkEngine::GetPresets(this, receive, {});
}

void RateManager::ReadRewards(const std::string& json) {
    try {
        const Wire::Json rewards = Wire::Parse(json);
        _skipReward = RateRewardIn(rewards, "SkipReward");
        _rateReward = RateRewardIn(rewards, "RateReward");
    } catch (const std::exception& error) {
        spdlog::error("Cannot read the server's rewards for rating: {}", error.what());
    }
}

void RateManager::ShowRateOffer(PrevWindow source) {
    _watching.Reset();
    UIManager::instance->WaitForActivities(this, [this, source] {
        const Ref window = UIManager::instance->EnqueueWindow<UIWindowRate>(source);
        if (!window)
            return;
        window->SetContent({this, [this] { HandleCancelClick(); }}, {this, [this] { HandleRateClick(); }}, _skipReward,
                           _rateReward);
        window->OnActivated.AddOnce(this, [this] { _state->IsShown = true; });
    });
}

std::string RateManager::StoreLink() {
    const std::string& link = Thresholds().PlayMarketLink;
    return link.empty() || Device::IsWebAddress(link) ? link : NetworkEngine::GetTextureUrl(link);
}

void RateManager::HandleRateClick() {
    if (StoreLink().empty())
        return;
    Device::TryOpenLink(StoreLink());
    if (_rateReward)
        RewardManager::instance->GiveInBox(*_rateReward, CurrencySource::RateUs);
    EventAggregator::instance->HandleRate(StarsForRating);
}

void RateManager::HandleCancelClick() {
    if (_skipReward)
        RewardManager::instance->GiveInBox(*_skipReward, CurrencySource::RateUs, "RateUs");
    EventAggregator::instance->HandleRate(StarsForDeclining);
}

}  // namespace game
