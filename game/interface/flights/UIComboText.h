#pragma once

#include <optional>
#include <string_view>

#include "engine/core/Math.h"
#include "game/interface/orbs/UIEffect.h"

namespace engine {
class Text;
}

namespace game {

/// A word or a number that springs up over an element, rises and fades.
class UIComboText : public UIEffect {
public:
    /// Shows a text over the target. With `setParentByTarget` it moves with the target.
    static void Show(Node* target, std::string_view text, std::optional<Color> color = {},
                     bool setParentByTarget = false);
    using UIBase::Show;

private:
    void Play();

    Ref<Text> _text;

    BOOST_DESCRIBE_CLASS(UIComboText, (UIEffect), (), (), (_text))
};

}  // namespace game
