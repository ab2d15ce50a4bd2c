/*
 * Decides which visuals the running cameras can see, and works out their colours and world boxes
 * for drawing. Visuals join a roster while they run. `FindWhatIsOnScreen` walks it once a frame,
 * after everything has moved, and hands each change to `SetOnScreen`, which raises the events.
 * `InWorld` keeps its last result, so asking for bounds again costs little while nothing moves.
 */
#include "engine/draw/visuals/Visual.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/draw/Frustum.h"
#include "engine/scene/Node.h"
#include "engine/scene/Roster.h"
#include "engine/time/Clock.h"

namespace engine {
namespace {

// The length of one pulse: the glow is 0 at its start, `BlinkGlow` after 0.45 seconds and 0 again
// after 0.9. All blinking visuals read the same clock and so pulse together.
constexpr double BlinkSeconds = 0.9;
constexpr float BlinkGlow = 0.4f;
constexpr Color ShadedTint{0.86f, 0.85f, 0.88f};
constexpr float ShadedGrey = 0.4f;

}  // namespace

void Visual::FindWhatIsOnScreen() {
    std::vector<std::pair<const Camera*, Frustum>> views;
    for (const Camera* camera : Camera::All())
        views.emplace_back(camera, Frustum(camera->Projection() * camera->View()));

    // Listeners are told afterwards, as they may switch visuals on and off.
    std::vector<std::pair<Visual*, bool>> changes;
    for (Visual* visual : Roster<Visual>::All()) {
        const Bounds bounds = visual->WorldBounds();
        const bool isSeen = std::ranges::any_of(views, [&](const auto& view) {
            return view.second.Touches(bounds) && view.first->Shows(*visual->GetNode());
        });
        if (isSeen != visual->_isOnScreen)
            changes.emplace_back(visual, isSeen);
    }
    // A listener called earlier in this loop may have switched off a visual further down the list.
    // It has then left the screen already, and without the second check it would be marked as seen
    // while not running.
    for (const auto& [visual, isSeen] : changes)
        visual->SetOnScreen(isSeen && visual->IsRunning());
}

void Visual::SetInFront(const Node& node, bool isInFront) {
    for (Visual* visual : node.GetAllBelow<Visual>(Search::All))
        visual->InFront = isInFront;
}

Finish Visual::FinishWith(Color tint) const {
    // Shading sets a floor for the grey and adds nothing to it: a `Greyscale` of 0.1 becomes 0.4,
    // while 0.7 stays 0.7.
    Finish finish{Shaded ? tint * ShadedTint : tint, std::clamp(Greyscale, Shaded ? ShadedGrey : 0, 1.0f)};
    finish.Tint.A = std::clamp(tint.A * Opacity, 0.0f, 1.0f);
    if (Blink)
        finish.Glow =
            BlinkGlow * static_cast<float>(1 - std::cos(glm::radians(360 * Clock::Time() / BlinkSeconds))) / 2;
    return finish;
}

void Visual::Enabled() {
    Roster<Visual>::Join(this);
}

// Once off the roster, a visual is no longer visited by `FindWhatIsOnScreen`, so it must be told
// here that it has left the screen.
void Visual::Disabled() {
    Roster<Visual>::Leave(this);
    SetOnScreen(false);
}

Bounds Visual::InWorld(const Bounds& local) const {
    const uint32_t version = GetNode()->PlaceVersion();
    if (std::exchange(_boundsVersion, version) != version || local.Min != _localBounds.Min ||
        local.Max != _localBounds.Max) {
        _localBounds = local;
        _worldBounds = Transformed(local, GetNode()->WorldMatrix());
    }
    return _worldBounds;
}

void Visual::SetOnScreen(bool isOnScreen) {
    if (std::exchange(_isOnScreen, isOnScreen) != isOnScreen)
        (isOnScreen ? OnCameOnScreen : OnLeftScreen).Raise();
}

}  // namespace engine
