#pragma once

#include <vector>

#include "game/interface/UIBase.h"

namespace game {

/// Shows one of its `_objects` at a time, at first `initial-object="#Name"`.
class UISwitchableContainer : public UIBase {
public:
    /// Shows the object of that index, and none if there is none.
    void SetActiveByIndex(int index);

protected:
    void Initialize() override;

private:
    std::vector<Ref<Node>> _objects;
    OptionalRef<Node> _initialObject;
    Ref<Node> _currentActive;

    BOOST_DESCRIBE_CLASS(UISwitchableContainer, (UIBase), (), (), (_objects, _initialObject))
};

}  // namespace game
