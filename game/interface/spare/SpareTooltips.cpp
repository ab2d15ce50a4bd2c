// Not used by the game yet.

#include "engine/scene/ComponentClass.h"
#include "game/interface/tooltips/UITooltipBase.h"

namespace game {

/// Says what its template says.
class UITextTooltip : public UITooltipBase {
public:
    void ShowTooltip(UIBase* view) { Show(view); }

    BOOST_DESCRIBE_CLASS(UITextTooltip, (UITooltipBase), (), (), ())
};

/// Marks where a panel wants its tooltip.
class TooltipTarget : public UIBase {
    BOOST_DESCRIBE_CLASS(TooltipTarget, (UIBase), (), (), ())
};

COMPONENT(UITextTooltip)
COMPONENT(TooltipTarget)

}  // namespace game
