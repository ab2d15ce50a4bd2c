#include "engine/draw/visuals/Body.h"
#include "engine/draw/visuals/Mesh.h"
#include "engine/scene/Template.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

std::shared_ptr<const Mesh> MeshOf(const std::string& shapes) {
    return Build("<Body>" + shapes + "</Body>")->Get<Body>()->GetMesh();
}

/// The volume that a mesh encloses. It comes out right only for a closed mesh whose faces all point outwards.
float Volume(const Mesh& mesh) {
    float volume = 0;
    for (size_t first = 0; first < mesh.Indices.size(); first += 3) {
        const auto corner = [&](int index) { return mesh.Vertices[mesh.Indices[first + index]]; };
        const Vec3 a = corner(0).Position, b = corner(1).Position, c = corner(2).Position;
        const Vec3 clockwiseNormal = glm::cross(b - a, c - a);
        EXPECT_NEAR(glm::dot(glm::normalize(clockwiseNormal), corner(0).Normal), 1, 1e-3);
        volume += glm::dot(a + Vec3(1, 2, 3), clockwiseNormal) / 6;
    }
    return volume;
}

TEST(Body, ShapesAreClosedRightSideOutAndInTheirPlace) {
    struct Case {
        const char* Shapes;
        float Volume;
        Vec3 Min, Max;
    };
    const Case cases[] = {
        {R"(<Box at="1 1 1" size="2 3 4"/>)", 24, {0, 1, -1}, {2, 4, 3}},
        {R"(<Box size="-2 3 4" turn="0 90 0"/>)", 24, {-2, 0, -1}, {2, 3, 1}},
        {R"(<Box size="2 3 2" top="0"/>)", 4, {-1, 0, -1}, {1, 3, 1}},
        {R"(<Gable size="2 1 4"/>)", 4, {-1, 0, -2}, {1, 1, 2}},
        {R"(<Roof size="2 2 4" thickness="0.5"/>)", 4, {-1, 0, -2}, {1, 2.5f, 2}},
        {R"(<Cylinder size="2 3 2" sides="64" top="0.5"/>)", 5.5f, {-1, 0, -1}, {1, 3, 1}},
        {R"(<Cone size="2 3 2" sides="64"/>)", 3.14f, {-1, 0, -1}, {1, 3, 1}},
        {R"(<Ball size="2" sides="40"/>)", 4.15f, Vec3(-1), Vec3(1)},
        {R"(<Dome size="2 1 2" sides="40"/>)", 2.08f, {-1, 0, -1}, Vec3(1)},
        {R"(<Prism points="1 1, 1 2, 0 2, 0 0, 2 0, 2 1"/>)", 3, Vec3(0), {2, 1, 2}},
        {R"(<Repeat count="3" step="2 0 0"><Group size="1 -2 1"><Box/></Group></Repeat>)",
         6,
         {-0.5f, -2, -0.5f},
         {4.5f, 0, 0.5f}},
        {R"(<Repeat count="2" spin="0 90 0"><Box at="0 0 2"/></Repeat>)", 2, {-0.5f, 0, -0.5f}, {2.5f, 1, 2.5f}},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.Shapes);
        const auto mesh = MeshOf(c.Shapes);
        EXPECT_NEAR(Volume(*mesh), c.Volume, 0.02);
        EXPECT_LT(glm::distance(mesh->Extent.Min, c.Min) + glm::distance(mesh->Extent.Max, c.Max), 0.02);
    }
}

TEST(Body, TilesFillASlopeAndBoardsKeepTheirHeight) {
    struct Case {
        const char* Shapes;
        std::set<std::pair<int, int>> TilesAndRows;  // 0, 0 where a face is plain
    };
    const Case cases[] = {
        {R"(<Box size="2 1 2" courses="0.25"/>)", {{0, 0}, {0, 1}, {0, 5}}},
        {R"(<Box at="0 0.5 0" size="2 1 2" courses="0.25"/>)", {{0, 0}, {0, 3}, {0, 7}}},
        {R"(<Box at="0 0.5 0" size="2 1 2" top="0" courses="0.25"/>)", {{0, 0}, {0, 1}, {6, 1}, {3, 7}}},
        {R"(<Box size="2 100 2" courses="0.25"/>)", {{0, 0}, {0, 1}, {0, 31}}},
        {R"(<Plane size="2" courses="0.25"/><Box/>)", {{0, 0}}},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.Shapes);
        const auto mesh = MeshOf(c.Shapes);
        std::set<std::pair<int, int>> found;
        for (const Mesh::Vertex& corner : mesh->Vertices)
            found.emplace(corner.Course.x / 8, corner.Course.y / 8);
        EXPECT_EQ(found, c.TilesAndRows);
        EXPECT_EQ(mesh->HasCourses, found.size() > 1);
    }
}

TEST(Body, UsesOfATemplateShareAMeshUnlessTheirShapesDiffer) {
    Files::MountText("hut.xml", R"(<Body><Param name="wall" value="#FF0000"/><Box color="$wall"/></Body>)");
    const std::vector<Body*> huts =
        Build(R"(<Node><Use template="hut"/><Use template="hut" position="3 0 0"/><Use template="hut" wall="#00FF00"/>
                 </Node>)")
            ->GetAllBelow<Body>();
    EXPECT_EQ(huts[0]->GetMesh(), huts[1]->GetMesh());
    EXPECT_EQ(huts[2]->GetMesh()->Vertices.front().Rgba, glm::u8vec4(0, 255, 0, 255));
}

TEST(Body, ABadFormGivesOneMessageWithItsPlace) {
    const std::pair<const char*, const char*> cases[] = {
        {R"(<Body><Box size="1 0 1"/></Body>)", "<Box> size"},
        {R"(<Body><Ball sides="2"/></Body>)", "<Ball> sides"},
        {R"(<Body><Repeat count="3"><Cone colour="#FFFFFF"/></Repeat></Body>)", "<Cone> colour"},
        {R"(<Body><Group><Barn/></Group></Body>)", "<Barn>"},
        {R"(<Body><Prism points="0 0, 1 1"/></Body>)", "<Prism> points"},
        {R"(<Body><Repeat count="2000000000"/></Body>)", "<Repeat>"},
        {R"(<Body><Repeat count="20000"><Ball sides="64"/></Repeat></Body>)", "<Repeat>"},
        {R"(<Road points="0 0"/>)", "<Road>"},
        {R"(<Water size="0"/>)", "<Water>"},
    };
    for (const auto& [xml, place] : cases) {
        CaughtLog log;
        Build(xml);
        RunFrames();
        EXPECT_THAT(log.Lines, testing::ElementsAre(testing::StartsWith(std::string("test.xml:1: ") + place))) << xml;
    }
}

}  // namespace
}  // namespace tests
