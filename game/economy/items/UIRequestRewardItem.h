#pragma once

#include "game/interface/UIBase.h"
#include "game/player/ItemPileState.h"

namespace engine {
class Text;
}

namespace game {

class UIMultiIcon;

/// One reward of an order, or one line of a price.
class UIRequestRewardItem : public UIBase {
public:
    Ref<Text> Count;

    /// Shows the pile's count. With `showCurrentAmount` it shows what is needed and what the player has: "10/3".
    void SetContent(const ItemPileState& pile, bool showCurrentAmount = false);
    /// Whether the player had the whole pile when the content was set.
    bool HaveEnoughResources() const { return _hasEnough; }

private:
    Ref<UIMultiIcon> _icon;
    bool _hasEnough = false;

    BOOST_DESCRIBE_CLASS(UIRequestRewardItem, (UIBase), (Count), (), (_icon))
};

}  // namespace game
