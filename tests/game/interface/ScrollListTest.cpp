/*
 * Tests scrolling lists, scroll views and drag and drop by building small layouts from markup,
 * feeding them finger input or scroll positions, and running frames before looking at the result.
 * FilledList is the shared setup for the list tests: it owns the entries, while the list shows
 * them through a few recycled views. Because views change hands, tests ask for an entry's current
 * view by its data. With views 100 long in a list of 500, expected positions can be worked out by
 * hand.
 */
#include "engine/core/Strings.h"
#include "engine/input/Input.h"
#include "game/interface/controls/DragAndDropable.h"
#include "game/interface/controls/lists/UIScrollSnapList.h"
#include "game/interface/spare/ScrollPanel.h"
#include "tests/support/Interface.h"
#include "tests/support/TestFarm.h"

namespace tests {
namespace {

/// A list in the middle of the screen, 500 long, with views of 100.
template <class List = UIScrollList>
struct FilledList {
    // The opening holds the tag name and perhaps attributes. Its first word is reused for the
    // closing tag, so the name has to come first and match the List type. Frames are run at the
    // end so that the views exist before a test asks for them.
    FilledList(int count, std::string_view opening, std::string_view scrolling = "", std::string_view lines = "",
               std::string_view beside = "") {
        const std::string_view tag = Split(opening)[0];
        View = BuildOnCanvas(fmt::format(R"(<{} size="500"><Add.UIScrollRect {}/><Add.RecyclingList {}/>
                                              <Node name="_content"><ScrollListItem name="_template" size="100"/></Node>
                                              {}
                                            </{}>)",
                                         opening, scrolling, lines, beside, tag))
                   ->template GetBelow<List>();
        for (int index = 0; index < count; ++index)
            Entries.push_back(Make<IScrollListItemData>());
        View->SetContent(Entries);
        RunFrames();
    }
    // Destroys the canvas, not just the list. This body runs before the members go, so the entries
    // and the farm are still alive while the nodes are torn down.
    ~FilledList() { View->GetNode()->Parent()->Destroy(); }

    // Finds the view that currently carries an entry's data, or nullptr when the entry is scrolled
    // out. Don't hold the result across scrolling, as the view may by then show another entry.
    ScrollListItem* ItemOf(int index) const {
        const std::vector<ScrollListItem*> items = View->ActiveElements();
        const auto found = std::ranges::find(items, Entries[index].Get(), &ScrollListItem::BaseData);
        return found == items.end() ? nullptr : *found;
    }
    // The union of two rectangles equals the first exactly when the second lies inside it, so a
    // partly cut off view gives false, as does an entry without a view.
    bool ShowsWhole(int index) const {
        const Rect view = PixelsOf(View->GetNode());
        return ItemOf(index) && Union(view, PixelsOf(ItemOf(index)->GetNode())) == view;
    }

    // Declared first so that it is built before the entries and the list, and destroyed after
    // them.
    TestFarm Farm;
    std::vector<Own<IScrollListItemData>> Entries;
    Ref<List> View;
};

TEST(UIScrollList, KeepsFewViewsOverAFullScroll) {
    // The 5000 entries are 500000 long, leaving 499500 to scroll. 700 steps of 730 make 511000,
    // enough to hit the end in either direction. A step is longer than the list's 500, so no view
    // keeps its entry in place between steps.
    FilledList list(5000, "UIScrollList");
    for (const int direction : {1, -1}) {
        for (int step = 0; step < 700; ++step) {
            UIScrollRect& view = list.View->ScrollRect();
            view.SetScrolled(view.Scrolled() + Vec2(0, direction * 730));
            // The centre divided by the view length is the entry in the middle: scrolled by 730,
            // the centre is at 980, which is entry 9.
            ASSERT_TRUE(list.ShowsWhole(static_cast<int>(list.View->GetCenterPos() / 100)));
        }
        EXPECT_TRUE(list.ShowsWhole(direction > 0 ? 4999 : 0));
    }
    // A window of 500 holds five views when aligned, but touches six when it starts within one.
    EXPECT_EQ(list.View->GetNode()->GetAllBelow<ScrollListItem>(Search::All).size(), 6 + 1) << "with the template";
}

TEST(UIScrollList, BringsAnyEntryWhollyIntoViewAndSaysSoOnce) {
    for (const bool animated : {false, true}) {
        FilledList list(100, "UIScrollList", "", R"(per-line="3" spacing="10")");
        for (const int index : {99, 0, 50, 4}) {
            int arrivals = 0;
            // This scroll is overtaken at once by the next one, yet its callback must still run;
            // that is why two arrivals are expected.
            list.View->ScrollToData(list.Entries[20].Get(), animated, {list.View, [&] { ++arrivals; }});
            list.View->ScrollToData(list.Entries[index].Get(), animated, {list.View, [&] { ++arrivals; }});
            // Dragging is off during an animated scroll and has to be given back on arrival.
            EXPECT_EQ(list.View->ScrollRect().DragEnabled, !animated);
            RunSeconds(0.6f);
            EXPECT_TRUE(list.ShowsWhole(index)) << index;
            EXPECT_EQ(arrivals, 2);
            EXPECT_TRUE(list.View->ScrollRect().DragEnabled);
        }
    }
}

TEST(UIScrollList, MarksWhatStaysNearItsMiddleAsSeen) {
    // At first the middle is at 250, over entry 2; after scrolling by 100 it is at 350, over entry
    // 3. These two are within 100 of the middle both times, entries 1 and 4 just once.
    FilledList list(20, R"(UIScrollList min-distance-to-be-seen="300" max-distance-to-be-seen="100")");
    RunSeconds(0.5f);
    list.View->ScrollRect().SetScrolled({0, 100});
    RunSeconds(0.7f);
    std::string seen;
    for (int index = 0; index < 6; ++index)
        seen += list.Entries[index]->Seen ? 'x' : '-';
    EXPECT_EQ(seen, "--xx--");
}

TEST(UIScrollList, ClosesTheGapOfARemovedEntryAndCentresTheLastFew) {
    FilledList list(4, R"(UIScrollList min-elements-to-scroll="4" override-align-on-low-amount="true")");
    // The view must be looked up before the erase, since ItemOf goes by index and index 1 is the
    // former third entry afterwards.
    ScrollListItem* second = list.ItemOf(1);
    list.Entries.erase(list.Entries.begin() + 1);
    list.View->SetContent(list.Entries, false);
    list.View->HandleItemRemove(second);
    // Three entries are fewer than the four needed to scroll, so they are centred, with entry 1 in
    // the middle, and dragging is off.
    EXPECT_EQ(list.View->ActiveElements().size(), 3);
    EXPECT_EQ(PixelsOf(list.ItemOf(1)->GetNode()).Center(), Middle);
    EXPECT_FALSE(list.View->ScrollRect().DragEnabled);
}

TEST(UIScrollSnapList, ComesToRestWithAnEntryInItsMiddle) {
    // Offsets of 200 let the first and last entry reach the middle of a list of 500. The entry is
    // then the pull divided by 100 and rounded: 30 gives 0, 80 gives 1, 340 gives 3. Pulling back
    // by 200 stays at 0.
    for (const auto& [pulled, entry] : {std::pair{30, 0}, {80, 1}, {340, 3}, {-200, 0}}) {
        FilledList<UIScrollSnapList> list(9, R"(UIScrollSnapList start-offset="200" end-offset="200")",
                                          R"(scrolls-x="true" scrolls-y="false")");
        Input::PressFinger(0, Middle);
        RunFrames();
        Input::MoveFinger(0, Middle - Vec2(pulled, 0));
        // The finger rests before it lifts, and the expected entries follow from the distance
        // alone.
        RunSeconds(0.5f);
        Input::LiftFinger(0, Middle - Vec2(pulled, 0));
        RunSeconds(1.5f);
        EXPECT_EQ(list.View->GetElementByPosition(), list.ItemOf(entry)) << pulled;
        EXPECT_EQ(PixelsOf(list.ItemOf(entry)->GetNode()).Center(), Middle) << pulled;
    }
}

TEST(UIScrollRect, FocusesByTheMissingDistance) {
    struct Case {
        float ItemTop, Scrolled;
    };
    // An item from 450 to 550 needs 550 + 20 - 500 = 70, as half of the 40 counts on either side.
    // One at 900 would need 520, but content of 1000 in a view of 500 stops at 500. One at 100 is
    // in view already, so Focus returns false.
    for (const Case& c : {Case{100, 0}, {450, 70}, {900, 500}}) {
        Node* canvas = BuildOnCanvas(fmt::format(R"(
            <UIScrollRect size="500"><Node name="_content" at="top" size="500 1000">
              <Node name="Item" at="top" offset="0 -{}" size="100"/>
            </Node></UIScrollRect>)",
                                                 c.ItemTop));
        auto* view = canvas->GetBelow<UIScrollRect>();
        EXPECT_EQ(view->Focus(canvas->FindDeep("Item"), {0, 40}), c.Scrolled > 0);
        RunSeconds(0.3f);
        EXPECT_THAT(view->Scrolled(), IsNear(Vec2(0, c.Scrolled), 0.1f));
    }
}

TEST(ScrollPanel, ScrollsOnlyWhileItsContentIsTooLarge) {
    auto* panel = BuildOnCanvas(R"(<ScrollPanel size="500" inertia="false"><Node name="_content" at="left" size="100"/>
                                   </ScrollPanel>)")
                      ->GetBelow<ScrollPanel>();
    // At 900 wide there are 400 to scroll, so a pull of 200 isn't cut short. The last case narrows
    // the content again and must bring the scroll back to 0. The pull's 50 upwards or downwards
    // must have no effect.
    for (const auto& [width, scrolled] : {std::pair{400, 0}, {900, 200}, {400, 0}}) {
        panel->Content().SetWidth(width);
        RunFrames();
        Drag(Middle, Middle - Vec2(200, 50));
        EXPECT_THAT(panel->Scrolled(), IsNear(Vec2(scrolled, 0), 25)) << width;
    }
}

// Plays the item or the target, depending on the node it is added to. Both write to one string, so
// the text also proves the order: DropOn comes before ReceiveDrop, and by then the item's parent
// is the target. The string is held by reference and must outlive the component.
struct DropSide : Component, IDropable, IDropTarget {
    DropSide(std::string& heard, bool agrees) : Heard(heard), Agrees(agrees) {}

    bool CanBeDroppedOn(IDropTarget&, const PointerEvent&) override { return Agrees; }
    void DropOn(IDropTarget&, const PointerEvent&) override { Heard += "on " + GetNode()->Parent()->Name(); }
    bool CanBeDropped(IDropable&, const PointerEvent&) override { return Agrees; }
    void ReceiveDrop(IDropable&, const PointerEvent&) override { Heard += ", received"; }

    std::string& Heard;
    bool Agrees;
};

TEST(DragAndDropable, DropsOnlyWhereBothSidesAgreeAndAlwaysGoesHome) {
    enum Mishap { None, SecondFinger, TargetGoes, NoTarget };
    struct Case {
        bool ItemAgrees, TargetAgrees;
        Mishap Happens;
        const char* Heard;
    };
    for (const Case& c : {Case{true, true, None, "on Target, received"},
                          {false, true, None, ""},
                          {true, false, None, ""},
                          {true, true, SecondFinger, ""},
                          {true, true, TargetGoes, ""},
                          {true, true, NoTarget, ""}}) {
        SCOPED_TRACE(fmt::format("{} {} {}", c.ItemAgrees, c.TargetAgrees, static_cast<int>(c.Happens)));
        Node* canvas = BuildOnCanvas(R"(
            <Node name="Home"><Shape name="Item" size="100"><Add.DragAndDropable reparent="true"/></Shape></Node>
            <Shape name="Target" size="100" offset="300 0"/>)");
        Node *item = canvas->FindDeep("Item"), *target = canvas->Find("Target");
        std::string heard;
        item->Add<DropSide>(heard, c.ItemAgrees);
        // Without the component the node is still there to be hit, but it can't take a drop.
        if (c.Happens != NoTarget)
            target->Add<DropSide>(heard, c.TargetAgrees);

        const Vec2 there = Middle + Vec2(300, 0);
        Input::PressFinger(0, Middle);
        RunFrames();
        Input::MoveFinger(0, there);
        RunFrames();
        EXPECT_TRUE(DragAndDropable::IsActive());
        // Mishaps happen after the drag has begun and before the finger lifts, with frames in
        // between for the drag to notice them.
        if (c.Happens == SecondFinger)
            Input::PressFinger(1, Vec2(10));
        if (c.Happens == TargetGoes)
            target->Destroy();
        RunFrames();
        Input::LiftFinger(0, there);
        Input::LiftFinger(1, Vec2(10));
        RunFrames(2);

        EXPECT_EQ(heard, c.Heard);
        EXPECT_FALSE(DragAndDropable::IsActive());
        EXPECT_THAT(canvas->Find("Home")->Children(), testing::ElementsAre(item));
        EXPECT_EQ(PixelsOf(item).Center(), Middle);
        // Destroyed within the pass, while the string that both sides refer to still exists.
        canvas->Destroy();
    }
}

TEST(UIScrollList, ShadesTheEndsBeyondWhichItGoesOn) {
    FilledList list(20, R"(UIScrollList _shadowStart="#Start" _shadowEnd="#End")", "", "",
                    R"(<Node name="Start"/><Node name="End"/>)");
    const Node& node = *list.View->GetNode();
    // 20 entries are 2000 long, so scrolling ends at 1500: just the end is shaded at 0, both at
    // 700, just the start at 1500.
    for (const float scrolled : {0.0f, 700.0f, 1500.0f}) {
        list.View->ScrollRect().SetScrolled({0, scrolled});
        RunFrames();
        EXPECT_EQ(node.Find("Start")->IsActive(), scrolled > 0) << scrolled;
        EXPECT_EQ(node.Find("End")->IsActive(), scrolled < 1500) << scrolled;
    }
}

TEST(DragAndDropable, AThingOfTheWorldNoticesALongTapAndLeavesItsParentOnlyWhileCarried) {
    // The camera is 10 above the crate and looks straight down, so the middle of the screen hits
    // its collider.
    Node* cart = Build(R"(<Node>
                            <Camera position="0 10 0" rotation="90 0 0"/>
                            <DragAndDropable unparent="true"><Add.BoxCollider/></DragAndDropable>
                          </Node>)");
    const auto* crate = cart->GetBelow<DragAndDropable>();
    Input::PressFinger(0, Middle);
    // The two checks at 0.9 and 1.1 seconds put the long tap's threshold between them; the finger
    // must not move until then.
    RunSeconds(0.9f);
    EXPECT_FALSE(crate->IsLongTapPerformed());
    RunSeconds(0.2f);
    EXPECT_TRUE(crate->IsLongTapPerformed());

    Input::MoveFinger(0, Middle + 100.0f);
    RunFrames(2);
    // While carried, the crate has no parent at all; lifting the finger returns it to the cart at
    // its old local position.
    EXPECT_EQ(crate->GetNode()->Parent(), nullptr);
    Input::LiftFinger(0, Middle + 100.0f);
    RunFrames();
    EXPECT_EQ(crate->GetNode()->Parent(), cart);
    EXPECT_EQ(crate->GetNode()->Position(), Vec3(0));
}

}  // namespace
}  // namespace tests
