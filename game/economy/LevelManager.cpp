#include "game/economy/LevelManager.h"

#include <algorithm>
#include <limits>

#include "game/configuration/DB.h"
#include "game/configuration/Evolution.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Levels.h"
#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/counters/CountPanels.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/economy/rewards/UIWindowLevelUp.h"
#include "game/interface/UIManager.h"
#include "game/network/NetworkEngine.h"
#include "game/player/PlayerState.h"

namespace game {
namespace {

/// A star that flies to the bar starts the level-up. Where none has set out by then, it starts by itself.
constexpr float SecondsToWaitForStar = 2.5f;

const cfg::Level& RowOf(int level) {
    return DB::instance->GameData.GetLevels()[level];
}

/// From there on the player may own another of it.
bool IsNewOnLevel(const cfg::SceneObject& building, int level) {
    return std::ranges::count(building.LevelRequirements, level, &cfg::LevelLock::Level) > 0;
}

std::vector<GameDataItemWrapper> WhatIsNewAt(int level) {
    std::vector<GameDataItemWrapper> entries;
    for (const cfg::SceneObject& building : DB::instance->GameData.GetSceneObjects()) {
        if (!IsUpgradeLevel(building) && IsNewOnLevel(building, level))
            entries.push_back(GameDataItemWrapper::Of(building));
    }
    for (const cfg::Recipe& recipe : DB::instance->GameData.GetRecipes()) {
        if (recipe.RequiredLevelToUnlock == level)
            entries.push_back(GameDataItemWrapper::Of(*recipe.Result, 1));
    }
    for (const cfg::Hero& hero : DB::instance->GameData.GetHeros(Among::Roots)) {
        if (LevelManager::IsHeroArriving(hero))
            entries.push_back(GameDataItemWrapper::Of(hero));
    }
    return entries;
}

}  // namespace

void LevelManager::Initialize(PlayerState& state) {
    _state = &state.LevelManagerState;
    _state->OwedRewards = std::clamp(_state->OwedRewards, 0, _state->Level - 1);
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnInventoryItemsChanged.Add(this, &LevelManager::UpdateExperience);
    hub.OnEnqueueWindow.Add(this, &LevelManager::HandleWindowOpened);
    hub.OnDeEnqueueWindow.Add(this, &LevelManager::LevelupWindowDeactivation);
    hub.OnWindowQueueCleared.Add(this, &LevelManager::HandleWindowQueueCleared);
    hub.OnConversationClose.Add(this, &LevelManager::ShowLevelUpWindow);
    hub.OnEnterGameMode.Add(this, &LevelManager::ShowLevelUpWindow);
    hub.OnPlayerControlReceived.Add(this, &LevelManager::ShowLevelUpWindow);
    UIManager::instance->AddActivity(Activity::LevelUp, this, [this] { return LevelingInProgress(); });
}

int LevelManager::CurrentLevel() const {
    return _state->Level;
}

bool LevelManager::IsTopLevel() const {
    return CurrentLevel() >= TopLevel(DB::instance->GameData);
}

int64_t LevelManager::Experience() const {
    return _state->Experience;
}

const cfg::Item& LevelManager::ExperienceItem() {
    return InventoryManager::Experience();
}

int64_t LevelManager::ExperienceRequired() const {
    return IsTopLevel() ? std::numeric_limits<int64_t>::max() : RowOf(CurrentLevel()).Experience;
}

int LevelManager::MissingExperience() const {
    return IsTopLevel() ? 0 : static_cast<int>(ExperienceRequired() - Experience());
}

float LevelManager::ExperienceProgress() const {
    return static_cast<float>(Experience()) / static_cast<float>(ExperienceRequired());
}

int LevelManager::OrdersPerLevel() const {
    return IsTopLevel() ? std::numeric_limits<int>::max() : RowOf(CurrentLevel()).RequestsOnLevel;
}

float LevelManager::ExperiencePerOrder() const {
    // The top level asks for no experience, so its orders are those of the level before.
    const cfg::Level& row = RowOf(std::min(CurrentLevel(), TopLevel(DB::instance->GameData) - 1));
    return static_cast<float>(row.Experience) / static_cast<float>(std::max(row.RequestsOnLevel, 1));
}

bool LevelManager::IsUnlocked(const cfg::Recipe& recipe, int level) {
    return level >= recipe.RequiredLevelToUnlock;
}

RewardObject LevelManager::GetRewardForLevel(int level) {
    const cfg::Level* row = DB::instance->GameData.FindLevelByLevelNum(level);
    return RewardObject(row ? ItemPileState::Create(row->Reward) : std::vector<ItemPileState>(), WhatIsNewAt(level));
}

void LevelManager::UpdateExperience(const InventoryItemsEvent& change) {
    if (change.ItemId != ExperienceItem().Id)
        return;
    if (IsTopLevel()) {
        // There is nothing left to climb, so each star that comes is worth a coin.
        if (change.DeltaCount > 0)
            InventoryManager::instance->Put(InventoryManager::SoftCurrency(), change.DeltaCount);
        return;
    }
    _state->Experience = InventoryManager::instance->Count(change.ItemId);
    EventAggregator::instance->HandleExperienceChanged(true, ExperienceProgress(), static_cast<float>(Experience()));
    if (IsReadyToLevelUp())
        HandleLevelUp();
}

void LevelManager::HandleLevelUp() {
    _levelingInProgress = true;
    _startWithoutFlight.Cancel();
    _startWithoutFlight =
        TimeManager::instance->DelayedCall(this, SecondsToWaitForStar, [this] { StartLevelupAnimation(true); });

    const int required = RowOf(CurrentLevel()).Experience;
    ++_state->Level;
    ++_state->OwedRewards;
    _state->Experience -= required;
    // Where the rest is enough for another level, that one is reached within this call.
    InventoryManager::instance->Delta(ExperienceItem().Id, -required);

    NetworkEngine::ReportStateRequest(this, [] { EventAggregator::instance->HandleLevelUpServerInformed(); });
    EventAggregator::instance->HandleLevelUp(CurrentLevel());
}

void LevelManager::UpdateExperienceBarVisual() const {
    if (ExperienceBar && !_levelingInProgress && !_levelUpIsActive && !IsReadyToLevelUp())
        ExperienceBar->UpdateExperiencePanel(false, ExperienceProgress());
}

void LevelManager::StartLevelupAnimation(bool showWindow) {
    _startWithoutFlight.Cancel();
    while (!showWindow && _state->OwedRewards > 0)
        GiveOwedReward();

    const auto finish = [this] {
        ShowLevelUpWindow();
        _levelingInProgress = false;
        // The window may have to wait for minutes, and a full bar would look stuck.
        if (!_levelUpIsActive || UIManager::instance->GetTop())
            CatchUpWithoutWindow();
        // There may be no window whose closing would wake those who wait for a free screen.
        EventAggregator::instance->HandleActivityEnd();
    };
    if (ExperienceBar)
        ExperienceBar->AnimateLevelUp({this, finish});
    else
        finish();
}

void LevelManager::ShowLevelUpWindow() {
    UIManager& windows = *UIManager::instance;
    if (_state->OwedRewards < 1 || _levelUpIsActive || windows.IsBusyWith(Activity::Conversation) ||
        windows.IsBusyWith(Activity::Building))
        return;
    // The neighbours would talk about the new building over the window.
    if (windows.IsBusyWith(Activity::Unveiling))
        return windows.WaitForActivities(this, [this] { ShowLevelUpWindow(); });
    const Ref window = windows.Initialized() ? windows.EnqueueWindow<UIWindowLevelUp>(PrevWindow::MainScreen) : nullptr;
    if (!window) {
        while (_state->OwedRewards > 0)
            GiveOwedReward();
        return;
    }
    _levelUpIsActive = true;
    const int level = CurrentLevel() - _state->OwedRewards + 1;
    window->SetContent(GetRewardForLevel(level));
    window->SetLevel(level);
}

void LevelManager::GiveOwedReward() {
    const int level = CurrentLevel() - --_state->OwedRewards;
    RewardManager::instance->AddReward(GetRewardForLevel(level), CurrencySource::LevelUp, std::to_string(level));
}

/// The reward is given as its window opens: if the game closes while that still waits for its turn, the next start
/// celebrates the level.
void LevelManager::HandleWindowOpened(UIWindowBase* window) {
    // None is owed any more where a tester has had the rewards given quietly meanwhile.
    if (_levelUpIsActive && _state->OwedRewards > 0 && dynamic_cast<UIWindowLevelUp*>(window))
        GiveOwedReward();
}

void LevelManager::LevelupWindowDeactivation(UIWindowBase* window) {
    if (!dynamic_cast<UIWindowLevelUp*>(window))
        return;
    if (_state->OwedRewards == 0) {
        _levelUpIsActive = false;
        if (ExperienceBar)
            ExperienceBar->HandleLevelUpWindowClose();
        return;
    }
    // The next level waits until this one's coins have landed.
    constexpr float SecondsBetweenLevels = 1.8f;
    DelayedCall(this, SecondsBetweenLevels, [this] {
        _levelUpIsActive = false;
        ShowLevelUpWindow();
    });
}

void LevelManager::HandleWindowQueueCleared() {
    if (!_levelUpIsActive || UIManager::instance->GetTop<UIWindowLevelUp>())
        return;
    _levelUpIsActive = false;
    CatchUpWithoutWindow();
    UIManager::instance->WaitForActivities(this, [this] { ShowLevelUpWindow(); });
}

void LevelManager::CatchUpWithoutWindow() {
    if (ExperienceBar)
        ExperienceBar->HandleLevelUpWindowClose();
    EventAggregator::instance->HandleCurrencyDropAnimationComplete();
}

}  // namespace game
