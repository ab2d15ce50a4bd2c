#pragma once

#include "game/interface/UIBase.h"

namespace engine {
class Text;
}

namespace game {

class UIButton;
class UIProgressBar;

/// How many workers the town has, and how many houses of those that it can keep. A tap opens the workers' account.
class CommunalCapacityPanel : public UIBase {
public:
    void UpdateCapacity(int workersCount, int housesCount, int capacity);

private:
    void Initialize() override;
    void Enabled() override;

    Ref<UIProgressBar> _housesBar;
    Ref<Text> _workers;
    Ref<UIButton> _button;
    Ref<Node> _full;
    Color _fullColor;

    BOOST_DESCRIBE_CLASS(CommunalCapacityPanel, (UIBase), (), (), (_housesBar, _workers, _button, _full, _fullColor))
};

}  // namespace game
