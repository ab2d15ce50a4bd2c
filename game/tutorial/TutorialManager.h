#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "game/core/BaseManager.h"

namespace game {

class TutorialSequence;
struct TutorialState;

/// What the heads-up display shows during the onboarding; each group holds the one before it.
enum class HUDGroups { HUDGroupEmpty, HUDGroupBase, HUDGroupShop, HUDGroupJournal };

/// A lesson that comes when the player reaches a level.
struct LessonOfLevel {
    std::string_view Name;
    int Level;
};

/// Runs the lessons, one at a time, and knows them by name (LessonNames.h). They are written in guidance/lessons.
///
/// Whenever none runs, it goes on with the next of the onboarding, else with one that was interrupted, else with the
/// head of the saved queue. LessonTriggers puts most lessons into that queue.
class TutorialManager : public BaseManager<TutorialManager> {
public:
    /// Which lessons are given at all. The others count as completed.
    static inline std::function<bool(std::string_view name)> Curriculum = [](std::string_view) { return true; };

    TutorialManager();
    ~TutorialManager() override;
    void Initialize(PlayerState& state) override;
    /// Opens a new farm with the prologue's card; then lessons may run. The game's start calls it.
    void RunStartTutorial();
    /// Lessons may run from now on.
    Event<> OnStarted;

    // Starting and stopping. A lesson starts when no conversation is pending and nothing is being built or moved.

    /// Also one that is completed; with `clear` from its beginning. The one that it interrupts goes on afterwards.
    void RunSequence(std::string_view name, bool clear = false);
    /// It runs when its turn comes, in the next frame at the earliest; with `waitOverlay` only when all overlays are
    /// closed. Does nothing for one that has begun, is completed, or waits already.
    void AddToQueue(std::string_view name, bool waitOverlay = false);
    /// Undoes what the run has locked and overridden. A lesson that is not completed will be taken up again.
    void StopManager(bool runNextSequence);
    /// Records it, and stops nothing.
    void CompleteSequence(std::string_view name);
    /// Records all that have begun.
    void CompleteCurrent();
    /// For testers: whatever has begun is completed, and so is the onboarding.
    void TutorStop();
    void SetTutorialCompleted();
    /// When a fair game begins, and when the player opens the piggy bank.
    void TryStartWorkerLevelUpTutorial();
    void TryStartPiggyTutorial();

    /// The running lesson, or none.
    TutorialSequence* Current() const { return _currentSequence.Get(); }
    /// A lesson runs or is about to. The rest of the game holds back meanwhile.
    bool IsActiveAny() const;
    /// It is the running one.
    bool IsActive(std::string_view name) const;
    /// The onboarding is over.
    bool IsTutorialCompleted() const;
    /// It is registered, and in the curriculum.
    static bool IsTaught(std::string_view name);
    bool SequenceIsCompleted(std::string_view name) const;
    /// It has begun, and is not over.
    bool SequenceIsActive(std::string_view name) const;
    bool IsInactiveOrCompleted(std::string_view name) const;
    /// It has really begun at some time: not so one that only counts as completed.
    bool IsActiveOrCompleted(std::string_view name) const;
    /// It is taught, and has neither begun nor waits for its turn.
    bool IsNew(std::string_view name) const;
    /// The prologue's card is over: no lesson begins before.
    bool IsIntroComplete() const { return _isIntroComplete; }
    static std::vector<LessonOfLevel> LessonsByLevel();
    bool IsSlotBought() const;
    void RememberSlotBought();
    std::optional<int>& TutorialWorker();

    /// Holds until the onboarding is over.
    void ShowHUDGroup(HUDGroups group);
    /// For the heads-up display.
    Event<HUDGroups> OnShowHUDGroup;
    Event<> OnEnableAllElements;

private:
    struct WaitingStart {
        std::string Name;
        bool WaitsForOverlays = false;
    };

    /// Managers that are initialised before this one ask, too.
    static TutorialState& State();

    void UpdateManager(float deltaTime);
    void Continue();
    void Run(std::string_view name, bool waitsForOverlays);
    void TryStart();
    /// A lesson that fails is logged and given up.
    void Guarded(const std::function<void()>& action);
    std::string_view InterruptedSequence() const;
    void SpareSeasonedFarm();

    Own<TutorialSequence> _currentSequence;
    std::optional<WaitingStart> _waitingStart;
    /// The queued lessons that don't wait for the overlays to close. After a restart all do.
    std::vector<std::string> _startsOverOverlays;
    bool _isIntroComplete = false;
};

}  // namespace game
