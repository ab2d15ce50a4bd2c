#pragma once

#include <initializer_list>
#include <utility>

#include "engine/time/Clock.h"
#include "game/interface/finding/FindRequest.h"

namespace engine {
class Node;
}

namespace game {

/// One find in progress. Its kind chooses what to point at; this takes the pointer away again when the player has
/// touched that, has opened something else, or lets some seconds pass.
class PointerFinder : public Object {
public:
    /// How a kind that looks for one object of the farm reads the target: as its document's id, or as its saved id.
    enum class Types { DataId, FromStateId, None };
    using Kind = void (*)(PointerFinder& find);

    PointerFinder(FindStateHint data, Types idType) : Data(std::move(data)), IdType(idType) {}

    FindStateHint Data;
    const Types IdType;
    /// The building whose card the shop is to point at, until the find is over.
    std::string ShopId;

    /// The next step. A touch on `marked`, or else on the target, hides the pointer, but the find goes on.
    void PointAt(Node* target, PointerType mode, Node* marked = nullptr);
    /// The owner of whatever waits for the next step.
    Object* WhileShown();
    /// The last step is shown.
    void Finished();

    void StartHideTimer(float seconds = 5);
    /// The find is over.
    void HidePointer();
    /// Neither touches, windows nor time take the pointer away.
    void Lock();

private:
    void CollectParts(std::vector<Object*>& parts) override;
    void Watch(const Node* marked, PointerType mode, bool hidesOnOverlay);

    Own<Object> _whileShown;
    Own<Object> _hider;
    PendingCall _hideTimer;
};

/// Makes kinds of find known, from any `.cpp` file:
///
///     const FinderKinds hiveKinds{{cfg::FindTarget::Hive, HiveFinder}};
struct FinderKinds {
    FinderKinds(std::initializer_list<std::pair<cfg::FindTarget, PointerFinder::Kind>> kinds);

    /// None for a value that is no kind.
    static PointerFinder::Kind GetFinderForTarget(cfg::FindTarget type);
};

}  // namespace game
