#pragma once

#include "game/core/EventPayloads.h"
#include "game/interface/ClickControl.h"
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
class FarmFieldCellView : public Component, public GiftHolder {
public:
    /// Where the worker stands to work this cell.
    Ref<Node> TransformTarget;

    void SetContent(FarmField& field, int index);
    FarmField& Field() const;
    FarmFieldCellState& State() const;
    int Index() const { return _index; }
    FieldCellStatus Status() const { return _status; }
    /// Whether the cell takes touches, which it does while a field's window is open.
    bool Interactable() const { return _isWindowOpened; }
    bool HasGift() const override { return _status == FieldCellStatus::Harvested; }
    /// The orb over the cell. Null before a field's window has first been open.
    UIOrbFieldCell* Orb() const;
    FarmFieldCellVisual* Visual() const { return _visual; }

    /// Puts a crop on the cell. Null lets go of the one that stands there.
    void SetVisual(FarmFieldCellVisual* visual);
    /// Brings the crop's growth and the cell's orbs up to date.
    void SetStatus(FieldCellStatus status);
    void HandleWindowOpenChange(bool value);
    void UpdateSelectVisual(bool isSelected);
    /// Lets the turf of a cell that was bought fly off.
    void PlayUnlock();
    /// Lets the cell give a little, as under a finger.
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
