// Not used by the game yet.

#pragma once

#include <vector>

#include "game/interface/UIComponentBase.h"

namespace game {

/// One arrangement of a `PreciseLayout`. Its children mark the places.
class LayoutData : public Component {
public:
    /// The size in which the elements' texts are seen, whatever the scale of their place.
    int FontSize = 38;

    BOOST_DESCRIBE_CLASS(LayoutData, (Component), (FontSize), (), ())
};

/// Puts elements on places that were arranged by hand: the first option is for one element, the second for two, and
/// the last for all larger numbers.
///
///     <PreciseLayout>
///       <LayoutData name="_layoutOptions" font-size="46"> <Node scale="1.5"/> </LayoutData>
///       <Node name="_elementsContainer">…</Node>
class PreciseLayout : public UIComponentBase {
public:
    /// Moves the elements to their places. Throws a ContentError, and moves nothing, if the option has too few of them.
    void RebuildLayout();

private:
    std::vector<Ref<LayoutData>> _layoutOptions;
    Ref<Node> _elementsContainer;

    BOOST_DESCRIBE_CLASS(PreciseLayout, (UIComponentBase), (), (), (_layoutOptions, _elementsContainer))
};
REQUIRED(PreciseLayout, _layoutOptions)

}  // namespace game
