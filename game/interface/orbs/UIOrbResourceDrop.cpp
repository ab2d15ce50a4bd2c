#include "game/interface/orbs/UIOrbResourceDrop.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/core/texts/GroupDigits.h"
#include "game/interface/Fades.h"
#include "game/interface/controls/UIMultiIcon.h"

namespace game {

COMPONENT(UIOrbResourceDrop)

void UIOrbResourceDrop::SetContent(const cfg::Item& item, int difference) {
    const cfg::UiSettings& settings = DB::UiSettings();
    _resourceIcon->SetContent(&item, 1);
    _resourceQuantity->SetText(GroupDigits(difference));

    StopTweens(this);
    _animationTransform->SetLocalPosition(Vec3(0));
    SetOpacity(_animationTransform, 1);
    TweenLocalPosition(this, _animationTransform, Coordinate::Y, -settings.ResourceDropDistance,
                       settings.ResourceDropAnimationTime);
    Fade(this, _animationTransform, 0, settings.ResourceDropAnimationTime).With(Ease::InQuad);
}

}  // namespace game
