#include "game/interface/controls/lists/UIScrollList.h"

#include <algorithm>

#include "engine/scene/ComponentClass.h"
#include "engine/ui/layout/GridLayout.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"

namespace game {

COMPONENT(UIScrollList)

namespace {

float& StartOf(Insets& padding, int axis) {
    return axis == Horizontal ? padding.Left : padding.Top;
}

float& EndOf(Insets& padding, int axis) {
    return axis == Horizontal ? padding.Right : padding.Bottom;
}

}  // namespace

void UIScrollList::Created() {
    _scrollRect = GetNode()->Get<UIScrollRect>();
    _lines = GetNode()->Get<RecyclingList>();
    if (!_scrollRect || !_lines)
        throw ContentError("A scroll list needs a UIScrollRect and a RecyclingList on its node");

    Insets padding = _lines->Padding();
    if (StartOffset == 0)
        StartOffset = StartOf(padding, Direction());
    if (EndOffset == 0)
        EndOffset = EndOf(padding, Direction());

    _lines->OnFill.Add(this, &UIScrollList::Fill);
    _scrollRect->OnScrolled.Add(this, &UIScrollList::ScrollMoved);
    _scrollRect->OnDragStarted.Add(this, [this] { OnDragStarted.Raise(); });
    _scrollRect->OnDragEnded.Add(this, [this] { OnDragEnded.Raise(); });
    UIBase::Created();
}

void UIScrollList::LateUpdate(float /*deltaTime*/) {
    if (_areViewsStale)
        RefreshContent();
    if (std::exchange(_areSeenMarksStale, false) && _lines)
        UpdateItemsSeen();
}

void UIScrollList::SetContent(Entries itemData, bool refresh) {
    _scrollListData = std::move(itemData);
    SetScrollActive(MinElementsToScroll <= TotalNumElements());
    if (_scrollBarsContainer)
        _scrollBarsContainer->SetActive(_isScrollActive);
    _areViewsStale = true;
    if (refresh)
        RefreshContent(true);
}

void UIScrollList::HandleItemRemove(ScrollListItem* itemView) {
    std::erase(_scrollListData, itemView->BaseData());
    RefreshContent();
}

void UIScrollList::RefreshContent(bool scrollToInitial) {
    _areViewsStale = false;
    std::erase(_scrollListData, nullptr);
    _lines->SetCount(TotalNumElements());
    if (_scenery)
        _scenery->SetActive(TotalNumElements() <= _mostBeforeScenery);

    Insets padding = _lines->Padding();
    StartOf(padding, Direction()) = StartOffset;
    EndOf(padding, Direction()) = EndOffset;
    _lines->SetPadding(padding);
    if (OverrideAlignOnLowAmount)
        _lines->SetCentersFew(TotalNumElements() < MinElementsToScroll);
    if (scrollToInitial)
        SetInitialPosition();
    UpdateShadows();
}

void UIScrollList::Fill(Node& view, int index) {
    auto* item = view.Get<ScrollListItem>();
    if (!item)
        throw ContentError("{}: the template of a scroll list is no ScrollListItem", GetNode()->Path());
    // Entries may have gone since the last refresh.
    if (index >= TotalNumElements() || !_scrollListData[index]) {
        _areViewsStale = true;
        return;
    }
    item->SetTimeToSee(DB::UiSettings().ScrollItemSeeDuration);
    SetItemContent(item, _scrollListData[index]);
    _areSeenMarksStale = true;
}

void UIScrollList::ScrollToData(const IScrollListItemData* data, bool animated, Callback<> onComplete) {
    constexpr float ScrollSeconds = 0.5f;
    if (_areViewsStale)
        RefreshContent();
    const auto found = std::ranges::find(_scrollListData, data, &Ref<IScrollListItemData>::Get);
    const int index = found == _scrollListData.end() ? 0 : static_cast<int>(found - _scrollListData.begin());

    // An entry stands as far along the view as it stands along the list.
    const int lastLine = std::max(LinesFor(TotalNumElements(), _lines->PerLine()) - 1, 1);
    const float place = static_cast<float>(index / _lines->PerLine()) / static_cast<float>(lastLine);
    const auto arrive = [this, onComplete = std::move(onComplete)] {
        FollowDragSwitches();
        onComplete();
    };
    if (!animated) {
        _lines->JumpTo(index, place);
        return arrive();
    }
    _scrollMove = _lines->GlideTo(index, ScrollSeconds, place).OnComplete(arrive).OnStop(arrive);
    FollowDragSwitches();
}

void UIScrollList::SetScrollActive(bool isActive) {
    _isScrollActive = isActive;
    FollowDragSwitches();
}

void UIScrollList::FollowDragSwitches() {
    _scrollRect->DragEnabled = _isScrollActive && !_scrollMove.IsRunning();
}

std::vector<ScrollListItem*> UIScrollList::ActiveElements() const {
    std::vector<ScrollListItem*> items;
    for (const Node* view : _lines->Views()) {
        if (auto* item = view->Get<ScrollListItem>())
            items.push_back(item);
    }
    return items;
}

float UIScrollList::GetCenterPos() const {
    return (_scrollRect->Scrolled() + _scrollRect->Viewport().Size() / 2.0f)[Direction()];
}

void UIScrollList::ScrollMoved(Vec2 movement) {
    _areSeenMarksStale = true;
    UpdateShadows();
    if (movement != Vec2(0))
        OnScrollMoved.Raise(movement);
}

void UIScrollList::UpdateItemsSeen() {
    const RectFrame& view = _scrollRect->Viewport();
    const auto [near, far] = std::minmax(MinDistanceToBeSeen, MaxDistanceToBeSeen);
    const float reach = far > 0 ? std::lerp(near, far, 0.1f) : view.Size()[Direction()] / 2;
    for (ScrollListItem* item : ActiveElements()) {
        const Vec2 fromMiddle = RectFrame::Of(item).AreaIn(*view.GetNode()).Center() - view.Area().Center();
        item->SetObservable(std::abs(fromMiddle[Direction()]) <= reach);
    }
}

void UIScrollList::UpdateShadows() {
    if (!_shadowStart || !_shadowEnd)
        return;
    const float passed = _scrollRect->Scrolled()[Direction()], range = _scrollRect->Range()[Direction()];
    _shadowStart->SetActive(_isScrollActive && passed >= _shadowStartAt);
    _shadowEnd->SetActive(_isScrollActive && range - passed >= _shadowEndAt);
}

}  // namespace game
