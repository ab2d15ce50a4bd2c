#pragma once

#include <string>
#include <vector>

#include "engine/core/LinkTo.h"
#include "engine/scene/Component.h"
#include "game/fair/slice/SliceData.h"
#include "game/interface/controls/buttons/UIHoldButton.h"

namespace engine {
class Panel;
class Text;
}  // namespace engine

namespace game {
class UIProgressBar;
}

namespace game::slice {

class SliceRun;

/// The body of a thing on the table, from its node along x. Its slices stand in their order, each about its middle.
class TableElement : public Component, public ElementShape {
public:
    /// The colour of the drops that a cut sends flying.
    Color Juice;

    ElementShape GetShape() const;
    /// Lets a slice somersault to a place in the world, where it lies flat.
    void Toss(int part, Vec3 landing, float height, float seconds);
    void ResetParts();

private:
    void Created() override;

    std::vector<Ref<Node>> _parts;
    std::vector<Vec3> _startPositions;

    BOOST_DESCRIBE_CLASS(TableElement, (Component, ElementShape), (Juice), (), (_parts))
};

/// The surface that makes the knife chop.
class TapCatcher : public UIHoldButton {
public:
    /// True while the surface is held, and once after a click that came and went within a frame.
    bool TakeHolding();

private:
    void Created() override;

    bool _wasTouched = false;

    BOOST_DESCRIBE_CLASS(TapCatcher, (UIHoldButton), (), (), ())
};

/// The bars of the slicing game: the way to the finish, and the combo.
class SliceGauges : public Component {
public:
    void Show(const SliceRun& run);

private:
    Ref<UIProgressBar> _scoreProgress, _comboProgress;
    Ref<Text> _comboText;
    /// The look of the combo's bar at each level.
    std::vector<LinkTo<Look>> _comboLooks;
    Ref<Panel> _comboFill;
    int _shownCombo = 0;

    BOOST_DESCRIBE_CLASS(SliceGauges, (Component), (), (),
                         (_scoreProgress, _comboProgress, _comboText, _comboLooks, _comboFill))
};

}  // namespace game::slice
