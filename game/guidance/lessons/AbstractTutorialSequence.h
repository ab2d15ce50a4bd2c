#pragma once

#include "engine/scene/Node.h"
#include "game/configuration/documents/Lessons.h"
#include "game/interface/pointing/PointingHand.h"
#include "game/tutorial/LessonNames.h"
#include "game/tutorial/TutorialSequence.h"

namespace game {

class AbstractTutorialSequence;
class TutorialHand;
class UIOverlayBase;

/// A node, given as itself or by one of its components; or none.
struct LessonTarget {
    LessonTarget(std::nullptr_t = nullptr) {}
    LessonTarget(Node* node) : Place(node) {}
    LessonTarget(const Component* component) : Place(component ? component->GetNode() : nullptr) {}
    template <class T>
    LessonTarget(const Ref<T>& target) : LessonTarget(target.Get()) {}

    Node* Place = nullptr;
};

/// Looks for a target when its step has come, and answers none while it isn't there.
using FindLessonTarget = std::function<LessonTarget()>;

/// Appends steps to a part.
class LessonScript {
public:
    LessonScript(AbstractTutorialSequence& lesson, TutorialSequencePart& part) : Lesson(lesson), _part(part) {}

    // One step each

    LessonScript& When(StepCondition condition, StepAction action);
    LessonScript& Do(StepAction action) { return When({}, std::move(action)); }
    LessonScript& Until(StepCondition condition) { return When(std::move(condition), {}); }
    /// So many seconds after the step before.
    LessonScript& After(float seconds, StepAction action = {});

    // Two steps each

    /// Plays a conversation of the settings, and waits for its end with all clicks blocked.
    LessonScript& Talk(int conversation);
    LessonScript& Talk(std::string_view conversation);
    /// Waits until the target is there, moves the camera to it, and waits until that rests.
    LessonScript& LookAt(FindLessonTarget target);
    /// Waits until the target is seen, points at it as `PointAt` does, and waits for `isDone`; then blocks all clicks
    /// and takes hand and bubble away.
    LessonScript& Tap(FindLessonTarget target, std::optional<int> bubble, StepCondition isDone);
    /// Shows a bubble and highlights the target, if there is one, until the player taps anywhere.
    LessonScript& Explain(FindLessonTarget target, int bubble);

    /// A shared piece: `.Then(BuyAndPlace, "Field")` calls `BuyAndPlace(script, "Field")`.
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

/// A lesson, with all that it may show and lock. Every stop takes hand, bubble, highlight, frames and locks away.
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

    enum class Ending { AfterLastStep, ByName };

    AbstractTutorialSequence();

    LessonScript Part(std::string name, Ending ending = Ending::AfterLastStep);
    /// The part "LevelUp": leaves the screen to the player while a level-up is celebrated, then `DefaultLocks`.
    void LevelUpPart();
    /// Keeps the document's bubbles and conversations.
    template <class Settings>
    void UseSettings(const Settings& settings) {
        _bubbles = settings.Bubbles;
        if constexpr (requires { settings.Conversations; })
            _conversations = settings.Conversations;
    }

    // Locks

    /// No clicks, no long taps, no scrolling. After the onboarding, a level-up window that is on top 3 s later is
    /// closed, unless `allowLevelup`.
    void DefaultLocks();
    /// Frees clicks and long taps.
    void UiUnlocks();
    /// The camera too.
    void LightUnlocks();
    /// Also ends the conversation and hides the bubble.
    void DefaultUnlocks();
    void BlockEverything();
    /// Only this very node takes clicks.
    void SetClickTarget(LessonTarget target);
    void AddClickTargets(const std::vector<LessonTarget>& targets);
    void ClearClickTargets();
    /// These, with all below them, take clicks despite the present `BlockEverything`.
    void SetIgnoreForCurrentBlock(const std::vector<LessonTarget>& targets);
    /// Until `LetClose` or the run's stop, a tap beside it doesn't close it.
    void KeepOpen(UIOverlayBase* overlay);
    void LetClose(UIOverlayBase* overlay);

    // Words. What is not found is skipped.

    void ShowBubble(std::string_view id);
    void ShowBubbleByIndex(int index);
    void HideBubble();
    void PlayConversation(std::string_view name);
    void PlayConversationByIndex(int index);

    // The hand

    /// Taps a thing of the interface or of the farm, and follows it. On a building it is an arrow.
    void ShowArrow(LessonTarget target, std::optional<HandAngle> angle = {});
    void HideArrow();
    /// For gestures.
    static TutorialHand& Hand();
    /// Makes it the only click target, shows the bubble, and `ShowHandDelay` later the hand.
    void PointAt(LessonTarget target, std::optional<int> bubble = {}, std::optional<HandAngle> angle = {});
    /// Blocks all clicks, and takes hand, bubble and highlight away.
    void StopPointing();
    /// Until the next step fires, `WasTapped` tells whether the player has tapped anywhere.
    void AwaitTap();
    bool WasTapped() const { return _wasTapped; }

    // Highlight, frames and camera

    void ShowHighlight(LessonTarget target, bool withText = true);
    void HideHighlight();
    void ShowFrames();
    void HideFrames();
    /// Jumps there while `IsAfterReload`.
    void LookAt(Vec3 position, bool blocked = true, bool inertial = false);
    static void ZoomToDefault();
    static void ZoomToStartSequences();

    // For conditions

    static bool IsCameraStable();
    static bool IsConversationPlaying();
    static bool IsConversationOpen();
    /// A conversation, or an overlay on top.
    static bool HasActiveOverlay();
    static bool IsLevelUpActive();
    /// A level-up, or an overlay on top or in the queue.
    static bool NeedWaitForOverlay();
    /// That, a conversation, or a new hero's presentation.
    static bool HasBlockingActivities();

    bool allowLevelup = false;

private:
    friend class LessonScript;

    void HandleNewPart() override;
    bool IsPlayerLockedIn() const override;

    std::vector<cfg::DataReference<cfg::TutorialBubble>> _bubbles;
    std::vector<cfg::ConversationName> _conversations;
    std::vector<std::pair<Ref<UIOverlayBase>, bool>> _keptOpen;
    Subscription _tapWatch;
    bool _awaitsTap = false;
    bool _wasTapped = false;
    bool _showsFrames = false;
};

}  // namespace game
