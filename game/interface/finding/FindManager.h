#pragma once

#include <string_view>

#include "game/core/BaseManager.h"
#include "game/interface/finding/PointerFinder.h"

namespace game {

class FinderPointer;

/// Shows the player where to go for something. One find runs at a time; its kinds are in guidance/finders.
/// A target that its kind cannot read is logged, and nothing is shown.
class FindManager : public BaseManager<FindManager> {
public:
    void FindTarget(cfg::FindTarget type, std::string_view id);
    void FindTarget(const FindState& state);
    /// Begins a find for a hint, whose type says of what kind it is. The target is the saved id of an object, or the id
    /// of a document for a house to build and for the order board.
    void FindHintTarget(const FindStateHint& state);

    /// Ends the find that runs.
    void CancelPoint();
    /// Ends the find if it was begun with that request.
    void CancelHintTarget(const FindStateHint& state);
    /// Keeps the pointer until the next find, `CancelPoint` or `HidePointer`.
    void LockPointer();
    /// The building whose card in the shop is being looked for. Empty if none is.
    std::string_view ShopId() const;

    // The pointer alone: the find hears nothing of these.

    void PointToTarget(Node* target, game::PointerType mode);
    void HidePointer();
    /// Hides the pointer if it is in that mode.
    void HidePointer(game::PointerType mode);
    bool IsPointerActive() const;
    game::PointerType PointerType() const;
    /// The pointer. Null before the first find that has pointed.
    FinderPointer* Pointer() const;

private:
    void Start(PointerFinder::Kind kind, FindStateHint data, PointerFinder::Types idType);

    Ref<FinderPointer> _finderCursor;
    Own<PointerFinder> _lastTarget;
};

}  // namespace game
