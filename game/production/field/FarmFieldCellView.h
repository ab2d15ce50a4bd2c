#pragma once

#include "game/core/EventPayloads.h"
#include "game/production/field/FarmFieldCellVisual.h"

namespace engine {
class BodyCollider;
}

namespace game {

class UIOrbFieldCell;
class UIOrbZoomInTimer;
struct FarmFieldCellState;

/// One cell of a field: turf while it is locked, then whatever grows there. The pointer finds it only while a field's
/// window is open; otherwise a touch belongs to the field as a whole. Its template is "Prefabs/Recipes/field_cell".
class FarmFieldCellView : public Component {
public:
    /// Where the worker stands to work it.
    Ref<Node> TransformTarget;

    void SetContent(FarmField& field, int index);
    FarmField& Field() const;
    FarmFieldCellState& State() const;
    int Index() const { return _index; }
    FieldCellStatus Status() const { return _status; }
    bool Interactable() const { return _isWindowOpened; }
    /// None before a field's window has been open.
    UIOrbFieldCell* Orb() const;
    FarmFieldCellVisual* Visual() const { return _visual; }

    /// The crop that stands on it from now on; none lets go of the one that does.
    void SetVisual(FarmFieldCellVisual* visual);
    /// Also brings the crop's growth and the orbs up to date.
    void SetStatus(FieldCellStatus status);
    void HandleWindowOpenChange(bool value);
    void UpdateSelectVisual(bool isSelected);
    /// The turf of a cell that was bought flies off.
    void PlayUnlock();
    /// It gives a little, as under a finger.
    void Bounce();

private:
    void Destroyed() override;
    void FitBareEarth();
    void UpdateOrbs();

    Ref<Node> _lockedVisual, _selectedVisual, _crops;
    Ref<BodyCollider> _collider;

    Ref<FarmField> _field;
    int _index = 0;
    FieldCellStatus _status = FieldCellStatus::Empty;
    bool _isWindowOpened = false;
    Ref<FarmFieldCellVisual> _visual;
    Ref<UIOrbFieldCell> _orb;
    Ref<UIOrbZoomInTimer> _zoomInOrb;

    BOOST_DESCRIBE_CLASS(FarmFieldCellView, (Component), (TransformTarget), (),
                         (_lockedVisual, _selectedVisual, _crops))
};

}  // namespace game
