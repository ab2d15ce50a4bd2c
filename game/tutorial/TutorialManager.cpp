#include "game/tutorial/TutorialManager.h"

#include <algorithm>

#include <spdlog/spdlog.h>

#include "game/configuration/DB.h"
#include "game/configuration/documents/Lessons.h"
#include "game/configuration/documents/Trucks.h"
#include "game/core/EventAggregator.h"
#include "game/core/Unasked.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/economy/LevelManager.h"
#include "game/economy/SpeedupManager.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/story/narrative/NarrativeManager.h"
#include "game/tutorial/LessonNames.h"
#include "game/tutorial/TutorialBubble.h"
#include "game/tutorial/TutorialHand.h"
#include "game/tutorial/TutorialSequence.h"

namespace game {
namespace {

void SetHintOrbsVisible(bool areVisible) {
    UIManager::instance->SetOrbsVisibleByType("TutorialHintOrb", areVisible);
}

bool IsScreenBusy() {
    const UIManager& interface = *UIManager::instance;
    return interface.IsBusyWith(Activity::Conversation) || interface.IsBusyWith(Activity::Building) ||
           UIManager::NeedWaitForOverlay() || LevelManager::instance->IsCelebrating();
}

}  // namespace

TutorialManager::TutorialManager() = default;
TutorialManager::~TutorialManager() = default;

TutorialState& TutorialManager::State() const {
    // Managers that are initialised before this one ask, too.
    return (_player ? *_player : *GameController::Instance->PlayerState).TutorialState;
}

void TutorialManager::Initialize(PlayerState& state) {
    _player = &state;
    SpareSeasonedFarm();
    UIManager::instance->AddActivity(Activity::Tutorial, this, [this] { return IsActiveAny(); });

    EventAggregator& hub = *EventAggregator::instance;
    hub.OnMainResourcesLoaded.Add(this, &TutorialManager::RunStartTutorial);
    hub.OnFrameTick.Add(this, &TutorialManager::UpdateManager);
}

void TutorialManager::RunStartTutorial() {
    SpareSeasonedFarm();
    OnStarted.Raise();
    if (!IsTutorialCompleted() && !_currentSequence)
        UIManager::instance->SetBlockEverything(this, true);  // until the lesson takes over

    _isIntroComplete = SequenceIsCompleted(Lessons::Eggs) || NarrativeManager::instance->IsFirstArcCreditsShown();
    if (_isIntroComplete)
        return;
    ShowHUDGroup(HUDGroups::HUDGroupEmpty);
    UIManager::instance->ShowCredits(LocalizationEngine::GetTerm("Prologue_title"), {});
    EventAggregator::instance->OnHideCredits.AddOnce(this, [this] {
        NarrativeManager::instance->SetFirstCreditShown();
        _isIntroComplete = true;
    });
}

std::vector<LessonOfLevel> TutorialManager::LessonsByLevel() {
    const auto& documents = DB::instance->GameData;
    return {
        {Lessons::Trucks, documents.SalesConfiguration().UnlockLevel},
        {Lessons::BankGift, documents.BankGift().StartLevel},
        {Lessons::Expansions, static_cast<int>(documents.ExpansionTutorial().StartOnLevel)},
        {Lessons::HouseTask, documents.TutorialHouseTask().StartOnLevel},
    };
}

/// A farm that was played without lessons has outgrown the onboarding, and the lessons of the levels behind it.
void TutorialManager::SpareSeasonedFarm() {
    TutorialState& saved = State();
    const int level = _player->LevelManagerState.Level;
    const auto hasBegun = [&saved](std::string_view name) { return saved.FindSequence(name) != nullptr; };
    if (saved.IsTutorialCompleted || !Unasked::Lesson(Lessons::Eggs) ||
        std::ranges::any_of(Lessons::Onboarding, hasBegun) || (level <= 1 && LevelManager::instance->Experience() == 0))
        return;

    saved.IsTutorialCompleted = true;
    for (const std::string_view name : Lessons::Onboarding)
        saved.CompleteSequence(name);
    saved.CompleteSequence(Lessons::SecondOrder);
    for (const LessonOfLevel& lesson : LessonsByLevel()) {
        if (lesson.Level <= level)
            saved.CompleteSequence(lesson.Name);
    }
}

void TutorialManager::UpdateManager(float deltaTime) {
    // What the server's popup covers would pass for closed, and its locks for a dead end.
    if (UIManager::instance->IsWaitingForServer())
        return;
    if (IsScreenBusy())
        _screenBusyUntil = Clock::Time();
    if (_currentSequence)
        Guarded([&] { _currentSequence->Update(deltaTime); });
    else if (_waitingStart)
        TryStart();
    else
        Continue();
}

void TutorialManager::Continue() {
    if (!_isIntroComplete || _currentSequence || _waitingStart)
        return;
    if (!IsTutorialCompleted()) {
        for (const std::string_view name : Lessons::Onboarding) {
            if (!SequenceIsCompleted(name))
                return Run(name, false);
        }
        SetTutorialCompleted();
    }
    if (const std::string_view name = InterruptedSequence(); !name.empty())
        return Run(name, false);

    for (auto& queue = State().SequencesToRun; !queue.empty();) {
        const std::string name = std::move(queue.front());
        queue.pop_front();
        const bool waitsForOverlays = std::erase(_startsOverOverlays, name) == 0;
        if (!SequenceIsCompleted(name))
            return Run(name, waitsForOverlays);
        if (queue.empty())
            EventAggregator::instance->HandleTutorialStop();  // for those who held back because of the queue
    }
}

void TutorialManager::RunSequence(std::string_view name, bool clear) {
    if (!IsTaught(name))
        return;
    const std::string lesson(name);  // the name may belong to what is about to go
    // Recorded first: those who hear of the stop must not take the screen for free.
    State().ActivateSequence(lesson);
    StopManager(false);
    if (clear)
        State().UnCompleteSequence(lesson);
    Run(lesson, false);
}

void TutorialManager::Run(std::string_view name, bool waitsForOverlays) {
    State().ActivateSequence(name);
    _waitingStart = {std::string(name), waitsForOverlays};
    TryStart();
}

void TutorialManager::TryStart() {
    UIManager& interface = *UIManager::instance;
    if (!_isIntroComplete || interface.IsWaitingForServer())
        return;
    if (interface.IsBusyWith(Activity::Conversation) || interface.IsBusyWith(Activity::Building))
        return;
    // What has just ended may be about to open the next: a scene its journal, a building its choices, the board its
    // gift.
    constexpr double PauseBeforeLesson = 0.5;
    if (_waitingStart->WaitsForOverlays && (IsScreenBusy() || Clock::Time() - _screenBusyUntil < PauseBeforeLesson))
        return;
    if (interface.IsBusyWith(Activity::MiniGame) && _waitingStart->Name != Lessons::WorkerPerkUp)
        return;  // its locks would take the game's buttons away

    const std::string name = std::exchange(_waitingStart, {})->Name;
    if (!IsTutorialCompleted())
        interface.SetBlockEverything(this, false);
    SpeedupManager::instance->AllFree = true;
    SetHintOrbsVisible(false);
    _currentSequence = LessonRegistrator::Find(name)();
    Guarded([&] {
        TutorialSequence& run = *_currentSequence;
        run.Begin(name, State());
        if (run.IsAlive())
            EventAggregator::instance->HandleTutorialSequenceStart(name);
        if (run.IsAlive())
            run.Update(0);
    });
}

void TutorialManager::Guarded(const std::function<void()>& action) {
    TutorialSequence& run = *_currentSequence;
    try {
        action();
    } catch (const std::exception& error) {
        const std::string place = run.Place();
        if (std::exchange(_lastFailure, place) == place) {
            spdlog::error("The lesson {} is given up: {}", place, error.what());
            return run.Finish();
        }
        spdlog::info("The lesson {} begins its part again: {}", place, error.what());
        if (Current() == &run)
            StopManager(true);
    }
}

void TutorialManager::StopManager(bool runNextSequence) {
    _waitingStart.reset();
    if (Own<TutorialSequence> run = std::move(_currentSequence))
        run->Undo();
    SpeedupManager::instance->AllFree = false;
    if (const UIOverlayBase* top = UIManager::instance->GetTop(); !top || !top->HideTutorialHintsOnOpen)
        SetHintOrbsVisible(true);
    EventAggregator::instance->HandleTutorialStop();
    if (runNextSequence)
        Continue();
}

void TutorialManager::AddToQueue(std::string_view name, bool waitOverlay) {
    if (!IsNew(name))
        return;
    State().SequencesToRun.emplace_back(name);
    if (!waitOverlay)
        _startsOverOverlays.emplace_back(name);
}

void TutorialManager::TryStartWorkerLevelUpTutorial() {
    if (!_isIntroComplete || IsActiveAny() || !IsNew(Lessons::WorkerPerkUp))
        return;
    RunSequence(Lessons::WorkerPerkUp);
    TutorialSequence::SendEvent("Tutorial_WorkerPerkUpStart", TutorialType::Extra);
}

void TutorialManager::TryStartPiggyTutorial() {
    if (!IsActiveAny() && IsNew(Lessons::PiggyBank))
        RunSequence(Lessons::PiggyBank);
}

void TutorialManager::CompleteSequence(std::string_view name) {
    State().CompleteSequence(name);
    if (_waitingStart && _waitingStart->Name == name)
        StopManager(false);
    EventAggregator::instance->HandleTutorialSequenceComplete(std::string(name));

    const auto isOver = [this](std::string_view lesson) { return SequenceIsCompleted(lesson); };
    if (!IsTutorialCompleted() && std::ranges::all_of(Lessons::Onboarding, isOver))
        SetTutorialCompleted();
}

void TutorialManager::CompleteCurrent() {
    for (std::string name; !(name = InterruptedSequence()).empty();)
        CompleteSequence(name);
}

void TutorialManager::TutorStop() {
    CompleteCurrent();
    for (const std::string_view name : Lessons::Onboarding) {
        if (!SequenceIsCompleted(name))
            CompleteSequence(name);
    }
    TutorialBubble::Hide();
    TutorialHand::Hide();
    StopManager(true);
}

void TutorialManager::SetTutorialCompleted() {
    if (std::exchange(State().IsTutorialCompleted, true))
        return;
    SpeedupManager::instance->AllFree = false;
    UIManager::instance->SetBlockEverything(this, false);
    OnEnableAllElements.Raise();
    EventAggregator::instance->HandleTutorialCompleted();
}

std::string_view TutorialManager::InterruptedSequence() const {
    for (const auto& saved : State().Sequences) {
        if (saved->Active && !SequenceIsCompleted(saved->Name))
            return saved->Name;
    }
    return {};
}

bool TutorialManager::IsNew(std::string_view name) const {
    return !SequenceIsCompleted(name) && !SequenceIsActive(name) &&
           std::ranges::count(State().SequencesToRun, name) == 0;
}

bool TutorialManager::IsActiveAny() const {
    return IsTeaching() || _waitingStart || !State().SequencesToRun.empty() || !InterruptedSequence().empty();
}

bool TutorialManager::IsActive(std::string_view name) const {
    return _currentSequence && _currentSequence->Name() == name;
}

bool TutorialManager::IsTutorialCompleted() const {
    return std::ranges::none_of(Lessons::Onboarding, IsTaught) || State().IsTutorialCompleted;
}

bool TutorialManager::IsTaught(std::string_view name) {
    return Unasked::Lesson(name) && LessonRegistrator::Find(name);
}

bool TutorialManager::SequenceIsCompleted(std::string_view name) const {
    return !IsTaught(name) || State().SequenceIsCompleted(name);
}

bool TutorialManager::SequenceIsActive(std::string_view name) const {
    return IsTaught(name) && State().SequenceIsActive(name);
}

bool TutorialManager::IsInactiveOrCompleted(std::string_view name) const {
    return !SequenceIsActive(name) || SequenceIsCompleted(name);
}

bool TutorialManager::IsActiveOrCompleted(std::string_view name) const {
    return State().FindSequence(name) != nullptr;
}

bool TutorialManager::IsSlotBought() const {
    return State().SlotBought;
}

void TutorialManager::RememberSlotBought() {
    State().SlotBought = true;
}

std::optional<int>& TutorialManager::TutorialWorker() {
    return State().TutorialWorker;
}

void TutorialManager::ShowHUDGroup(HUDGroups group) {
    if (!IsTutorialCompleted())
        OnShowHUDGroup.Raise(group);
}

}  // namespace game
