#pragma once

#include <string_view>

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Text;
}

namespace game {

/// The card that opens a chapter of the story: it covers the farm, says its title and text, and fades again.
class CreditsPanel : public Component {
public:
    /// Shows two texts as they stand. The camera is held until the card has gone.
    void Show(std::string_view text, std::string_view title);
    /// Hides the card, which otherwise hides by itself after a few seconds. `OnHideCredits` is raised once for each
    /// showing.
    void Hide();
    bool IsActive() const { return _isActive; }

private:
    Ref<Text> _title, _text;
    float _fadeDelay = 1;
    TweenSequence _sequence;
    bool _isActive = false;
    bool _isHiding = false;

    BOOST_DESCRIBE_CLASS(CreditsPanel, (Component), (), (), (_title, _text, _fadeDelay))
};

}  // namespace game
