#pragma once

#include <optional>

#include "game/interface/UIComponentBase.h"

namespace game {

/// An orb: a small view that is pinned over something on the farm. A new one is a class, its `COMPONENT` line, and the
/// template "UI/Orbs/<class>", whose root stands on the point that it is pinned to:
///
///     _orb = UIManager::instance->CreateOrb<UIOrbHoney>(anchor);        whoever makes it also destroys it
///     _orb->OnClick.Add(this, &BeehiveView::Collect);                   a tap on it never reaches the farm
///
/// It shows while its owner wants it to, its class is not hidden, and it is on the screen or close to it.
class UIWorldAttachable : public UIComponentBase {
public:
    /// Why an orb comes or goes: its owner wishes it, or its class, the screen's edge or the zoom ask for it.
    enum class Cause { Owner, Conditions };

    /// Orbs with a higher priority are drawn above the others.
    int Priority = 0;
    /// What the orb follows. Without a target it stays where it is.
    Ref<Node> WorldTarget;

    void SetTargetTransform(Node* target);
    virtual void UpdatePosition();

    /// Sets whether the owner wants the orb to show. One that isn't wanted costs no time.
    void SetVisibility(bool value) override;
    bool IsVisible() const override { return _cachedVisible; }
    using UIComponentBase::Show;

    /// Turns a point of the world into canvas units, counted from the middle of the screen. No value for a point behind
    /// the camera, or without a camera.
    static std::optional<Vec2> WorldToScreenPosition(Vec3 worldPoint, Vec2 offset = Vec2(0));
    /// How many pixels make a unit of the canvas.
    static float GetScreenDivider();

    // For the `OrbRegistry`

    void SetVisibleByType(bool isVisible) { SetCondition(_isVisibleByType, isVisible); }
    /// Whether the orb leads the player somewhere. Such an orb lies above all others while it has no target.
    virtual bool PointsTheWay() const { return false; }
    /// Called in each frame while the owner wants the orb, also off the screen. An override calls its base.
    virtual void UpdateByFrameTick(float /*deltaTime*/) { UpdatePosition(); }

    // For `SpaceOutOrbs`

    /// Whether the orb is one of the many bubbles over the farm, which keep clear of each other.
    virtual bool MakesRoom() const { return ShrinksWithTheFarm(); }
    /// How an orb makes room, in canvas units.
    struct Room {
        Rect Shape{Vec2(0), Vec2(0)};
        Vec2 StepFromDisplay{0}, StepFromOthers{0};
    };
    Room MadeRoom;

protected:
    // An override calls its base.
    void Initialize() override;
    void Destroyed() override;
    void CollectParts(std::vector<Object*>& parts) override;

    /// Called whenever the owner begins to want the orb. The place to subscribe, with `WhileWanted` as the owner.
    virtual void Subscribe() {}
    Object* WhileWanted() { return OwnerIn(_whileWanted); }

    virtual void Show(Cause /*cause*/) { GetNode()->SetActive(true); }
    virtual void Hide(Cause /*cause*/) { GetNode()->SetActive(false); }
    /// Whether everything but the owner's wish lets the orb show.
    virtual bool GetExternalVisibility() const;
    /// Changes one of the conditions that `GetExternalVisibility` asks, and shows or hides the orb if need be.
    void SetCondition(bool& condition, bool holds);

    /// Whether the orb hides while it is off the screen.
    virtual bool CheckVisibleOnScreen() const { return true; }
    virtual void HandleVisibleOnScreenChange() {}
    /// Whether the orb gets smaller with its target when the camera goes far away, so that a whole village of them does
    /// not pile up.
    virtual bool ShrinksWithTheFarm() const { return false; }
    bool IsVisibleOnScreen() const { return _isVisibleOnScreen; }

    virtual Vec2 GetScreenSpaceOffset() const { return _screenOffset; }
    virtual Vec3 GetWorldSpaceOffset() const { return _worldOffset; }

    Vec2 _screenOffset{0};
    Vec3 _worldOffset{0};
    /// While true, showing and hiding the orb has no effect.
    bool _lockVisibility = false;

private:
    void UpdateVisibleOnScreen(std::optional<Vec2> position);

    bool _cachedVisible = true;
    bool _isVisibleByType = true;
    bool _isVisibleOnScreen = true;
    Vec3 _lastTargetPosition{0};
    float _farScale = 1;
    Own<Object> _whileWanted;

    BOOST_DESCRIBE_CLASS(UIWorldAttachable, (UIComponentBase), (Priority), (_screenOffset, _worldOffset), ())
};

}  // namespace game
