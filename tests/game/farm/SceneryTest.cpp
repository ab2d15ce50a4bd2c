#include "engine/draw/textures/Bitmap.h"
#include "engine/draw/visuals/Body.h"
#include "engine/draw/visuals/spare/MeshExtension.h"
#include "engine/scene/Template.h"
#include "game/farm/visuals/QualityManager.h"
#include "game/farm/visuals/RandomDistributionScript.h"
#include "tests/support/TestFarm.h"

namespace tests {
namespace {

/// Twenty bushes and rocks on eight tiles by eight, whose left half is masked.
RandomDistributionScript& BuildScatter(int seed) {
    auto& scatter = *Build(R"(<RandomDistributionScript pool="bodies/nature/bush, bodies/nature/rock" amount="20"
        poolWeight="1, 3" bounds="8 1 8" position="100 0 0" projectToSurface="false" maskType="Mask"
        scaleType="Rndom" rotationType="WorldUp"/>)")
                         ->Get<RandomDistributionScript>();
    scatter.seed = seed;
    scatter.distributionMap = Bitmap::Paint({2, 2}, [](Vec2 pixel) { return Color{pixel.x > 1 ? 1.0f : 0.0f}; });
    return scatter;
}

std::vector<Mat4> ScatteredPlaces(int seed) {
    RandomDistributionScript& scatter = BuildScatter(seed);
    scatter.Create();
    std::vector<Mat4> places;
    for (const Body* copy : scatter.GetNode()->GetAllBelow<Body>())
        places.push_back(copy->GetNode()->WorldMatrix());
    return places;
}

TEST(Scatter, GrowsTheSameForOneSeedAndOnlyWhereTheMapAllows) {
    const std::vector<Mat4> places = ScatteredPlaces(7);
    ASSERT_EQ(places.size(), 20u);
    for (const Mat4& place : places)
        EXPECT_NEAR(place[3].x, 106, 2);
    EXPECT_TRUE(places == ScatteredPlaces(7));
    EXPECT_FALSE(places == ScatteredPlaces(8));
}

TEST(Scatter, DrawsByWeightAndSamplesItsMap) {
    RandomDistributionScript& scatter = BuildScatter(0);
    EXPECT_EQ(scatter.GetPrefabIndex(0.2f), 0);
    EXPECT_EQ(scatter.GetPrefabIndex(0.25f), 1);
    EXPECT_NEAR(scatter.HaltonSequence(20, 3), 0.7407, 1e-4);
    scatter.filterType = RandomDistributionScript::FilterType::Bilinear;
    scatter.inverted = true;
    EXPECT_FLOAT_EQ(scatter.FindMapValue(scatter.FindMapPosition({2, 0, 3}), scatter.maskChannel), 0.75f);
}

TEST(Scatter, GivesUpWhereThereIsNoGround) {
    const CaughtLog log;
    RandomDistributionScript& scatter = BuildScatter(0);
    scatter.projectToSurface = true;
    scatter.Create();
    EXPECT_THAT(log.Lines, testing::ElementsAre(testing::HasSubstr("Not able to find valid positions")));
    EXPECT_EQ(scatter.GetNode()->GetBelow<Body>(), nullptr);
}

TEST(Scatter, MergesTheCopiesOfATemplateWhichCanBeCutOutAgain) {
    RandomDistributionScript& scatter = BuildScatter(7);
    scatter.pool.pop_back();
    scatter.combineMeshes = true;
    scatter.Create();

    const Node& group = *scatter.GetNode()->Find("bush Group");
    EXPECT_TRUE(group.Children().empty());
    const Mesh& bush = *Instantiate("bodies/nature/bush")->Get<Body>()->GetMesh();
    const Mesh& merged = *group.Get<Body>()->GetMesh();
    EXPECT_EQ(merged.TriangleCount(), 20 * bush.TriangleCount());
    EXPECT_GT(group.Get<Body>()->WorldBounds().Min.x, 103);

    EXPECT_EQ(MeshExtension::GetSubmesh(merged, 19).value().Indices, bush.Indices);
    EXPECT_FALSE(MeshExtension::GetSubmesh(merged, 20));
}

TEST(Quality, AMachineGetsTheLastLevelThatItMeets) {
    const TestFarm farm;
    EXPECT_EQ(QualityManager::LevelFor(8000, 8), 2);
    EXPECT_EQ(QualityManager::LevelFor(8000, 2), 1);
    EXPECT_EQ(QualityManager::LevelFor(1000, 8), 0);
}

TEST(Quality, GrassThatIsSwitchedOffDoesNotGrowAnew) {
    const TestFarm farm;
    const Node* old = Instantiate("bodies/nature/meadow");
    const Node* untagged = Build("<QualityControl/>");
    QualityManager::instance->DisableItemsByTag(cfg::QualityTag::Grass);
    const Node* young = Instantiate("bodies/nature/meadow");
    EXPECT_FALSE(old->IsActive() || young->IsActive());
    EXPECT_TRUE(untagged->IsActive());

    QualityManager::instance->EnableItemsByTag(cfg::QualityTag::Grass);
    EXPECT_TRUE(old->IsActive() && young->IsActive());
}

}  // namespace
}  // namespace tests
