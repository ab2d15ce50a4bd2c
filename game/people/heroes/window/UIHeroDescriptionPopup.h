#pragma once

#include "game/interface/tooltips/UITooltipBase.h"

namespace cfg {
struct Hero;
}

namespace engine {
class Text;
}

namespace game {

class UIButton;
class UIHeroAccountingItem;

/// A hero's story, with a button that leads to them on the farm.
class UIHeroDescriptionPopup : public UITooltipBase {
public:
    Event<const cfg::Hero&> OnFindClick;

    void Show(const UIHeroAccountingItem& item);

private:
    void Initialize() override;

    Ref<UIButton> _findButton;
    Ref<Text> _description;
    const cfg::Hero* _hero = nullptr;

    BOOST_DESCRIBE_CLASS(UIHeroDescriptionPopup, (UITooltipBase), (), (), (_findButton, _description))
};

}  // namespace game
