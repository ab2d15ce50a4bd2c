#pragma once

#include <map>
#include <optional>
#include <vector>

#include "engine/ui/scroll/ScrollView.h"

namespace engine {

/// Shows any number of entries of one size in the scroll view on its node, with views for only the lines that fit and
/// one more. A view that leaves at one end is filled anew for the other.
///
///     <ScrollView anchors="stretch">
///       <Add.RecyclingList per-line="1" spacing="12" padding="0 20"/>
///       <Node name="_content">
///         <Panel name="_template" anchors="stretch-top" size="0 96">…</Panel>
///
/// The list places and sizes the content and its views: the content has no layout group. The template is hidden and
/// cloned; if it stretches across the list, the views share the breadth, otherwise they stand in its middle.
/// `per-line="0"` is as many as fit, and `centers-few="true"` centres entries that are too few to scroll.
class RecyclingList : public Component {
public:
    /// Raised when a view is to show the entry with this index.
    Event<Node&, int> OnFill;

    int Count() const { return _count; }
    /// Fills all views anew. The list stays where it is scrolled to, as far as it still reaches.
    void SetCount(int count);

    int PerLine() const { return Measure().PerLine; }
    Vec2 Spacing() const { return _spacing; }
    Vec2 EntrySize() const { return Measure().Cell; }
    Insets Padding() const { return _padding; }
    void SetPadding(Insets padding);
    void SetCentersFew(bool centers);

    /// The views in use, in the order of their entries.
    std::vector<Node*> Views() const;
    /// The view of an entry; null if it has none just now.
    Node* ViewOf(int index) const;
    std::optional<int> IndexOf(const Node* view) const;

    /// Scrolls to an entry at once. `place` is where in the scroll view the entry ends up: 0 at the start, 0.5 in the
    /// middle, 1 at the end.
    void JumpTo(int index, float place = 0.5f);
    RunningTween GlideTo(int index, float seconds, float place = 0.5f);

    ScrollView& View() const { return *_view; }

private:
    /// Where the entries lie, counted from the content's top left, rightwards and down.
    struct Cells {
        Vec2 Cell{0}, Pitch{0}, Start{0};
        int PerLine = 1;
        float Length = 0;
        bool operator==(const Cells&) const = default;
    };

    void Created() override;
    void Enabled() override { Follow(); }

    Cells Measure() const;
    Vec2 CornerOf(int index, const Cells& cells) const;
    Vec2 ScrolledFor(int index, float place) const;
    void Follow();
    void Show(int first, int end, bool placesAll);
    Node* TakeSpareView();

    Ref<Node> _template;
    int _perLine = 1;
    Vec2 _spacing{0};
    Insets _padding;
    bool _centersFew = false;

    Ref<ScrollView> _view;
    int _axis = Vertical;
    int _count = 0;
    Cells _cells;
    std::map<int, Ref<Node>> _shown;
    std::vector<Ref<Node>> _spare;

    BOOST_DESCRIBE_CLASS(RecyclingList, (Component), (), (), (_template, _perLine, _spacing, _padding, _centersFew))
};

}  // namespace engine
