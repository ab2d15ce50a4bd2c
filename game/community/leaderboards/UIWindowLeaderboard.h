#pragma once

#include <vector>

#include "engine/core/Math.h"
#include "game/community/leaderboards/LeaderboardModel.h"
#include "game/interface/overlays/UIPopupBase.h"
#include "game/player/ItemPileState.h"

namespace engine {
class Text;
}

namespace game {

class LeaderboardCard;
class UIButton;
class UIScrollRect;
class UITooltipReward;

/// The window of the board that runs, with a row for each place that wins something.
class UIWindowLeaderboard : public UIWindowBase {
public:
    void RefreshContent();

    /// The player's row. Null if the player's place wins nothing.
    LeaderboardCard* CachedPlayerItem() const;
    UIComponentBase* CloseButton() const { return _closeButton; }

private:
    void Initialize() override;
    void Opened() override;
    void PerSecondUpdate(float deltaTime) override;
    void ClearCards();
    void ShowRewardOnClick(UIButton& button, std::vector<ItemPileState> reward);

    Ref<Text> _title, _description, _timer;
    Ref<Node> _timerPanel;
    Ref<UIButton> _infoButton;
    Ref<UIScrollRect> _scroll;
    Ref<UITooltipReward> _rewardTooltip;
    Ref<LeaderboardCard> _playerItem;
    /// The participants as they were when the list was filled.
    std::vector<ParticipantData> _listed;

    BOOST_DESCRIBE_CLASS(UIWindowLeaderboard, (UIWindowBase), (), (),
                         (_title, _description, _timer, _timerPanel, _infoButton, _scroll, _rewardTooltip))
};

/// The popup that tells the player's final place. It leads on to the mailbox, where the reward lies.
class UIWindowLeaderboardReward : public UIPopupBase {
public:
    void SetContent(const ParticipantData& participant, int place, int group);
    void Close() override;

private:
    void Initialize() override;

    Ref<LeaderboardCard> _card;
    Ref<Text> _placeTitle;
    Ref<UIButton> _mailButton;
    /// The title's colour for each reward group.
    std::vector<Color> _titleColors;

    BOOST_DESCRIBE_CLASS(UIWindowLeaderboardReward, (UIPopupBase), (), (),
                         (_card, _placeTitle, _mailButton, _titleColors))
};

}  // namespace game
