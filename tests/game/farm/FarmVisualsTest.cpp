/*
 * Checks the farm's small visual components by building little scenes from markup, letting frames
 * or seconds run, and reading back transforms, active flags, tints and particles. Several tests
 * loop over changing inputs on one node, so a later step also shows whether the component can
 * repeat or undo what an earlier one did. Components that work frame by frame need RunFrames or
 * RunSeconds between the change and the check, while those driven by a direct call are read at
 * once.
 */
#include "engine/draw/DrawList.h"
#include "engine/draw/Screen.h"
#include "engine/draw/visuals/Ground.h"
#include "engine/scene/Template.h"
#include "engine/ui/Graphic.h"
#include "game/camera/FarmCamera.h"
#include "game/farm/spare/CameraOriented.h"
#include "game/farm/spare/SalesTruckEvents.h"
#include "game/farm/spare/ShadowProjectors.h"
#include "game/farm/spare/UIBlink.h"
#include "game/farm/visuals/RotatorControllerEngine.h"
#include "game/farm/visuals/ShadedView.h"
#include "game/production/factory/EggFabricAnimator.h"
#include "tests/support/Interface.h"
#include "tests/support/TestFarm.h"

namespace tests {
namespace {

TEST(CameraOriented, LeansAndStretchesByItsPlaceOnTheScreen) {
    TestFarm farm;
    Build(R"(<FarmCamera _minCameraPosition="0" _maxCameraPosition="100">
               <Camera rotation="47.4 45 0"><Node name="CharsTarget" position="0 0 -100000"/></Camera>
             </FarmCamera>)");
    RunSeconds(1);
    struct Case {
        Vec2 OnScreen;
        bool IsMirrored;
        Vec3 Angles;
        float Height;
    };
    // Lean and stretch are linear in the place on the screen: pitch is -15 * (1 - y), roll is 10 -
    // 30 * x, and the height of 2 grows by a fifth of 1 - y, so y = -0.2 gives -18 and 2 * 1.24 =
    // 2.48. At x = 1.1 the roll stays at its limit for x = 1, but y may fall a little below 0. At
    // y = -0.25 the figure is left as it was built. Mirroring turns the yaw by 180 degrees and
    // flips the signs of pitch and roll.
    for (const Case& c : {Case{{0, 0}, false, {-15, -135, 10}, 2.4f}, Case{{1, 1}, false, {0, -135, -20}, 2},
                          Case{{0, 0}, true, {15, 45, -10}, 2.4f}, Case{{1.1f, 0.5f}, true, {7.5f, 45, 20}, 2.2f},
                          Case{{0, -0.2f}, false, {-18, -135, 10}, 2.48f}, Case{{0, -0.25f}, false, {0, 0, 0}, 2}}) {
        SCOPED_TRACE(testing::Message() << c.OnScreen.x << ", " << c.OnScreen.y << ", mirrored " << c.IsMirrored);
        Node* figure = Build(R"(<CameraOriented scale="1 2 1"/>)");
        figure->Get<CameraOriented>()->MirrorView = c.IsMirrored;
        // The cases give shares of the screen, which become pixels here, so they hold at whatever
        // size the tests run.
        figure->SetPosition(FarmCamera::Instance->EngineCamera()->ScreenToWorld(c.OnScreen * Screen::Size(), 5));
        RunFrames(3);
        EXPECT_THAT(figure->LocalEuler(), IsNear(c.Angles, 0.01f));
        EXPECT_THAT(figure->LocalScale(), IsNear(Vec3(1, c.Height, 1)));
    }
}

TEST(RotatorControllerEngine, SwapsTheSidesOfABuildingAndItsShadows) {
    Node* barn = Build(R"(<RotatorControllerEngine>
                            <Node name="Geo"><Node name="Door" position="1 0 -2"/></Node>
                            <Node name="ShadowBakerL"/><Node name="ShadowBakerR"/>
                          </RotatorControllerEngine>)");
    // The value 7 must count as Right, and asking for the same side again must change nothing. The
    // door goes from (1, 0, -2) to (-2, 0, 1) by exchanging x and z, so a component that toggled
    // on each call would put it back at the second step.
    const std::pair<RotationType, bool> steps[] = {
        {RotationType::Right, true}, {RotationType{7}, true}, {RotationType::Left, false}};
    for (const auto& [rotation, showsRight] : steps) {
        barn->Get<RotatorControllerEngine>()->SetRotation(rotation);
        EXPECT_THAT(barn->FindDeep("Door")->Position(), IsNear(showsRight ? Vec3(-2, 0, 1) : Vec3(1, 0, -2)));
        EXPECT_EQ(barn->Find("ShadowBakerR")->IsActive(), showsRight);
        EXPECT_EQ(barn->Find("ShadowBakerL")->IsActive(), !showsRight);
    }
}

TEST(ShadedView, DarkensTheHouseAndShowsTheSign) {
    Node* house = Build(R"(<ShadedView><Body/><Node name="_busySign" active="false"/></ShadedView>)");
    // Shading twice guards against the darkened tint being remembered as the house's own, because
    // then the last step could not bring red back to 1.
    for (const bool shade : {true, true, false}) {
        house->Get<ShadedView>()->UpdateShade(shade);
        EXPECT_EQ(house->GetBelow<Body>()->CurrentFinish().Tint.R < 1, shade);
        EXPECT_EQ(house->Find("_busySign")->IsActive(), shade);
    }
}

TEST(EggFabricAnimator, CracksEggsWhileTheKitchenWorksInView) {
    TestFarm farm;
    Node* eye = Build(R"(<Camera position="1.5 2 -8"/>)");
    const Node* kitchen = Instantiate("SceneObjects/EggFabric");
    const auto* crack = kitchen->FindDeep("Crack")->Get<Particles>();
    // Neither condition alone may start the particles. The last step turns the camera back while
    // the work goes on, and they have to start then too.
    for (const auto& [works, isSeen] : {std::pair(false, true), {true, false}, {true, true}}) {
        eye->SetEuler({0, isSeen ? 0 : 180, 0});
        kitchen->GetBelow<DeviceAnimator>()->SetWorking(works);
        RunSeconds(1);
        EXPECT_EQ(crack->IsPlaying(), works && isSeen);
    }
}

TEST(ShadowProjectors, FollowTheirBodyUntilItLeavesTheLand) {
    Node* cart =
        Build(R"(<ShadowProjectorsGenerator><Body name="Cart"><Box size="2 1 1"/></Body></ShadowProjectorsGenerator>)");
    cart->Find("Cart")->SetPosition({3, 5, 4});
    cart->Find("Cart")->SetEuler({0, 30, 0});
    RunFrames(2);
    const Node* shadow = cart->Find("Shadows/ShadowProjector");
    EXPECT_THAT(shadow->Position(), IsNear(Vec3(3, 0, 4)));
    EXPECT_THAT(shadow->Euler(), IsNear(Vec3(0, 30, 0)));
    // The shadow takes the 2 by 1 footprint of the box with 0.3 added to each length. The body's
    // height of 5 must not reach the shadow, which lies at 0.
    EXPECT_THAT(shadow->LocalScale(), IsNear(Vec3(2.3f, 1, 1.3f)));

    cart->Find("Cart")->SetPosition({-6.5f, 0, 0});
    RunFrames(2);
    EXPECT_FALSE(shadow->IsActive());
}

TEST(MeshProjection, FlattensOntoTheGroundOrGivesUp) {
    // From (1, 2, 5) the direction (1, -1, 0) needs two steps to bring y to 0, which lands at (3,
    // 0, 5). Straight up never meets the ground, and the vertex then becomes zero.
    for (const auto& [direction, landed] : {std::pair(Vec3(1, -1, 0), Vec3(3, 0, 5)), std::pair(Axis::Up, Vec3(0))}) {
        Mesh mesh;
        mesh.AddVertex({1, 2, 5}, Axis::Up, {});
        MeshProjection::PointFloorProjection(mesh, direction);
        EXPECT_THAT(mesh.Vertices.at(0).Position, IsNear(landed));
    }
}

TEST(SmallEffects, FindWhatTheyActOn) {
    const auto* picture = BuildOnCanvas(R"(<HitArea size="100"><Add.UIBlink/></HitArea>)")->GetBelow<Graphic>();
    EXPECT_GT(picture->Blink, 0);
    picture->GetNode()->Get<UIBlink>()->SetOn(false);
    EXPECT_EQ(picture->Blink, 0);

    EXPECT_TRUE(Build(R"(<Body on="false"><Box/><Add.CloudsController/></Body>)")->Get<Visual>()->IsRunning());

    const auto* brook =
        Build(R"(<Water size="4 4"><Add.UVScrollBehaviour uvAnimationRate="0 2"/></Water>)")->Get<Water>();
    RunSeconds(1);
    EXPECT_NEAR(brook->Drift.y, 2, 0.1f);

    Node* trucks = Build(R"(<SalesTruckEvents>
                              <Particles name="carsPoof" burst="5" life="0.5"/>
                              <Particles name="carsPoof" burst="5" life="0.5"/>
                            </SalesTruckEvents>)");
    // Each burst lives for half a second, so both are over by now and whatever plays below was
    // started by Hide.
    RunSeconds(2);
    trucks->Get<SalesTruckEvents>()->Hide(1);
    RunFrames();
    // The puffs share one name, so only their order tells them apart: Hide(1) means the second.
    const std::vector<Particles*> puffs = trucks->GetAllBelow<Particles>();
    EXPECT_FALSE(puffs[0]->IsPlaying());
    EXPECT_TRUE(puffs[1]->IsPlaying());
}

}  // namespace
}  // namespace tests
