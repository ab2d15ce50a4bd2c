#include "game/community/leaderboards/LeaderboardCard.h"

#include <algorithm>

#include "engine/scene/ComponentClass.h"
#include "engine/scene/Scene.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/paint/Panel.h"
#include "engine/ui/text/Text.h"
#include "game/community/leaderboards/LeaderboardModel.h"
#include "game/core/texts/GroupDigits.h"
#include "game/farm/naming/SignboardView.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/player/GameSettingsManager.h"

namespace game {

COMPONENT(LeaderboardCard);
COMPONENT(LeaderboardGroup);

namespace {

template <class T>
const T& OfRewardGroup(const std::vector<T>& choices, int group) {
    return choices.at(std::min(size_t(group), choices.size()) - 1);
}

/// The contests begin before the story asks for the town's name. Until then it goes by the one on its sign.
std::string ListedName(const ParticipantData& participant) {
    const bool isUnnamed = participant.Name == GameSettingsManager::instance->DefaultCityName();
    const auto* sign = isUnnamed ? FindAnywhere<SignboardView>() : nullptr;
    return sign ? sign->Name() : participant.Name;
}

}  // namespace

void LeaderboardCard::SetContent(const ParticipantData& participant, int place, int group, bool ownReward,
                                 bool isPlayer) {
    SetContentSimple(participant, place, group);
    RewardButton->Show(ownReward);
    _price->SetPicture(Price(group));
    _playerMarker->SetActive(isPlayer);
    _placeLine->SetActive(!isPlayer);
}

void LeaderboardCard::SetContentSimple(const ParticipantData& participant, int place, int group) {
    _place->SetText(std::to_string(place));
    _name->SetText(ListedName(participant));
    _level->SetText(std::to_string(participant.Level));
    _score->SetText(GroupDigits(participant.Score));
    _back->SetLook(OfRewardGroup(_backs, group));
}

const std::string& LeaderboardCard::Price(int group) const {
    return OfRewardGroup(_prices, group);
}

Node* LeaderboardCard::ScoreTransform() const {
    return _score->GetNode();
}

void LeaderboardGroup::SetPrice(const LeaderboardCard& card, int group) {
    _price->SetPicture(card.Price(group));
}

}  // namespace game
