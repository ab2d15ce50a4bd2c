#include "engine/scene/ComponentClass.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

std::string diary;

class Diarist : public Component {
    void Note(const char* hook) { diary += fmt::format("{}:{} ", GetNode()->Name(), hook); }

    void Created() override { Note("created"); }
    void Enabled() override { Note("enabled"); }
    void Started() override { Note("started"); }
    void Update(float) override { Note("update"); }
    void LateUpdate(float) override { Note("late"); }
    void Disabled() override { Note("disabled"); }
    void Destroyed() override { Note(_pet ? "destroyed with pet" : "destroyed"); }

    OptionalRef<Node> _pet;
    BOOST_DESCRIBE_CLASS(Diarist, (Component), (), (), (_pet))
};
COMPONENT(Diarist)

TEST(Node, RunsHooksInOrder) {
    diary.clear();
    const auto written = [] { return std::exchange(diary, ""); };

    const Ref<Node> a = Build(R"(<Diarist name="a" _pet="#b"><Diarist name="b" active="false"/></Diarist>)");
    EXPECT_EQ(written(), "b:created a:created a:enabled ");
    RunFrames(2);
    EXPECT_EQ(written(), "a:started a:update a:late a:update a:late ");

    a->SetActive(false);
    a->Find("b")->SetActive(true);
    RunFrames();
    EXPECT_EQ(written(), "a:disabled ");
    a->SetActive(true);
    RunFrames();
    EXPECT_EQ(written(), "a:enabled b:enabled a:update b:started b:update a:late b:late ");

    a->Destroy();
    EXPECT_FALSE(a || FindNode("b"));
    EXPECT_EQ(written(), "");
    RunFrames();
    EXPECT_EQ(written(), "a:disabled a:destroyed with pet b:disabled b:destroyed ");
}

TEST(Node, IsFoundByNamePathAndClass) {
    Node* farm = Build(R"(
        <Node name="Farm">
          <Node name="Barn"><Node name="Loft"><Diarist name="Cat" tag="far"/></Node></Node>
          <Node name="House" active="false"><Diarist name="Cat" tag="near"/></Node>
        </Node>)");

    EXPECT_EQ(farm->Find("Cat"), nullptr);
    EXPECT_EQ(farm->Find("House/Cat")->Tag(), "near");
    EXPECT_EQ(farm->FindDeep("Cat")->Tag(), "near");
    EXPECT_EQ(FindNode("Cat")->Tag(), "far");
    EXPECT_EQ(FindNode("Barn/Loft/Cat")->Path(), "Farm/Barn/Loft/Cat");
    EXPECT_EQ(FindNode("Farm/House"), nullptr);
    EXPECT_EQ(farm->GetAllBelow<Component>().size(), 1u);
    EXPECT_EQ(FindAllAnywhere<Diarist>(Search::All).size(), 2u);
    EXPECT_EQ(Node::Create("Flea", FindNode("Cat"))->GetAbove<Diarist>(), FindAnywhere<Diarist>());

    farm->Find("House")->SetAsFirstSibling();
    EXPECT_EQ(farm->Find("Barn")->SiblingIndex(), 1);
}

TEST(Node, KeepsItsPlaceAsAsked) {
    Node* cart = Build(R"(<Node position="10 0 0" rotation="0 90 0" scale="-2 2 2"/>)");
    Node* crate = Build(R"(<Node position="1 0 1"/>)", cart);
    EXPECT_THAT(crate->Position(), IsNear(Vec3(12, 0, 2)));
    EXPECT_THAT(crate->Forward(), IsNear(Axis::Right));
    EXPECT_THAT(cart->ToLocal(crate->Position()), IsNear(Vec3(1, 0, 1)));

    crate->SetParent(nullptr, Keep::WorldPlace);
    EXPECT_THAT(crate->LocalPosition(), IsNear(Vec3(12, 0, 2)));
    EXPECT_THAT(crate->LocalScale(), IsNear(Vec3(-2, 2, 2)));
    crate->SetParent(cart);
    cart->SetLocalPosition({0, 5, 0});
    EXPECT_THAT(crate->Position(), IsNear(Vec3(4, 5, 24)));
    EXPECT_THROW(cart->SetParent(crate), std::logic_error);
}

TEST(Places, TurnAboutZThenXThenY) {
    EXPECT_THAT(FromEuler({90, 90, 90}) * Axis::Right, IsNear(Axis::Right));
    EXPECT_THAT(FromEuler({45, 90, 0}) * Axis::Forward, IsNear(glm::normalize(Vec3(1, -1, 0))));
    for (const Vec3& angles : {Vec3(10, 20, 30), Vec3(-80, 170, -5), Vec3(90, 45, 0)})
        EXPECT_THAT(ToEuler(FromEuler(angles)), IsNear(angles, 0.05f));
    EXPECT_THAT(ToEuler(LookRotation({6.5f, -10, 6.5f})), IsNear(Vec3(47.41f, 45, 0), 0.01f));
    EXPECT_THAT(ToEuler(TurnToward({}, FromEuler({0, 90, 0}), 30)), IsNear(Vec3(0, 30, 0), 0.01f));
    EXPECT_EQ(MoveToward(Vec3(0), Vec3(0.1f, 0, 0.3f), 1), Vec3(0.1f, 0, 0.3f));
}

TEST(Scene, LoadsBesideOrInsteadOfOthers) {
    Files::MountText("scenes/Yard.xml", R"(<Node><Node name="Well"/><Node name="Dog"/></Node>)");
    Files::MountText("scenes/Fair.xml", R"(<Node><Node name="Wheel"/></Node>)");
    Scene::Load("Yard");
    FindNode("Dog")->SetParent(Scene::Lasting().Top());

    Scene::LoadBeside("Fair").Unload();
    EXPECT_TRUE(FindNode("Well") && !FindNode("Wheel"));

    const CaughtLog log;
    EXPECT_THROW(Scene::Load("Nowhere"), ContentError);
    EXPECT_EQ(Scene::Active().Name(), "Yard");

    Scene::Load("Fair");
    EXPECT_TRUE(FindNode("Dog") && FindNode("Wheel") && !FindNode("Well"));

    FindNode("Dog")->DestroyAfter(1);
    RunSeconds(0.9f);
    EXPECT_TRUE(FindNode("Dog"));
    RunSeconds(0.2f);
    EXPECT_FALSE(FindNode("Dog"));
}

TEST(Node, StaysWhereItWasInTheWorldForItsLastHooks) {
    Node* egg =
        Build(R"(<Node position="10 0 0" rotation="0 90 0" scale="2"><Node name="Egg" position="0 0 1"/></Node>)")
            ->Find("Egg");
    egg->Destroy();
    EXPECT_THAT(egg->ToWorld({0, 0, 1}), IsNear(Vec3(14, 0, 0)));
}

}  // namespace
}  // namespace tests
