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
/// touched that, has opened something else, or lets some seconds pass there.
class PointerFinder : public Object {
public:
    /// How the target of a find is read: as the id of a document, or as the saved id of an object. `None` is for finds
    /// that don't look for an object of the farm.
    enum class Types { DataId, FromStateId, None };
    using Kind = void (*)(PointerFinder& find);

    PointerFinder(FindStateHint data, Types idType) : Data(std::move(data)), IdType(idType) {}

    FindStateHint Data;
    const Types IdType;
    /// The building at whose card the shop is to point, until the find is over.
    std::string ShopId;

    /// Takes the next step of the find. A touch on `marked`, or else on the target, hides the pointer, but the find
    /// goes on.
    void PointAt(Node* target, PointerType mode, Node* marked = nullptr);
    /// The owner for whatever waits for the next step. It ends with the present one.
    Object* WhileShown();
    /// Must be called when the last step is shown.
    void Finished();

    void StartHideTimer(float seconds = 5);
    /// Ends the find.
    void HidePointer();
    /// Keeps the pointer, whatever the player touches or opens and however long it takes.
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

    /// The function for a kind of find. Null if there is none.
    static PointerFinder::Kind GetFinderForTarget(cfg::FindTarget type);
};

}  // namespace game
