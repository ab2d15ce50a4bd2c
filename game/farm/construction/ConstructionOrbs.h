#pragma once

#include "engine/core/LinkTo.h"
#include "game/farm/orbs/UIOrbSpeedupTimer.h"

namespace engine {
class Image;
}

namespace game {

class ConstructionSpotView;
class EvolvableSceneObject;
class EvolvableView;

/// Shows the time that a bought building still takes, and then the gift to unwrap.
class UIOrbBuildingConstruction : public UIOrbSpeedupTimer {
public:
    void SetContent(ConstructionSpotView& constructionView);

    BOOST_DESCRIBE_CLASS(UIOrbBuildingConstruction, (UIOrbSpeedupTimer), (), (), ())
};

/// Shows the time that a stage still takes. Before and after that it asks for the next payment, and shows whether the
/// player can make it.
class UIOrbSocialConstruction : public UIOrbBuildingConstruction {
public:
    /// Follows the timer of that construction, which has one only once it is started: call it again then.
    void SetContent(EvolvableView& construction);
    void UpdateOrbs(bool askRes);
    bool Completed() const { return _completed->IsActive(); }

private:
    void Subscribe() override;
    void UpdatePaymentIcon();

    Ref<Image> _mainIcon;
    LinkTo<Texture> _startIcon, _noResIcon, _needNextIcon, _needFinihsIcon;
    Ref<EvolvableSceneObject> _construction;

    BOOST_DESCRIBE_CLASS(UIOrbSocialConstruction, (UIOrbBuildingConstruction), (), (),
                         (_mainIcon, _startIcon, _noResIcon, _needNextIcon, _needFinihsIcon))
};

}  // namespace game
