/*
 * Runs the pasture window: it tells the farm's pastures when it opens and closes, offers the
 * basket while a product waits, and collects from animals that the basket crosses. Opened lists
 * the pastures, and the frame's basket check, the sweep and the test for a missed click read that
 * list. A basket drag starts in SetSweeping, gathers its crossings in _sweep with each movement,
 * and is judged and cleared in HandleDropCollectorEndDrag.
 */
#include "game/production/pasture/UIWindowPasture.h"

#include "engine/input/Input.h"
#include "engine/scene/ComponentClass.h"
#include "game/farm/SceneManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/production/models/FarmPasture.h"
#include "game/production/pasture/FarmAnimalView.h"
#include "game/production/pasture/PastureView.h"
#include "game/production/pasture/UIWindowPastureHitRect.h"
#include "game/production/staff/UIWorkerPanel.h"
#include "game/production/units/UIDropCollector.h"
#include "game/production/units/UIOrbWorkerPanel.h"

namespace game {

COMPONENT(UIWindowPasture)

void UIWindowPasture::Initialize() {
    UIWorkerListProduction::Initialize();
    _pastureRect->Serve(*this);
    _dropCollector->OnDropCollectorStartDrag.Add(this, [this] { SetSweeping(true); });
    _dropCollector->OnDropCollectorDrag.Add(this, &UIWindowPasture::HandleDropCollectorDrag);
    _dropCollector->OnDropCollectorEndDrag.Add(this, &UIWindowPasture::HandleDropCollectorEndDrag);
}

void UIWindowPasture::SetContent(PastureView& view) {
    if (_view == &view)
        return;
    // The close call must go out before _view changes, since TellPastures compares each pasture
    // with _view to say which one the window stood for. Opened then repeats the open calls with
    // the new one.
    if (IsShowing())
        TellPastures(false);
    _view = &view;
    _pastureRect->SetTargetProduction(&view);
    if (IsShowing())
        Opened();
}

void UIWindowPasture::Opened() {
    _pastureViews.clear();
    for (PastureView* view : SceneManager::instance->GetObjectViewsByType<PastureView>())
        _pastureViews.emplace_back(view);
    TellPastures(true);
    UIWorkerListProduction::Opened();
    UpdateDropPanel();
}

void UIWindowPasture::HandleDeactivationStarted() {
    _dropCollector->Revert();
    UIWorkerListProduction::HandleDeactivationStarted();
    TellPastures(false);
}

// Each pasture gets the call, not just the window's own; the flag is true for the one in _view.
void UIWindowPasture::TellPastures(bool isOpen) {
    for (PastureView* view : SceneManager::instance->GetObjectViewsByType<PastureView>()) {
        if (isOpen)
            view->HandleWindowOpen(view == _view);
        else
            view->HandleWindowClose(view == _view);
    }
}

bool UIWindowPasture::IsMisscliked() const {
    // A press beside an animal's timer only puts that away.
    const auto showsTimer = [](const PastureView* view) { return view && view->ShowsTimer(); };
    const Vec2 pixel = Input::PointerPosition();
    // A press counts as missed only if the base says so, it lies off the production, and no listed
    // pasture shows a timer.
    return UIWorkerListProduction::IsMisscliked() && !_pastureRect->IsOnProduction(pixel) &&
           std::ranges::none_of(_pastureViews, showsTimer);
}

PastureView* UIWindowPasture::View() const {
    return _view;
}

UIDropCollector* UIWindowPasture::DropCollector() const {
    return _dropCollector;
}

BuildingObjectBase* UIWindowPasture::GetTargetDevice() const {
    return _view ? &_view->Pasture() : nullptr;
}

// Needs a view, so SetContent has to come first.
Node* UIWindowPasture::FlyPortraitTarget() const {
    return _view->WorkerPanelOrb()->FlyPortraitTarget;
}

void UIWindowPasture::HandlePortraitLanded() {
    _view->WorkerPanelOrb()->UpdateOnWorkerAssign();
}

void UIWindowPasture::FrameUpdate(float deltaTime) {
    UpdateDropPanel();
    GiveWayToLevelUp(deltaTime);
}

// Runs each frame, so the basket goes away as soon as the last product is taken. A drag still
// under way is stopped before the basket is hidden. Entries that have become null since Opened
// count as having no product.
void UIWindowPasture::UpdateDropPanel() {
    const auto hasProduct = [](const PastureView* view) { return view && view->GetAnimalToCollect(); };
    const bool isAnyReady = std::ranges::any_of(_pastureViews, hasProduct);
    if (!isAnyReady)
        _dropCollector->StopDragWithEvent();
    _dropCollector->SetActive(isAnyReady);
}

void UIWindowPasture::SetSweeping(bool isSweeping) {
    for (PastureView* view : _pastureViews) {
        if (!view)
            continue;
        view->UpdateCollectColliders(isSweeping);
        view->Pasture().ResetCollectionFailStreak();
    }
}

void UIWindowPasture::HandleDropCollectorDrag(const PointerEvent& event) {
    for (const Vec2& pixel : UIWindowPastureHitRect::SweptPixels(event)) {
        FarmAnimalView* animal = UIWindowPastureHitRect::GetAnimal(pixel, true, AnimalStatus::WaitingForCollect);
        // Over bare ground the pixel is skipped. Over an animal that is not waiting for
        // collection, Cross is still called, with null, so a sweep over unready animals differs
        // from one over empty land.
        if (!animal && !UIWindowPastureHitRect::GetAnimal(pixel, true, AnimalStatus::Any))
            continue;
        // The collection goes to the pasture above the animal's own node, which need not be the
        // one in _view.
        if (_sweep.Cross(animal) && animal->GetNode()->GetAbove<PastureView>()->TryCollectFromAnimal(*animal, true))
            _dropCollector->PlayCatch();
    }
}

void UIWindowPasture::HandleDropCollectorEndDrag() {
    SetSweeping(false);
    // Takes out the finished sweep and leaves a fresh one, so that the next drag starts without
    // these crossings.
    if (std::exchange(_sweep, {}).IsInVain())
        UIHelper::Refuse("Menu_nothing_to_collect_message");
}

}  // namespace game
