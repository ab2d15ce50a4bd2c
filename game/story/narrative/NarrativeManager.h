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

/// Leads the player through the arcs of the story, its chapters. Each arc has milestones, which the player reaches with
/// story points. Milestones that are reached wait in a saved queue; each in turn plays its conversation and then pays.
/// The last milestone of an arc uses up the points, and the next arc begins.
///
/// `UINarrativeBar` sets the pace: it calls `TryStartCutscenes` when it has filled up to a milestone.
class NarrativeManager : public BaseManager<NarrativeManager> {
public:
    /// A milestone is over, and the player has more points than the bar shows.
    Event<> OnBarCanMove;
    /// An arc has begun, and its bar is empty.
    Event<> OnBarReset;
    Event<> OnNewCutscenesAdded;
    /// Nothing is pending any more, and the player may click again.
    Event<> OnCutsceneDone;

    /// Whether the bar is in view, as the bar itself says.
    bool IsBarShown = false;

    void Initialize(PlayerState& state) override;

    /// From now on the story starts whenever the game does.
    void Activate();
    /// Starts the story, unless it has started.
    void Start();
    bool Started() const { return _started; }
    /// Plays the first milestone of the queue as soon as the screen is free.
    void TryStartCutscenes();
    /// Whether a milestone waits or is being played, or a chapter opens.
    bool CutscenePending() const;
    /// Whether the card with a chapter's title is shown, or about to be.
    bool IsOpeningChapter() const { return _isOpeningChapter; }

    bool IsArcCompleted(std::string_view id) const;
    /// The id of the present arc. Empty between arcs, and after the last.
    const std::string& CurrentArc() const;
    /// The present arc. Null between arcs, and after the last.
    const cfg::NarrativeArc* GetCurrentArc() const;
    const cfg::NarrativeMilestone* GetLastMilestone() const;
    /// How many milestones of the present arc the player has reached.
    int MilestoneIndex() const;
    /// How many milestones of the present arc have been played.
    int MilestoneToPlayIndex() const;
    const cfg::NarrativeMilestone* GetNextMilestoneToPlay() const;
    /// The player's story points.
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
    /// Takes a milestone off the queue and pays it, in one step, so that each pays once wherever the game is closed.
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
