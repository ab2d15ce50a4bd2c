#include "game/settings/portraits/ProfilePortraitsManager.h"

#include "game/configuration/DB.h"
#include "game/configuration/documents/Levels.h"
#include "game/configuration/documents/Quests.h"
#include "game/core/EventAggregator.h"
#include "game/player/PlayerState.h"
#include "game/scripting/LuaExtension.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {
namespace {

const LuaRegistrator portraitFunctions([](Script& script) {
    script.Register("ShowOrHideHUDPortrait", [] {
        ProfilePortraitsManager& portraits = *ProfilePortraitsManager::instance;
        portraits.SetPortraitEnabled(!portraits.IsPortraitEnabled());
    });
});

}  // namespace

void ProfilePortraitsManager::Initialize(PlayerState& state) {
    _state = &state.ProfilePortraitState;
    for (const cfg::Portrait& portrait : DB::instance->GameData.GetPortraits())
        _state->Backgrounds.try_emplace(portrait.Id, BackgroundColor::Yellow);
}

void ProfilePortraitsManager::PostInitialize() {
    // This waits for all managers, since a condition may ask any of them. What a player has from the start is no news.
    if (_state->AvailablePortraits.empty())
        UnlockEarned();
    EventAggregator::instance->OnSecondTick.Add(this, &ProfilePortraitsManager::UpdatePortraitUnlocks);
}

void ProfilePortraitsManager::SetPortraitEnabled(bool isEnabled) {
    if (std::exchange(_state->IsPortraitEnabled, isEnabled) != isEnabled)
        EventAggregator::instance->HandlePortraitStatusChanged();
}

const std::string& ProfilePortraitsManager::ActivePortraitId() {
    if (!DB::instance->GameData.HasPortrait(_state->ActivePortraitId))
        _state->ActivePortraitId = DB::StartSettings().DefaultPortrait->Id;
    return _state->ActivePortraitId;
}

void ProfilePortraitsManager::SetActivePortraitId(const std::string& id) {
    if (std::exchange(_state->ActivePortraitId, id) != id)
        EventAggregator::instance->HandleActivePortraitChanged(id);
}

bool ProfilePortraitsManager::PortraitAvailable(std::string_view id) const {
    return std::ranges::any_of(_state->AvailablePortraits,
                               [id](const std::string& each) { return EqualsIgnoringCase(each, id); });
}

bool ProfilePortraitsManager::CheckIfPortraitNewUnlocked(const std::string& id) const {
    return _state->NewUnlockedPortraits.contains(id);
}

void ProfilePortraitsManager::RemovePortraitFromNewUnlockedList(const std::string& id) {
    if (_state->NewUnlockedPortraits.erase(id) > 0 && !HasNewPortraits())
        EventAggregator::instance->HandleAllNewPortraitsViewed();
}

BackgroundColor ProfilePortraitsManager::GetBackgroundColor(const std::string& id) const {
    const auto found = _state->Backgrounds.find(id);
    return found == _state->Backgrounds.end() ? BackgroundColor::Yellow : found->second;
}

void ProfilePortraitsManager::SetNewBackgroundColor(const std::string& id, BackgroundColor color) {
    const auto found = _state->Backgrounds.find(id);
    if (found == _state->Backgrounds.end())
        return;
    found->second = color;
    if (id == ActivePortraitId())
        EventAggregator::instance->HandleActivePortraitBackgroundChanged();
}

void ProfilePortraitsManager::UpdatePortraitUnlocks() {
    const std::vector<std::string> earned = UnlockEarned();
    if (earned.empty())
        return;
    _state->NewUnlockedPortraits.insert(earned.begin(), earned.end());
    EventAggregator::instance->HandleNewPortraitUnlocked();
}

std::vector<std::string> ProfilePortraitsManager::UnlockEarned() {
    std::vector<std::string> earned;
    for (const cfg::Portrait& portrait : DB::instance->GameData.GetPortraits()) {
        if (!PortraitAvailable(portrait.Id) && LuaExtension::IsTrue(portrait.UnlockCondition))
            earned.push_back(portrait.Id);
    }
    std::ranges::copy(earned, std::back_inserter(_state->AvailablePortraits));
    return earned;
}

}  // namespace game
