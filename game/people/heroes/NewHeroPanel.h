#pragma once

#include "engine/motion/Tween.h"
#include "game/interface/UIBase.h"

namespace engine {
class Text;
}

namespace game {

/// Announces a hero who has just arrived, and then asks for a tap to go on.
class NewHeroPanel : public UIBase {
public:
    /// The panel of the display. Null in a scene without one.
    static inline Ref<NewHeroPanel> Instance;

    /// Announces a hero. `id` is the text key of his name.
    void ShowNewHero(std::string_view id, float messageDuration);
    void HideNewHero();

private:
    void Initialize() override;

    Ref<Node> _newHeroGroup, _tapToContinueGroup;
    Ref<Text> _newHeroLocale;
    TweenSequence _sequence;

    BOOST_DESCRIBE_CLASS(NewHeroPanel, (UIBase), (), (), (_newHeroGroup, _tapToContinueGroup, _newHeroLocale))
};

}  // namespace game
