/*
 * Carries a find through its steps. A kind, looked up by its target type, calls `PointAt`, which
 * shows the pointer through `FindManager`, starts a time limit and watches every frame for a
 * reason to hide. The watch takes away only the pointer, while the timer and `HidePointer` end the
 * whole find. `_hider` owns the watch and `_whileShown` whatever a kind has waiting, so resetting
 * them stops these.
 */
#include "game/interface/finding/PointerFinder.h"

#include <map>

#include "engine/input/Input.h"
#include "engine/input/Pick.h"
#include "engine/scene/Node.h"
#include "game/camera/FarmCamera.h"
#include "game/core/EventAggregator.h"
#include "game/interface/UIManager.h"
#include "game/interface/finding/FindManager.h"

namespace game {
namespace {

std::map<cfg::FindTarget, PointerFinder::Kind>& KnownKinds() {
    // Made at first use, because `FinderKinds` objects in other `.cpp` files may register before
    // this file's own statics are set up.
    static std::map<cfg::FindTarget, PointerFinder::Kind> kinds;
    return kinds;
}

bool IsOnFarm(PointerType mode) {
    return mode == PointerType::World || mode == PointerType::WorldOrb;
}

/// A thing of the farm is also touched through the sheet that a field's or a pasture's window lays over it.
bool IsChildClicked(const Node& marked, PointerType mode) {
    if (!Input::WentDown())
        return false;
    for (const Hit& hit : Pick(Input::PointerPosition())) {
        // The first hit of the wanted sort decides. For `World`, hits on the interface are passed
        // over until one on the farm comes; for the other modes it is the reverse.
        if (hit.IsInterface == (mode != PointerType::World))
            return hit.Target && hit.Target->IsWithin(&marked);
    }
    return false;
}

}  // namespace

FinderKinds::FinderKinds(std::initializer_list<std::pair<cfg::FindTarget, PointerFinder::Kind>> kinds) {
    // A type that is already known keeps its first function, as `insert` doesn't overwrite.
    KnownKinds().insert(kinds.begin(), kinds.end());
}

PointerFinder::Kind FinderKinds::GetFinderForTarget(cfg::FindTarget type) {
    const auto found = KnownKinds().find(type);
    return found != KnownKinds().end() ? found->second : nullptr;
}

void PointerFinder::PointAt(Node* target, PointerType mode, Node* marked) {
    if (!target)
        return;
    FindManager::instance->PointToTarget(target, mode);
    StartHideTimer();
    // What is pointed at on the farm from within a window belongs to that window.
    const bool hidesOnOverlay = IsOnFarm(mode) && !UIManager::instance->IsTop();
    // A new owner ends the watch of the step before, so only one runs at a time.
    _hider = Make<Object>();
    EventAggregator::instance->OnFrameTick.Add(
        _hider.Get(), [=, this, marked = Ref(marked ? marked : target)] { Watch(marked, mode, hidesOnOverlay); });
}

void PointerFinder::Watch(const Node* marked, PointerType mode, bool hidesOnOverlay) {
    // The player's time to look begins when the camera has taken him there.
    if (IsOnFarm(mode) && FarmCamera::Instance && FarmCamera::Instance->IsScrollToPosition())
        StartHideTimer();
    // `PointAt` puts the target in place of a missing `marked`, so null here means that the node
    // has gone since.
    if (!marked || IsChildClicked(*marked, mode) || (hidesOnOverlay && UIManager::instance->IsTop())) {
        FindManager::instance->HidePointer();
        // The timer runs on. If no further step restarts it, the find ends when the remaining
        // seconds are over.
        _hider.Reset();
    }
}

Object* PointerFinder::WhileShown() {
    // Made on demand and then shared by all callers until `HidePointer` resets it.
    if (!_whileShown)
        _whileShown = Make<Object>();
    return _whileShown.Get();
}

void PointerFinder::Finished() {
    EventAggregator::instance->HandleFinderFinished(&Data);
}

void PointerFinder::StartHideTimer(float seconds) {
    _hideTimer.Cancel();
    _hideTimer = DelayedCall(this, seconds, [this] { HidePointer(); });
}

void PointerFinder::HidePointer() {
    FindManager::instance->HidePointer();
    _hideTimer.Cancel();
    _hider.Reset();
    _whileShown.Reset();
    ShopId.clear();
}

// Leaves `_whileShown` and `ShopId` alone, so what waits for the next step goes on waiting.
void PointerFinder::Lock() {
    _hider.Reset();
    _hideTimer.Cancel();
}

void PointerFinder::CollectParts(std::vector<Object*>& parts) {
    for (Object* part : {_whileShown.Get(), _hider.Get()}) {
        if (part)
            parts.push_back(part);
    }
}

}  // namespace game
