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
    /// Why it comes or goes: as its owner wishes, or because of its class, the screen's edge or the zoom.
    enum class Cause { Owner, Conditions };

    /// Higher ones are drawn above.
    int Priority = 0;
    /// Without one it stays where it is.
    Ref<Node> WorldTarget;

    void SetTargetTransform(Node* target);
    virtual void UpdatePosition();

    /// The owner's wish. One that is not wanted costs no time.
    void SetVisibility(bool value) override;
    bool IsVisible() const override { return _cachedVisible; }
    using UIComponentBase::Show;

    /// From the world to canvas units, counted from the middle of the screen. None behind the camera, and without one.
    static std::optional<Vec2> WorldToScreenPosition(Vec3 worldPoint, Vec2 offset = Vec2(0));
    /// Pixels for a canvas unit.
    static float GetScreenDivider();

    // For the registry

    void SetVisibleByType(bool isVisible) { SetCondition(_isVisibleByType, isVisible); }
    /// Such an orb lies above all others while it has no target.
    virtual bool PointsTheWay() const { return false; }
    /// Each frame while it is wanted, also off the screen. An override calls its base.
    virtual void UpdateByFrameTick(float /*deltaTime*/) { UpdatePosition(); }

protected:
    // An override calls its base.
    void Initialize() override;
    void Destroyed() override;
    void CollectParts(std::vector<Object*>& parts) override;

    /// Whenever its owner begins to want it: for what it listens to, with `WhileWanted` as the owner.
    virtual void Subscribe() {}
    Object* WhileWanted() { return OwnerIn(_whileWanted); }

    virtual void Show(Cause /*cause*/) { GetNode()->SetActive(true); }
    virtual void Hide(Cause /*cause*/) { GetNode()->SetActive(false); }
    /// Whether all but the owner's wish lets it show.
    virtual bool GetExternalVisibility() const;
    /// Changes one of the things that `GetExternalVisibility` asks, and shows or hides it if need be.
    void SetCondition(bool& condition, bool holds);

    virtual bool CheckVisibleOnScreen() const { return true; }
    virtual void HandleVisibleOnScreenChange() {}
    bool IsVisibleOnScreen() const { return _isVisibleOnScreen; }

    virtual Vec2 GetScreenSpaceOffset() const { return _screenOffset; }
    virtual Vec3 GetWorldSpaceOffset() const { return _worldOffset; }

    Vec2 _screenOffset{0};
    Vec3 _worldOffset{0};
    /// It stays as it is, whatever is asked.
    bool _lockVisibility = false;

private:
    void UpdateVisibleOnScreen(std::optional<Vec2> position);

    bool _cachedVisible = true;
    bool _isVisibleByType = true;
    bool _isVisibleOnScreen = true;
    Vec3 _lastTargetPosition{0};
    Own<Object> _whileWanted;

    BOOST_DESCRIBE_CLASS(UIWorldAttachable, (UIComponentBase), (Priority), (_screenOffset, _worldOffset), ())
};

}  // namespace game
