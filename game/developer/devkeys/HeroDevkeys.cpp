#include "engine/input/Input.h"
#include "engine/input/Pointer.h"
#include "engine/scene/ComponentClass.h"
#include "game/developer/devkeys/Devkey.h"
#include "game/people/heroes/FarmCharacter.h"

namespace game {

/// On a hero: with the left Shift key held, every click gives him a point of experience.
class DebugClick : public Component, public ClickHandler {
    void OnPointerClick(const PointerEvent& /*event*/) override {
        // The inspector is made like a hero, but has no levels.
        if (FarmCharacter& person = *GetNode()->Get<FarmCharacter>();
            person.HeroData && Devkey::AreAllowed && Input::IsKeyHeld("Left Shift"))
            person.AddExperience(1);
    }

    BOOST_DESCRIBE_CLASS(DebugClick, (Component), (), (), ())
};
COMPONENT(DebugClick)

}  // namespace game
