#include "game/hud/OrderButtonIcons.h"

#include <algorithm>

#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "game/interface/clips/BaseSpineAnimation.h"
#include "game/interface/controls/Sprites.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/player/state/OrderStates.h"

namespace game {
namespace {

// Times in seconds.
constexpr float ChangeTime = 1.3f, LightDelay = 7, BoxesDelay = 14;

}  // namespace

COMPONENT(UIRequestMarkers)
COMPONENT(UIBigRequestAnimItem)

void UIRequestMarkers::UpdateRequestsCount() {
    const std::vector<int> places = BoardRequestsManager::instance->GetCompletableRequestsPos();
    for (int i = 0; i < std::ssize(_requests); ++i)
        _requests[i]->SetBool("Shown", std::ranges::count(places, i) > 0);
}

void UIBigRequestAnimItem::UpdateState(bool truckReturn) {
    if (_isChanging)
        return;
    const SalesTruckManager& trucks = *SalesTruckManager::instance;
    const bool moves = truckReturn || trucks.HaveRewardAny();
    const bool waits = trucks.AnyInState(SalesStatus::Waiting);
    SetShown(_animation, moves);
    _forward->SetActive(!moves && waits);
    _backward->SetActive(!moves && !waits);

    if (truckReturn || !moves) {
        _nextLight.Cancel();
        _nextBoxes.Cancel();
    } else if (!_nextLight.IsPending()) {
        PlayEvery(LightDelay, _lightAnimation, 0, _nextLight);
        PlayEvery(BoxesDelay, _boxesAnimation, 1, _nextBoxes);
    }
    if (truckReturn) {
        _isChanging = true;
        _animation->SetAnimation(_changeAnimation, false, {}, false, 0);
        DelayedCall(this, ChangeTime, [this] { TruckReturn(); });
    }
}

void UIBigRequestAnimItem::TruckReturn() {
    _isChanging = false;
    UpdateState(false);
}

void UIBigRequestAnimItem::PlayEvery(float seconds, const std::string& clip, int track, PendingCall& next) {
    _animation->SetAnimation(clip, false, {}, false, track);
    next = DelayedCall(this, seconds, [=, this, &next] { PlayEvery(seconds, clip, track, next); });
}

}  // namespace game
