#pragma once

#include <memory>
#include <string>
#include <vector>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/scene/Node.h"
#include "game/Game.h"

/// What table tests share. Each test starts with the game's content mounted, empty scenes, a screen of 1600 × 900
/// and the same random numbers; main.cpp clears up after it.
namespace tests {

using namespace engine;

constexpr float FrameTime = 1.0f / 60;

/// Runs frames, each after all background work is done.
void RunFrames(int count = 1, float frameTime = FrameTime);
/// Runs frames of a quarter of a second.
inline void RunQuarters(int count) {
    RunFrames(count, 0.25f);
}

/// The middle of the screen.
inline const Vec2 Middle(800, 450);
void RunSeconds(float seconds);

/// Instantiates a template given as text.
Node* Build(const std::string& xml, Node* parent = nullptr);

/// Puts a finger down, moves it in pixels, a step each frame, and lifts it.
void Tap(Vec2 at);
void Drag(Vec2 from, Vec2 to, int frames = 10);

/// Matches a vector close to another: `EXPECT_THAT(node->Position(), IsNear(Vec3(1, 0, 2)))`.
template <int Length>
auto IsNear(glm::vec<Length, float> expected, float tolerance = 1e-3f) {
    return testing::Truly([=](glm::vec<Length, float> value) { return glm::distance(value, expected) <= tolerance; });
}

/// Lets the device stand in a time zone for as long as it lives: "WEST+5" is five hours behind UTC.
struct TimeZone {
    explicit TimeZone(const char* zone);
    ~TimeZone();
};

/// Catches warnings and errors for as long as it lives. An error that nobody catches fails the test.
class CaughtLog {
public:
    CaughtLog();
    ~CaughtLog();

    std::vector<std::string> Lines;
};

}  // namespace tests
