#pragma once

#include "game/interface/UIBase.h"
#include "game/player/ItemPileState.h"

namespace engine {
class Text;
}

namespace game {

class UIMultiIcon;

/// A reward of the selected order, or a line of a price.
class UIRequestRewardItem : public UIBase {
public:
    Ref<Text> Count;

    /// With `showCurrentAmount` it says needed, then held: "10/3".
    void SetContent(const ItemPileState& pile, bool showCurrentAmount = false);
    /// When its content was set.
    bool HaveEnoughResources() const { return _hasEnough; }

private:
    Ref<UIMultiIcon> _icon;
    bool _hasEnough = false;

    BOOST_DESCRIBE_CLASS(UIRequestRewardItem, (UIBase), (Count), (), (_icon))
};

}  // namespace game
