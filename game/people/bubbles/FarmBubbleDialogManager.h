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
    /// From now on the grandmother speaks by herself after a long silence.
    void StartDialogs();

    /// A remark of somebody who was tapped, unless the last one is too recent.
    void ShowBubbleDialog(Node& speaker, const cfg::Worker& worker);
    void ShowBubbleDialog(Node& speaker, const cfg::ChibiCharacter& character);
    /// The same for a worker's card in a window, which shows the remark itself.
    std::optional<Remark> TryBeginRemark(const cfg::Worker& worker);
    /// The grandmother was tapped: she speaks, or falls silent. Others have nothing to say here.
    void GetDialog(Node& speaker, DialogTarget target, bool ignoreLock);
    /// A line of a scene, which holds remarks back. With negative `seconds` it stays for the usual time.
    void ShowCutsceneDialog(Node& speaker, std::string_view term, float seconds);

    /// It stays until it is hidden.
    void LockCurrentBubble() { _delayedRemoveBubble.Cancel(); }
    void HideCurrentBubble();
    /// The bubble before is still shrinking away.
    bool NewBubblesLocked() const { return _previousDialog; }

    /// From any one of the pools; none comes twice before that pool is used up. None where no condition holds.
    const cfg::BubbleMessageData* SelectBubbleMessageFromPools(const Pools& pools);
    static int GetWordCount(std::string_view text);

private:
    /// Holds others back for its time and the pause.
    std::optional<Remark> TryBeginRemark(const Pools& pools, float pauseAfter);
    void ShowRemark(Node& speaker, const Pools& pools);
    void AssignDialogueBubble(Node& speaker, std::string_view term, float seconds);
    /// A window or a conversation has the word now. The line of a scene stays.
    void EndSmallTalk();
    void GetGrandmaDialog(Node& grandma);
    void HandleHalfSecondTick();

    BubblePoolState* _state = nullptr;
    Ref<UIOrbFarmDialog> _currentDialog, _previousDialog;
    /// The last one that was the line of a scene.
    Ref<UIOrbFarmDialog> _sceneDialog;
    DialogTarget _lastDialogTarget = DialogTarget::None;
    /// In the frames' time.
    double _lastDialogTimeStamp = 0, _remarksHeldUntil = 0;
    PendingCall _delayedRemoveBubble;
};

}  // namespace game
