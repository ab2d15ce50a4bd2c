#pragma once

#include <vector>

#include "game/interface/orbs/UIWorldAttachable.h"
#include "game/interface/orbs/UIWorldAttachableChild.h"

namespace game {

/// An orb over somebody who walks, or over something that may move.
class UIWorldAttachableForMoving : public UIWorldAttachable {
public:
    void SetOffsets(Vec3 worldOffset, Vec2 screenOffset);

    BOOST_DESCRIBE_CLASS(UIWorldAttachableForMoving, (UIWorldAttachable), (), (), ())
};

/// An orb that grows as the camera comes closer.
class UIOrbZooming : public UIWorldAttachableForMoving {
public:
    bool ZoomEnabled = true;

    void UpdateByFrameTick(float deltaTime) override;

private:
    Ref<Node> _scaleTarget;

    BOOST_DESCRIBE_CLASS(UIOrbZooming, (UIWorldAttachableForMoving), (ZoomEnabled), (), (_scaleTarget))
};

/// An orb that shows only within a band of the zoom, on which 0 is the farthest view and 1 the nearest.
class UIOrbZoomDependent : public UIWorldAttachableForMoving {
public:
    void SetZooming(float min, float max);
    void UpdateByFrameTick(float deltaTime) override;

protected:
    bool GetExternalVisibility() const override;

private:
    float _minZoom = 0, _maxZoom = 1;
    bool _isVisibleByZoom = true;

    BOOST_DESCRIBE_CLASS(UIOrbZoomDependent, (UIWorldAttachableForMoving), (), (), (_minZoom, _maxZoom))
};

/// An orb over a building, whose document says where it hangs.
class UIOrbAbstractForBuilding : public UIWorldAttachable {
public:
    void SetOffsets(Vec2 screenOffset, Vec3 worldOffset);

protected:
    bool ShrinksWithTheFarm() const override { return true; }

private:
    BOOST_DESCRIBE_CLASS(UIOrbAbstractForBuilding, (UIWorldAttachable), (), (), ())
};

/// Several things over one building, each of which is hidden by its own class.
class UiOrbMultiForBuilding : public UIOrbAbstractForBuilding {
public:
    std::vector<Ref<UIWorldAttachableChild>> Children;

    BOOST_DESCRIBE_CLASS(UiOrbMultiForBuilding, (UIOrbAbstractForBuilding), (Children), (), ())
};

}  // namespace game
