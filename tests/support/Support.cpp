#include "tests/support/Support.h"

#include "engine/app/Frame.h"
#include "engine/core/Background.h"
#include "engine/input/Input.h"
#include "engine/scene/Template.h"

namespace tests {

void RunFrames(int count, float frameTime) {
    for (int frame = 0; frame < count; ++frame) {
        Background::WaitUntilIdle();
        RunFrame(frameTime);
    }
}

void RunSeconds(float seconds) {
    RunFrames(static_cast<int>(std::lround(seconds / FrameTime)));
}

TimeZone::TimeZone(const char* zone) {
    setenv("TZ", zone, 1);
    tzset();
}

TimeZone::~TimeZone() {
    unsetenv("TZ");
    tzset();
}

Node* Build(const std::string& xml, Node* parent) {
    return Template::Decode({"test.xml", [&] { return xml; }})->Instantiate(parent);
}

void Tap(Vec2 at) {
    Drag(at, at, 0);
}

void Drag(Vec2 from, Vec2 to, int frames) {
    Input::PressFinger(0, from);
    RunFrames();
    for (int frame = 1; frame <= frames; ++frame) {
        Input::MoveFinger(0, glm::mix(from, to, static_cast<float>(frame) / frames));
        RunFrames();
    }
    Input::LiftFinger(0, to);
    RunFrames();
}

}  // namespace tests
