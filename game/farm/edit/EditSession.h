#pragma once

#include <string>
#include <string_view>

#include "engine/core/Math.h"
#include "game/farm/models/SceneObjectBase.h"

namespace cfg {
enum class SceneZone;
}

namespace game {

class BorderOutline;
class TilesController;

/// Where a new building comes from.
enum class Sources { FromShop, FromStorage };

/// What became of a new building that the player wanted to put down. Only `Placed` has changed anything.
enum class PlaceResult { Placed, NothingToPlace, NoRoom, TooExpensive };

/// The player moving the farm's objects, or looking for a place for a new one: `SceneManager::instance->Edit()`.
///
/// A new building is first a preview, which is neither among the farm's objects nor in the save, and is paid only when
/// it is put down.
class EditSession : public Object {
public:
    EditSession();
    ~EditSession() override;

    GameMode CurrentGameMode() const { return _mode; }
    /// Going back to `Game` sends what is carried to where it stood, and takes a preview away.
    void SetGameMode(GameMode mode);
    bool IsEditMode() const { return _mode == GameMode::SingleEdit || _mode == GameMode::MultipleEdit; }
    bool IsBuilding() const { return _mode == GameMode::BuildFromShop || _mode == GameMode::BuildFromStorage; }

    /// Shows `previewKey` on the free place nearest to the middle of the screen, or to the build spot of `priorityZone`
    /// where the player looks elsewhere. `position` stands in for the middle of the screen where there is none; a
    /// `startPosition` other than zero is where the search begins. Nothing happens while there is a preview.
    void CreatePreviewSceneObject(std::string_view key, std::string_view previewKey, Point position, bool checkZones,
                                  Vec3 startPosition, cfg::SceneZone priorityZone, Sources source);
    /// Puts down the building for which the preview stands, and takes its price in the shop unless it is free.
    PlaceResult SetNewSceneObject(bool isFree);
    void RemovePreviewSceneObject();

    SceneObjectBase* PreviewModel() const { return _preview.Get(); }
    /// What the preview stands for: mostly the site of the building that it shows. None without a preview.
    const cfg::SceneObject* PreviewedBuilding() const { return _preview ? _previewedBuilding : nullptr; }
    SceneObjectView* GetPreviewSceneObject() const;
    /// The view of the farm's object that is picked up, or null.
    SceneObjectView* GetFlyingSceneObject() const;
    SceneObjectView* GetPreviewOrFlyingSceneObject() const;

    /// Tells the player why the preview or the flying object cannot stand where it is.
    void ShowCantPlaceMessage() const;

    /// The green and red tiles under what is carried; made when first asked for.
    TilesController& TileController();
    /// Outlines the footprint of one building.
    void HighlightBuilding(SceneObjectView& view);
    void StopHighlightBuilding();

    /// Ends the editing if it is this object that the player carries.
    void LetGoOf(const SceneObjectBase* object);

private:
    void TryFindEmptyPlace(Vec3 startPosition, Point cameraTile);
    void DiscardPreview();

    GameMode _mode = GameMode::Game;
    Own<SceneObjectState> _previewState;
    Own<SceneObjectBase> _preview;
    const cfg::SceneObject* _previewedBuilding = nullptr;
    Ref<SceneObjectBase> _currentMovingBuilding;
    Ref<TilesController> _tileController;
    Ref<BorderOutline> _selection;
};

}  // namespace game
