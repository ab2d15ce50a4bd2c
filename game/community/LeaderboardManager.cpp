#include "game/community/LeaderboardManager.h"

#include <algorithm>

#include <spdlog/spdlog.h>

#include "game/community/MailManager.h"
#include "game/community/cleanup/CleanObjectVisual.h"
#include "game/community/cleanup/LeaderboardControllerClean.h"
#include "game/community/leaderboards/LeaderboardControllerOrders.h"
#include "game/community/leaderboards/LocalLeaderboard.h"
#include "game/community/leaderboards/ServerLeaderboard.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Mail.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/network/NetworkEngine.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/player/GameSettingsManager.h"
#include "game/player/PlayerState.h"
#include "game/scripting/LuaRegistrator.h"
#include "game/story/quests/QuestManager.h"
#include "game/tutorial/LessonNames.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

constexpr float SecondsBetweenSearches = 60;
/// A board that takes longer joins the farm when it is ready.
constexpr float SecondsThatTheStartWaits = 2;

int ScoreItems() {
    return InventoryManager::instance->Count(InventoryManager::LeaderboardScore());
}

const LuaRegistrator leaderboardFunctions([](Script& script) {
    script.Register("active", [](std::string what) {
        const LeaderboardManager& boards = *LeaderboardManager::instance;
        return what == "leaderboard" && boards.LeaderboardInProgress() ? boards.CurrentLeaderboardSubType() : "";
    });
    script.Register("leaderboardActive",
                    [](std::string subtype) { return LeaderboardManager::instance->LeaderboardActive(subtype); });
    script.Register("print_leaderboard_info", [] { LeaderboardManager::instance->DebugParticipants(); });
});

}  // namespace

void LeaderboardManager::Initialize(PlayerState& state) {
    _state = &state.LeaderboardState;
    PlayerData = {NetworkEngine::UserId(), GameSettingsManager::instance->CityName(),
                  LevelManager::instance->CurrentLevel()};
    GameSettingsManager::instance->OnCityNameChanged.Add(this, [this](std::string name) { PlayerData.Name = name; });
    EventAggregator::instance->OnLevelUp.Add(this, [this](int level) { PlayerData.Level = level; });
    OnStarted.Add(this, [] { BoardRequestsManager::instance->OnContestChange.Raise(); });
    BoardRequestsManager::instance->IsContestRunning = [] {
        return instance->OrdersLeaderboardInProgress() && instance->_lbController;
    };

    _initialized = !TutorialLeaderboardIsDone() && CurrentLeaderboardId().empty();
    if (_initialized)
        return;
    TimeManager::instance->DelayedCall(this, SecondsThatTheStartWaits, [this] { _initialized = true; });
    TryStartLeaderboard(CurrentLeaderboardId() == LocalLeaderboard::TutorialLeaderboardId, false);
}

void LeaderboardManager::BeginContests() {
    if (Activated())
        return;
    if (TutorialManager::instance->SequenceIsCompleted(Lessons::Leaderboard))
        TryStartFakeLeaderboard();
    else
        TutorialManager::instance->AddToQueue(Lessons::Leaderboard, true);
}

// Questions

bool LeaderboardManager::Activated() const {
    return _state->Activated;
}

bool LeaderboardManager::TutorialLeaderboardIsDone() const {
    return _state->TutorialLeaderboardDone;
}

bool LeaderboardManager::OrdersLeaderboardInProgress() const {
    return LeaderboardInProgress() && _currentLeaderboard->Type == LeaderBoardTypes::OrderBoard;
}

bool LeaderboardManager::LeaderboardActive(std::string_view subtype) const {
    return LeaderboardInProgress() && (subtype.empty() || subtype == CurrentLeaderboardSubType());
}

const std::string& LeaderboardManager::CurrentLeaderboardId() const {
    return _state->CurrentlyActiveLeaderboard;
}

const std::string& LeaderboardManager::CurrentLeaderboardSubType() const {
    return _state->CurrentlyActiveLeaderboardSubType;
}

std::optional<float> LeaderboardManager::TimeLeft() const {
    return _currentLeaderboard ? _currentLeaderboard->TimeLeft() : std::nullopt;
}

std::string LeaderboardManager::Title() const {
    return _currentLeaderboard ? _currentLeaderboard->Title() : "";
}

std::string LeaderboardManager::Description() const {
    return _currentLeaderboard ? _currentLeaderboard->Description() : "";
}

int LeaderboardManager::GetPlayerScore() const {
    return ScoreItems() - _state->StartingScore;
}

int LeaderboardManager::GetPlayerPlace() const {
    return LeaderboardInProgress() ? _currentLeaderboard->GetPlayerPlace() : -1;
}

std::vector<Ref<CleanObjectVisual>> LeaderboardManager::GetCleanObjects() const {
    const auto* cleanUp = dynamic_cast<const LeaderboardControllerClean*>(_lbController.Get());
    return cleanUp ? cleanUp->GetCleanObjects() : std::vector<Ref<CleanObjectVisual>>();
}

void LeaderboardManager::DebugParticipants() const {
    if (!_currentLeaderboard)
        return;
    for (const ParticipantData* participant : _currentLeaderboard->OrderedParticipants())
        spdlog::info("{} (level {}): {}", participant->Name, participant->Level, participant->Score);
}

// Starting a board

void LeaderboardManager::TryStartLeaderboard(bool fake, bool reset) {
    _lbWait.Cancel();
    if (_currentLeaderboard)
        return;
    const int search = ++_search;
    const std::string savedId = reset ? "" : CurrentLeaderboardId();
    if (fake) {
        _state->Activated = true;
        return CreateBoard(Make<LocalLeaderboard>(*_state, PlayerData),
                           std::string(LocalLeaderboard::TutorialLeaderboardId), savedId.empty());
    }
    NetworkEngine::GetPlayerLeaderboards(
        this,
        [this, search, savedId](const std::vector<OstrevanLeaderboardInfo>& boards) {
            if (search == _search)
                ChooseBoard(boards, savedId);
        },
        [this, search] {
            if (search == _search)
                SearchLater();
        });
}

void LeaderboardManager::ChooseBoard(const std::vector<OstrevanLeaderboardInfo>& boards, const std::string& savedId) {
    const auto chosen = std::ranges::find_if(boards, [&](const OstrevanLeaderboardInfo& board) {
        return savedId.empty() ? ServerLeaderboard::IsAvailable(board) : board.id == savedId;
    });
    if (chosen != boards.end())
        return CreateBoard(Make<ServerLeaderboard>(*chosen, *_state, PlayerData), chosen->id, savedId.empty());
    if (savedId.empty())
        return SearchLater();
    HandleLeaderboardEnded();
}

void LeaderboardManager::SearchLater() {
    _initialized = true;
    _lbWait =
        TimeManager::instance->DelayedCall(this, SecondsBetweenSearches, [this] { TryStartLeaderboard(false, false); });
}

void LeaderboardManager::CreateBoard(Own<LeaderboardModel> board, const std::string& id, bool isNew) {
    if (isNew) {
        _state->CurrentlyActiveLeaderboard = id;
        _state->CurrentlyActiveLeaderboardSubType = id.substr(0, id.find("_num"));
        _state->StartingScore = ScoreItems();
        _state->CompletedOrders = 0;
    }
    PlayerData.Score = GetPlayerScore();
    _currentLeaderboard = std::move(board);
    // Before the server is asked again: after a restart the board is no longer new.
    if (isNew && _currentLeaderboard->Type == LeaderBoardTypes::Clean) {
        SendStartMail();
        QuestManager::instance->ResetLeaderboardQuests();
    }
    // From the first on: a board that nothing can score on has to make way for the next one too.
    _currentLeaderboard->OnLeaderBoardEnded = {this, [this] { HandleLeaderboardEnded(); }};
    _currentLeaderboard->Initialize({this, [this] { CreateController(); }});
}

void LeaderboardManager::CreateController() {
    const bool isCleanUp = _currentLeaderboard->Type == LeaderBoardTypes::Clean;
    if (isCleanUp) {
        if (!_state->CleanObjectsState)
            _state->CleanObjectsState.emplace();
        _lbController = Make<LeaderboardControllerClean>(*_state->CleanObjectsState);
    } else if (_currentLeaderboard->Type == LeaderBoardTypes::OrderBoard) {
        _lbController = Make<LeaderboardControllerOrders>();
    }
    if (!_lbController) {
        _initialized = true;
        return;
    }
    _lbController->Init(CurrentLeaderboardId(), CurrentLeaderboardSubType(),
                        {this, [this](int points) { AddPoints(points); }}, {this, [this] { HandleControllerReady(); }});
}

void LeaderboardManager::HandleControllerReady() {
    _initialized = true;
    _lbInited = true;
    OnStarted.Raise();
}

void LeaderboardManager::SendStartMail() const {
    const auto letters = DB::instance->GameData.List<cfg::StartMail>();
    const auto found = std::ranges::find(letters, CurrentLeaderboardSubType(), &cfg::StartMail::LeaderboardId);
    if (found == letters.end() || (*found).Items.empty())
        return;
    const cfg::StartMail& letter = *found;
    using LocalizationEngine::GetLocalization;
    MailManager::instance->AddLocalMessage(
        {.Items = MailManager::ItemsOf(letter.Items),
         .Texts = {GetLocalization(letter.MailPreview), GetLocalization(letter.MailHeader),
                   GetLocalization(letter.MailTitle), GetLocalization(letter.MailContent)}});
}

// Scoring and ending

void LeaderboardManager::AddPoints(int value) {
    if (!LeaderboardInProgress())
        return;
    ++_state->CompletedOrders;
    _currentLeaderboard->HandleScoreIncrease(value);
}

void LeaderboardManager::StopScoring() {
    if (_state->CleanObjectsState)
        LeaderboardControllerClean::PayForHeroes(*_state->CleanObjectsState, CurrentLeaderboardSubType());
    if (_lbController)
        _lbController->TearDown();
    _lbController.Reset();
    _state->CleanObjectsState.reset();
    _initialized = true;  // a controller that waited for the farm is not going to say so
    BoardRequestsManager::instance->OnContestChange.Raise();
}

void LeaderboardManager::HandleLeaderboardEnded() {
    StopScoring();
    _state->CurrentlyActiveLeaderboard.clear();
    _state->CurrentlyActiveLeaderboardSubType.clear();
    _currentLeaderboard.Reset();
    _lbInited = false;
    QuestManager::instance->ResetLeaderboardQuests();
    OnEnded.Raise();
    TryStartLeaderboard(false, false);
}

}  // namespace game
