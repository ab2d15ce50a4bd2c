#include "engine/scene/ComponentClass.h"
#include "engine/ui/layout/Layout.h"
#include "game/Game.h"

namespace game {
namespace {

/// Scales an element whose width follows its content down to its parent's width: `<Add.ShrinkToFit margin="8"/>`.
class ShrinkToFit : public Component {
    void Enabled() override {
        OnAfterLayout().Add(WhileActive(), [this] { Fit(); });
    }

    void Fit() {
        const float room = std::max(RectFrame::Of(GetNode()->Parent()).Width() - 2 * _margin, 0.0f);
        const float width = RectFrame::Of(this).Width();
        const Vec3 scale(width > room ? room / width : 1);
        if (GetNode()->LocalScale() != scale)
            GetNode()->SetLocalScale(scale);
    }

    /// Kept free on each side.
    float _margin = 0;

    BOOST_DESCRIBE_CLASS(ShrinkToFit, (Component), (), (), (_margin))
};
COMPONENT(ShrinkToFit)

}  // namespace
}  // namespace game
