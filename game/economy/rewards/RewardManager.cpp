/*
 * Grants bundles of piles to the player and, as a separate step, runs the flights that show them.
 * Grants go through AddReward, which puts items into the storage and announces heroes and
 * buildings through EventAggregator. ShowAnimatedResources only draws, so whoever calls it
 * directly must have granted the piles already. The bank's gifts keep one timestamp per timer id
 * in the state that Initialize stores, so Initialize must run before they are used. No entry means
 * never seen, MinDateTime means seen or reset, and a later time tells when the gift was taken.
 */
#include "game/economy/rewards/RewardManager.h"

#include <algorithm>

#include "game/configuration/DB.h"
#include "game/configuration/Evolution.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Store.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/core/time/DateUtils.h"
#include "game/core/time/TimeManager.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/rewards/RewardPopups.h"
#include "game/interface/UIManager.h"
#include "game/interface/flights/FlyAnimationsManager.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/scripting/LuaExtension.h"

namespace game {

void RewardManager::Initialize(PlayerState& state) {
    _state = &state.RewardState;
}

void RewardManager::AddReward(const RewardObject& reward, CurrencySource sourceType, const std::string& sourceId) {
    // An empty reward returns before the event, so HandleGetReward gets at least one pile from
    // here.
    if (reward.ItemsRewards.empty())
        return;
    for (const ItemPileState& pile : reward.ItemsRewards) {
        if (pile.Type == ItemPileType::Items)
            AddItemToInventory(pile);
        else
            EventAggregator::instance->HandlePileGranted(pile);
    }
    // Raised once for the whole bundle, after each pile has been handled, and it lists heroes and
    // buildings too.
    EventAggregator::instance->HandleGetReward(reward.ItemsRewards, sourceType, sourceId);
}

void RewardManager::GiveInBox(const RewardObject& reward, CurrencySource sourceType, const std::string& sourceId) {
    AddReward(reward, sourceType, sourceId);
    UILootBoxReward::Unpack(reward);
}

bool RewardManager::TryGiveItems(const Piles& items, CurrencySource sourceType, const std::string& sourceId) {
    // Hidden items take no space. With 4 places free, 3 of a visible item and 2 of a hidden one
    // need 3, so all 5 are given. The sum has 64 bits, so that large counts don't overflow it.
    int64_t needed = 0;
    for (const ItemPileState& pile : items) {
        if (const cfg::Item* item = pile.Item(); item && !item->IsHidden)
            needed += pile.Count;
    }
    // Checked before anything is granted, so a refusal leaves no part of the bundle behind.
    if (needed > InventoryManager::instance->FreeSpace())
        return false;
    instance->AddReward(RewardObject(items), sourceType, sourceId);
    return true;
}

bool RewardManager::TryPayForJob(const Piles& items, bool wasSpedUp, CurrencySource sourceType,
                                 const std::string& sourceId) {
    // False means that nothing was given, so the job still owes its reward.
    if (!wasSpedUp)
        return TryGiveItems(items, sourceType, sourceId);
    instance->AddReward(RewardObject(items), sourceType, sourceId);
    return true;
}

void RewardManager::AddItemToInventory(const ItemPileState& pile) {
    InventoryManager::instance->Put(pile.ItemName, pile.Count, false, true);
}

void RewardManager::GiveRewardFromBubble(Piles reward, Vec3 position, bool playSound, float perItemDelay,
                                         CurrencySource sourceType, const std::string& sourceId) {
    GiveRewardWithoutWindow(RewardObject(std::move(reward)), {.From = position, .PerItemDelay = perItemDelay}, 0,
                            sourceType, sourceId);
    if (playSound)
        SoundEngine::PlaySound("puddle_drop");
}

void RewardManager::GiveRewardWithoutWindow(const RewardObject& reward, const Flight& flight, float animationDelay,
                                            CurrencySource sourceType, const std::string& sourceId) {
    AddReward(reward, sourceType, sourceId);
    // The lambda copies the reward and the flight, because the caller's objects may be gone when
    // the delay ends.
    if (animationDelay > 0)
        TimeManager::instance->DelayedCall(this, animationDelay, [=] { ShowAnimatedResources(reward, flight); });
    else
        ShowAnimatedResources(reward, flight);
    // The conversation is asked for at once and doesn't wait for animationDelay.
    if (!reward.Conversation.empty())
        EventAggregator::instance->HandleConversationWanted(reward.Conversation);
}

void RewardManager::ShowAnimatedResources(const RewardObject& reward, const Flight& flight) {
    FlightOptions options{.Type = FlyTypes::WindowDrop, .Order = 10};
    for (const ItemPileState& pile : reward.ItemsRewards) {
        if (const cfg::Item* item = pile.Item(); item && (flight.HasItems || IsCurrency(item)))
            FlyAnimationsManager::instance->RunAddAnyItemAnimation(*item, flight.From, flight.FromCanvas, options);
        // Grows for piles that don't fly as well. With 0.1 between items and the second pile
        // skipped, the third still starts at 0.2.
        options.Delay += flight.PerItemDelay;
    }
    FlyAnimationsManager::PlaySound();
}

void RewardManager::ShowGivenUnasked(const Piles& given) {
    // Without this, an empty list would still play the sound of a flight.
    if (given.empty())
        return;
    // Holds its own copy of the piles, as it may run long after the caller's list is gone.
    const auto show = [given] { ShowAnimatedResources(RewardObject(given), {.PerItemDelay = 0.1f}); };
    if (GameController::Instance->PlayerControl)
        show();
    else
        EventAggregator::instance->OnPlayerControlReceived.AddOnce(this, show);
}

// Flattens the three lists into one, in the order items, buildings, heroes. A hero becomes a pile
// of 1.
RewardManager::Piles RewardManager::GetComplexRewardList(const cfg::ComplexReward& complex) {
    Piles piles = ItemPileState::Create(complex.Items);
    for (const cfg::SceneObjectPile& pile : complex.SceneObjects)
        piles.push_back({pile.Item.Id, pile.Count, ItemPileType::SceneObjects});
    for (const auto& hero : complex.Heroes)
        piles.push_back({hero.Id, 1, ItemPileType::Heroes});
    return piles;
}

// Reads the first rating pile of the building reward, and gives 0 if there is none.
int RewardManager::GetCityRating(const cfg::SceneObject& object) {
    const auto rating = std::ranges::find_if(object.BuildingReward, [](const cfg::ItemPile& pile) {
        return pile.Item.Id == InventoryManager::CityRating().Id;
    });
    return rating != object.BuildingReward.end() ? rating->Count : 0;
}

RewardManager::Piles RewardManager::BuildingReward(const cfg::SceneObject& object) {
    Piles piles = ItemPileState::Create(object.BuildingReward);
    const cfg::SceneObject* former = IsUpgradeLevel(object) ? FindParent(object) : nullptr;
    const auto rating = std::ranges::find(piles, InventoryManager::CityRating().Id, &ItemPileState::ItemName);
    // The configured rating covers the building as a whole, so an upgrade takes off what the
    // former level gave: 50 now and 30 before leave 20. A former level without a rating takes off
    // 0.
    if (former && rating != piles.end())
        rating->Count -= GetCityRating(*former);
    return piles;
}

// The bank's free gifts

std::string RewardManager::GetOptionTimeId(std::string_view optionId) {
    const cfg::FreeBankOptions* option = DB::instance->GameData.FindFreeBankOptions(optionId);
    // An option that is unknown or has no timer group is kept under its own id.
    return option && !option->TimerGroup.empty() ? option->TimerGroup : std::string(optionId);
}

DateTime RewardManager::FreeTimestamp(std::string_view optionId) const {
    const auto taken = _state->FreeTimestamps.find(GetOptionTimeId(optionId));
    return taken != _state->FreeTimestamps.end() ? taken->second : MinDateTime;
}

bool RewardManager::FreeRewardTakenTimerId(std::string_view timeId) const {
    const auto taken = _state->FreeTimestamps.find(timeId);
    // Compares with the start of the server's day, so a gift taken at 23:59 is free again a minute
    // later. A gift that was only seen holds MinDateTime and counts as not taken.
    return taken != _state->FreeTimestamps.end() && taken->second >= DateUtils::DateOf(TimeUtils::ServerDateTime());
}

RewardManager::Piles RewardManager::RedeemFreeOption(std::string_view optionId) {
    const cfg::FreeBankOptions* option = DB::instance->GameData.FindFreeBankOptions(optionId);
    if (!option || FreeRewardTaken(optionId))
        return {};
    // Stamped before the gift is given, so whoever reacts to the events below finds it taken. The
    // key may be that of a group, and then the group's other gifts are taken with it.
    _state->FreeTimestamps[GetOptionTimeId(optionId)] = TimeUtils::ServerDateTime();
    const Piles gift = ItemPileState::Create(option->Reward);
    AddReward(RewardObject(gift), CurrencySource::FreeBonus);
    EventAggregator::instance->HandleFreeOptionRedeemed(option->Reward, CurrencySource::FreeBonus);
    return gift;
}

void RewardManager::ResetFreeOption(std::string_view optionId) {
    const auto taken = _state->FreeTimestamps.find(GetOptionTimeId(optionId));
    if (DB::instance->GameData.HasFreeBankOptions(optionId) && taken != _state->FreeTimestamps.end())
        taken->second = MinDateTime;
}

void RewardManager::OptionSeen(std::string_view optionId) {
    // try_emplace leaves an existing entry alone. Overwriting it would make a gift that was taken
    // today free again.
    _state->FreeTimestamps.try_emplace(GetOptionTimeId(optionId), MinDateTime);
}

std::vector<const cfg::FreeBankOptions*> RewardManager::GetAvailableOptions(bool includeTaken) const {
    std::vector<const cfg::FreeBankOptions*> options;
    for (const cfg::FreeBankOptions& option : DB::instance->GameData.GetFreeBankOptions()) {
        if (LuaExtension::IsTrue(option.Requirement) && (includeTaken || !FreeRewardTaken(option.Id)))
            options.push_back(&option);
    }
    return options;
}

bool RewardManager::HasNewFreeOptions() const {
    // Asks for taken options too, because only a missing entry makes a gift new. Since a group
    // shares its entry, seeing one of its gifts ends the newness of them all.
    return std::ranges::any_of(GetAvailableOptions(true), [this](const cfg::FreeBankOptions* option) {
        return !_state->FreeTimestamps.contains(GetOptionTimeId(option->Id));
    });
}

}  // namespace game
