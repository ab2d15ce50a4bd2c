#pragma once

#include <vector>

#include "engine/input/Pick.h"
#include "game/interface/UIComponentBase.h"

namespace game {

class ProductionView;
class UIOrbWorkerInteract;
class UIOverlayBase;

/// Covers the farm while a field's or a pasture's window is open, and says what a touch on the farm means: a tap on a
/// cell or an animal, on a worker, or on another building to which the window is to turn. It lies beneath the orbs,
/// which therefore take their own taps.
///
///     <UIWindowFieldHitRect name="HitRect" anchors="stretch"><Add.HitArea/></UIWindowFieldHitRect>
class UIWindowProductionHitRect : public UIComponentBase, public DragHandler {
public:
    /// Makes it come and go with the window. Call it once, from the window's `Initialize`.
    void Serve(UIOverlayBase& window);
    void SetTargetProduction(ProductionView* view);
    /// Whether the window has a use for a press at this pixel. For the window's `IsMisscliked`.
    bool IsOnProduction(Vec2 pixel) const;

    /// The pixels over which the finger has passed since the frame before, close enough together to miss no cell or
    /// animal.
    static std::vector<Vec2> SweptPixels(const PointerEvent& event);

    /// The front-most T under a pixel, in the interface or on the farm, that passes the test. Null for none.
    template <class T, class Test>
    static T* FirstAt(Vec2 pixel, Test passes) {
        for (const Hit& hit : Pick(pixel)) {
            if (T* found = hit.Target->template GetAbove<T>(); found && passes(*found))
                return found;
        }
        return nullptr;
    }
    /// The field or pasture under a pixel. Null for none.
    static ProductionView* GetProductionView(Vec2 pixel);
    static UIOrbWorkerInteract* GetWorkerInteractOrb(Vec2 pixel);

    void OnPointerClick(const PointerEvent& event) override;

protected:
    virtual bool TryInteractWithUnit(const PointerEvent& /*event*/) { return false; }
    virtual bool TryInteractWithWorker(const PointerEvent& event);
    virtual bool TryOpenAnotherView(const PointerEvent& event);

    void OnBeginDrag(const PointerEvent& /*event*/) override {}
    void OnDrag(const PointerEvent& /*event*/) override {}
    void OnEndDrag(const PointerEvent& /*event*/) override {}

private:
    Ref<ProductionView> _currentView;

    BOOST_DESCRIBE_CLASS(UIWindowProductionHitRect, (UIComponentBase), (), (), ())
};

}  // namespace game
