#pragma once

#include <vector>

#include "engine/core/Callback.h"
#include "engine/ui/scroll/RecyclingList.h"
#include "game/interface/controls/lists/ScrollListItem.h"
#include "game/interface/controls/lists/UIScrollRect.h"

namespace game {

/// Shows any number of entries with only as many views as fit, and notes which of them the player has seen.
///
///     <UIScrollList name="_list" anchors="stretch">
///       <Add.UIScrollRect/>                                     sideways: scrolls-x="true" scrolls-y="false"
///       <Add.RecyclingList spacing="12" padding="0 12 32 12"/>
///       <Node name="_content">
///         <MailRow name="_template" anchors="stretch-top" size="0 120">…</MailRow>      a `ScrollListItem`
///       </Node>
///       <Use template="UI/Controls/ScrollBar"/>
class UIScrollList : public UIBase {
public:
    using Entries = std::vector<Ref<IScrollListItemData>>;

    /// The room before the first line and after the last. Without a value, it is the list's padding.
    float StartOffset = 0, EndOffset = 0;
    /// With fewer entries than this, the list cannot be dragged.
    int MinElementsToScroll = 0;
    /// Centres the entries when they are too few to be dragged.
    bool OverrideAlignOnLowAmount = false;
    /// How far from the middle of the list an entry may be to count as seen: up to the smaller distance, and a tenth of
    /// the way to the larger one. Without these values, it counts while its own middle is in view.
    float MinDistanceToBeSeen = 0, MaxDistanceToBeSeen = 0;

    Event<> OnDragStarted, OnDragEnded;
    /// Raised with the distance that the list has scrolled.
    Event<Vec2> OnScrollMoved;

    /// Sets the entries. With `refresh` they are shown at once and from the start. Without, the list stays where it is
    /// and shows them later in this frame.
    void SetContent(Entries itemData, bool refresh = true);
    template <std::derived_from<IScrollListItemData> Entry>
    void SetContent(const std::vector<Own<Entry>>& itemData, bool refresh = true) {
        Entries entries;
        for (const Own<Entry>& entry : itemData)
            entries.emplace_back(entry.Get());
        SetContent(std::move(entries), refresh);
    }
    /// Removes the entry that a view shows. The entries behind it move up.
    void HandleItemRemove(ScrollListItem* itemView);
    /// Fills all views again.
    void RefreshContent(bool scrollToInitial = false);

    void SetInitialPosition() { _scrollRect->SetScrolled(Vec2(0)); }
    /// Scrolls to an entry, or to the start if the list doesn't have it. The list cannot be dragged on the way.
    /// `onComplete` is called once, also if the way is cut short.
    void ScrollToData(const IScrollListItemData* data, bool animated, Callback<> onComplete = {});
    void SetScrollActive(bool isActive);

    int TotalNumElements() const { return static_cast<int>(_scrollListData.size()); }
    /// The views in use, in the order of their entries.
    std::vector<ScrollListItem*> ActiveElements() const;
    /// How far the middle of what is seen is from the content's start.
    float GetCenterPos() const;
    UIScrollRect& ScrollRect() const { return *_scrollRect; }

    // Nothing calls these at present.

    float ElementsSpacing() const { return _lines->Spacing()[Direction()]; }
    float ElementSize() const { return _lines->EntrySize()[Direction()]; }
    Insets RealOffsets() const { return _lines->Padding(); }

protected:
    /// Fills a view. A list overrides this if its views need more than their entry.
    virtual void SetItemContent(ScrollListItem* itemView, IScrollListItemData* data) { itemView->SetContent(data); }

    // An override calls its base.
    void Created() override;
    void Enabled() override { _areSeenMarksStale = true; }
    void LateUpdate(float deltaTime) override;

private:
    int Direction() const { return _scrollRect->MainAxis(); }
    void Fill(Node& view, int index);
    void ScrollMoved(Vec2 movement);
    void FollowDragSwitches();
    void UpdateItemsSeen();
    void UpdateShadows();

    OptionalRef<Node> _shadowStart, _shadowEnd, _scrollBarsContainer;
    /// Fills the page behind the list, and makes way for more than a few entries.
    OptionalRef<Node> _scenery;
    int _mostBeforeScenery = 2;
    float _shadowStartAt = 1, _shadowEndAt = 1;

    Ref<UIScrollRect> _scrollRect;
    Ref<RecyclingList> _lines;
    Entries _scrollListData;
    RunningTween _scrollMove;
    bool _isScrollActive = true;
    bool _areViewsStale = false;
    bool _areSeenMarksStale = false;

    BOOST_DESCRIBE_CLASS(UIScrollList, (UIBase),
                         (StartOffset, EndOffset, MinElementsToScroll, OverrideAlignOnLowAmount, MinDistanceToBeSeen,
                          MaxDistanceToBeSeen),
                         (),
                         (_shadowStart, _shadowEnd, _scrollBarsContainer, _scenery, _mostBeforeScenery, _shadowStartAt,
                          _shadowEndAt))
};

}  // namespace game
