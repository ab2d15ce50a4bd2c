/*
 * Checks how objects on the farm get their views, colliders and effects, and how panels are kept
 * in sight. The view and collider tests need only a node built from markup, while the effect tests
 * and the scrolling test run an InterfaceFarm, because they depend on its managers and on time
 * passing. Effects return to a pool after five seconds, which is why those waits last slightly
 * longer.
 */
#include <gtest/gtest.h>

#include "engine/input/BodyCollider.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/farm/effects/EffectsManager.h"
#include "game/farm/scene/SceneObjectFactory.h"
#include "game/people/workers/BuildingView.h"
#include "tests/support/InterfaceFarm.h"

namespace tests {

// A view that the template brings along is returned as it is, and the component count of 1 shows
// that no second one is added. The Default type yields null and leaves the node untouched.
TEST(ObjectViews, ATemplateMayBringItsOwnView) {
    Node* pasture = Build("<PastureView/>");
    EXPECT_EQ(SceneObjectViewFactory::Create(cfg::SceneObjectType::Pasture, *pasture), pasture->Get<BuildingView>());
    EXPECT_EQ(pasture->Components().size(), 1u);

    Node* nothing = Build("<Node/>");
    EXPECT_EQ(SceneObjectViewFactory::Create(cfg::SceneObjectType::Default, *nothing), nullptr);
    EXPECT_TRUE(nothing->Components().empty());
}

TEST(ObjectViews, ARayHitsTheFootprintAndTheFacesButNotTheAirBeside) {
    Node* tower = Build(R"(<Node position="10 0 0"><Body name="Geo"><Cone at="1 0 0" size="1 4 1"/></Body></Node>)");
    BodyCollider* collider = tower->Add<BodyCollider>();
    // The flat footprint spans x from 8 to 12 around the tower, so 8.5 is a hit at the ground
    // although no part of the cone is there.
    collider->Size = {4, 0.1f, 4};
    collider->Fit(*tower);
    const auto isHitAt = [](float x, float y) { return CastRay({{x, y, -9}, Axis::Forward}).has_value(); };

    EXPECT_TRUE(isHitAt(8.5f, 0));
    EXPECT_TRUE(isHitAt(11, 3));
    // Within the cone's box, which reaches 11.5, but beside its faces, which draw together towards
    // the top.
    EXPECT_FALSE(isHitAt(11.4f, 3));
    // Mirroring moves the cone from x = 11 to x = 9. Fit is not called again, so the collider has
    // to follow the changed scale by itself.
    tower->Find("Geo")->SetLocalScale({-1, 1, 1});
    EXPECT_TRUE(isHitAt(9, 3));
    EXPECT_FALSE(isHitAt(11, 3));
}

TEST(Effects, EachTypeHasATemplateAndItsNodeIsUsedAgainAfterFiveSeconds) {
    InterfaceFarm farm;
    EffectsManager& effects = *EffectsManager::instance;
    // WaterTap has to stay the last type for this loop to cover them all.
    for (int type = 0; type <= static_cast<int>(ParticleEffectType::WaterTap); ++type) {
        const Node* effect = effects.CreateEffect(static_cast<ParticleEffectType>(type), {});
        EXPECT_EQ(effect != nullptr, type != static_cast<int>(ParticleEffectType::Default));
    }
    RunSeconds(5.1f);

    Node* parent = Node::Create("Cell");
    const Ref<Node> first = effects.CreateEffect(ParticleEffectType::Seeding, {.Parent = parent});
    // The first effect is still running, so it must not be handed out a second time.
    EXPECT_NE(effects.CreateEffect(ParticleEffectType::Seeding, {}), first);
    RunSeconds(5.1f);
    EXPECT_EQ(effects.CreateEffect(ParticleEffectType::Seeding, {.Parent = parent}), first);

    // The latest effect was given this parent and is still running. Destroying the parent must not
    // leave the pool handing out dead nodes.
    parent->Destroy();
    RunSeconds(5.1f);
    for (int count = 0; count < 2; ++count)
        EXPECT_TRUE(effects.CreateEffect(ParticleEffectType::Seeding, {})->IsActiveInTree());
}

TEST(Effects, ADecorationGetsOnlyTheKindOfEffectThatIsConfigured) {
    InterfaceFarm farm;
    Node* bed = Node::Create("Bed");
    // The name is looked up without regard to case, and the last argument chooses the kind of
    // effect. A refusal must not leave a node behind, hence the single child at the end.
    EXPECT_FALSE(EffectsManager::instance->TryCreateDecorEffect("FlowerBed", bed, false));
    EXPECT_FALSE(EffectsManager::instance->TryCreateDecorEffect("Barn", bed, false));
    EXPECT_TRUE(EffectsManager::instance->TryCreateDecorEffect("flowerbed", bed, true));
    EXPECT_EQ(bed->Children().size(), 1u);
}

TEST(PanelsInView, ComeClearOfTheEdgesAndOfTheDisplay) {
    struct Case {
        float HudTop;
        Vec2 Position, Bounded;
    };
    // The canvas reaches 960 to the sides and 540 up and down; the panel is 200 by 100.
    for (const Case& c :
         {Case{200, {300, 0}, {300, 0}}, Case{200, {-950, -530}, {-790, -390}}, Case{200, {50, 530}, {50, 390}},
          Case{200, {700, 530}, {700, 290}}, Case{950, {700, 530}, {110, 390}}}) {
        // The margins and half the panel limit x to 960 - 70 - 100 = 790 and y to 540 - 100 - 50 =
        // 390. The display takes 750 from each side, which leaves a gap in the middle where the
        // panel may stay at 390. Under a display 200 high it drops to 540 - 200 - 50 = 290. At 950
        // that would be -460, below the lower limit, so it moves sideways into the gap, to 960 -
        // 750 - 100 = 110.
        EXPECT_THAT(FarmCamera::GetBoundedPosition({70, 100, 70, 100}, {750, 0, 750, c.HudTop}, {200, 100}, c.Position),
                    IsNear(c.Bounded));
    }
}

TEST(PanelsInView, OnlyTheLastRequestScrollsAndOnlyWhereNeeded) {
    InterfaceFarm farm;
    std::vector<Vec3> goals;
    farm.Hub.OnCameraLookAt.Add(&farm, [&](Vec3 goal) { goals.push_back(goal); });
    const Vec3 start = FarmCamera::Instance->Position();

    FarmCamera::GetObjectInBounds({0, 0}, {100, 100}, 0, 0);
    RunSeconds(1);
    EXPECT_TRUE(goals.empty());

    // A request waits before it scrolls. The second one comes after 0.3 seconds and replaces the
    // first, so a single goal arrives, and it lies to the right.
    FarmCamera::GetObjectInBounds({-950, 0}, {100, 100}, 0, 0);
    RunSeconds(0.3f);
    FarmCamera::GetObjectInBounds({950, 0}, {100, 100}, 0, 0);
    RunSeconds(0.5f);
    ASSERT_EQ(goals.size(), 1u);
    // The camera looks diagonally across the land, so moving right on the screen raises x and
    // lowers z.
    EXPECT_GT(goals[0].x, start.x);
    EXPECT_LT(goals[0].z, start.z);
}

}  // namespace tests
