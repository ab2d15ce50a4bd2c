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

/// What the heads-up display shows during the onboarding. Each group adds some buttons to the group before it.
enum class HUDGroups { HUDGroupEmpty, HUDGroupBase, HUDGroupShop, HUDGroupJournal };

/// A lesson that comes when the player reaches a level.
struct LessonOfLevel {
    std::string_view Name;
    int Level;
};

/// Runs the lessons, one at a time, and knows them by the names of LessonNames.h. The lessons themselves are written in
/// guidance/lessons.
///
/// Whenever no lesson runs, the next one of the onboarding begins, or else one that was interrupted, or else the first
/// of the saved queue. `LessonTriggers` puts most lessons into that queue.
///
/// A lesson changes the rules of other rooms with `TutorialSequence::Override`. Each room has its own switches for
/// that.
class TutorialManager : public BaseManager<TutorialManager> {
public:
    TutorialManager();
    ~TutorialManager() override;
    void Initialize(PlayerState& state) override;
    /// Opens a new farm with the card of the prologue. The game's start calls it, and lessons run only afterwards.
    void RunStartTutorial();
    /// `RunStartTutorial` was called.
    Event<> OnStarted;

    // Starting and stopping. A lesson starts when no conversation is pending and nothing is being built or moved.

    /// Runs a lesson even if it is completed; with `clear` from its beginning. A lesson that this interrupts goes on
    /// afterwards.
    void RunSequence(std::string_view name, bool clear = false);
    /// Runs a lesson when its turn comes, in the next frame at the earliest; with `waitOverlay` only when all overlays
    /// are closed. Does nothing for a lesson that has begun, is completed, or waits already.
    void AddToQueue(std::string_view name, bool waitOverlay = false);
    /// Stops the running lesson, and undoes what it has locked and overridden. Unless it is completed, it will be taken
    /// up again.
    void StopManager(bool runNextSequence);
    /// Records a lesson as completed. If it runs, it runs on.
    void CompleteSequence(std::string_view name);
    /// Records all lessons that have begun as completed.
    void CompleteCurrent();
    /// For testers: completes the onboarding, and all lessons that have begun.
    void TutorStop();
    void SetTutorialCompleted();
    /// The fair calls it when a game begins.
    void TryStartWorkerLevelUpTutorial();
    /// The piggy bank's icon calls it when the player taps it.
    void TryStartPiggyTutorial();

    /// The running lesson. Null if none runs.
    TutorialSequence* Current() const { return _currentSequence.Get(); }
    /// Whether a lesson has the player's hand: one runs, or the onboarding is not over. What he touches asks this, for
    /// a lesson that only waits must not change what a touch does.
    bool IsTeaching() const { return _currentSequence || !IsTutorialCompleted(); }
    /// Whether a lesson runs or is about to. What would come by itself asks this, and holds back meanwhile.
    bool IsActiveAny() const;
    /// Whether the lesson of this name is running.
    bool IsActive(std::string_view name) const;
    /// Whether the whole onboarding is over.
    bool IsTutorialCompleted() const;
    /// Whether there is such a lesson, and the curriculum has it.
    static bool IsTaught(std::string_view name);
    bool SequenceIsCompleted(std::string_view name) const;
    /// Whether the lesson has begun, perhaps in an earlier session, and is not completed.
    bool SequenceIsActive(std::string_view name) const;
    bool IsInactiveOrCompleted(std::string_view name) const;
    /// Whether the lesson has ever begun. A lesson that only counts as completed has not.
    bool IsActiveOrCompleted(std::string_view name) const;
    /// Whether the lesson is taught, and has neither begun nor waits for its turn.
    bool IsNew(std::string_view name) const;
    /// Whether the card of the prologue has been closed. No lesson begins before that.
    bool IsIntroComplete() const { return _isIntroComplete; }
    static std::vector<LessonOfLevel> LessonsByLevel();
    bool IsSlotBought() const;
    void RememberSlotBought();
    /// The id of the worker whom the lessons use, and whom the player therefore cannot dismiss.
    std::optional<int>& TutorialWorker();

    /// Limits the heads-up display to a group of its buttons, until the onboarding is over or another group is shown.
    void ShowHUDGroup(HUDGroups group);
    Event<HUDGroups> OnShowHUDGroup;
    /// The onboarding is over, and the heads-up display is complete from now on.
    Event<> OnEnableAllElements;

private:
    struct WaitingStart {
        std::string Name;
        bool WaitsForOverlays = false;
    };

    TutorialState& State() const;

    void UpdateManager(float deltaTime);
    void Continue();
    void Run(std::string_view name, bool waitsForOverlays);
    void TryStart();
    /// Does something for the running lesson. If that throws, a scene may have closed the window that the lesson needs,
    /// and it begins its open part again. If it fails twice in one place, it is given up, and the log says where.
    void Guarded(const std::function<void()>& action);
    std::string_view InterruptedSequence() const;
    void SpareSeasonedFarm();

    /// Not the one that the game is about to restart with: lessons go on until then, and must not write into that.
    PlayerState* _player = nullptr;
    Own<TutorialSequence> _currentSequence;
    std::optional<WaitingStart> _waitingStart;
    /// The queued lessons that don't wait for the overlays to close. It isn't saved: after a restart all lessons wait.
    std::vector<std::string> _startsOverOverlays;
    bool _isIntroComplete = false;
    std::string _lastFailure;
    double _screenBusyUntil = 0;
};

}  // namespace game
