#pragma once

#include "game/interface/controls/buttons/UITabButton.h"

namespace engine {
class Text;
}

namespace game {

/// A tab with a badge: `<Use template="UI/Community/Tab" name="_tabs" tab="1" icon="…" term="…"/>`.
class UICountedTab : public UITabButton {
public:
    /// Shows a number on the tab's badge. 0 hides the badge.
    void SetCounter(int count);

private:
    Ref<Node> _badge;
    Ref<Text> _counter;

    BOOST_DESCRIBE_CLASS(UICountedTab, (UITabButton), (), (), (_badge, _counter))
};

}  // namespace game
