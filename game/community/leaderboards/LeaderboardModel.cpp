#include "game/community/leaderboards/LeaderboardModel.h"

#include <algorithm>

#include "game/community/leaderboards/UIWindowLeaderboard.h"
#include "game/interface/UIManager.h"

namespace game {

std::vector<const ParticipantData*> LeaderboardModel::OrderedParticipants() const {
    std::vector<const ParticipantData*> ordered;
    for (const ParticipantData& rival : Rivals)
        ordered.push_back(&rival);
    ordered.insert(_ties == Ties::PlayerAhead ? ordered.begin() : ordered.end(), &PlayerData);
    std::ranges::stable_sort(ordered, std::greater(), &ParticipantData::Score);
    return ordered;
}

int LeaderboardModel::GetPlayerPlace() const {
    const std::vector<const ParticipantData*> ordered = OrderedParticipants();
    return int(std::ranges::find(ordered, &PlayerData) - ordered.begin());
}

void LeaderboardModel::ShowPlace() const {
    const int place = GetPlayerPlace() + 1;
    if (const Ref popup = UIManager::instance->ActivatePopup<UIWindowLeaderboardReward>())
        popup->SetContent(PlayerData, place, GetRewardGroup(place));
}

}  // namespace game
