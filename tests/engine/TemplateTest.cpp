/*
 * Builds node trees from XML templates and checks what arrives in the fields of two components
 * made up for it. The classes describe their fields and methods through Boost and are registered
 * by COMPONENT, which lets a template name them. One door template is used both built and cloned,
 * with the same checks on the result. The other tests mount small files that use one another, or
 * that are broken, and count the messages. Files are mounted again under the same path, so those
 * tests clear the asset cache first.
 */
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

enum class Hinge { Left, TopRight };
BOOST_DESCRIBE_ENUM(Hinge, Left, TopRight)

class TestBell : public Component {
public:
    // Described below, so a template can set it. Rings is not described and can be reached from
    // code only.
    Color Metal;
    int Rings = 0;

private:
    // Private, yet callable by name, because the description is made inside the class.
    void Ring() { ++Rings; }
    // Leaves a trace in the tree: one rope for each time that it runs.
    void Created() override { Node::Create("Rope", GetNode()); }

    BOOST_DESCRIBE_CLASS(TestBell, (Component), (Metal), (), (Ring))
};
COMPONENT(TestBell)

class TestDoor : public Component {
public:
    // The template may leave out the underscore and write the value its own way: hinge="top-right"
    // sets this to TopRight.
    Hinge _hinge = Hinge::Left;
    float _openSeconds = 1;
    // Filled with the component on the node below that is called "_bell". Without one the door is
    // still built, but a message says that it is required.
    Ref<TestBell> _bell;
    // Given as "#Latch", the name of a node. It may be left out without a message.
    OptionalRef<Node> _latch;
    // Takes in all the nodes called "_planks", in the order of the template.
    std::vector<Ref<Node>> _planks;

    BOOST_DESCRIBE_CLASS(TestDoor, (Component), (_hinge, _openSeconds, _bell, _latch, _planks), (), ())
};
COMPONENT(TestDoor)

constexpr const char* DoorTemplate = R"(
    <TestDoor hinge="top-right" _openSeconds="0.5" _latch="#Latch" position="1 2 3">
      <Node name="Leaf"><Node name="_planks" tag="a"/><Node name="_planks" tag="b"/><Node name="Latch"/></Node>
      <TestBell name="_bell" metal="#FF0000" active="false"/>
    </TestDoor>)";

// The references are compared with nodes found below this node, so a clone that still pointed into
// the door it was made from would fail.
void ExpectWholeDoor(Node* node) {
    const TestDoor* door = node->Get<TestDoor>();
    EXPECT_EQ(door->_hinge, Hinge::TopRight);
    EXPECT_EQ(door->_openSeconds, 0.5f);
    EXPECT_EQ(node->Position(), Vec3(1, 2, 3));
    EXPECT_EQ(door->_latch.Get(), node->Find("Leaf/Latch"));
    // Asserted, because the next lines read the second plank. It leaves this function only, not
    // the test that called it.
    ASSERT_EQ(door->_planks.size(), 2u);
    EXPECT_EQ(door->_planks[1]->Tag(), "b");
    EXPECT_TRUE(door->_planks[1]->IsWithin(node));
    EXPECT_EQ(door->_bell->GetNode(), node->Find("_bell"));
    EXPECT_EQ(door->_bell->Metal, Color::FromHex(0xFF0000));
    EXPECT_EQ(door->_bell->GetNode()->Children().size(), 1u) << "one rope, made by the inactive bell's own Created";
}

TEST(Template, FillsFieldsAndSlots) {
    ExpectWholeDoor(Build(DoorTemplate));
}

TEST(Template, ACloneHasItsOwnSlots) {
    // The bell's rope must not be doubled either, by being copied and then made again.
    ExpectWholeDoor(Build(DoorTemplate)->Clone());
}

TEST(Template, DescribedMethodsAreCalledByName) {
    auto* bell = dynamic_cast<TestBell*>(Node::Create("Tower")->Add("TestBell"));
    bell->Class()->FindMethod("Ring")->Call(*bell);
    EXPECT_EQ(bell->Rings, 1);
}

TEST(Template, UsesAndOverridesAnother) {
    // The parameter has a value of its own, #000000, for whoever uses the template without giving
    // one.
    Files::MountText("parts/Porch.xml", R"(
        <Node scale="2"><Param name="metal" value="#000000"/>
          <TestBell name="_bell" metal="$metal"/><Node name="Mat"/>
        </Node>)");
    // Gives blue for the metal and the name "Porch", and finds its template although the case
    // differs.
    Files::MountText("parts/Veranda.xml", R"(<Use template="PARTS/porch" name="Porch" metal="#0000FF"/>)");
    Node* node = Build(R"(
        <TestDoor>
          <Use template="parts/veranda" metal="#00FF00" position="4 0 0"><Set node="Mat" active="false"/><Node name="Cat"/></Use>
        </TestDoor>)");

    // The outermost use wins: green over the blue of the veranda and the black of the porch. The
    // door's slot is filled from inside the used template.
    EXPECT_EQ(node->Get<TestDoor>()->_bell->Metal, Color::FromHex(0x00FF00));
    EXPECT_FALSE(node->Find("Porch/Mat")->IsActive());
    // Position and scale are those in the world: the cat has none of its own and takes the 4 from
    // the outer use and the 2 from the porch's root.
    EXPECT_EQ(node->Find("Porch/Cat")->Position(), Vec3(4, 0, 0));
    EXPECT_EQ(node->Find("Porch/Cat")->Scale(), Vec3(2));
}

TEST(Template, AFaultGivesOneMessageWithItsPlace) {
    struct Case {
        const char* Xml;
        const char* Message;
        bool IsBuilt;
    };
    // A wrong value or an unknown name costs only that field or element, and the rest is built.
    // Broken XML, a template that cannot be found or uses itself, and an unknown parameter give
    // nothing at all.
    for (const Case& c : {
             Case{"<Node>\n<TestBell metal='tin'/></Node>", "bad.xml:2: <TestBell> metal: 'tin' is no colour", true},
             Case{"<Node>\n\n<TestBell wood='1'/></Node>", "bad.xml:3: <TestBell> wood: there is no such field", true},
             Case{"<Node><Node scale='x'/><Node scale='x'/></Node>", "<Node> scale: 'x' is no number", true},
             Case{"<Node position='1 2'/>", "bad.xml:1: <Node> position: '1 2' is not 3 numbers", true},
             Case{"<Node><Gate open='true'/></Node>", "bad.xml:1: <Gate>: there is no such class", true},
             Case{"<TestDoor/>", "bad.xml:1: <TestDoor> _bell: is required", true},
             Case{"<TestDoor _latch='#Gone'><TestBell name='_bell'/></TestDoor>", "_latch: '#Gone' is no #name", true},
             Case{"<Node>\n<Node></Node>", "bad.xml:2: ", false},
             Case{"", "bad.xml:1: ", false},
             Case{"<Use template='bad'/>", "bad.xml:1: <Use> template: 'bad' uses itself", false},
             Case{"<Use template='nowhere'/>", "<Use> template: nothing provides 'nowhere'", false},
             Case{"<Node tag='$roof'/>", "<Node> tag: there is no parameter '$roof'", false},
         }) {
        SCOPED_TRACE(c.Xml);
        Assets::ClearCache();
        Files::MountText("bad.xml", c.Xml);
        const CaughtLog log;
        EXPECT_EQ(Instantiate("bad") != nullptr, c.IsBuilt);
        // The second time must not repeat the message, nor may the two equal faults of the third
        // case give two.
        Instantiate("bad");
        EXPECT_THAT(log.Lines, ElementsAre(HasSubstr(c.Message)));
    }
}

TEST(Template, ThatGrowsBeyondAllMeasureIsRefused) {
    struct Case {
        int Files, UsesInEach;
        const char* Message;
    };
    // The first grows in number: 1000 nodes, ten times as many with each of 12 files. The second
    // has few elements, but they lie 1000 uses deep. Each needs a limit of its own.
    for (const Case& c : {Case{12, 10, "too many elements"}, Case{1000, 1, "nested too deeply"}}) {
        Assets::ClearCache();
        const auto repeated = [](int count, const std::string& element) {
            return fmt::format("<Node>{}</Node>", fmt::join(std::vector(count, element), ""));
        };
        Files::MountText("doll0.xml", repeated(1000, "<Node/>"));
        // Each file uses the one before it, so the last one brings in the whole chain.
        for (int file = 1; file <= c.Files; ++file) {
            Files::MountText(fmt::format("doll{}.xml", file),
                             repeated(c.UsesInEach, fmt::format("<Use template='doll{}'/>", file - 1)));
        }
        const CaughtLog log;
        EXPECT_FALSE(Instantiate(fmt::format("doll{}", c.Files)));
        EXPECT_THAT(log.Lines, ElementsAre(HasSubstr(c.Message)));
    }
}

}  // namespace
}  // namespace tests
