/*
 * Turns a request to show the player something into a running `PointerFinder`, and keeps the one
 * pointer that such finds move. Both ways in lead through `Start`, which ends the old find, stores
 * the new one and only then runs its kind. The find calls back into `PointToTarget` and
 * `HidePointer` here, so those two touch the pointer and leave the find as it is. The find is
 * replaced at each start, while the pointer is made once and reused.
 */
#include "game/interface/finding/FindManager.h"

#include <algorithm>

#include "engine/core/Errors.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/documents/Tutorials.h"
#include "game/interface/UIManager.h"
#include "game/interface/finding/FinderPointer.h"

namespace game {
namespace {

// One row of the table that turns a hint into a kind of find. Rows that name no `IdType` have
// their target read as the saved id of an object.
struct HintFinder {
    cfg::HintTypes Hint;
    cfg::FindTarget Kind;
    PointerFinder::Types IdType = PointerFinder::Types::FromStateId;
};
// clang-format off
constexpr HintFinder HintFinders[] = {
    {cfg::HintTypes::CollectFromField,      cfg::FindTarget::CollectResources},
    {cfg::HintTypes::CollectFromPasture,    cfg::FindTarget::CollectResources},
    {cfg::HintTypes::CollectFromDevice,     cfg::FindTarget::CollectResources},
    {cfg::HintTypes::BuildHouse,            cfg::FindTarget::InShopFullPath, PointerFinder::Types::DataId},
    {cfg::HintTypes::CompleteBuild,         cfg::FindTarget::BuildingOrb},
    {cfg::HintTypes::StartTruckRequest,     cfg::FindTarget::BigRequest,     PointerFinder::Types::None},
    {cfg::HintTypes::CompleteTruckRequest,  cfg::FindTarget::BigRequest,     PointerFinder::Types::None},
    {cfg::HintTypes::StartProductionDevice, cfg::FindTarget::Building},
    {cfg::HintTypes::StartProductionField,  cfg::FindTarget::Building},
    {cfg::HintTypes::BuyAnimal,             cfg::FindTarget::BuyAnimal},
    {cfg::HintTypes::BuyFieldCell,          cfg::FindTarget::BuyFieldCell},
    {cfg::HintTypes::RequestBoard,          cfg::FindTarget::Building,       PointerFinder::Types::DataId},
};
// clang-format on

}  // namespace

void FindManager::FindTarget(cfg::FindTarget type, std::string_view id) {
    FindTarget(FindState{{.Target = std::string(id)}, type});
}

void FindManager::FindTarget(const FindState& state) {
    // The empty `HintType` keeps a `CancelHintTarget` that names a hint from ending this find.
    Start(FinderKinds::GetFinderForTarget(state.Type), {state, std::nullopt}, PointerFinder::Types::DataId);
}

void FindManager::FindHintTarget(const FindStateHint& state) {
    const auto row =
        std::ranges::find_if(HintFinders, [&](const HintFinder& each) { return each.Hint == state.HintType; });
    // A hint without a row, or a state without any hint type, still ends the find that was
    // running.
    if (row == std::end(HintFinders))
        return CancelPoint();
    Start(FinderKinds::GetFinderForTarget(row->Kind), state, row->IdType);
}

void FindManager::Start(PointerFinder::Kind kind, FindStateHint data, PointerFinder::Types idType) {
    CancelPoint();
    if (!kind)
        return;
    // Stored before the kind runs, so that `ShopId`, `LockPointer` and `CancelPoint` already act
    // on the new find if the kind leads back here.
    _lastTarget = Make<PointerFinder>(std::move(data), idType);
    Guarded("Finding", [&] { kind(*_lastTarget); });
}

// The ended find stays in `_lastTarget` until the next `Start`, but with its `ShopId` cleared, so
// `ShopId()` is empty again.
void FindManager::CancelPoint() {
    if (_lastTarget)
        _lastTarget->HidePointer();
}

void FindManager::CancelHintTarget(const FindStateHint& state) {
    // Both parts must match. A late cancel for one field thus leaves alone a find that has since
    // begun for another.
    if (_lastTarget && _lastTarget->Data.HintType == state.HintType && _lastTarget->Data.Target == state.Target)
        CancelPoint();
}

void FindManager::LockPointer() {
    if (_lastTarget)
        _lastTarget->Lock();
}

// The view looks into the find's own string, so it must not be kept past the end of that find.
std::string_view FindManager::ShopId() const {
    return _lastTarget ? _lastTarget->ShopId : std::string_view();
}

void FindManager::PointToTarget(Node* target, game::PointerType mode) {
    if (!_finderCursor)
        _finderCursor = UIManager::instance->CreateOrb<FinderPointer>(nullptr);
    if (_finderCursor)
        _finderCursor->SetToTarget(target, mode);
}

void FindManager::HidePointer() {
    if (_finderCursor)
        _finderCursor->Hide();
}

void FindManager::HidePointer(game::PointerType mode) {
    // Without a pointer `PointerType()` answers `World`; `HidePointer` then has nothing to hide
    // and returns.
    if (PointerType() == mode)
        HidePointer();
}

bool FindManager::IsPointerActive() const {
    return _finderCursor && _finderCursor->IsVisible();
}

PointerType FindManager::PointerType() const {
    return _finderCursor ? _finderCursor->CurrentMode : game::PointerType::World;
}

FinderPointer* FindManager::Pointer() const {
    return _finderCursor;
}

}  // namespace game
