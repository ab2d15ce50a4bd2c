// Spare: no template of the game uses this.
#include "engine/input/Pointer.h"
#include "engine/scene/ComponentClass.h"
#include "game/farm/views/Touches.h"
#include "game/interface/display/UIHelper.h"

namespace game {
namespace {

/// Answers a tap on its node with the word that this will come later.
class FarmTeaser : public Component, public ClickHandler {
    void OnPointerClick(const PointerEvent& /*event*/) override {
        if (TouchCounts(*GetNode()))
            UIHelper::ShowBubbleInfoWorld(GetNode()->Position(), "Menu_will_be_available_later_message");
    }

    BOOST_DESCRIBE_CLASS(FarmTeaser, (Component), (), (), ())
};

}  // namespace

COMPONENT(FarmTeaser)

}  // namespace game
