#pragma once

#include <string>
#include <vector>

#include "engine/core/LinkTo.h"
#include "game/interface/UIBase.h"

namespace engine {
class Image;
class Panel;
class Text;
}  // namespace engine

namespace game {

class UIButton;
struct ParticipantData;

/// The row of one participant.
class LeaderboardCard : public UIBase {
public:
    Ref<UIButton> RewardButton;

    /// Without `ownReward` the row shows no reward, because its `LeaderboardGroup` does.
    void SetContent(const ParticipantData& participant, int place, int group, bool ownReward, bool isPlayer);
    void SetContentSimple(const ParticipantData& participant, int place, int group);

    /// The picture of a reward group's reward.
    const std::string& Price(int group) const;
    Node* ScoreTransform() const;

private:
    Ref<Text> _place, _level, _name, _score;
    Ref<Panel> _back;
    Ref<Image> _price;
    Ref<Node> _playerMarker, _placeLine;
    /// The background and the picture of the reward for each reward group. The last ones serve all further groups.
    std::vector<LinkTo<Look>> _backs;
    std::vector<LinkTo<Texture>> _prices;

    BOOST_DESCRIBE_CLASS(LeaderboardCard, (UIBase), (RewardButton), (),
                         (_place, _level, _name, _score, _back, _price, _playerMarker, _placeLine, _backs, _prices))
};

/// A frame round the rows of places that all win the same, as high as these rows.
class LeaderboardGroup : public UIBase {
public:
    Ref<Node> Content;
    Ref<UIButton> RewardButton;

    void SetPrice(const LeaderboardCard& card, int group);

private:
    Ref<Image> _price;

    BOOST_DESCRIBE_CLASS(LeaderboardGroup, (UIBase), (Content, RewardButton), (), (_price))
};

}  // namespace game
