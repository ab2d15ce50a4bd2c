#include "engine/input/Input.h"
#include "game/camera/FarmCamera.h"
#include "game/core/EventAggregator.h"
#include "tests/support/TestFarm.h"

namespace tests {
namespace {

struct FarmCameraTest : testing::Test {
    FarmCameraTest() {
        Build(R"(<FarmCamera _minCameraPosition="0 0 0" _maxCameraPosition="100 0 100">
                   <Camera rotation="47.4 45 0"/>
                 </FarmCamera>)");
        RunSeconds(0.6f);
        EventAggregator::instance->OnCameraFinishedScroll.Add(&Farm, [this](Vec3 at) { Arrivals.push_back(at); });
    }

    static FarmCamera& View() { return *FarmCamera::Instance; }
    static bool PlayerCanScroll() {
        const Vec3 before = View().Position();
        Drag({800, 450}, {840, 450});
        View().ClearScroll();
        return View().Position() != before;
    }

    static PlayerState SavedView() {
        PlayerState state;
        state.CameraState = {50, 0, 50, 1.5f};
        return state;
    }

    TestFarm Farm{SavedView()};
    std::vector<Vec3> Arrivals;
};

TEST_F(FarmCameraTest, LocksAreCounted) {
    struct Case {
        std::string_view Steps;  // Lock, Decrease, Unlock, another's decrease, the owner's End; the overriding lock on
                                 // (+) and off (-)
        bool IsFree;
    };
    for (const Case& c :
         {Case{"L", false}, Case{"LD", true}, Case{"LLD", false}, Case{"LLU", true}, Case{"DDL", false},
          Case{"Ld", false}, Case{"LLE", true}, Case{"+LU", false}, Case{"L+-", false}, Case{"+L-D", true}}) {
        Own<Object> owner = Make<Object>();
        for (const char step : c.Steps) {
            switch (step) {
                case 'L': FarmCamera::Lock(owner.Get()); break;
                case 'D': FarmCamera::DecreaseLock(owner.Get()); break;
                case 'd': FarmCamera::DecreaseLock(&Farm); break;
                case 'E': owner.Reset(); break;
                case 'U': FarmCamera::Unlock(); break;
                default: View().SetOverridingLock(step == '+');
            }
        }
        EXPECT_EQ(PlayerCanScroll(), c.IsFree) << c.Steps;
        FarmCamera::Unlock();
        View().SetOverridingLock(false);
    }
}

TEST_F(FarmCameraTest, ALookAtAlwaysEnds) {
    struct Case {
        const char* What;
        Vec3 Target;
        bool IsEased;
        std::function<void()> Meanwhile;
        Vec3 End;
    };
    const Case cases[] = {
        {"linear", {60, 7, 40}, false, [] {}, {60, 0, 40}},
        {"eased", {60, 7, 40}, true, [] {}, {60, 0, 40}},
        {"beyond the border", {130, 0, 50}, false, [] {}, {100, 0, 50}},
        {"beyond the border while locked", {130, 0, 50}, false, [&] { FarmCamera::Lock(&Farm, false); }, {130, 0, 50}},
        {"cut short", {60, 0, 40}, true, [&] { FarmCamera::Lock(&Farm, true); }, {50, 0, 50}},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.What);
        View().SetPosition({50, 0, 50});
        FarmCamera::LookAt(c.Target, false, c.IsEased);
        c.Meanwhile();
        RunSeconds(8);
        EXPECT_THAT(std::exchange(Arrivals, {}), testing::ElementsAre(IsNear(c.End, 0.11f)));
        // What is shown under a lock isn't the player's view.
        EXPECT_THAT(Farm.State.CameraState.Position(), IsNear(View().IsLocked() ? c.Target : c.End, 0.11f));
        FarmCamera::Unlock();
    }
}

TEST_F(FarmCameraTest, OnlyTheGamesOwnZoomIsSaved) {
    EXPECT_EQ(View().ZoomFactor(), 1.5f);
    Input::TurnWheel(-1);
    RunSeconds(2);
    EXPECT_NEAR(View().ZoomFactor(), 1.875f, 0.011f);
    EXPECT_EQ(Farm.State.CameraState.zoomFactor, 1.5f);

    FarmCamera::Lock(&Farm);
    FarmCamera::Zoom(0.5f, 1, Ease::Linear);
    FarmCamera::LookAt({10, 3, 20}, 1, Ease::OutQuad);
    RunSeconds(1.1f);
    EXPECT_THAT(View().EngineCamera()->GetNode()->Position(), IsNear(Vec3(6.75f, 5, 16.75f)));
    EXPECT_EQ(Farm.State.CameraState.zoomFactor, 1.5f) << "a scene's view isn't the player's before it is over";
    FarmCamera::Unlock();
    RunSeconds(0.6f);
    EXPECT_EQ(Farm.State.CameraState.zoomFactor, 0.5f);
}

TEST_F(FarmCameraTest, CatchesUpWithWhatItFollows) {
    Node* bird = Build(R"(<Node position="70 4 50"/>)");
    FarmCamera::Follow(&Farm, bird, {}, false);
    RunFrames(5);
    EXPECT_LT(View().Position().x, 60);
    RunSeconds(2);
    bird->SetPosition({20, 4, 20});
    RunFrames();
    EXPECT_EQ(View().Position(), Vec3(20, 0, 20));

    EXPECT_FALSE(PlayerCanScroll());
    FarmCamera::CancelFollow();
    EXPECT_TRUE(PlayerCanScroll());
}

TEST_F(FarmCameraTest, AFlingGoesAsFarAtAnyFrameRate) {
    const auto fling = [](int framesPerSecond) {
        View().SetPosition({50, 0, 50});
        const float frameTime = 1.0f / framesPerSecond;
        Input::PressFinger(0, {400, 450});
        for (int frame = 0; frame <= framesPerSecond / 2; ++frame) {
            const Vec2 finger(400 + 1200 * frame * frameTime, 450);
            (frame < framesPerSecond / 2 ? Input::MoveFinger : Input::LiftFinger)(0, finger);
            RunFrames(1, frameTime);
        }
        RunFrames(3 * framesPerSecond, frameTime);
        return glm::distance(View().Position(), Vec3(50, 0, 50));
    };
    const float usual = fling(60);
    EXPECT_NEAR(fling(24), usual, usual * 0.1f);
    EXPECT_NEAR(fling(144), usual, usual * 0.1f);
}

TEST_F(FarmCameraTest, ADragIntoTheSkyMovesNothingWild) {
    Input::PressFinger(0, {800, 450});
    Input::MoveFinger(0, {800, 5000});
    RunFrames(10);
    EXPECT_TRUE(View().IsScrollingOrInertia());
    EXPECT_EQ(View().Position(), Vec3(50, 0, 50));
}

}  // namespace
}  // namespace tests
