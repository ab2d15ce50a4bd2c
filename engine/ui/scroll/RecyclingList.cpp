/*
 * Keeps views for just the entries near the visible part of a scroll view. Scrolling, resizing and
 * changed settings lead to `Follow`, which measures the cells, sets the content's length and works
 * out the range of entries to show. `Show` moves views that leave the range to `_spare`, gives
 * them to entries that enter it, and raises `OnFill` for those. Until `Created` has set `_view`,
 * `Follow` does nothing, so settings may come earlier.
 */
#include "engine/ui/scroll/RecyclingList.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/layout/GridLayout.h"

namespace engine {

COMPONENT(RecyclingList)

void RecyclingList::SetCount(int count) {
    _count = std::max(count, 0);
    // The views are given back in reverse order, as spare ones are taken from the end: an entry that stays in view
    // keeps its view.
    for (auto shown = _shown.rbegin(); shown != _shown.rend(); ++shown)
        _spare.push_back(shown->second);
    // With nothing shown, `Follow` treats each entry in view as new and has it filled again.
    _shown.clear();
    Follow();
    if (_view && !_view->IsDragged() && _view->Scrolled()[_axis] > _view->Range()[_axis])
        _view->SetScrolled(_view->Scrolled());
}

void RecyclingList::SetPadding(Insets padding) {
    _padding = padding;
    Follow();
}

void RecyclingList::SetCentersFew(bool centers) {
    _centersFew = centers;
    Follow();
}

std::vector<Node*> RecyclingList::Views() const {
    std::vector<Node*> views;
    for (const auto& [index, view] : _shown) {
        if (view)
            views.push_back(view);
    }
    return views;
}

Node* RecyclingList::ViewOf(int index) const {
    const auto found = _shown.find(index);
    return found == _shown.end() ? nullptr : found->second.Get();
}

std::optional<int> RecyclingList::IndexOf(const Node* view) const {
    const auto found = std::ranges::find_if(_shown, [&](const auto& shown) { return shown.second == view; });
    return found == _shown.end() ? std::nullopt : std::optional(found->first);
}

void RecyclingList::JumpTo(int index, float place) {
    if (_view)
        _view->SetScrolled(ScrolledFor(index, place));
}

RunningTween RecyclingList::GlideTo(int index, float seconds, float place) {
    // A broken list still completes, as somebody may wait for that.
    return _view ? _view->GlideTo(ScrolledFor(index, place), seconds) : TweenSequence(this);
}

void RecyclingList::Created() {
    ScrollView* view = GetNode()->Get<ScrollView>();
    if (!view)
        throw ContentError("A recycling list needs a scroll view on its node");
    RectFrame& content = view->Content();
    _template->SetActive(false);
    _view = view;
    _axis = view->MainAxis();

    // Holds the content at its top, or at its left if it scrolls sideways, so that a change of
    // length moves only the far end.
    const Anchors start = _axis == Vertical ? Anchors{{0, 1}, {1, 1}} : Anchors{{0, 0}, {0, 1}};
    content.SetPlacement({.Hold = start, .Pivot = start.Center()});
    view->OnScrolled.Add(this, &RecyclingList::Follow);
    view->Viewport().OnResized.Add(this, &RecyclingList::Follow);
}

RecyclingList::Cells RecyclingList::Measure() const {
    const int across = 1 - _axis;
    const RectFrame& model = RectFrame::Of(&*_template);
    const Vec2 room = _view->Viewport().Size() - _padding.Sum();

    Cells cells;
    cells.Cell.x = model.PreferredWidth();
    // The height may depend on the width, so a template that stretches sideways is measured with
    // the room it will have.
    cells.Cell.y = model.PreferredHeight(model.GetAnchors().Stretches(Horizontal) ? room.x : cells.Cell.x);
    if (model.GetAnchors().Stretches(across)) {
        cells.PerLine = std::max(_perLine, 1);
        // Four per line in 620 with a spacing of 20 are (620 + 20) / 4 - 20 = 140 each.
        cells.Cell[across] = (room[across] + _spacing[across]) / static_cast<float>(cells.PerLine) - _spacing[across];
    } else {
        cells.PerLine = _perLine > 0 ? _perLine : CellsThatFit(room[across], cells.Cell[across], _spacing[across]);
    }
    // At least 1, as `Follow` divides by it.
    cells.Pitch = glm::max(cells.Cell + _spacing, 1.0f);

    Vec2 counts;
    counts[_axis] = static_cast<float>(LinesFor(_count, cells.PerLine));
    counts[across] = static_cast<float>(cells.PerLine);
    // The last line has no spacing after it: 10 lines of 96 spaced by 12 take 10 * 108 - 12 =
    // 1068. An empty list gives 0 rather than less.
    const Vec2 block = glm::max(counts * cells.Pitch - _spacing, 0.0f);
    Vec2 spare = room - block;
    spare[_axis] = _centersFew ? std::max(spare[_axis], 0.0f) : 0;
    cells.Start = Vec2(_padding.Left, _padding.Top) + spare / 2.0f;
    cells.Length = block[_axis] + spare[_axis] + _padding.Sum()[_axis];
    return cells;
}

Vec2 RecyclingList::CornerOf(int index, const Cells& cells) const {
    const int line = index / cells.PerLine, inLine = index % cells.PerLine;
    return cells.Start + cells.Pitch * (_axis == Vertical ? Vec2(inLine, line) : Vec2(line, inLine));
}

Vec2 RecyclingList::ScrolledFor(int index, float place) const {
    PlaceNow(_view->Content().GetNode());
    const Cells cells = Measure();
    // In a view 500 long, an entry of 100 at 1000 is centred by scrolling to 1000 - 400 * 0.5 =
    // 800.
    return CornerOf(std::max(index, 0), cells) - (_view->Viewport().Size() - cells.Cell) * place;
}

void RecyclingList::Follow() {
    if (!_view || !_template)
        return;
    const Cells cells = Measure();
    // Views that stay keep their places unless the cells have changed.
    const bool haveCellsChanged = std::exchange(_cells, cells) != cells;
    _view->Content().SetLength(_axis, cells.Length);

    const float pitch = cells.Pitch[_axis], viewLength = _view->Viewport().Size()[_axis];
    // One more than fits, since a view scrolled partway cuts a line at both ends: 500 at a pitch
    // of 108 gives 5 + 1.
    const int linesShown = static_cast<int>(std::ceil(viewLength / pitch)) + 1;
    const int linesPassed = static_cast<int>((_view->Scrolled()[_axis] - cells.Start[_axis]) / pitch);
    // Stops where the last lines fill the range: with 10 lines and 6 shown, the first is at most
    // 4. A list shorter than that starts at 0.
    const int firstLine = std::clamp(linesPassed, 0, std::max(LinesFor(_count, cells.PerLine) - linesShown, 0));
    Show(firstLine * cells.PerLine, std::min((firstLine + linesShown) * cells.PerLine, _count), haveCellsChanged);
}

void RecyclingList::Show(int first, int end, bool placesAll) {
    std::erase_if(_shown, [&](const auto& shown) {
        // An entry whose view no longer exists leaves too, and so gets another below.
        const bool leaves = shown.first < first || shown.first >= end || !shown.second;
        if (leaves)
            _spare.push_back(shown.second);
        return leaves;
    });

    std::vector<int> toFill;
    const Rect content = _view->Content().Area();
    for (int index = first; index < end; ++index) {
        const bool isNew = !_shown.contains(index);
        if (isNew) {
            _shown[index] = TakeSpareView();
            toFill.push_back(index);
        }
        if (isNew || placesAll) {
            const Vec2 corner = CornerOf(index, _cells);
            // Corners count downwards but the area's y grows upwards: with the top at 1000, a
            // corner at 20 and a height of 96, the bottom is at 884.
            const Vec2 min(content.Min.x + corner.x, content.Max.y - corner.y - _cells.Cell.y);
            RectFrame& frame = RectFrame::Of(_shown[index]);
            frame.Place({min, min + _cells.Cell});
            frame.SetSize(_cells.Cell);
        }
    }
    // Hidden only after the new entries have taken theirs, so a view that is used again is not
    // switched off in between.
    for (Node* spare : std::vector(_spare)) {
        if (spare)
            spare->SetActive(false);
    }
    // The views are filled last, and each is looked up again: whoever fills one may change the list.
    for (const int index : toFill) {
        if (Node* view = ViewOf(index))
            OnFill.Raise(*view, index);
    }
}

Node* RecyclingList::TakeSpareView() {
    Node* view = nullptr;
    // The step removes each view looked at, the one taken included; views that no longer exist are
    // dropped on the way.
    for (; !view && !_spare.empty(); _spare.pop_back())
        view = _spare.back();
    if (!view)
        view = _template->Clone(_view->Content().GetNode());
    view->SetActive(true);
    return view;
}

}  // namespace engine
