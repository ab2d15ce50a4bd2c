#pragma once

#include <optional>
#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Math.h"
#include "game/interface/flights/FlyItemIcon.h"

namespace game {

/// To some target, which the icon bumps into; or to a counter, out of a window or from the farm's ground.
enum class FlyTypes { ToTarget, WindowDrop, GroundDrop };

/// What the caller of any flight may choose: `{.Delay = 0.3f, .Type = FlyTypes::WindowDrop}`.
struct FlightOptions {
    float Delay = 0;
    FlyTypes Type = FlyTypes::ToTarget;
    /// Rays turn behind the icon.
    bool Shine = false;
    /// Its place in a batch: 0 is the first, -1 the last, 1 any between.
    int Index = 0;
    /// Higher ones fly in front.
    int Order = 0;
    /// In canvas units; the template's without one. Currencies are always as large as their counter's icon.
    std::optional<float> Size;
    /// Comes once, also when icon or target have gone on the way.
    Callback<> OnComplete;
};

/// One picture's way across the screen.
struct Flight {
    std::string Picture;
    /// A point of the farm, or with `FromCanvas` a `Node::Position` of the interface.
    Vec3 From{0};
    bool FromCanvas = false;
    /// Followed while it moves.
    Ref<Node> To;
    FlightOptions Options;
    /// In tenths of the screen's height a second.
    float Speed = 10;
    FlyItemIcon::TrailType Trail = FlyItemIcon::TrailType::None;
    bool HasGlitters = false;
    /// Goods are larger, shrink away at the target, and complete as they land. Other icons complete later, after as
    /// long again as they have been under way.
    bool IsProduct = false;
    /// For `ToTarget`: it swells before it goes.
    bool DoBump = true;
    /// First hops to the ground beside its start, in one of `DropVariants` ways, and lies there for a moment.
    std::optional<int> DropVariant;
    /// Comes `OffsetToDispatch` seconds before it lands.
    Callback<> OnReachOffset;
    float OffsetToDispatch = 0;

    static constexpr int DropVariants = 6;
};

/// Its calls are made for as long as `owner` lives. Without an interface they come right after the delay.
void Fly(const Object* owner, Flight flight);

/// Flies a copy of a template to a `Node::Position` of the interface. A `UIFlyAnimItem` on its root sets the pace.
void FlyTemplate(const Object* owner, std::string path, Vec3 from, bool fromCanvas, Vec3 to, FlightOptions options);

/// The `Node::Position` of the interface behind which a point of the farm is seen.
Vec3 CanvasPointOver(Vec3 farmPoint);

}  // namespace game
