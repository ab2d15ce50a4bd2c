#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Text;
}

namespace game {

class UIOverlayBase;

/// Which part of the text stands at the bubble's place.
enum class BubbleTextAlign { Center, Left };

/// A line that says why something cannot be done. It rises from where the player tried, and fades.
class BubbleInfo : public Component {
public:
    static constexpr float ShowDuration = 2;

    /// Takes away what is shown: whoever speaks next would stand on it.
    static void HideAll();

    void SetLocale(std::string_view term, std::vector<std::string> parameters);
    /// Sets the size of the text. Without a value it is that of the template.
    void SetFontSize(std::optional<float> size);
    /// Shows the bubble at a pixel, or as near to it as keeps the whole text on the screen.
    void ShowAt(Vec2 pixel, BubbleTextAlign align);

private:
    void Enabled() override;
    void StepAsideFor(const UIOverlayBase& overlay);

    Ref<Text> _text;
    RunningTween _rise;

    BOOST_DESCRIBE_CLASS(BubbleInfo, (Component), (), (), (_text))
};

}  // namespace game
