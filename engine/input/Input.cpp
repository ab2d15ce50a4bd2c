/*
 * Collects what the window reports at any moment and turns it into a picture that holds still for
 * a frame. Reports go to `reported` and, for fingers, to a queue; `BeginFrame` copies the one to
 * `current` and plays the other into `touches`. The questions about pointer, wheel and keys read
 * those two alone, so they give the same answers until the next `BeginFrame`.
 */
#include "engine/input/Input.h"

#include <algorithm>
#include <deque>
#include <set>
#include <vector>

#include "engine/draw/Screen.h"

namespace engine::Input {
namespace {

struct State {
    Vec2 Pointer;
    bool IsHovering = false;
    float Wheel = 0;
    std::set<std::string, std::less<>> KeysDown, KeysHeld;
};

State reported, current;
std::deque<Touch> fingerReports;
std::vector<Touch> touches;

/// Takes a report into this frame. False if it must wait for the next one, as it would hide a phase that nobody has
/// seen yet.
bool TryApply(const Touch& report) {
    const auto touch = std::ranges::find(touches, report.Id, &Touch::Id);
    if (touch == touches.end()) {
        // Moves and lifts of a finger that isn't down are dropped, and count as taken so that they
        // don't block the queue.
        if (report.Phase == TouchPhase::Began)
            touches.push_back(report);
        return true;
    }
    // If a finger is pressed and lifted between two frames, the first frame shows `Began` and the
    // lift waits for the second.
    if (touch->Phase == TouchPhase::Began || !touch->IsDown())
        return false;

    // `CancelAll` reports no position, so a cancelled touch stays where it was.
    if (report.Phase != TouchPhase::Cancelled) {
        // Several moves in one frame add up: 3 and then 4 pixels make 7.
        touch->Delta += report.Position - touch->Position;
        touch->Position = report.Position;
    }
    if (!report.IsDown())
        touch->Phase = report.Phase;
    else if (touch->Delta != Vec2(0))
        touch->Phase = TouchPhase::Moved;
    return true;
}

void Report(int id, TouchPhase phase, Vec2 position) {
    fingerReports.push_back({id, phase, position});
    reported.Pointer = position;
}

}  // namespace

std::span<const Touch> Touches() {
    return touches;
}

Vec2 PointerPosition() {
    return touches.empty() ? current.Pointer : touches.front().Position;
}

bool IsHovering() {
    return touches.empty() && current.IsHovering;
}

bool WentDown() {
    return !touches.empty() && touches.front().Phase == TouchPhase::Began;
}

bool IsHeld() {
    return !touches.empty() && touches.front().IsDown();
}

bool WentUp() {
    return !touches.empty() && !touches.front().IsDown();
}

float Wheel() {
    return current.Wheel;
}

bool KeyWentDown(std::string_view key) {
    return current.KeysDown.contains(key);
}

bool IsKeyHeld(std::string_view key) {
    return current.KeysHeld.contains(key);
}

float DragThreshold() {
    // On a screen of 1920 by 1080 pixels this is 16.2.
    return 0.015f * std::min(Screen::Size().x, Screen::Size().y);
}

void PressFinger(int id, Vec2 position) {
    Report(id, TouchPhase::Began, position);
}

void MoveFinger(int id, Vec2 position) {
    Report(id, TouchPhase::Moved, position);
}

void LiftFinger(int id, Vec2 position) {
    Report(id, TouchPhase::Ended, position);
}

void CancelAll() {
    // Presses still waiting are forgotten, so they never show as touches. Those already shown get
    // an end that handlers can hear.
    fingerReports.clear();
    for (const Touch& touch : touches)
        fingerReports.push_back({touch.Id, TouchPhase::Cancelled});
    // Only the pointer's place is kept; hovering, wheel and keys go back to their defaults.
    reported = {reported.Pointer};
}

void Hover(Vec2 position) {
    reported.Pointer = position;
    reported.IsHovering = true;
}

void EndHover() {
    reported.IsHovering = false;
}

void TurnWheel(float notches) {
    reported.Wheel += notches;
}

void PressKey(std::string key) {
    // Releasing takes the key from `KeysHeld` alone, so a key struck and released between two
    // frames still shows as gone down.
    reported.KeysDown.insert(key);
    reported.KeysHeld.insert(std::move(key));
}

void ReleaseKey(std::string key) {
    reported.KeysHeld.erase(key);
}

void BeginFrame() {
    // The copy must come before the resets, or wheel turns and key strokes would be lost.
    current = reported;
    reported.Wheel = 0;
    reported.KeysDown.clear();

    // Lifted touches must go before the rest are marked `Stationary`, which would bring them back
    // to life.
    std::erase_if(touches, [](const Touch& touch) { return !touch.IsDown(); });
    for (Touch& touch : touches)
        touch = {touch.Id, TouchPhase::Stationary, touch.Position};
    // Stops at the first report that must wait. Those behind it wait too, even for other fingers,
    // which keeps their order.
    while (!fingerReports.empty() && TryApply(fingerReports.front()))
        fingerReports.pop_front();
}

}  // namespace engine::Input
