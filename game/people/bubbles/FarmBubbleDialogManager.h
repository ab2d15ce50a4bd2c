#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/time/Clock.h"
#include "game/configuration/Document.h"
#include "game/core/BaseManager.h"

namespace cfg {
struct BubbleMessageData;
struct BubblePool;
struct ChibiCharacter;
struct Worker;
}  // namespace cfg

namespace engine {
class Node;
}

namespace game {

class UIOrbFarmDialog;
struct BubblePoolState;

enum class DialogTarget { None, Grandma, Cutscene };

/// Lets the people on the farm say something in passing, one at a time. A bubble stands over the speaker's child
/// "Speech", if he has one.
class FarmBubbleDialogManager : public BaseManager<FarmBubbleDialogManager> {
public:
    using Pools = std::vector<cfg::DataReference<cfg::BubblePool>>;
    struct Remark {
        std::string Term;
        float Seconds;
    };

    void Initialize(PlayerState& state) override;
    /// Has the grandmother speak by herself after a long silence, from now on.
    void StartDialogs();

    /// Has somebody who was tapped make a remark, unless the last one is too recent.
    void ShowBubbleDialog(Node& speaker, const cfg::Worker& worker);
    void ShowBubbleDialog(Node& speaker, const cfg::ChibiCharacter& character);
    /// Gives a remark to a worker's card in a window, which shows it itself. None if the last one is too recent.
    std::optional<Remark> TryBeginRemark(const cfg::Worker& worker);
    /// Answers a tap on the grandmother: she speaks, or falls silent. Other targets have nothing to say here.
    void GetDialog(Node& speaker, DialogTarget target, bool ignoreLock);
    /// Shows a line of a scene, which holds remarks back. With negative `seconds` it stays for the usual time.
    void ShowCutsceneDialog(Node& speaker, std::string_view term, float seconds);

    /// Keeps the present bubble until it is hidden.
    void LockCurrentBubble() { _delayedRemoveBubble.Cancel(); }
    void HideCurrentBubble();
    /// Whether the last bubble is still shrinking away.
    bool NewBubblesLocked() const { return _previousDialog; }

    /// Draws a phrase from any one of the pools. None comes twice before its pool is used up. Null where no phrase's
    /// condition holds.
    const cfg::BubbleMessageData* SelectBubbleMessageFromPools(const Pools& pools);
    static int GetWordCount(std::string_view text);

private:
    /// Draws a remark. Nobody else makes one while it stands, and for `pauseAfter` seconds more.
    std::optional<Remark> TryBeginRemark(const Pools& pools, float pauseAfter);
    void ShowRemark(Node& speaker, const Pools& pools);
    void AssignDialogueBubble(Node& speaker, std::string_view term, float seconds);
    /// Hides a remark when a window or a conversation begins. The line of a scene stays.
    void EndSmallTalk();
    void GetGrandmaDialog(Node& grandma);
    void HandleHalfSecondTick();

    BubblePoolState* _state = nullptr;
    Ref<UIOrbFarmDialog> _currentDialog, _previousDialog;
    /// The last bubble that was the line of a scene.
    Ref<UIOrbFarmDialog> _sceneDialog;
    DialogTarget _lastDialogTarget = DialogTarget::None;
    double _lastDialogTimeStamp = 0, _remarksHeldUntil = 0;  // by the engine's clock
    PendingCall _delayedRemoveBubble;
};

}  // namespace game
