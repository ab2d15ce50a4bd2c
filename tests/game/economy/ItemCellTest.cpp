/*
 * Drives item cells and their tooltips through taps on a real layout. Shelf builds the nodes,
 * fills two cells and connects their OnDragStart to the item tooltip, whose find button writes the
 * item's id into Found. The tests then press nodes by name, let the interface settle and look at
 * the title, the place or the visibility of what is shown.
 */
#include "engine/ui/text/Text.h"
#include "game/economy/items/UIItemTooltip.h"
#include "game/economy/items/UIResourceItem.h"
#include "game/economy/items/UITooltipReward.h"
#include "game/player/ItemPileState.h"
#include "tests/support/InterfaceFarm.h"

namespace tests {
namespace {

/// A farm that shows wheat in the middle of the screen, eggs in its top right corner, and their tooltip.
class Shelf : public InterfaceFarm {
public:
    Shelf() {
        Wheat->SetContent(ItemPileState{"Wheat", 3}, "x");
        Eggs->SetContent(ItemPileState{"Egg", 1});
        // The handler keeps its own copy of the cell pointer, since it is called long after this
        // loop has ended.
        for (UIResourceItem* cell : {Wheat, Eggs})
            cell->OnDragStart.Add(this, [this, cell] {
                Tooltip->Show(cell, true, {this, [this](auto& id) { Found = id; }});
            });
        RunFrames();
    }
    // The name is looked up below the whole Root, so parts of the tooltip such as its find button
    // can be pressed like the cells.
    void Press(const char* name) {
        Tap(PixelsOf(Root->FindDeep(name)).Center());
        Settle();
    }
    // A hidden tooltip reads as empty, so text left over from its last showing cannot pass for a
    // visible title.
    std::string Title() const {
        return Tooltip->IsVisible() ? Tooltip->GetNode()->FindDeep("_title")->Get<Text>()->GetText() : "";
    }

    // Declared before the pointers below, which search in it as they are initialized. The order of
    // these members must stay.
    Node* Root = Build(R"(<Node anchors="stretch">
                            <Use template="UI/Items/ResourceItem" name="Wheat"/>
                            <Use template="UI/Items/ResourceItem" name="Eggs" at="top-right"/>
                            <Node name="Elsewhere" at="bottom-left" size="50"/>
                            <Use template="UI/Tooltips/ItemTooltip"/>
                            <Use template="UI/Tooltips/Reward"/>
                          </Node>)",
                       Manager.OverlayRoot);
    UIResourceItem* Wheat = Root->Find("Wheat")->Get<UIResourceItem>();
    UIResourceItem* Eggs = Root->Find("Eggs")->Get<UIResourceItem>();
    UIItemTooltip* Tooltip = Root->GetBelow<UIItemTooltip>(Search::All);
    std::string Found;
};

TEST(ItemTooltip, FollowsThePressesOfThePlayer) {
    Shelf shelf;
    // The farm is kept between the presses. A second press on the same cell leaves the tooltip
    // open, another cell takes it over at once, and the find button does not close it. The last
    // press opens it again for the check below.
    for (const auto& [pressed, title] : {std::pair("Wheat", "Wheat"),
                                         {"Wheat", "Wheat"},
                                         {"Eggs", "Egg"},
                                         {"_findButton", "Egg"},
                                         {"Elsewhere", ""},
                                         {"Eggs", "Egg"}}) {
        shelf.Press(pressed);
        EXPECT_EQ(shelf.Title(), title) << pressed;
    }
    EXPECT_EQ(shelf.Found, "Egg");

    shelf.Root->SetActive(false);
    shelf.Root->SetActive(true);
    EXPECT_EQ(shelf.Title(), "") << "it has gone with its window";
}

TEST(ItemTooltip, StaysOnTheScreenAndOffItsCell) {
    Shelf shelf;
    for (const char* cell : {"Wheat", "Eggs"}) {
        shelf.Press(cell);
        // The cell in the corner is the hard case: its bubble has to move inwards and still not
        // cover the cell.
        const Rect bubble = PixelsOf(shelf.Tooltip->GetNode()->Find("_bubble"));
        EXPECT_LE(bubble.Max.x, 1605) << cell;
        EXPECT_LE(bubble.Max.y, 900) << cell;
        EXPECT_FALSE(Overlap(bubble, PixelsOf(shelf.Root->Find(cell)))) << cell;
    }
}

TEST(RewardTooltip, ThatIsShownAgainWhileItFadesStays) {
    Shelf shelf;
    UITooltipReward& tooltip = *shelf.Root->GetBelow<UITooltipReward>(Search::All);
    tooltip.SetContent({ItemPileState{"Wheat", 3}, ItemPileState{"Egg", 2}}, "x");
    tooltip.Show(shelf.Wheat);
    shelf.Settle();
    tooltip.Hide();
    // Shows it again soon after Hide, so that the end of the earlier fade must not hide what has
    // been shown anew.
    RunSeconds(0.2f);
    tooltip.Show(shelf.Wheat);
    shelf.Settle();
    EXPECT_TRUE(tooltip.IsVisible());
    // One text for each of the two piles: the second Show adds no further rows.
    EXPECT_THAT(tooltip.GetNode()->GetAllBelow<Text>(), testing::SizeIs(2));

    shelf.Press("Elsewhere");
    EXPECT_FALSE(tooltip.IsVisible());
}

TEST(ItemCell, ForgetsTheScaleOfWhatItShowedBefore) {
    Shelf shelf;
    // The second call gives no scale, so the icon must return to 1 and not keep the 1.5 of the
    // first.
    shelf.Wheat->SetContent(ItemPileState{"Egg", 1}, "", ResourceType::Undefined, 1.5f);
    shelf.Wheat->SetContent(ItemPileState{"Egg", 7}, "+");
    EXPECT_EQ(shelf.Wheat->GetNode()->FindDeep("_itemIcon")->LocalScale(), Vec3(1));
    EXPECT_EQ(shelf.Wheat->GetNode()->GetBelow<Text>()->GetText(), "+7");
}

}  // namespace
}  // namespace tests
