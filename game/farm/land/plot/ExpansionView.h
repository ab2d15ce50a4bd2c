#pragma once

#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class BoxCollider;
}

namespace game {

class DotsGenerator;
class Expansion;
class ExpansionTrashController;
class UIOrbExpansion;

/// What stands on a locked plot: dots along its border, a sign, weeds, and an orb once it is for sale.
class ExpansionView : public Component, public ClickHandler {
public:
    void Initialize(const Expansion& model);
    /// The plot is unlocked: all of this fades, and destroys itself.
    void Remove();

    /// Puts an orb over the plot as soon as it is for sale.
    void UpdateOrb();
    /// Shows all dots around a plot that borders on the player's land, and around one behind such a plot those towards
    /// it.
    void UpdateCorners();
    /// Shows or hides the dots and the sign.
    void SetVisibility(bool value);

    /// A node in the plot's middle.
    Node* OffsetTransform() const { return _offset; }
    UIOrbExpansion* Orb() const;

    // Nothing calls this at present.

    bool IsDisposed() const { return _disposed; }

private:
    void Destroyed() override;
    void OnPointerClick(const PointerEvent& event) override;
    void RuntimeLoadTrash();
    static void FadeOut(const Node& part, float seconds);

    Ref<Node> _offset, _frame, _trash;
    Ref<BoxCollider> _collider;
    Ref<DotsGenerator> _dotGenerator;
    Ref<ExpansionTrashController> _weeds;

    Ref<const Expansion> _model;
    Ref<UIOrbExpansion> _orb;
    bool _disposed = false;

    BOOST_DESCRIBE_CLASS(ExpansionView, (Component), (), (),
                         (_offset, _frame, _trash, _collider, _dotGenerator, _weeds))
};

}  // namespace game
