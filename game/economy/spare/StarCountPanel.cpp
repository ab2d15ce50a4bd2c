// Not used by the game yet.

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/economy/counters/CountPanel.h"

namespace game {

/// A counter of stars.
class StarCountPanel : public CountPanel {
public:
    std::string_view ItemName() const override { return "star"; }

    BOOST_DESCRIBE_CLASS(StarCountPanel, (CountPanel), (), (), ())
};

COMPONENT(StarCountPanel)

}  // namespace game
