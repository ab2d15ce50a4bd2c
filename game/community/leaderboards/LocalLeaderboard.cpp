#include "game/community/leaderboards/LocalLeaderboard.h"

#include <algorithm>

#include "game/community/LeaderboardManager.h"
#include "game/community/MailManager.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Leaderboards.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/player/state/LeaderboardState.h"

namespace game {
namespace {

const cfg::TutorialRewards* PrizeOfPlace(int place) {
    const auto prizes = DB::instance->GameData.List<cfg::TutorialRewards>();
    const auto found = std::ranges::find(prizes, place, &cfg::TutorialRewards::Place);
    return found != prizes.end() ? &*found : nullptr;
}

std::vector<cfg::ItemPile> PilesOfPlace(int place) {
    const cfg::TutorialRewards* prize = PrizeOfPlace(place);
    return prize && prize->Reward ? prize->Reward->Reward : std::vector<cfg::ItemPile>();
}

}  // namespace

LocalLeaderboard::LocalLeaderboard(LeaderboardState& state, ParticipantData& playerData)
    : LeaderboardModel(std::string(LeaderBoardTypes::OrderBoard), Ties::RivalAhead, state, playerData) {}

std::string LocalLeaderboard::Title() const {
    return LocalizationEngine::GetTerm("Leaderboard_title");
}

std::string LocalLeaderboard::Description() const {
    return LocalizationEngine::GetTerm("Leaderboard_description");
}

void LocalLeaderboard::Initialize(Callback<> onInitialized) {
    for (const cfg::LeaderboardBots& bot : DB::instance->GameData.List<cfg::LeaderboardBots>())
        Rivals.push_back({bot.Id, bot.BotName, bot.BotLevel});
    MoveBots();
    onInitialized();
}

std::vector<ItemPileState> LocalLeaderboard::GetReward(int place) const {
    return ItemPileState::Create(PilesOfPlace(place));
}

int LocalLeaderboard::GetRewardGroup(int place) const {
    const cfg::TutorialRewards* prize = PrizeOfPlace(place);
    return prize ? prize->RewardGroup : NoGroup;
}

int LocalLeaderboard::GetRewardGroupCount(int group) const {
    return int(std::ranges::count(DB::instance->GameData.List<cfg::TutorialRewards>(), group,
                                  &cfg::TutorialRewards::RewardGroup));
}

void LocalLeaderboard::HandleScoreIncrease(int /*score*/) {
    MoveBots();
    if (State.CompletedOrders < DB::instance->GameData.LeaderboardSettings().TutorialRequestsLimit)
        return;
    State.TutorialLeaderboardDone = true;
    GiveReward();
    OnLeaderBoardEnded();
}

void LocalLeaderboard::MoveBots() {
    PlayerData.Score = LeaderboardManager::instance->GetPlayerScore();
    const auto steps = DB::instance->GameData.List<cfg::BotScores>();
    const auto step = std::ranges::find(steps, State.CompletedOrders, &cfg::BotScores::CompletedRequests);
    if (step == steps.end())
        return;
    const std::vector<cfg::BotScoreElement>& distances = (*step).BotScoresData;
    for (ParticipantData& bot : Rivals) {
        const auto distance = std::ranges::find_if(distances, [&](const auto& each) { return each.Bot.Id == bot.Id; });
        if (distance != distances.end())
            bot.Score = std::max(0, PlayerData.Score + distance->ScoreDelta);
    }
}

void LocalLeaderboard::GiveReward() const {
    const std::vector<cfg::ItemPile> piles = PilesOfPlace(GetPlayerPlace() + 1);
    if (piles.empty())
        return;
    const cfg::LeaderboardSettings& settings = DB::instance->GameData.LeaderboardSettings();
    MailManager::instance->AddLocalRewardMessage(
        {.Items = MailManager::ItemsOf(piles),
         .Texts = {LocalizationEngine::GetLocalization(settings.RewardMailTitle),
                   LocalizationEngine::GetLocalization(settings.RewardMailContent)}});
    ShowPlace();
}

}  // namespace game
