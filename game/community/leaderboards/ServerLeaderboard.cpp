#include "game/community/leaderboards/ServerLeaderboard.h"

#include <algorithm>

#include <spdlog/spdlog.h>

#include "game/community/LeaderboardManager.h"
#include "game/community/MailManager.h"
#include "game/community/mail/MailSources.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Leaderboards.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/core/time/TimeUtils.h"
#include "game/interface/UIManager.h"
#include "game/network/NetworkEngine.h"
#include "game/player/GameController.h"
#include "game/player/state/LeaderboardState.h"

namespace game {
namespace {

constexpr float SecondsBetweenAttempts = 10;
constexpr float SecondsFromStartToReward = 3;

}  // namespace

ServerLeaderboard::ServerLeaderboard(OstrevanLeaderboardInfo info, LeaderboardState& state, ParticipantData& playerData)
    : LeaderboardModel(info.type, Ties::PlayerAhead, state, playerData) {
    for (const OstrevanLeaderboardInterval& interval : info.intervals) {
        const cfg::LeaderboardRewards* prize =
            interval.rewards.empty() ? nullptr
                                     : DB::instance->GameData.FindLeaderboardRewards(interval.rewards.begin()->first);
        _cachedIntervals.push_back(
            {prize ? ItemPileState::Create(prize->Reward) : std::vector<ItemPileState>(), interval.from, interval.to});
    }
    std::ranges::stable_sort(_cachedIntervals, {}, &LeaderboardInterval::from);
    SetInfo(std::move(info));
}

void ServerLeaderboard::SetInfo(OstrevanLeaderboardInfo info) {
    _lbInfo = std::move(info);
    _initializationTime = TimeUtils::CurrentUnixTimeSeconds();
}

std::optional<float> ServerLeaderboard::TimeLeft() const {
    return float(_lbInfo.duration - _lbInfo.sinceStarted - (TimeUtils::CurrentUnixTimeSeconds() - _initializationTime));
}

std::string ServerLeaderboard::Text(const std::string& name) const {
    const auto text = _lbInfo.localizedStrings.find(name);
    return text != _lbInfo.localizedStrings.end() ? text->second : "";
}

std::vector<ItemPileState> ServerLeaderboard::GetReward(int place) const {
    const int group = GetRewardGroup(place);
    return group == NoGroup ? std::vector<ItemPileState>() : _cachedIntervals[group - 1].Reward;
}

int ServerLeaderboard::GetRewardGroup(int place) const {
    const auto found = std::ranges::find_if(
        _cachedIntervals, [&](const LeaderboardInterval& each) { return each.from <= place && place <= each.to; });
    return found != _cachedIntervals.end() ? int(found - _cachedIntervals.begin()) + 1 : NoGroup;
}

int ServerLeaderboard::GetRewardGroupCount(int group) const {
    const LeaderboardInterval& interval = _cachedIntervals.at(group - 1);
    return interval.to - interval.from + 1;
}

void ServerLeaderboard::Initialize(Callback<> onInitialized) {
    RefreshUntilAnswered([this, onInitialized](std::optional<int>) {
        onInitialized();
        if (!IsAvailable())
            return Finish(true);
        SendScores();
        EventAggregator& hub = *EventAggregator::instance;
        hub.OnSecondTick.Add(this, &ServerLeaderboard::CheckEnd);
        hub.OnMinuteTick.Add(this, [this] {
            if (!_isFinished)
                Refresh();
        });
        // The server words it in the player's language alone.
        LocalizationEngine::OnLanguageChanged().Add(this, [this] {
            if (!_textRenewal.IsPending())
                _textRenewal = NextFrameCall(this, [this] { RenewInfo(); });
        });
    });
}

// The ranking

void ServerLeaderboard::Refresh(Ranked then, std::function<void()> onFail) {
    const auto read = [this, then](const std::vector<OstrevanScoreInfo>& scores) {
        std::optional<int> own;
        Rivals.clear();
        for (const OstrevanScoreInfo& entry : scores) {
            if (entry.userId == NetworkEngine::UserId())
                own = entry.score;
            else
                Rivals.push_back(
                    {entry.userId, LocalizationEngine::WithoutTags(entry.name), entry.metricValue, entry.score});
        }
        if (then)
            then(own);
    };
    NetworkEngine::GetLeaderboardParticipants(this, _lbInfo.id, read, std::move(onFail));
}

void ServerLeaderboard::RefreshUntilAnswered(Ranked then) {
    Refresh(then, [this, then] {
        TimeManager::instance->DelayedCall(this, SecondsBetweenAttempts, [this, then] { RefreshUntilAnswered(then); });
    });
}

// The player's gains

void ServerLeaderboard::HandleScoreIncrease(int score) {
    if (_isFinished)
        return;
    const int before = std::exchange(PlayerData.Score, LeaderboardManager::instance->GetPlayerScore());
    State.ScoreDiffQueue.push_back({PlayerData.Name, _lbInfo.id, score, std::to_string(before)});
    SendScores();
}

void ServerLeaderboard::SendScores() {
    if (_isFinished || _scoresInProgress || State.ScoreDiffQueue.empty())
        return;
    _scoresInProgress = true;
    NetworkEngine::SendPlayerLeaderboardScores(
        this, {State.ScoreDiffQueue.front()}, [this] { HandleScoreSettled(); },
        [this](ResultCode code) { HandleScoreFailed(code); });
}

void ServerLeaderboard::HandleScoreSettled() {
    if (_isFinished)
        return;
    _scoresInProgress = false;
    State.ScoreDiffQueue.pop_front();
    if (State.ScoreDiffQueue.empty())
        Refresh();
    SendScores();
}

void ServerLeaderboard::HandleScoreFailed(ResultCode code) {
    if (code == ResultCode::LeaderBoardNotFound)
        return HandleScoreSettled();  // its board is over
    if (code != ResultCode::InvalidRequest)
        return SendScoresLater();

    // The server counts from another score, as after a return to an older save. It would refuse every gain of the week.
    const auto countFrom = [this](std::optional<int> onServer) {
        if (_isFinished)
            return;
        // A save from just before a crash still holds gains that have arrived.
        auto& queue = State.ScoreDiffQueue;
        const auto lastCounted = std::ranges::find_if(queue, [&](const OstrevanLeaderboardScoreDiff& each) {
            return each.lb == _lbInfo.id && each.check == std::to_string(onServer.value_or(0) - each.points);
        });
        if (lastCounted != queue.end()) {
            queue.erase(queue.begin(), lastCounted);
            return HandleScoreSettled();
        }
        OstrevanLeaderboardScoreDiff& gain = queue.front();
        const std::string before = std::to_string(onServer.value_or(0));
        if (gain.lb != _lbInfo.id || gain.check == before) {
            spdlog::warn("The server refuses {} points for the leaderboard '{}'", gain.points, gain.lb);
            return HandleScoreSettled();
        }
        gain.check = before;
        _scoresInProgress = false;
        SendScores();
    };
    Refresh(countFrom, [this] { SendScoresLater(); });
}

void ServerLeaderboard::SendScoresLater() {
    TimeManager::instance->DelayedCall(this, SecondsBetweenAttempts, [this] {
        _scoresInProgress = false;
        SendScores();
    });
}

// The end

void ServerLeaderboard::CheckEnd() {
    if (_isFinished || _isCheckingEnd || *TimeLeft() >= 0)
        return;
    _isCheckingEnd = true;
    const auto checkLater = [this] {
        TimeManager::instance->DelayedCall(this, SecondsBetweenAttempts, [this] { _isCheckingEnd = false; });
    };
    RenewInfo(checkLater);
}

void ServerLeaderboard::RenewInfo(std::function<void()> thenUnlessOver) {
    const auto read = [this, thenUnlessOver](const std::vector<OstrevanLeaderboardInfo>& boards) {
        if (_isFinished)
            return;
        const auto listed = std::ranges::find(boards, _lbInfo.id, &OstrevanLeaderboardInfo::id);
        if (listed == boards.end())
            return Finish(false);
        SetInfo(*listed);
        if (!IsAvailable())
            Finish(true);
        else if (thenUnlessOver)
            thenUnlessOver();
    };
    NetworkEngine::GetPlayerLeaderboards(this, read, thenUnlessOver);
}

void ServerLeaderboard::Finish(bool isStillListed) {
    _isFinished = true;
    std::erase_if(State.ScoreDiffQueue,
                  [&](const OstrevanLeaderboardScoreDiff& gain) { return gain.lb == _lbInfo.id; });
    if (!isStillListed) {
        MailManager::instance->Sources().LoadIncomes();
        return OnLeaderBoardEnded();
    }
    // The result may wait long for a free screen.
    LeaderboardManager::instance->StopScoring();
    // The ranking tells whether there is a reward. The mailbox cannot: it may have fetched the income by itself.
    RefreshUntilAnswered([this](std::optional<int> onServer) {
        MailManager::instance->Sources().LoadIncomes();
        PlayerData.Score = onServer.value_or(0);
        if (!onServer || GetReward(GetPlayerPlace() + 1).empty())
            return OnLeaderBoardEnded();
        if (GameController::Instance->PlayerControl)
            return ShowReward();
        EventAggregator::instance->OnPlayerControlReceived.Add(this, [this] {
            TimeManager::instance->DelayedCall(this, SecondsFromStartToReward, [this] { ShowReward(); });
        });
    });
}

void ServerLeaderboard::ShowReward() {
    const auto show = [this] {
        ShowPlace();
        OnLeaderBoardEnded();
    };
    UIManager::instance->WaitForActivities(this, show, 1);
}

}  // namespace game
