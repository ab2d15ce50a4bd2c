#pragma once

#include <optional>
#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Math.h"
#include "game/interface/flights/FlyItemIcon.h"

namespace game {

/// The kinds of flight: to some target, which the icon bumps into; to a counter, out of a window; to a counter, from
/// the farm's ground.
enum class FlyTypes { ToTarget, WindowDrop, GroundDrop };

/// What the caller of any flight may choose: `{.Delay = 0.3f, .Type = FlyTypes::WindowDrop}`.
struct FlightOptions {
    float Delay = 0;
    FlyTypes Type = FlyTypes::ToTarget;
    /// Lets rays turn behind the icon.
    bool Shine = false;
    /// The icon's place in a batch: 0 is the first, -1 the last, 1 any between.
    int Index = 0;
    /// Icons with a higher order fly in front.
    int Order = 0;
    /// The icon's size in canvas units, or that of its template. Currencies are always as large as their counter's
    /// icon.
    std::optional<float> Size;
    /// Called once, also when icon or target have gone on the way.
    Callback<> OnComplete;
};

/// One picture's way across the screen.
struct Flight {
    std::string Picture;
    /// The start: a point of the farm, or with `FromCanvas` a `Node::Position` of the interface.
    Vec3 From{0};
    bool FromCanvas = false;
    /// The target, which the icon follows if it moves.
    Ref<Node> To;
    FlightOptions Options;
    /// The speed, in tenths of the screen's height a second.
    float Speed = 10;
    FlyItemIcon::TrailType Trail = FlyItemIcon::TrailType::None;
    bool HasGlitters = false;
    /// True for goods: their icons are larger, shrink away at the target, and complete as they land. Other icons
    /// complete later, after as long again as they have been under way.
    bool IsProduct = false;
    /// Lets the icon swell before it goes, in a flight `ToTarget`.
    bool DoBump = true;
    /// If set, the icon first hops to the ground beside its start and lies there for a moment. The number is one of
    /// `DropVariants` ways to hop.
    std::optional<int> DropVariant;
    /// Called `OffsetToDispatch` seconds before the icon lands.
    Callback<> OnReachOffset;
    float OffsetToDispatch = 0;

    static constexpr int DropVariants = 6;
};

/// Begins a flight, whose callbacks are called as long as `owner` lives. Without an interface they are called right
/// after the delay.
void Fly(const Object* owner, Flight flight);

/// Flies a copy of a template to a `Node::Position` of the interface. A `UIFlyAnimItem` on its root sets the pace.
void FlyTemplate(const Object* owner, std::string path, Vec3 from, bool fromCanvas, Vec3 to, FlightOptions options);

/// The `Node::Position` of the interface behind which a point of the farm is seen.
Vec3 CanvasPointOver(Vec3 farmPoint);

}  // namespace game
