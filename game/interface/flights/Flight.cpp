/*
 * Flies pictures over the interface's overlay and tells the caller when they arrive. `Fly` waits
 * out the delay, then `SetOut` makes the icon, lets it hop if asked, moves it along its curves and
 * has it vanish. Tweens belong to the icon but the callbacks to the owner, so they come even if
 * there is no icon or it is destroyed early. `FlyTemplate` does the same more simply, for any
 * template and a fixed end point.
 */
#include "game/interface/flights/Flight.h"

#include "engine/draw/Camera.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectFrame.h"
#include "game/interface/UIManager.h"

namespace game {
namespace {

// Shares of a flight's time.
constexpr float Moving = 0.9f;
// Less than `Moving`, so icons other than goods begin to vanish just before they stop: in a flight
// of 1 second at 0.85, while the motion lasts until 0.9.
constexpr float Landed = 0.85f;

Node* Sky() {
    return UIManager::instance ? UIManager::instance->OverlayRoot.Get() : nullptr;
}

float SecondsBetween(Vec3 from, Vec3 to, float speed) {
    constexpr float TenthOfTheScreen = 108, Shortest = 0.3f;
    // At speed 10, a way of 1080 units takes 1080 / (108 * 10) = 1 second. One of 216 would take
    // 0.2 and is raised to 0.3. The lower bound on speed also prevents a division by zero.
    return std::max(glm::distance(Vec2(from), Vec2(to)) / (TenthOfTheScreen * std::max(speed, 0.1f)), Shortest);
}

void After(const Object* owner, float seconds, std::function<void()> call) {
    // Without a delay the call is made at once, before `After` returns.
    if (seconds > 0)
        DelayedCall(owner, seconds, std::move(call));
    else
        call();
}

FlyItemIcon* CreateIcon(const Flight& flight) {
    const char* path = flight.IsProduct ? "Prefabs/Fly Items/FlyItemProductIcon" : "Prefabs/Fly Items/FlyItemIcon";
    FlyItemIcon* icon = Sky() && flight.To ? Instantiate<FlyItemIcon>(path, Sky()) : nullptr;
    if (!icon)
        return nullptr;
    if (flight.Options.Size)
        RectFrame::Of(icon).SetSize(Vec2(*flight.Options.Size));
    // A point of the farm is converted only now, after the delay, so it fits where the camera
    // looks at this moment.
    icon->GetNode()->SetPosition(flight.FromCanvas ? flight.From : CanvasPointOver(flight.From));
    icon->SetContent(flight.Picture);
    icon->ToggleGlitter(flight.HasGlitters);
    // Glitters override the trail that the flight asks for.
    icon->ActivateTrail(flight.HasGlitters ? FlyItemIcon::TrailType::UniqueResource : flight.Trail);
    icon->Shine->SetActive(flight.Options.Shine);
    icon->SetOrderOnLayer(flight.Options.Order);
    icon->PlayTweens();
    return icon;
}

/// Gives the place where it comes to lie.
Vec3 ShowDrop(Node* icon, int variant) {
    constexpr Vec2 Places[Flight::DropVariants] = {{-90, -30},  {90, -30},  {0, -70},
                                                   {-150, -70}, {150, -70}, {40, -130}};
    constexpr float HopHeight = 110, RiseSeconds = 0.25f, FallSeconds = 0.55f;
    // The remainder keeps any variant from 0 up within the table: 7 gives the same place as 1.
    const Vec3 start = icon->Position(), end = start + Vec3(Places[variant % Flight::DropVariants], 0);
    // Sideways motion lasts as long as rise and fall together, 0.8 seconds. Of the 1.4 that
    // `SetOut` waits, 0.6 are left for lying still.
    TweenPosition(icon, icon, Coordinate::X, end.x, RiseSeconds + FallSeconds);
    TweenSequence(icon)
        .Append(TweenPosition(icon, icon, Coordinate::Y, start.y + HopHeight, RiseSeconds))
        .Append(TweenPosition(icon, icon, Coordinate::Y, end.y, FallSeconds).With(Ease::OutBounce));
    return end;
}

RunningTween Move(FlyItemIcon* icon, const Flight& flight, Vec3 from, float seconds) {
    const Curve& x = flight.HasGlitters ? icon->FlyCurveX2 : icon->FlyCurveX;
    const Curve& y = flight.HasGlitters ? icon->FlyCurveY2 : icon->FlyCurveY;
    // Remembers the target's last position, so that the icon still has somewhere to go if the
    // target is destroyed on the way. The curves are held by reference, which works because the
    // icon that has them also owns the tween.
    const auto show = [icon, &x, &y, from, target = flight.To, to = flight.To->Position()](float time) mutable {
        if (target)
            to = target->Position();
        icon->GetNode()->SetPosition({Blend(from.x, to.x, x.At(time)), Blend(from.y, to.y, y.At(time)), 0});
    };
    // Linear, as the curves already shape the motion.
    return Tween(icon, 0.0f, 1, seconds, show).With(Ease::Linear);
}

void Vanish(FlyItemIcon* icon, const Flight& flight) {
    constexpr float ShrinkSeconds = 0.4f;
    icon->Shine->SetActive(false);
    // Only goods, and bumping icons in a flight `ToTarget`, shrink away. The rest disappear at
    // once.
    if (!flight.IsProduct && (flight.Options.Type != FlyTypes::ToTarget || !flight.DoBump))
        return icon->GetNode()->Destroy();
    TweenScale(icon, icon->ScaleTarget, 0, ShrinkSeconds).With(flight.IsProduct ? Ease::InOutCubic : Ease::InBack);
    icon->GetNode()->DestroyAfter(ShrinkSeconds);
}

void SetOut(const Object* owner, const Flight& flight) {
    constexpr float DropSeconds = 1.4f;
    // Both stay 0 if no icon can be made, so the callbacks don't wait for a flight that nobody
    // sees.
    float landing = 0, completion = 0;
    if (FlyItemIcon* icon = CreateIcon(flight)) {
        const float wait = flight.DropVariant ? DropSeconds : icon->MoveDelay;
        const Vec3 from =
            flight.DropVariant ? ShowDrop(icon->GetNode(), *flight.DropVariant) : icon->GetNode()->Position();
        const float seconds = SecondsBetween(from, flight.To->Position(), flight.Speed);
        // With a wait of 0.2 and a flight of 1 second, goods land and complete at 1.2. Other icons
        // land at 0.2 + 0.85 = 1.05 and complete at 1.05 + 0.2 + 1 = 2.25.
        landing = wait + seconds * (flight.IsProduct ? 1 : Landed);
        completion = flight.IsProduct ? landing : landing + wait + seconds;
        Move(icon, flight, from, seconds * Moving).Delay(wait);
        // Owned by the icon, so it is dropped if the icon goes first.
        DelayedCall(icon, landing, [icon, flight] { Vanish(icon, flight); });
    }
    DelayedCall(owner, landing - flight.OffsetToDispatch, flight.OnReachOffset);
    DelayedCall(owner, completion, flight.Options.OnComplete);
}

}  // namespace

void Fly(const Object* owner, Flight flight) {
    const float delay = flight.Options.Delay;
    After(owner, delay, [owner, flight = std::move(flight)] { SetOut(owner, flight); });
}

void FlyTemplate(const Object* owner, std::string path, Vec3 from, bool fromCanvas, Vec3 to, FlightOptions options) {
    constexpr float UsualSpeed = 3;
    After(owner, options.Delay, [=] {
        float completion = 0;
        if (Node* node = Sky() ? Instantiate(path, Sky()) : nullptr) {
            const UIFlyAnimItem* item = node->Get<UIFlyAnimItem>();
            const float stay = item ? item->DestoryDelay : 0;
            node->SetPosition(fromCanvas ? from : CanvasPointOver(from));
            const float seconds = SecondsBetween(node->Position(), to, item ? item->Speed : UsualSpeed);
            // Different easing for the two coordinates bends the path.
            TweenPosition(node, node, Coordinate::X, to.x, seconds * Moving).With(Ease::InQuad);
            TweenPosition(node, node, Coordinate::Y, to.y, seconds * Moving).With(Ease::InOutCubic);
            // With a flight of 1 second and a stay of 0.5, completion comes at 1.35 and the node
            // is destroyed at 1.85.
            completion = seconds * Landed + stay;
            node->DestroyAfter(completion + stay);
        }
        DelayedCall(owner, completion, options.OnComplete);
    });
}

Vec3 CanvasPointOver(Vec3 farmPoint) {
    const Camera* camera = Camera::Main();
    // Goes from the farm to screen pixels, then back through the canvas's own mapping to its
    // units. Without a camera the answer is the origin.
    return camera ? Vec3(Canvas::ToPixels(Sky()).Inverse()(Vec2(camera->WorldToScreen(farmPoint))), 0) : Vec3(0);
}

}  // namespace game
