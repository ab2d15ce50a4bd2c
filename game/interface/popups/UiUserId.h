#pragma once

#include "engine/ui/text/Text.h"
#include "game/Game.h"

namespace game {

/// Shows the id by which support knows the player, or nothing while there is none.
class UiUserId : public Component {
public:
    /// Shows the id with a caption in the settings' words, or in those of the loading screen.
    void Show(bool localize);

private:
    Ref<Text> _textUserId;

    BOOST_DESCRIBE_CLASS(UiUserId, (Component), (), (), (_textUserId))
};

}  // namespace game
