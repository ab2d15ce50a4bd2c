#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/input/Pick.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Scene.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

struct Listener : Component, PressHandler, ClickHandler, HoverHandler, DragHandler {
    void OnPointerDown(const PointerEvent&) override { Heard += Input::WentDown() ? "down " : "late-down "; }
    void OnPointerUp(const PointerEvent&) override { Heard += Input::WentUp() ? "up " : "late-up "; }
    void OnPointerClick(const PointerEvent&) override { Heard += "click "; }
    void OnPointerEnter(const PointerEvent&) override { Heard += "enter "; }
    void OnPointerExit(const PointerEvent&) override { Heard += "exit "; }
    void OnBeginDrag(const PointerEvent&) override { Heard += "begin "; }
    void OnDrag(const PointerEvent&) override { Heard += "drag "; }
    void OnEndDrag(const PointerEvent&) override { Heard += "end "; }

    std::string Heard;
};

// A unit has 100 pixels. The shed's door covers 700 to 900 across, and the ball lies behind it.
constexpr const char* Yard = R"(
    <Node>
      <Camera OrthographicSize="4.5" position="0 0 -10"/>
      <Node name="Shed"><BoxCollider name="Door" size="1 2 2" scale="-2 1 1"/></Node>
      <SphereCollider name="Ball" layer="Toys" position="0 0 5" radius="0.5"/>
    </Node>)";
const Vec2 Door(800, 450), DoorEdge(898, 450), BesideDoor(903, 450), Grass(1200, 450);

TEST(Pointer, GesturesReachTheNearestHandlerAbove) {
    struct Case {
        const char* What;
        std::function<void()> Gesture;
        const char* Heard;
    };
    const Case cases[] = {
        {"tap", [] { Tap(Door); }, "enter down up click exit "},
        {"tap within one frame", [] { Input::PressFinger(0, Door), Input::LiftFinger(0, Door); },
         "enter down up click exit "},
        {"shaky tap", [] { Drag(Door, Door + Vec2(12, 0), 2); }, "enter down up click exit "},
        {"drag", [] { Drag(Door, Door + Vec2(30, 0), 2); }, "enter down begin drag drag up end exit "},
        {"slip off", [] { Drag(DoorEdge, BesideDoor, 1); }, "enter down exit up "},
        {"sweep in", [] { Drag(Grass, Door, 1); }, "enter exit "},
        {"second finger",
         [] {
             Input::PressFinger(0, Door), Input::PressFinger(1, Grass), RunFrames();
             Input::LiftFinger(1, Grass), RunFrames(), Input::LiftFinger(0, Door);
         },
         "enter down up exit "},
        {"window hidden", [] { Input::PressFinger(0, Door), RunFrames(), Input::CancelAll(); }, "enter down up exit "},
        {"mouse passes", [] { Input::Hover(Door), RunFrames(), Input::EndHover(); }, "enter exit "},
    };
    const Listener* listener = Build(Yard)->Find("Shed")->Add<Listener>();
    for (const Case& c : cases) {
        const size_t before = listener->Heard.size();
        c.Gesture();
        RunFrames(3);
        EXPECT_EQ(listener->Heard.substr(before), c.Heard) << c.What;
    }
}

TEST(Pointer, APressedThingMayVanish) {
    Node* shed = Build(Yard)->Find("Shed");
    shed->Add<Listener>();
    Input::PressFinger(0, Door);
    RunFrames();
    shed->Destroy();
    EXPECT_EQ(Pick(Door).size(), 1u);
    Input::MoveFinger(0, Grass);
    Input::LiftFinger(0, Grass);
    RunFrames(2);
    EXPECT_TRUE(Input::Touches().empty());
}

TEST(Pick, ListsFrontToBackWhatRunningCamerasShow) {
    Build(Yard);
    const std::vector<Hit> hits = Pick(Door);
    ASSERT_EQ(hits.size(), 2u);
    EXPECT_EQ(hits[0].Target->Name(), "Door");
    EXPECT_THAT(hits[1].Point, IsNear(Vec3(0, 0, 4.5f)));
    EXPECT_THAT(hits[1].Normal, IsNear(-Axis::Forward));

    const Ray ray = Camera::Main()->ScreenToRay(Door);
    EXPECT_EQ(CastRay(ray, {.Layers = {"Toys"}})->Target->Name(), "Ball");
    EXPECT_FALSE(CastRay(ray, {.MaxDistance = 8}));
    EXPECT_FALSE(GroundPoint(ray, -1)) << "a level ray never comes down";

    Camera::Main()->SetOn(false);
    EXPECT_TRUE(Pick(Door).empty());
}

TEST(Camera, ScreenAndWorldAgreeWithTheProjection) {
    const Camera* camera = Build(R"(<Camera position="-6.5 10 -6.5" rotation="47.41 45 0"/>)")->Get<Camera>();
    const Vec3 point(3, 0, -1);
    const Vec2 pixel = camera->WorldToScreen(point);
    EXPECT_GT(pixel.x, 800) << "+x and -z is to the right";
    EXPECT_THAT(*GroundPoint(camera->ScreenToRay(pixel)), IsNear(point));

    const Vec4 clip = camera->Projection() * camera->View() * Vec4(point, 1);
    EXPECT_THAT((Vec2(clip) / clip.w + 1.0f) * Vec2(800, 450), IsNear(pixel, 0.01f));
}

TEST(Camera, ANarrowScreenMayShowMoreButNoLess) {
    const Camera* camera = Build(R"(<Camera narrowest-aspect="1.5"/>)")->Get<Camera>();
    Screen::SetSize({1500, 1000});
    const Vec3 corner = camera->ScreenToWorld({1500, 1000}, 10);
    Screen::SetSize({1000, 1000});
    EXPECT_THAT(camera->ScreenToWorld({1000, 1000}, 10), IsNear(corner * Vec3(1, 1.5f, 1)));
}

}  // namespace
}  // namespace tests
