#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/time/Routine.h"
#include "game/core/BaseManager.h"

namespace cfg {
struct NarrativeArc;
struct NarrativeMilestone;
}  // namespace cfg

namespace game {

struct NarrativeState;

/// Leads through the story's arcs, its chapters. Story points reach an arc's milestones, which wait in a saved queue;
/// each in turn plays its conversation and then pays. The last one takes its points and begins the next arc.
///
/// The story's bar sets the pace: it calls `TryStartCutscenes` when it has filled up to a milestone.
class NarrativeManager : public BaseManager<NarrativeManager> {
public:
    /// After a milestone, the player has more points than the bar shows.
    Event<> OnBarCanMove;
    /// An arc has begun.
    Event<> OnBarReset;
    Event<> OnNewCutscenesAdded;
    /// Nothing is pending any more, and the player may click again.
    Event<> OnCutsceneDone;

    void Initialize(PlayerState& state) override;

    /// From now on the story starts with the game.
    void Activate();
    /// The second call does nothing.
    void Start();
    bool Started() const { return _started; }
    /// Plays the first milestone of the queue as soon as the screen is free.
    void TryStartCutscenes();
    /// A milestone waits or is being played, or a chapter opens.
    bool CutscenePending() const;
    /// The card with the chapter's title is shown, or about to be.
    bool IsOpeningChapter() const { return _isOpeningChapter; }

    bool IsArcCompleted(std::string_view id) const;
    /// Empty and none between arcs, and after the last.
    const std::string& CurrentArc() const;
    const cfg::NarrativeArc* GetCurrentArc() const;
    const cfg::NarrativeMilestone* GetLastMilestone() const;
    /// How many of the arc's milestones have been reached, and how many of those have been played.
    int MilestoneIndex() const;
    int MilestoneToPlayIndex() const;
    const cfg::NarrativeMilestone* GetNextMilestoneToPlay() const;
    static int Progress();

    bool IsFirstArcCreditsShown() const;
    void SetFirstCreditShown();

private:
    void StartNextArc();
    Routine ShowCredits(const cfg::NarrativeArc& arc);
    void EnqueueReachedMilestones();
    void WatchQueue();
    Routine StartUnasked();
    bool MayPlayMilestone() const;
    Routine WaitForTurn();
    Routine PlayMilestone();
    /// Takes it off the queue and pays it, in one step.
    void FinishMilestone(const cfg::NarrativeArc& arc, const cfg::NarrativeMilestone& milestone);
    void GoOnAfter(const cfg::NarrativeArc& arc, const cfg::NarrativeMilestone& milestone);
    void AnnounceIfDone();

    NarrativeState* _state = nullptr;
    RunningRoutine _watching;
    bool _started = false;
    bool _isOpeningChapter = false;
    bool _isPlaying = false;
};

}  // namespace game
