#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/motion/Tween.h"
#include "game/Game.h"
#include "game/core/Grid.h"
#include "game/core/RotationType.h"

namespace engine {
class Animator;
}
namespace cfg {
struct Vector;
}

namespace game {

class LongPress;
class MovableByGridComponentView;
class RotatableComponentView;
class SceneObjectBase;
enum class ParticleEffectType;

enum class EditObjectState { Flying, Landed };

/// Shows one object of the farm, and turns touches on it into actions: a tap opens what belongs to it, and holding it
/// picks it up. Its node stands on the footprint's corner; the model hangs on the child "Offset", in the middle.
///
/// A farm has thousands of these, so a view that rests takes no part in the frame.
class SceneObjectView : public Component, public PressHandler, public ClickHandler, public DragHandler {
public:
    static constexpr std::string_view OffsetName = "Offset";

    /// The abilities to be moved and to be turned. Null for an object that lacks them.
    Ref<MovableByGridComponentView> Movable;
    Ref<RotatableComponentView> Rotatable;
    Ref<Collider> GeneratedClickTarget;
    /// The animator of the object's template, if it has one.
    Ref<Animator> SceneObjectAnimator;

    /// Comes after each tap that counted.
    Event<> OnObjectClick;
    Event<> OnObjectPickup;
    Event<> OnInitializeComplete;
    /// Comes when a tap asks for the object's window. It is for whoever opens one for an object that has none of its
    /// own.
    Event<> OnTryEnterUi;

    /// `initialCreation` is true for an object that has just been put down, and false for a loaded one. An override
    /// calls its base first.
    virtual void Initialize(SceneObjectBase& sceneObject, bool initialCreation);
    /// Called when the object has become one of the farm's.
    virtual void PostInitialize() {}
    /// Called when the model goes. An override may let the node stay for a farewell, in which it must not ask for the
    /// model.
    virtual void Remove();

    SceneObjectBase& Model() const;
    /// Whether the object is still on the farm: false during the farewell of its view.
    bool HasModel() const { return _model; }
    /// Whether it has yet to shoot up where its site or its last stage is leaving.
    bool IsGrowing() const { return _growth.IsRunning(); }
    Node* OffsetTransform() const { return _offset; }
    /// A node in the same place that turns with the model, for what belongs at its door.
    Node* TurningTransform();
    /// Makes an anchor for a point that is measured from the corner of the footprint. It turns with the model.
    Node* CreateAnchorFromCorner(std::string name, const cfg::Vector& point);
    /// Makes the anchor for the object's orbs: where its `OrbData` says, or in its middle.
    Node* CreateOrbAnchor(std::string name = "OrbAnchor");
    /// The node of that name: the view's own, or one at any depth below, active or not.
    Node* FindRecursive(std::string_view name) const;
    /// Call it when bodies have come or gone below the view: they turn and fly with it, and taps find them.
    void RefitModel();
    /// Plays an effect all over the footprint. It outlasts the view.
    void PlayEffect(ParticleEffectType type) const;

    // Taps

    /// What a tap does in the current mode.
    virtual void HandleClick();
    virtual void EnterUi() { OnTryEnterUi.Raise(); }
    virtual void ExitUi() {}
    /// What a building that is still closed says of itself.
    virtual void ShowTooltip();
    /// Shows the object's name and rating, with or without a button for an upgrade.
    void ShowCommonTooltip(bool upgrade, Callback<> onUpgradeClick) const;
    /// The locked plot on which it stands.
    std::optional<std::string> TryGetLockedExpansion() const;
    bool IsInLockedExpansion() const { return TryGetLockedExpansion().has_value(); }
    /// The locked plot to which touches on the object belong: the one on which it stands, unless the player has built
    /// it there.
    std::optional<std::string> ReturnExpansion() const;

    // Turning

    RotationType GetCurrentRotation() const;
    /// The size of the footprint.
    Point GetSize(RotationType rotation) const;
    Point GetSize() const { return GetSize(GetCurrentRotation()); }
    static Vec3 CalculateOffsetPosition(Point size) { return {size.X * 0.5f, 0, size.Y * 0.5f}; }
    bool CanRotate() const;
    /// Turns the object. That is saved only when it is placed.
    void SetRotation(RotationType value);
    /// Turns the object and the tiles under it.
    void ChangeCurrentRotation(RotationType rotation);

    // Carrying. An object that cannot be moved does nothing.

    EditObjectState CurrentState() const { return _currentState; }
    /// Where it would stand if it were placed now.
    Point GetBufferPosition() const { return _bufferPosition; }
    bool CanPlace() const;
    void Pick();
    /// Puts it down where it is, and saves that, without asking whether it may stand there.
    void Place();
    /// With `resetOnFail`, a refusal is told to the player and sends the object back.
    bool TryPlace(bool resetOnFail);
    /// Puts it down where, and facing as, it is saved.
    void PlaceOnStartPosition();
    void MoveToTouchPosition();
    /// Lays the green and red tiles under it.
    void ReacquireTiles();

    void OnPointerClick(const PointerEvent& event) override;

    // Nothing calls this at present.

    Node* TutorialHandPoint() const { return GetNode(); }

protected:
    /// Whether the last press was too long for a tap.
    bool IsLongTap = false;

    virtual void HandleEditStateChange() {}
    virtual void HandlePickAnimationComplete();
    virtual void HandleDropAnimationComplete();
    /// Called when the carried object has come over another tile.
    virtual void PositionChanged(Point newPosition);
    virtual void BecameVisible(bool isVisible);
    /// For an override of `Remove` that lets the node stay: from now on it is only a picture.
    void Retire();
    /// Call it when the object is about to evolve: what takes its place shoots up after `delay` seconds.
    void GrowSuccessor(float delay);

private:
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& /*event*/) override {}
    void OnEndDrag(const PointerEvent& /*event*/) override {}

    void AddComponentViews();
    void AddCollider();

    friend LongPress;
    void CollectParts(std::vector<Object*>& parts) override;
    void StopHolding();

    void HandleMovablePointerDown();
    void HandlePicked();
    void HandleDropped();
    void TryChangeEditState(EditObjectState newState);
    void HideTiles();

    Ref<SceneObjectBase> _model;
    Ref<Node> _offset, _turning;
    EditObjectState _currentState = EditObjectState::Landed;
    Point _bufferPosition;
    RunningTween _glide, _growth;
    Own<LongPress> _press;

    BOOST_DESCRIBE_CLASS(SceneObjectView, (Component), (), (), ())
};

/// Leads from what a ray has hit to the view that it belongs to.
class SceneObjectClickTarget : public Component {
public:
    Ref<SceneObjectView> ParentSo;
};

/// A template puts this anywhere on an object whose animator is not on its root, and names the animator.
class SceneObjectAnimatorFinder : public Component {
public:
    Ref<engine::Animator> Animator;

    BOOST_DESCRIBE_CLASS(SceneObjectAnimatorFinder, (Component), (Animator), (), ())
};

}  // namespace game
