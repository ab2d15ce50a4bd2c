#include "engine/draw/Screen.h"
#include "engine/input/Pick.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/CanvasWalk.h"
#include "engine/ui/layout/GridLayout.h"
#include "engine/ui/scroll/ScrollView.h"
#include "tests/support/Interface.h"

namespace tests {
namespace {

/// A graphic that wraps like a text of that length, in lines of 20.
class TestWords : public Graphic {
public:
    float Length = 100;
    int TimesMeasured = 0;

    void SetLength(float length) {
        Length = length;
        InvalidateLayout();
    }
    float PreferredWidth() override { return ++TimesMeasured, Length; }
    float PreferredHeight(float width) override { return 20 * std::ceil(Length / std::max(width, 1.0f)); }
    void Paint(Painter&, const PaintState&) override {}

    BOOST_DESCRIBE_CLASS(TestWords, (Graphic), (Length), (), ())
};
COMPONENT(TestWords)

struct PlaceCase {
    const char* Xml;
    Rect Pixels;  // of the node "x"
};

void ExpectPlaces(std::initializer_list<PlaceCase> cases) {
    for (const PlaceCase& c : cases) {
        SCOPED_TRACE(c.Xml);
        Node* canvas = BuildOnCanvas(c.Xml);
        EXPECT_EQ(PixelsOf(canvas->FindDeep("x")), c.Pixels);
        Node* copy = canvas->Clone();
        RunFrames();
        EXPECT_EQ(PixelsOf(copy->FindDeep("x")), c.Pixels) << "in a clone";
    }
}

std::string Painted() {
    std::string names;
    VisitGraphics([&](Graphic& graphic, const PaintState&) { names += graphic.GetNode()->Name(); });
    return names;
}

std::string Picked(Vec2 pixel) {
    std::string names;
    for (const Hit& hit : Pick(pixel))
        names += hit.IsInterface ? hit.Target->Name() : "?";
    return names;
}

TEST(RectFrame, IsPlacedAsItsTemplateSays) {
    ExpectPlaces({
        {R"(<Node name="x" size="200 100" position="10 0 0"/>)", {{710, 400}, {910, 500}}},
        {R"(<Node name="x" anchors="stretch" margins="10 20 30 40"/>)", {{10, 40}, {1570, 880}}},
        {R"(<Node name="x" at="top-right" size="200 100" margins="10"/>)", {{1390, 790}, {1590, 890}}},
        {R"(<Node name="x" anchors="top-right" size="200 100" offset="-5 0"/>)", {{1495, 850}, {1695, 950}}},
        {R"(<Node name="x" at="stretch-bottom" size="0 80" margins="50 10"/>)", {{50, 10}, {1550, 90}}},
        {R"(<Node anchors="0 0 0.5 1"><Node name="x" at="right" size="100"/></Node>)", {{700, 400}, {800, 500}}},
        {R"(<Node scale="2" rotation="0 0 90"><Node name="x" size="100 20"/></Node>)", {{780, 350}, {820, 550}}},
        {R"(<TestWords name="x" at="bottom-left" length="250"/>)", {{0, 0}, {250, 20}}},
        {R"(<TestWords name="x" at="bottom-left" length="250" max-size="100 0"/>)", {{0, 0}, {100, 60}}},
        {R"(<TestWords name="x" at="stretch-bottom" length="2000"/>)", {{0, 0}, {1600, 40}}},
    });
}

TEST(RectFrame, KeepsAMoveOfItsNodeWhenTheParentGrows) {
    Node* node = BuildOnCanvas(R"(<Node size="200"><Node name="x" at="right" size="10"/></Node>)")->FindDeep("x");
    node->SetPosition({70, 5, 0});
    EXPECT_EQ(RectFrame::Of(node).AnchoredPosition(), Vec2(-30, 5));
    RectFrame::Of(node->Parent()).SetWidth(400);
    EXPECT_EQ(node->Position(), Vec3(170, 5, 0));
    EXPECT_EQ(RectFrame::Of(node).Corners()[2], Vec2(170, 10));
}

TEST(Canvas, FollowsTheScreenAndItsSafeArea) {
    struct Case {
        const char* Match;
        Vec2 Screen, Units;
    };
    for (const Case& c : {Case{"", {2400, 1080}, {2400, 1080}}, Case{"", {960, 720}, {1920, 1440}},
                          Case{"match='0.5'", {3840, 1080}, {2560, 720}}}) {
        Node* canvas = Build(fmt::format("<Canvas {}><SafeArea/></Canvas>", c.Match));
        Screen::SetSize(c.Screen);
        Screen::SetSafeInsets({60, 30, 0, 0});
        RunFrames();
        EXPECT_EQ(RectFrame::Of(canvas).Size(), c.Units);
        EXPECT_EQ(PixelsOf(canvas->Find("SafeArea")), (Rect{{60, 30}, c.Screen}));
    }
    Screen::SetSafeInsets(Vec4(0));
}

TEST(Canvas, PaintsAndPicksWhatShowsInOrder) {
    struct Case {
        const char *Xml, *Painted, *PickedInTheMiddle;
    };
    const Case cases[] = {
        {R"(<HitArea name="a" size="9"><HitArea name="b" size="9"/></HitArea><HitArea name="c" size="9"/>)", "abc",
         "cba"},
        {R"(<Canvas sorting-layer="popup" order="-1"><HitArea name="a" size="9"/></Canvas>
            <Canvas order="1"><HitArea name="b" size="9"/></Canvas><HitArea name="c" size="9"/>
            <Canvas order="-1"><HitArea name="d" size="9"/></Canvas>)",
         "dcba", "abcd"},
        {R"(<Canvas on="false"><HitArea name="a" size="9"/><Canvas><HitArea name="b" size="9"/></Canvas></Canvas>)", "",
         ""},
        {R"(<CanvasGroup opacity="0"><HitArea name="a" size="9"/>
              <CanvasGroup ignores-parent-opacity="true"><HitArea name="b" size="9"/></CanvasGroup></CanvasGroup>)",
         "b", "ba"},
        {R"(<CanvasGroup blocks-pointer="false"><Canvas><HitArea name="a" size="9"/></Canvas></CanvasGroup>
            <HitArea name="b" size="9" takes-pointer="false"/>)",
         "ba", ""},
        {R"(<ClipArea size="20" offset="50 0"><HitArea name="a" size="900"/><HitArea name="b" size="9" offset="300"/>
              <Canvas><HitArea name="c" size="900"/></Canvas></ClipArea>)",
         "ac", "c"},
        {R"(<Node offset="5000 0"><HitArea name="a" size="9"/><HitArea name="b" size="9" offset="-5000 0"/></Node>)",
         "b", "b"},
        {R"(<HitArea name="a" size="200 10" offset="0 50" rotation="0 0 90"/><HitArea name="b" size="9" scale="0"/>
            <HitArea name="c" size="10" offset="20 0" touch-padding="20"/><HitArea name="d" size="10" offset="20 0"/>)",
         "acd", "ca"},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.Xml);
        Node* canvas = BuildOnCanvas(c.Xml);
        EXPECT_EQ(Painted(), c.Painted);
        EXPECT_EQ(Picked({800, 450}), c.PickedInTheMiddle);
        canvas->Destroy();
    }
}

TEST(Canvas, FindsWhatComesIntoViewFromDeepBelow) {
    Node* node =
        BuildOnCanvas(R"(<Node offset="5000 0"><Node><HitArea name="a" size="9"/></Node></Node>)")->FindDeep("a");
    EXPECT_EQ(Painted(), "");
    node->SetActive(false);
    EXPECT_EQ(Painted(), "");
    node->SetPosition(Vec3(0));
    node->SetActive(true);
    EXPECT_EQ(Painted(), "a");
}

TEST(CanvasGroup, PassesOnItsOpacityGreyAndLock) {
    Node* canvas = BuildOnCanvas(R"(<CanvasGroup opacity="0.5" greyscale="1" takes-clicks="false">
        <Canvas><CanvasGroup opacity="0.5"><HitArea name="a" size="9"/></CanvasGroup></Canvas></CanvasGroup>)");
    PaintState seen;
    VisitGraphics([&](Graphic&, const PaintState& state) { seen = state; });
    EXPECT_EQ(seen.Opacity, 0.25f);
    EXPECT_EQ(seen.Greyscale, 1);
    EXPECT_FALSE(MayClick(*canvas->FindDeep("a")));
}

TEST(Layout, PlacesTheMembersOfLinesAndGrids) {
    ExpectPlaces({
        {R"(<RowLayout at="bottom-left" padding="5" spacing="10"><Node size="50 80"/><Node size="9" active="false"/>
              <Node size="9" ignore-layout="true"/><Node name="x" size="30"/></RowLayout>)",
         {{65, 55}, {95, 85}}},
        {R"(<RowLayout at="bottom-left" size="400 100" align="right"><Node name="x" size="40"/><Node size="60"/></RowLayout>)",
         {{300, 30}, {340, 70}}},
        {R"(<RowLayout at="bottom-left" size="500 50"><Node size="100"/><Node flex="1 0"/><Node name="x" flex="3 1"/></RowLayout>)",
         {{200, 0}, {500, 50}}},
        {R"(<RowLayout name="x" at="bottom-left" size="200 0"><Node size="100 10"/><TestWords length="250" flex="1 0"/></RowLayout>)",
         {{0, 0}, {200, 60}}},
        {R"(<ColumnLayout at="top-left" size="100 0" spacing="4"><TestWords length="250"/><Node name="x" size="10"/></ColumnLayout>)",
         {{0, 826}, {10, 836}}},
        {R"(<ColumnLayout at="bottom-left" fill="true"><RowLayout><Node size="70 10"/><Node size="50 10"/></RowLayout>
              <Node name="x" size="10"/></ColumnLayout>)",
         {{0, 0}, {120, 10}}},
        {R"(<GridLayout at="top-left" size="230 0" cell-size="70 50" spacing="10"><Node/><Node/><Node/><Node name="x"/></GridLayout>)",
         {{0, 790}, {70, 840}}},
        {R"(<GridLayout at="top-left" rows="2" by-columns="true"><Node/><Node/><Node name="x"/></GridLayout>)",
         {{100, 800}, {200, 900}}},
        {R"(<GridLayout at="top-left" columns="2" start-corner="bottom-right"><Node name="x"/><Node/><Node/></GridLayout>)",
         {{100, 700}, {200, 800}}},
    });
}

TEST(Layout, FollowsChangesThroughNestedGroups) {
    Node* canvas = BuildOnCanvas(R"(<ColumnLayout name="all"><RowLayout><TestWords name="words"/></RowLayout>
        <GridLayout name="grid" columns="1" cell-size="10"><Node/><Node/><Node name="last"/></GridLayout></ColumnLayout>)");
    const RectFrame& all = RectFrame::Of(canvas->Find("all"));
    EXPECT_EQ(all.Size(), Vec2(100, 50));

    canvas->FindDeep("words")->Get<TestWords>()->SetLength(300);
    canvas->FindDeep("last")->Destroy();
    RunFrames();
    EXPECT_EQ(all.Size(), Vec2(300, 40));

    canvas->FindDeep("grid")->Get<GridLayout>()->SetColumns(2);
    LayOutNow(canvas->FindDeep("grid"));
    EXPECT_EQ(all.Size(), Vec2(300, 30));
}

TEST(Layout, MeasuresOnlyWhatHasChangedAndIsSeen) {
    std::string rows;
    for (int row = 0; row < 100; ++row)
        rows += R"(<RowLayout size="0 50" flex="1 0"><TestWords/></RowLayout>)";
    Node* canvas =
        BuildOnCanvas(R"(<ScrollView size="300"><ColumnLayout name="_content" at="stretch-top" fill="true">)" + rows +
                      "</ColumnLayout></ScrollView>");
    const std::vector<TestWords*> words = canvas->GetAllBelow<TestWords>();
    for (TestWords* each : words) {
        each->TimesMeasured = 0;
        each->SetLength(120);
    }
    RunFrames(3);
    EXPECT_EQ(words.front()->TimesMeasured, 1);
    EXPECT_EQ(words.back()->TimesMeasured, 0);

    canvas->GetBelow<ScrollView>()->Content().SetAnchoredPosition({0, 4700});
    RunFrames();
    EXPECT_EQ(words.back()->Frame().Width(), 120);
}

}  // namespace
}  // namespace tests
