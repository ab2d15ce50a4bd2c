#pragma once

#include "engine/core/Callback.h"
#include "engine/ui/scroll/ScrollSnap.h"
#include "game/interface/controls/lists/UIScrollList.h"

namespace game {

/// A list that comes to rest with an entry in its middle. The first and the last need offsets to get there.
class UIScrollSnapList : public UIScrollList {
public:
    /// The view nearest to the middle. Null in an empty list.
    ScrollListItem* GetElementByPosition() const;
    /// Scrolls until the view stands in the middle. `onComplete` isn't called if the player's drag, `Stop` or another
    /// snap comes first.
    void SnapToTransform(Node* toTransform, bool animated, Callback<> onComplete = {});
    void Stop();

    /// Raised when the list sets out for a view.
    Event<ScrollListItem*> OnSnapping;

protected:
    void Initialize() override;
    void LateUpdate(float deltaTime) override;

    float _snapTime = 0.5f;
    /// A duration for lists that enlarge the entry in the middle.
    float _scaleTime = 1;

private:
    void HandleSnapping(Node& view);
    void JumpToSnapTarget();

    Ref<ScrollSnap> _snap;
    Ref<Node> _snapTarget;

    BOOST_DESCRIBE_CLASS(UIScrollSnapList, (UIScrollList), (), (_snapTime, _scaleTime), ())
};

}  // namespace game
