#pragma once

#include "game/interface/orbs/UIWorldAttachable.h"

namespace cfg {
struct Item;
}

namespace engine {
class Text;
}

namespace game {

class UIMultiIcon;

/// An item and its amount, which sink into a thing of the farm and fade.
class UIOrbResourceDrop : public UIWorldAttachable {
public:
    void SetContent(const cfg::Item& item, int difference);

private:
    Ref<UIMultiIcon> _resourceIcon;
    Ref<Text> _resourceQuantity;
    Ref<Node> _animationTransform;

    BOOST_DESCRIBE_CLASS(UIOrbResourceDrop, (UIWorldAttachable), (), (),
                         (_resourceIcon, _resourceQuantity, _animationTransform))
};

}  // namespace game
