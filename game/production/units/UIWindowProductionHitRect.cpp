#include "game/production/units/UIWindowProductionHitRect.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "game/core/EventAggregator.h"
#include "game/interface/UIManager.h"
#include "game/interface/overlays/MissclickHelper.h"
#include "game/people/orbs/WorkerOrbs.h"
#include "game/production/factory/FactoryView.h"
#include "game/production/units/UIOrbProductionUnit.h"
#include "game/production/units/UIOrbWorkerPanel.h"

namespace game {

void UIWindowProductionHitRect::Serve(UIOverlayBase& window) {
    window.OnActivated.Add(this, [this] {
        GetNode()->SetParent(UIManager::instance->OrbsRoot->Parent());
        GetNode()->SetAsFirstSibling();
        Show(true);
    });
    window.OnDeactivationStarted.Add(this, [this, home = Ref(GetNode()->Parent())] {
        Show(false);
        GetNode()->SetParent(home);
    });
}

void UIWindowProductionHitRect::SetTargetProduction(ProductionView* view) {
    _currentView = view;
}

bool UIWindowProductionHitRect::IsOnProduction(Vec2 pixel) const {
    const std::vector<Node*> hits = MissclickHelper::HitsAt(pixel);
    if (hits.empty())
        return false;
    const Node* front = hits.front();
    if (front == GetNode())
        return GetProductionView(pixel) || GetWorkerInteractOrb(pixel);
    return front->GetAbove<UIOrbProductionUnit>() || front->GetAbove<UIOrbWorkerPanel>();
}

std::vector<Vec2> UIWindowProductionHitRect::SweptPixels(const PointerEvent& event) {
    const int steps = 1 + static_cast<int>(glm::length(event.Delta) / Input::DragThreshold());
    std::vector<Vec2> pixels;
    for (int stepsLeft = steps - 1; stepsLeft >= 0; --stepsLeft)
        pixels.push_back(event.Position - event.Delta * (static_cast<float>(stepsLeft) / static_cast<float>(steps)));
    return pixels;
}

ProductionView* UIWindowProductionHitRect::GetProductionView(Vec2 pixel) {
    return FirstAt<ProductionView>(pixel, [](ProductionView& view) { return !dynamic_cast<FactoryView*>(&view); });
}

UIOrbWorkerInteract* UIWindowProductionHitRect::GetWorkerInteractOrb(Vec2 pixel) {
    return MissclickHelper::RaycastFirst<UIOrbWorkerInteract>(pixel);
}

void UIWindowProductionHitRect::OnPointerClick(const PointerEvent& event) {
    if (!TryInteractWithUnit(event) && !TryInteractWithWorker(event))
        TryOpenAnotherView(event);
}

bool UIWindowProductionHitRect::TryInteractWithWorker(const PointerEvent& event) {
    const UIOrbWorkerInteract* orb = GetWorkerInteractOrb(event.Position);
    if (orb && MayClick(*orb->GetNode()))
        EventAggregator::instance->HandleWorkerClicked(orb->Worker());
    return orb;
}

bool UIWindowProductionHitRect::TryOpenAnotherView(const PointerEvent& event) {
    ProductionView* view = GetProductionView(event.Position);
    if (!view || view == _currentView || !MayClick(*view->GetNode()))
        return false;
    if (_currentView)
        _currentView->ExitUi();
    view->EnterUi();
    return true;
}

}  // namespace game
