#pragma once

#include "engine/scene/Node.h"
#include "game/configuration/documents/Lessons.h"
#include "game/guidance/lessons/LockedThings.h"
#include "game/interface/pointing/PointingHand.h"
#include "game/tutorial/LessonNames.h"
#include "game/tutorial/TutorialSequence.h"

namespace game {

class AbstractTutorialSequence;
class TutorialHand;
class UIOverlayBase;

/// What a lesson points at: a node, given as itself or by one of its components. `Place` may be null.
struct LessonTarget {
    LessonTarget(std::nullptr_t = nullptr) {}
    LessonTarget(Node* node) : Place(node) {}
    LessonTarget(const Component* component) : Place(component ? component->GetNode() : nullptr) {}
    template <class T>
    LessonTarget(const Ref<T>& target) : LessonTarget(target.Get()) {}

    Node* Place = nullptr;
};

/// Looks for a target when the turn of its step has come. While the target isn't there, the answer is null.
using FindLessonTarget = std::function<LessonTarget()>;

/// Appends steps to a part of a lesson: `Part("Open").LookAt(hive).Talk(0)`.
class LessonScript {
public:
    LessonScript(AbstractTutorialSequence& lesson, TutorialSequencePart& part) : Lesson(lesson), _part(part) {}

    // These append one step each.

    LessonScript& When(StepCondition condition, StepAction action);
    LessonScript& Do(StepAction action) { return When({}, std::move(action)); }
    LessonScript& Until(StepCondition condition) { return When(std::move(condition), {}); }
    /// Runs an action so many seconds after the step before has fired.
    LessonScript& After(float seconds, StepAction action = {});

    // These append two steps each.

    /// Plays a conversation as soon as nobody is thanking the player, and blocks all clicks until its end. A number
    /// means one of the lesson's settings.
    LessonScript& Talk(int conversation);
    LessonScript& Talk(std::string_view conversation);
    /// Waits until the target is there, moves the camera to it, and waits until that rests.
    LessonScript& LookAt(FindLessonTarget target);
    /// Waits until the target is seen, points at it as `PointAt` does, and waits for `isDone`; then blocks all clicks
    /// and takes hand and bubble away.
    LessonScript& Tap(FindLessonTarget target, std::optional<int> bubble, StepCondition isDone);
    /// Shows a bubble and highlights the target, if there is one, until the player taps anywhere.
    LessonScript& Explain(FindLessonTarget target, int bubble);

    /// Lets a function append steps that several lessons share: `.Then(BuyAndPlace, "Field")` calls
    /// `BuyAndPlace(script, "Field")`.
    template <class Piece, class... Args>
    LessonScript& Then(Piece piece, Args&&... args) {
        piece(*this, std::forward<Args>(args)...);
        return *this;
    }
    /// The number that the next step will have, to fall back or skip forward to it.
    int NextStep() const { return static_cast<int>(_part.TutorialSteps.size()); }

    AbstractTutorialSequence& Lesson;

private:
    LessonScript& Converse(StepAction play);

    TutorialSequencePart& _part;
};

/// The base of all lessons, with everything that a lesson may show and lock. Whenever a lesson stops, its hand, bubble,
/// highlight, frames and locks go.
///
///     class TutorialSequenceHoney : public AbstractTutorialSequence {
///         void Initialize() override {
///             UseSettings(DB::instance->GameData.HoneyTutorial());
///             _hive = SceneManager::instance->GetObjectViewByDataId("Beehive");
///             if (!_hive)
///                 return Finish();
///             DefaultLocks();
///         }
///         void CreateSequence() override {
///             const auto hive = [this] { return _hive; };
///             LevelUpPart();
///             Part("Intro").LookAt(hive).Talk(0);
///             Part("Open").Tap(hive, 0, [] { return UIManager::instance->IsTop<UIWindowBeehive>(); });
///         }
///         Ref<SceneObjectView> _hive;
///     };
///     LESSON(TutorialSequenceHoney)
class AbstractTutorialSequence : public TutorialSequence {
public:
    /// Seconds between a bubble and its hand.
    static constexpr float ShowHandDelay = 0.75f;

    /// When a part is completed: as its last step fires, or when the lesson calls `CompleteSequencePart`.
    enum class Ending { AfterLastStep, ByName };

    AbstractTutorialSequence();

    LessonScript Part(std::string name, Ending ending = Ending::AfterLastStep);
    /// Adds the part "LevelUp". It leaves the screen to the player while a level-up is celebrated, and then calls
    /// `DefaultLocks`.
    void LevelUpPart();
    /// Keeps the bubbles and conversations of the lesson's document, so that steps can name them by their index.
    template <class Settings>
    void UseSettings(const Settings& settings) {
        _bubbles = settings.Bubbles;
        if constexpr (requires { settings.Conversations; })
            _conversations = settings.Conversations;
    }

    // Locks

    /// Locks clicks, long taps and scrolling, and makes speed-ups free again that were free before. After the
    /// onboarding, this also closes a level-up window that is on top three seconds later, unless `allowLevelup` is set.
    void DefaultLocks();
    /// Frees clicks and long taps. Speed-ups have their price until `DefaultLocks`.
    void UiUnlocks();
    /// Leaves the screen to the player until `DefaultLocks`: frees all that, and the camera.
    void LeaveScreen();
    void BlockEverything();
    /// Lets only this very node take clicks, not even what is below it.
    void SetClickTarget(LessonTarget target);
    void AddClickTargets(const std::vector<LessonTarget>& targets);
    void ClearClickTargets();
    /// Lets these nodes, with all below them, take clicks in spite of the last `BlockEverything`.
    void SetIgnoreForCurrentBlock(const std::vector<LessonTarget>& targets);
    /// Keeps a tap beside an overlay from closing it, until `LetClose` or the end of the lesson.
    void KeepOpen(UIOverlayBase* overlay);
    void LetClose(UIOverlayBase* overlay);

    // Words. A bubble or a conversation that doesn't exist is skipped.

    void ShowBubble(std::string_view id);
    void ShowBubbleByIndex(int index);
    void HideBubble();
    /// Has the bubble step aside for this as well, until the lesson ends.
    void KeepInView(LessonTarget thing);
    void PlayConversation(std::string_view name);
    void PlayConversationByIndex(int index);

    // The hand

    /// Lets the hand tap a thing of the interface or of the farm. Over a building, an arrow stands instead.
    void ShowArrow(LessonTarget target, std::optional<HandAngle> angle = {});
    void HideArrow();
    /// The hand itself, for drags and swipes.
    static TutorialHand& Hand();
    /// Lets only the target take clicks, shows a bubble, and `ShowHandDelay` later the hand.
    void PointAt(LessonTarget target, std::optional<int> bubble = {}, std::optional<HandAngle> angle = {});
    /// Blocks all clicks, and takes hand, bubble and highlight away.
    void StopPointing();
    /// Lets `WasTapped` tell whether the player has tapped anywhere since now. That ends when the next step fires.
    void AwaitTap();
    bool WasTapped() const { return _wasTapped; }

    // Highlight, frames and camera

    void ShowHighlight(LessonTarget target);
    void HideHighlight();
    void ShowFrames();
    void HideFrames();
    /// Moves the camera. While `IsAfterReload`, it jumps.
    void LookAt(Vec3 position);
    static void ZoomToDefault();
    /// Zooms out to the default if the player has come nearer, where the display would cover what hangs over a
    /// building.
    static void StepBack();
    static void ZoomToStartSequences();

    // For conditions

    static bool IsCameraStable();
    static bool IsConversationPlaying();
    static bool IsConversationOpen();
    /// Whether thanks can be read on the farm, for an order or for a hero's job. They go when a conversation begins.
    static bool IsAnybodyThanking();
    /// Whether a conversation is playing, or an overlay is on top.
    static bool HasActiveOverlay();
    static bool IsLevelUpActive();
    /// Whether a level-up is celebrated, or an overlay is on top or in the queue.
    static bool NeedWaitForOverlay();
    /// Whether `NeedWaitForOverlay` says so, a conversation is playing, or a new hero is being presented.
    static bool HasBlockingActivities();

    /// If true, `DefaultLocks` leaves a level-up window open.
    bool allowLevelup = false;

    // Nothing calls this at present.

    /// Does what `LeaveScreen` does, ends the conversation and hides the bubble.
    void DefaultUnlocks();

private:
    friend class LessonScript;

    void HandleNewPart() override;
    bool IsPlayerLockedIn() const override;

    std::vector<cfg::DataReference<cfg::TutorialBubble>> _bubbles;
    std::vector<cfg::ConversationName> _conversations;
    std::vector<std::pair<Ref<UIOverlayBase>, bool>> _keptOpen;
    LockedThings _lockedThings;
    Subscription _tapWatch;
    bool _awaitsTap = false;
    bool _wasTapped = false;
    bool _showsFrames = false;
    bool _wasFree = false;  // speed-ups, before `UiUnlocks`
};

}  // namespace game
