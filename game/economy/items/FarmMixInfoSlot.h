#pragma once

#include "engine/scene/Component.h"
#include "game/player/ItemPileState.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

/// One ingredient, as "4/2": what the player has, in red while that is too little, and what it takes. It follows the
/// storage by itself.
class FarmMixInfoSlot : public Component {
public:
    void SetContent(const ItemPileState& pile);
    const ItemPileState& Data() const { return _data; }

private:
    void Created() override;
    void Enabled() override { UpdateView(); }
    void UpdateView();

    Ref<Image> _image;
    Ref<Text> _text;
    /// Leaves out how much the player has, as long as that is enough.
    bool _miniVersion = false;
    ItemPileState _data;

    BOOST_DESCRIBE_CLASS(FarmMixInfoSlot, (Component), (), (), (_image, _text, _miniVersion))
};

}  // namespace game
