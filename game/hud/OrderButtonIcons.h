#pragma once

#include <string>
#include <vector>

#include "game/interface/UIBase.h"

namespace engine {
class Animator;
}

namespace game {

class BaseSpineUiAnimation;

/// On the order board's button: a dot in the place of each card whose order can be delivered.
class UIRequestMarkers : public UIBase {
public:
    void UpdateRequestsCount();

private:
    std::vector<Ref<Animator>> _requests;

    BOOST_DESCRIBE_CLASS(UIRequestMarkers, (UIBase), (), (), (_requests))
};

/// The truck on the trucks' button. It faces the farm while one waits for its load, and away while all are on the road;
/// one that has brought a reward flashes its lights.
class UIBigRequestAnimItem : public UIBase {
public:
    /// Shows how the trucks are. With `truckReturn` one drives in first, and takes no other news until it stands.
    void UpdateState(bool truckReturn);

private:
    void TruckReturn();
    void PlayEvery(float seconds, const std::string& clip, int track, PendingCall& next);

    Ref<Node> _forward, _backward;
    Ref<BaseSpineUiAnimation> _animation;
    std::string _lightAnimation, _changeAnimation, _boxesAnimation;

    bool _isChanging = false;
    PendingCall _nextLight, _nextBoxes;

    BOOST_DESCRIBE_CLASS(UIBigRequestAnimItem, (UIBase), (), (),
                         (_forward, _backward, _animation, _lightAnimation, _changeAnimation, _boxesAnimation))
};

}  // namespace game
