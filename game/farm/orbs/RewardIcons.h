#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "game/Game.h"

namespace cfg {
struct Item;
}

namespace game {

class UIMultiIcon;

/// The icons of what some work will bring, side by side, or a sparkle where it brings nothing.
class RewardIcons : public Component {
public:
    void Show(const std::vector<const cfg::Item*>& items);

private:
    Ref<Node> _noRewardImage;
    Ref<UIMultiIcon> _rewardImagePrototype;

    BOOST_DESCRIBE_CLASS(RewardIcons, (Component), (), (), (_noRewardImage, _rewardImagePrototype))
};

}  // namespace game
