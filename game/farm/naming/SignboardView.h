#pragma once

#include <string>

#include "engine/draw/visuals/Sprite.h"
#include "engine/input/Pointer.h"
#include "engine/ui/text/TextStyle.h"
#include "game/Game.h"

namespace game {

/// The sign with the town's name. A tap on it lets the player choose another.
class SignboardView : public Component, public ClickHandler {
public:
    /// What it says until the player has chosen a name.
    const std::string& OwnText() const { return _ownText; }

private:
    void Created() override;
    void Show(const std::string& name);
    void OnPointerClick(const PointerEvent& event) override;

    Ref<Sprite> _lettering;
    Asset<TextStyle> _style;
    std::string _ownText;

    BOOST_DESCRIBE_CLASS(SignboardView, (Component), (), (), (_lettering, _style, _ownText))
};

}  // namespace game
