#pragma once

#include <string>

#include "engine/core/LinkTo.h"
#include "engine/draw/visuals/Sprite.h"
#include "engine/input/Pointer.h"
#include "engine/ui/text/TextStyle.h"
#include "game/Game.h"

namespace game {

/// The sign with the town's name. A tap on it lets the player choose another.
class SignboardView : public Component, public ClickHandler {
public:
    /// The town's name as the player knows it: the chosen one, or the sign's own in the player's language.
    std::string Name() const;

private:
    void Created() override;
    void Show();
    void OnPointerClick(const PointerEvent& event) override;

    Ref<Sprite> _lettering;
    Asset<TextStyle> _style;
    LinkTo<Terms::Entry> _ownTerm;

    BOOST_DESCRIBE_CLASS(SignboardView, (Component), (), (), (_lettering, _style, _ownTerm))
};

}  // namespace game
