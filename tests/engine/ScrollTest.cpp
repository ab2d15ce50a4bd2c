/*
 * Plays pointer, wheel and code against scroll views built from XML, then compares how far the
 * content has gone or where its elements stand on the screen. BuildView gives a view of 400 on
 * content of 2000, which leaves 1600 to scroll; BuildList gives a list whose views carry their
 * entry's index as name, so a wrongly filled view gives itself away. Heights grow upwards: the
 * view reaches from 250 to 650, with the start of its content at 650. Glides need time, so input
 * is followed by RunSeconds or RunFrames before the position at rest is read.
 */
#include "engine/input/Input.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/scroll/RecyclingList.h"
#include "engine/ui/scroll/ScrollSnap.h"
#include "tests/support/Interface.h"

namespace tests {
namespace {

/// A view of 400 × 400 in the middle of the screen, on content that is 2000 high.
ScrollView* BuildView(std::string_view settings = "", std::string_view more = "") {
    // The settings go into the view's own tag, and what is given as more becomes a child beside
    // the content. The element x takes up 1000 to 1100, measured from the top of the content.
    return BuildOnCanvas(fmt::format(R"(<ScrollView size="400" {}>
        <Node name="_content" at="stretch-top" size="0 2000"><Node name="x" at="top" size="100" offset="0 -1000"/></Node>
        {}</ScrollView>)",
                                     settings, more))
        ->GetBelow<ScrollView>();
}

TEST(ScrollView, ComesToRestAfterADrag) {
    // The place at release may be off by a twentieth of itself, so an expected 0 has to be met
    // exactly. The place at rest has a tolerance of its own, wide only for the throw that runs out
    // freely.
    struct Case {
        const char* Settings;
        float Pull, AtRelease, AtRest, Tolerance;
    };
    // A pull of -200 against the start is followed to about -84 only and springs back, even
    // without inertia. A pull of 2000 ends 190 beyond the last position, 1600, and comes back to
    // that.
    for (const Case& c : {Case{"inertia='false'", 200, 200, 200, 0.1f}, Case{"", 200, 220, 780, 30},
                          Case{"drag-enabled='false'", 200, 0, 0, 0}, Case{"elastic='false'", -200, 0, 0, 0},
                          Case{"inertia='false'", -200, -84, 0, 0.1f}, Case{"", 2000, 1790, 1600, 0.1f}}) {
        SCOPED_TRACE(testing::Message() << c.Settings << " pulled by " << c.Pull);
        ScrollView* view = BuildView(c.Settings);
        Drag(Middle, Middle + Vec2(0, c.Pull));
        EXPECT_NEAR(view->Scrolled().y, c.AtRelease, std::abs(c.AtRelease) / 20);
        RunSeconds(4);
        EXPECT_NEAR(view->Scrolled().y, c.AtRest, c.Tolerance);
        // The next case builds its view in the same place, so this one is taken away first.
        view->GetNode()->Destroy();
    }
}

TEST(ScrollView, ATapThatStopsItClicksNothing) {
    // Counts what gets through to the content. The drag below already brings one press, but no
    // click.
    struct Row : Component, PressHandler, ClickHandler {
        int Presses = 0, Clicks = 0;
        void OnPointerDown(const PointerEvent&) override { ++Presses; }
        void OnPointerUp(const PointerEvent&) override {}
        void OnPointerClick(const PointerEvent&) override { ++Clicks; }
    };
    ScrollView* view = BuildView();
    // The row has nothing that a pointer could hit, so the content gets an area for it.
    HitArea::EnsureOn(view->Content().GetNode());
    const Row* row = view->Content().GetNode()->Add<Row>();
    Drag(Middle, Middle + Vec2(0, 200));
    // No time passes between the release and this reading, so it is the place at which the first
    // tap has to stop the throw.
    const float thrownTo = view->Scrolled().y;

    for (const int taps : {0, 1}) {
        Tap(Middle);
        // The tap that stops the throw is kept from the row altogether: one press, the drag's, and
        // no click. The second tap finds the content at rest and counts as both.
        EXPECT_EQ(row->Presses, 1 + taps);
        EXPECT_EQ(row->Clicks, taps);
        EXPECT_NEAR(view->Scrolled().y, thrownTo, 0.1f);
    }
}

TEST(ScrollView, TakesAPositionThatIsNoNumberForItsStart) {
    ScrollView* view = BuildView();
    // Away from 0, or the check would also pass if the call did nothing.
    view->SetScrolled({0, 300});
    view->SetNormalizedPosition(Vec2(NAN));
    EXPECT_EQ(view->Scrolled(), Vec2(0));
}

TEST(ScrollView, FollowsWheelBarAndCode) {
    ScrollView* view = BuildView("", R"(<ScrollBar name="_bar" at="stretch-right" size="20 0">
                                          <HitArea name="_handle" anchors="stretch"/></ScrollBar>)");
    float reported = 0;
    // The steps are added up with their signs, so the sum is the net way from 0, whatever goes
    // there and back in between.
    view->OnScrolled.Add(view, [&](Vec2 step) { reported += step.y; });

    Input::Hover(Middle);
    // The second notch may come while the view still glides from the first. Neither may be lost,
    // so the goal is two whole steps.
    for (int notch = 0; notch < 2; ++notch) {
        Input::TurnWheel(-1);
        RunFrames();
    }
    RunSeconds(0.5f);
    EXPECT_NEAR(view->Scrolled().y, 2 * view->WheelStep, 0.1f);

    view->SetNormalizedPosition({0, 0});
    // The view shows 400 of 2000, a fifth, so the handle takes 80 of the bar's 400. At position 0
    // it stands at the lower end, from 250 to 330.
    EXPECT_EQ(PixelsOf(view->GetNode()->FindDeep("_handle")), (Rect{{980, 250}, {1000, 330}}));
    // The handle can travel 400 - 80 = 320, so 160 upwards is half its way, and half of 1600 is
    // the 800 reported in sum.
    Drag({990, 260}, {990, 420});
    EXPECT_NEAR(view->NormalizedPosition().y, 0.5f, 0.001f);
    EXPECT_NEAR(reported, 800, 0.1f);
}

TEST(ScrollView, BringsAnElementIntoViewByTheShortestWay) {
    struct Case {
        float From, To;
    };
    ScrollView* view = BuildView();
    // With a margin of 10 the element needs 990 to 1110. From 0 its lower edge decides, 1110 - 400
    // = 710; from 1500 its upper edge, 990. From 800 the view shows 800 to 1200, so nothing moves
    // and the call returns false.
    for (const Case& c : {Case{0, 710}, Case{1500, 990}, Case{800, 800}}) {
        view->SetScrolled({0, c.From});
        EXPECT_EQ(view->BringIntoView(view->GetNode()->FindDeep("x"), Vec2(10)), c.From != c.To);
        RunSeconds(0.5f);
        EXPECT_NEAR(view->Scrolled().y, c.To, 0.1f);
    }
}

TEST(ScrollView, LeavesDragsAcrossItToTheViewAround) {
    // The inner view fills the outer one at its start, so both drags begin on the inner one, which
    // scrolls sideways only.
    const std::vector<ScrollView*> views = BuildOnCanvas(R"(
        <ScrollView size="400" inertia="false"><Node name="_content" at="stretch-top" size="0 2000">
          <ScrollView at="top" size="400" scrolls-x="true" scrolls-y="false" inertia="false">
            <Node name="_content" at="stretch-left" size="2000 0"/>
          </ScrollView></Node></ScrollView>)")
                                               ->GetAllBelow<ScrollView>();
    // The larger part of a drag decides who gets it: this one goes to the inner view and the next
    // to the outer. The smaller part, 20 each time, moves neither.
    Drag(Middle, Middle + Vec2(-200, 20));
    Drag(Middle, Middle + Vec2(-20, 150));
    EXPECT_EQ(glm::round(views[0]->Scrolled()), Vec2(0, 150));
    EXPECT_EQ(glm::round(views[1]->Scrolled()), Vec2(200, 0));
}

/// A list whose views are named after their entries.
RecyclingList* BuildList(std::string_view view, std::string_view list, std::string_view entry, int count) {
    auto* built = BuildOnCanvas(fmt::format(R"(<ScrollView size="400" {}><Add.RecyclingList {}/>
        <Node name="_content"><HitArea name="_template" {}/></Node></ScrollView>)",
                                            view, list, entry))
                      ->GetBelow<RecyclingList>();
    // Added before the count is set, so that no entry can be filled without getting its name.
    built->OnFill.Add(built, [](Node& shown, int index) { shown.SetName(std::to_string(index)); });
    built->SetCount(count);
    return built;
}

TEST(RecyclingList, ShowsTheRightEntriesWithFewViews) {
    struct Case {
        const char *View, *List, *Entry;
        int Count;
        size_t MostViews;
        Rect Last;
    };
    // The most views are the lines that fit, and one more. Rows of 70 with a spacing of 10 fit 400
    // / 80 = 5 times, which makes 6. With 0 per line as many stand side by side as fit: three of
    // 120 in 400, so two rows of 200 and one more make 9. The two centred entries take 200 of 400,
    // which leaves 100 below the last: 350 to 450.
    const Case cases[] = {
        {"", "spacing='10' padding='5'", "anchors='stretch-top' size='0 70'", 5000, 6, {{605, 255}, {995, 325}}},
        {"", "per-line='0'", "size='120 200'", 10, 9, {{620, 250}, {740, 450}}},
        {"scrolls-x='true' scrolls-y='false'", "per-line='2'", "size='100'", 99, 10, {{900, 450}, {1000, 550}}},
        {"", "centers-few='true'", "size='100'", 2, 2, {{750, 350}, {850, 450}}},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.List);
        RecyclingList* list = BuildList(c.View, c.List, c.Entry, c.Count);
        list->GlideTo(c.Count - 1, 0.5f);
        for (int frame = 0; frame < 40; ++frame) {
            RunFrames();
            // Looked at in every frame of the glide, since a reused view could keep its old entry
            // for a moment on the way.
            for (const Node* view : list->Views())
                ASSERT_EQ(view->Name(), std::to_string(*list->IndexOf(view)));
        }
        ASSERT_TRUE(list->ViewOf(c.Count - 1));
        EXPECT_EQ(PixelsOf(list->ViewOf(c.Count - 1)), c.Last);
        // The children also count views made on the way, so the glide past thousands of entries
        // must have used the same few again.
        EXPECT_EQ(list->View().Content().GetNode()->Children().size(), c.MostViews + 1) << "with the template";
        EXPECT_EQ(list->View().Content().GetNode()->GetAllBelow<RectFrame>().size(), list->Views().size() + 1);
    }
}

TEST(RecyclingList, FillsOnlyWhatComesIntoViewAndSurvivesShrinking) {
    RecyclingList* list = BuildList("", "", "size='100'", 100);
    std::vector<int> filled;
    list->OnFill.Add(list, [&](Node&, int index) { filled.push_back(index); });
    list->View().SetScrolled({0, 100});
    // At 0 the entries 0 to 3 fill the view, and 4, which just touches its edge, has a view
    // already. Scrolled by 100, the same holds for 5, and 1 to 4 keep theirs without being filled
    // again.
    EXPECT_THAT(filled, testing::ElementsAre(5));

    // From the far end, so that the shorter list has to bring its position back to the start.
    list->JumpTo(99);
    list->SetCount(2);
    EXPECT_EQ(PixelsOf(list->ViewOf(0)), (Rect{{750, 550}, {850, 650}}));
    list->SetCount(0);
    EXPECT_THAT(list->Views(), testing::IsEmpty());
}

TEST(RecyclingList, WithoutItsSlotsIsReportedAndHarmless) {
    // Catches the log before the list is built, as the complaint may come at any point from there
    // on.
    const CaughtLog log;
    auto* list = BuildOnCanvas("<ScrollView size='400'><Add.RecyclingList/></ScrollView>")->GetBelow<RecyclingList>();
    bool hasArrived = false;
    list->SetCount(10);
    // Code that waits for a glide must hear of its end even when there is nothing to show.
    list->GlideTo(9, 0.1f).OnComplete([&] { hasArrived = true; });
    Drag(Middle, Middle + 100.0f);
    EXPECT_TRUE(hasArrived);
    EXPECT_THAT(log.Lines, testing::Contains(testing::HasSubstr("_template")));
}

TEST(ScrollSnap, RestsWithAnEntryInTheMiddle) {
    // The padding of 100 and half an entry of 200 make half the view, so even the first and the
    // last entry can rest in the middle.
    RecyclingList* list = BuildList("scrolls-x='true' scrolls-y='false'", "padding='100 0'", "size='200'", 50);
    const ScrollSnap* snap = list->GetNode()->Add<ScrollSnap>();
    // The same way in 10 frames is a quick throw, in 100 a slow pull. Both must end exactly on an
    // entry.
    for (const int frames : {10, 100}) {
        Drag(Middle, Middle - Vec2(330, 0), frames);
        RunSeconds(3);
        EXPECT_EQ(PixelsOf(snap->Nearest()).Center(), Middle);
    }
    const int before = *list->IndexOf(snap->Nearest());
    Input::Hover(Middle);
    // One notch moves on by a whole entry, not by the wheel's usual step, which could end between
    // two.
    Input::TurnWheel(-1);
    RunSeconds(1);
    EXPECT_EQ(PixelsOf(list->ViewOf(before + 1)).Center(), Middle);
}

}  // namespace
}  // namespace tests
