#pragma once

#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/interface/ItemAmount.h"

namespace game {

/// One ingredient of a recipe: how many it takes, or "1/2" in red while the player is short of it.
class FarmMixInfoSlot : public Component {
public:
    void SetContent(const ItemAmount& ingredient);

private:
    Ref<Image> _image;
    Ref<Text> _text;

    BOOST_DESCRIBE_CLASS(FarmMixInfoSlot, (Component), (), (), (_image, _text))
};

}  // namespace game
