/*
 * Holds the state of one edit: the mode, the object being moved, and the preview of a new
 * building. Picked and dropped events set and clear the moving object; `CreatePreviewSceneObject`
 * makes the preview, and `SetNewSceneObject` exchanges it for a real building. Nearly every ending
 * runs through `SetGameMode`, which sends a flying object home, drops the preview outside the
 * build modes and tells the listeners last. The tiles and the selection outline are made on first
 * use and then kept.
 */
#include "game/farm/edit/EditSession.h"

#include "engine/scene/Node.h"
#include "engine/scene/Template.h"
#include "game/camera/FarmCamera.h"
#include "game/configuration/ContentChecker.h"
#include "game/configuration/documents/Presentation.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/core/EventAggregator.h"
#include "game/farm/BuildingsManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/edit/TilesController.h"
#include "game/farm/land/outlines/BorderOutline.h"
#include "game/farm/scene/GroundPoints.h"
#include "game/farm/scene/SceneObjectFactory.h"
#include "game/farm/scene/TileGrid.h"
#include "game/farm/scene/ZonesManager.h"
#include "game/farm/shop/ShopManager.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/player/state/SceneStates.h"

namespace game {
namespace {

// A placement without a row here brings up no message. The rule below checks that each listed text
// exists.
constexpr std::pair<Placement, const char*> RefusalTexts[] = {
    {Placement::LockedLand, "buy_expansion_message"},
    {Placement::WrongGround, "not_available_territory_message"},
    {Placement::Taken, "place_taken_message"},
};
constexpr int RefusalFontSize = 70;

/// Where the player holds it now.
Point CarriedPosition(const SceneObjectBase& object) {
    // An object without a view has no buffer position, so the model's own position counts.
    return object.View() ? object.View()->GetBufferPosition() : object.Position();
}

const ContentRule refusalsHaveTexts([](ContentChecker& check) {
    for (const auto& [refusal, text] : RefusalTexts)
        check.NeedText({"a refused place"}, text);
});

// Items are matched by the address of the configuration record, so a copy of it would find
// nothing. A building that the shop does not list gives false, which `SetNewSceneObject` reports
// as `TooExpensive`.
bool TryBuyInShop(const cfg::SceneObject& building) {
    for (const cfg::ShopItem& item : DB::instance->GameData.GetShopItems()) {
        if (item.SceneObject == &building)
            return ShopManager::TryBuy(item);
    }
    return false;
}

}  // namespace

EditSession::EditSession() {
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnObjectPicked.Add(this, [this](SceneObjectBase* object) { _currentMovingBuilding = object; });
    hub.OnObjectDropped.Add(this, [this](SceneObjectBase* object) {
        // The drop of some other object must not clear the one that is being moved.
        if (object == _currentMovingBuilding)
            _currentMovingBuilding = nullptr;
    });
    hub.OnObjectFinishBuilding.Add(this, [this](SceneObjectBase* object, bool) { LetGoOf(object); });
}

EditSession::~EditSession() = default;

// Asking for the current mode does nothing, not even an event. Changing between the two build
// modes keeps the preview; any other new mode discards it. The event comes last, so listeners find
// the new mode set and the old preview gone.
void EditSession::SetGameMode(GameMode mode) {
    if (mode == _mode)
        return;
    if (SceneObjectView* flying = GetFlyingSceneObject(); flying && mode == GameMode::Game)
        flying->PlaceOnStartPosition();
    _mode = mode;
    if (!IsBuilding())
        DiscardPreview();
    UIManager::instance->SetOrbsVisibility(mode == GameMode::Game);
    EventAggregator::instance->HandleGameModeChanged(mode);
}

void EditSession::LetGoOf(const SceneObjectBase* object) {
    if (object == _currentMovingBuilding)
        SetGameMode(GameMode::Game);
}

// `key` names the building that is paid for and placed, `previewKey` the object that is shown
// meanwhile and whose size decides where there is room.
void EditSession::CreatePreviewSceneObject(std::string_view key, std::string_view previewKey, Point position,
                                           bool checkZones, Vec3 startPosition, cfg::SceneZone priorityZone,
                                           Sources source) {
    if (_preview)
        return;
    const cfg::SceneObject& building = DB::instance->GameData.GetSceneObject(key);
    const cfg::SceneObject& shown = DB::instance->GameData.GetSceneObject(previewKey);
    // Ends any edit under way. It must come before the preview is made, since entering `Game`
    // would discard it.
    SetGameMode(GameMode::Game);

    const Point cameraTile = GetCameraCenterPosition(position);
    // The zone counts only if the caller gave no start position.
    const Point middle = checkZones && startPosition == Vec3(0)
                             ? ZonesManager::GetPositionForNewObject(shown, priorityZone, cameraTile)
                             : cameraTile;
    // Positions name a corner, not the centre: a 4 by 2 object around (10, 10) gets the corner (8,
    // 9).
    const Point corner = middle - Point{shown.Size->Width, shown.Size->Height} / 2;
    constexpr auto type = cfg::SceneObjectType::Preview;
    _previewedBuilding = &building;
    _previewState = SceneObjectState::CreateDefaultState(SceneManager::instance->GetNextDynamicId(), shown, corner,
                                                         RotationType::Left, type);
    _preview = SceneObjectFactory::Create(type);
    _preview->Initialize(*_previewState, shown);
    // Needs the model, for which the grid judges places, and runs before the view is created, so
    // that the place is settled by then.
    TryFindEmptyPlace(startPosition, cameraTile);

    EventAggregator::instance->HandleNewSceneObject(_preview.Get());
    if (SceneObjectView* view = SceneManager::instance->CreateView(*_preview, type, true)) {
        view->ReacquireTiles();
        view->Pick();
        view->PostInitialize();
    }
    SetGameMode(source == Sources::FromStorage ? GameMode::BuildFromStorage : GameMode::BuildFromShop);
    EventAggregator::instance->HandleBuyBuildingPreview(&shown);
}

// Prefers a roomy place within 8 tiles, then within 16, even if the present one is free. Failing
// that, a free place is kept, and a blocked one gives way to the nearest empty place the grid
// offers. If there is none either, the preview lands on `start` although it is blocked, and the
// player has to move it.
void EditSession::TryFindEmptyPlace(Vec3 startPosition, Point cameraTile) {
    constexpr int RangeOfView = 8;
    TileGrid& grid = SceneManager::instance->Grid();
    // A reference into the state: assigning to it moves the preview.
    Point& place = _previewState->Position;
    const bool isFree = grid.CanPlace(place, *_preview);
    const Point start = isFree || startPosition == Vec3(0) ? place : TileAt(startPosition);
    std::optional<Point> roomy = grid.FindRoomyPlace(start, *_preview, RangeOfView);
    if (!roomy)  // rather further away than hidden behind a building
        roomy = grid.FindRoomyPlace(start, *_preview, 2 * RangeOfView);
    if (roomy)
        place = *roomy;
    else if (!isFree)
        place = grid.FindEmptyPlace(start, *_preview, SceneManager::instance->SearchRange).value_or(start);
    // The camera stays put only if the first place was kept and the search began exactly at the
    // camera's tile.
    if (isFree && place == start && startPosition == ToWorld(cameraTile))
        return;
    const float offset = DB::UiSettings().PreviewBuildingFocusVerticalOffset;
    FarmCamera::LookAt(ToWorld(place) + Vec3(offset, 0, offset), true, false);
}

PlaceResult EditSession::SetNewSceneObject(bool isFree) {
    if (!_preview)
        return PlaceResult::NothingToPlace;
    const SceneObjectBase& preview = *_preview;
    const cfg::SceneObject& building = *_previewedBuilding;
    const Point position = CarriedPosition(preview);
    // Room is checked before the purchase, so that a refused place costs nothing.
    if (!SceneManager::instance->Grid().CanPlace(position, preview))
        return PlaceResult::NoRoom;
    if (!isFree && !TryBuyInShop(building))
        return PlaceResult::TooExpensive;

    DiscardPreview();
    const auto& house = preview.Data().HouseData;
    BuildingsManager::instance->IncrementCommunalCount(house ? house->CommunalRequired : 0);
    SceneObjectBase& placed =
        SceneManager::instance->AddObject(preview.Id(), building, position, preview.CurrentRotation());
    SetGameMode(GameMode::Game);
    EventAggregator::instance->HandleSceneObjectBuy(&building);
    // A building that has an `EvolutionObject` gets only the purchase event here.
    if (!building.EvolutionObject)
        EventAggregator::instance->HandleFinishEvolve(&placed);
    return PlaceResult::Placed;
}

// The mode change does the removal, so that orbs and listeners are brought up to date as well.
void EditSession::RemovePreviewSceneObject() {
    if (_preview)
        SetGameMode(GameMode::Game);
}

// May be called without a preview, as happens at most mode changes. The view goes first because it
// is reached through the model, and the model goes before the state it was initialized with.
void EditSession::DiscardPreview() {
    if (SceneObjectView* view = GetPreviewSceneObject()) {
        view->Remove();
        TileController().SetVisibility(false);
        TileController().SetMovingArrowVisible(false);
    }
    _preview.Reset();
    _previewState.Reset();
}

SceneObjectView* EditSession::GetPreviewSceneObject() const {
    return _preview ? _preview->View() : nullptr;
}

SceneObjectView* EditSession::GetFlyingSceneObject() const {
    const SceneObjectBase* moving = _currentMovingBuilding;
    // The preview may itself be the moving object, but it does not count as flying, so commands
    // for moving leave it alone.
    return moving && moving != _preview.Get() ? moving->View() : nullptr;
}

SceneObjectView* EditSession::GetPreviewOrFlyingSceneObject() const {
    // A preview without a view gives null here, not the flying object.
    return _preview ? _preview->View() : GetFlyingSceneObject();
}

void EditSession::ShowCantPlaceMessage() const {
    const SceneObjectBase* object = _preview ? _preview.Get() : _currentMovingBuilding.Get();
    if (!object || !object->View())
        return;
    // The place is judged anew, so the message fits where the object is held now. If nothing is
    // wrong with it, no row matches and no bubble appears.
    const Placement placement = SceneManager::instance->Grid().JudgePlace(CarriedPosition(*object), *object);
    for (const auto& [refusal, text] : RefusalTexts) {
        if (refusal == placement)
            UIHelper::ShowBubbleInfoWorldWithInterval(object->View()->OffsetTransform()->Position(), text,
                                                      RefusalFontSize);
    }
}

TilesController& EditSession::TileController() {
    if (!_tileController)
        _tileController = Node::Create("Tile Controller")->Add<TilesController>();
    return *_tileController;
}

void EditSession::HighlightBuilding(SceneObjectView& view) {
    if (!_selection)
        _selection = Instantiate<BorderOutline>("Scenes/land/selection");
    _selection->Lay({view.Model().Footprint()});
}

void EditSession::StopHighlightBuilding() {
    // Laying no footprint at all clears the outline but keeps it for the next building.
    if (_selection)
        _selection->Lay({});
}

}  // namespace game
