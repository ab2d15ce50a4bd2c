#pragma once

#include <string>
#include <vector>

#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/interface/UIBase.h"

namespace game {

/// One thing that an upgrade brings: a new skin, more speed, or more of the product.
class UIAnimalBonusItem : public UIBase {
public:
    void SetContent(std::string_view icon, std::string_view title, std::vector<std::string> parameters = {});

private:
    Ref<Image> _mainIcon;
    Ref<Text> _title;

    BOOST_DESCRIBE_CLASS(UIAnimalBonusItem, (UIBase), (), (), (_mainIcon, _title))
};

}  // namespace game
