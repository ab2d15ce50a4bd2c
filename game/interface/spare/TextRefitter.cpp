// Not used by the game yet.

#include "engine/scene/ComponentClass.h"
#include "engine/time/Clock.h"
#include "engine/ui/layout/Layout.h"
#include "game/Game.h"

namespace game {

/// Lays out some elements anew, one frame after its own is shown.
class TextRefitter : public Component {
    void Enabled() override {
        NextFrameCall(this, [this] { Refit(); });
    }

    void Refit() {
        for (Node* text : _textTransforms) {
            if (text)
                LayOutNow(text);
        }
    }

    std::vector<Ref<Node>> _textTransforms;

    BOOST_DESCRIBE_CLASS(TextRefitter, (Component), (), (), (_textTransforms))
};
COMPONENT(TextRefitter)

}  // namespace game
