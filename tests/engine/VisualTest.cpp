#include "engine/draw/Camera.h"
#include "engine/draw/visuals/OnScreenSwitch.h"
#include "engine/draw/visuals/Particles.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

TEST(OnScreenSwitch, RunsItsFollowersOnlyWhileACameraSeesTheNode) {
    Camera* camera = Build(R"(<Camera position="0 0 -10" layers="farm"/>)")->Get<Camera>();
    Node* house =
        Build(R"(<Body layer="farm"><Add.OnScreenSwitch classes="Particles"/><Box size="4"/><Particles/></Body>)");
    std::vector<bool> changes;
    house->Get<OnScreenSwitch>()->OnChanged.Add(house, [&](bool isOnScreen) { changes.push_back(isOnScreen); });

    const std::pair<std::function<void()>, bool> steps[] = {
        {[&] {
             house->SetPosition({0, 0, -20});
         },
         false},
        {[&] {
             house->SetPosition({9, 0, 0});
         },
         true},  // only a corner
        {[&] {
             house->SetPosition({12, 0, 0});
         },
         false},
        {[&] { house->SetLocalScale(Vec3(-3)); }, true},
        {[&] { camera->SetOn(false); }, false},
        {[&] { camera->SetOn(true); }, true},
        {[&] { house->SetLayer("fair"); }, false},
    };
    for (const auto& [change, isSeen] : steps) {
        change();
        RunFrames(2);
        EXPECT_EQ(house->GetBelow<Particles>()->IsRunning(), isSeen) << "after " << changes.size() << " changes";
    }
    EXPECT_THAT(changes, testing::ElementsAre(true, false, true, false, true, false));
}

TEST(Particles, PlayUntilTheLastIsGone) {
    struct Case {
        const char* Fields;
        int AfterOneSecond;
        bool PlaysAfterFour;
    };
    for (const Case& c : {Case{R"(burst="7")", 7, false}, Case{R"(rate="20" duration="0.5")", 10, false},
                          Case{R"(rate="20" loop="true")", 20, true}, Case{R"(burst="7" pace="3")", 0, false},
                          Case{R"(burst="7" plays-when-enabled="false")", 0, false}}) {
        SCOPED_TRACE(c.Fields);
        Particles* particles = Build(std::string(R"(<Particles life="2" )") + c.Fields + "/>")->Get<Particles>();
        RunSeconds(1);
        EXPECT_NEAR(particles->Count(), c.AfterOneSecond, 1);
        RunSeconds(3);
        EXPECT_EQ(particles->IsPlaying(), c.PlaysAfterFour);
        particles->Stop();
        EXPECT_EQ(particles->IsPlaying(), c.PlaysAfterFour);
        RunSeconds(2.1f);
        EXPECT_FALSE(particles->IsPlaying());
    }
}

TEST(Particles, BurstsComeFromAPoolThatStaysSmall) {
    Files::MountText("puff.xml", R"(<Node><Particles burst="5" life="0.5" speed="0"/></Node>)");
    Node* first = PlayBurst("puff", {1, 0, 0});
    EXPECT_NE(PlayBurst("puff", {2, 0, 0}), first);
    RunSeconds(0.6f);
    EXPECT_FALSE(first->IsActive());

    EXPECT_EQ(PlayBurst("puff", {30, 0, 0}), first);
    RunFrames();
    EXPECT_EQ(first->GetBelow<Particles>()->Count(), 5);
    EXPECT_GT(first->GetBelow<Particles>()->WorldBounds().Min.x, 29);

    first->Destroy();
    std::set<Node*> used;
    for (int burst = 0; burst < 100; ++burst)
        used.insert(PlayBurst("puff", {}));
    EXPECT_LT(used.size(), 30);
    EXPECT_FALSE(used.contains(first));
}

}  // namespace
}  // namespace tests
