#include "game/community/leaderboards/UIWindowLeaderboard.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/community/LeaderboardManager.h"
#include "game/community/MailManager.h"
#include "game/community/leaderboards/LeaderboardButton.h"
#include "game/community/leaderboards/LeaderboardCard.h"
#include "game/core/SoundEngine.h"
#include "game/economy/items/UITooltipReward.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/lists/UIScrollRect.h"

namespace game {

/// How the clean-up is played.
class UIWindowLeaderboardInfo : public UIPopupBase {
    BOOST_DESCRIBE_CLASS(UIWindowLeaderboardInfo, (UIPopupBase), (), (), ())
};

COMPONENT(UIWindowLeaderboard);
COMPONENT(UIWindowLeaderboardInfo);
COMPONENT(UIWindowLeaderboardReward);

namespace {

/// The places of the groups before it each show a reward of their own.
constexpr int FirstSharedGroup = 4;

std::vector<ParticipantData> Ranking(const LeaderboardModel& board) {
    std::vector<ParticipantData> ranking;
    for (const ParticipantData* participant : board.OrderedParticipants())
        ranking.push_back(*participant);
    return ranking;
}

}  // namespace

void UIWindowLeaderboard::Initialize() {
    UIWindowBase::Initialize();
    _infoButton->OnClick.Add(this, [] { UIManager::instance->ActivatePopup<UIWindowLeaderboardInfo>(); });
}

void UIWindowLeaderboard::Opened() {
    // The next board may run before the second is over.
    LeaderboardManager::instance->OnEnded.Add(WhileOpen(), [this] { Close(); });
    RefreshContent();
}

void UIWindowLeaderboard::PerSecondUpdate(float /*deltaTime*/) {
    const LeaderboardManager& boards = *LeaderboardManager::instance;
    // A board whose time is up waits for a free screen to tell its result.
    if (!boards.LeaderboardInProgress() || !boards.LeaderboardIsAvailable())
        return Close();
    ShowLeaderboardTime(*_timerPanel, *_timer);
    // The list waits while the player moves it or looks at a reward.
    if (_scroll->IsDragged() || _rewardTooltip->IsVisible() || _listed == Ranking(*boards.GetCurrentLeaderboard()))
        return;
    const Vec2 scrolled = _scroll->Scrolled();
    RefreshContent();
    _scroll->SetScrolled(scrolled);
}

LeaderboardCard* UIWindowLeaderboard::CachedPlayerItem() const {
    return _playerItem;
}

void UIWindowLeaderboard::ClearCards() {
    _rewardTooltip->Show(false);
    _playerItem = nullptr;
    _scroll->Content().GetNode()->DestroyChildren();
}

void UIWindowLeaderboard::RefreshContent() {
    ClearCards();
    const LeaderboardModel* board = LeaderboardManager::instance->GetCurrentLeaderboard();
    if (!board)
        return Close();
    _title->SetText(board->Title());
    _description->SetText(board->Description());
    _infoButton->Show(board->Type == LeaderBoardTypes::Clean);
    ShowLeaderboardTime(*_timerPanel, *_timer);

    _listed = Ranking(*board);
    Node* list = _scroll->Content().GetNode();
    Ref<LeaderboardGroup> shared;
    int place = 0, previousGroup = 0;
    for (const ParticipantData* participant : board->OrderedParticipants()) {
        const int group = board->GetRewardGroup(++place);
        if (group == LeaderboardModel::NoGroup)
            continue;
        if (std::exchange(previousGroup, group) != group && group >= FirstSharedGroup) {
            shared = Views::Create<LeaderboardGroup>("Community/LeaderboardGroup", list);
            ShowRewardOnClick(*shared->RewardButton, board->GetReward(place));
        }
        const Ref card =
            Views::Create<LeaderboardCard>("Community/LeaderboardCard", shared ? shared->Content.Get() : list);
        card->GetNode()->SetName(fmt::format("Place {}", place));
        card->SetContent(*participant, place, group, !shared, board->IsPlayer(*participant));
        if (shared)
            shared->SetPrice(*card, group);
        else
            ShowRewardOnClick(*card->RewardButton, board->GetReward(place));
        if (board->IsPlayer(*participant))
            _playerItem = card;
    }
    const float down = _playerItem && place > 1 ? float(board->GetPlayerPlace()) / float(place - 1) : 0;
    _scroll->SetNormalizedPosition({0, 1 - down});
}

void UIWindowLeaderboard::ShowRewardOnClick(UIButton& button, std::vector<ItemPileState> reward) {
    button.OnClick.Add(this, [this, &button, reward = std::move(reward)] {
        _rewardTooltip->SetContent(reward, "");
        _rewardTooltip->Show(&button);
        _rewardTooltip->UpdateLayout();
    });
}

void UIWindowLeaderboardReward::Initialize() {
    UIPopupBase::Initialize();
    _mailButton->OnClick.Add(this, [this] {
        Close();
        // The prize lies in the mail, which would wait for the window behind this one.
        if (ParentOverlay)
            ParentOverlay->Close();
    });
}

void UIWindowLeaderboardReward::SetContent(const ParticipantData& participant, int place, int group) {
    _card->SetContentSimple(participant, place, group);
    if (place == 1)
        _placeTitle->SetTerm("Leaderboard_Reward_first");
    else
        _placeTitle->SetTerm("Leaderboard_Reward", {std::to_string(place)});
    const bool hasColor = group >= 1 && group <= std::ssize(_titleColors);
    _placeTitle->Ink = hasColor ? std::optional(_titleColors[group - 1]) : std::nullopt;
    SoundEngine::PlaySound("level_up_fanfare");
}

void UIWindowLeaderboardReward::Close() {
    if (!IsShowing())
        return;
    UIPopupBase::Close();
    MailManager::instance->OpenMail();
}

}  // namespace game
