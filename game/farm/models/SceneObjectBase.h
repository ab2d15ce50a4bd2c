#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Object.h"
#include "game/Game.h"
#include "game/core/EventPayloads.h"
#include "game/core/Grid.h"
#include "game/core/RotationType.h"

namespace game {

/// The tiles that an object of this kind covers: its size, with width and height swapped when it faces right.
Area FootprintOf(const cfg::SceneObject& data, Point position, RotationType rotation);

/// The rules of one object on the farm. What must survive a restart is in its `State`; its `View` only shows it.
class SceneObjectBase : public Object {
public:
    using RotationType = game::RotationType;

    /// Runs once, before the view is made. Overrides call it first.
    virtual void Initialize(SceneObjectState& state, const cfg::SceneObject& data);
    /// Called when the object is sold, put into the storage, or makes way for its next stage. Its view still stands.
    virtual void LeaveScene() {}
    /// Called when the object's next stage gets another id. Whoever belongs to the object, such as a worker, moves
    /// there.
    virtual void HandIdOver(int /*newId*/) {}

    SceneObjectState& State() const { return *_state; }
    const cfg::SceneObject& Data() const { return *_data; }
    /// The object's view. Null where the farm is not shown.
    SceneObjectView* View() const { return _view; }
    int Id() const;
    const std::string& DataId() const;
    /// The path of the view's template.
    virtual std::string VisualPrefab() const;

    /// The saved place. While the object is carried, that is where it was picked up.
    Point Position() const;
    /// How it faces now. A turn is saved only by `Reposition`, together with the place where the turned object fits.
    RotationType CurrentRotation() const { return _rotation; }
    void SetCurrentRotation(RotationType rotation) { _rotation = rotation; }
    RotationType SavedRotation() const;
    void Reposition(Point newPosition);
    /// Saves which look the object wears. An empty id is the look of its own.
    void ChangeSkin(const std::string& skinId);

    /// The tiles on which it stands in the save.
    Area Footprint() const;
    /// The tiles that it would cover there, facing as it does now.
    Area FootprintAt(Point position) const { return FootprintOf(Data(), position, _rotation); }
    bool ContainTail(Point tile) const { return Footprint().Contains(tile); }
    /// The plot in which it stands, locked or not.
    std::optional<std::string> GetParentExpansionId() const;
    bool IsOnLockedLand() const;

    virtual bool CanStartUpgrade() const { return true; }
    bool IsEvolved() const { return _isEvolved; }
    /// Has the next stage of its document take its place. Afterwards this model is gone.
    void Evolve();
    /// Whether one of its later stages is that object.
    bool DoesBuildObject(const cfg::SceneObject& object) const;
    bool DoesBuildObject(std::string_view id) const;

    // Only tests call this at present.

    /// The tiles on which it stands, column by column, without those at negative coordinates.
    std::vector<Point> GetTiles() const;

private:
    friend class SceneManager;

    SceneObjectState* _state = nullptr;
    const cfg::SceneObject* _data = nullptr;
    Ref<SceneObjectView> _view;
    RotationType _rotation = RotationType::Left;
    bool _isEvolved = false;
};

}  // namespace game
