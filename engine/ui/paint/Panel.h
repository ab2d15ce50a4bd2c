#pragma once

#include <string_view>

#include "engine/ui/Graphic.h"
#include "engine/ui/paint/Look.h"

namespace engine {

/// Shows a named `Look` over its rectangle.
///
///     <Panel look="window" size="1760 892"/>
///     <Panel look="fill-time" anchors="stretch" fill-amount="0.4"/>      takes up that share of its width
class Panel : public Graphic {
public:
    /// The share of its width that the panel takes up from the left.
    float FillAmount = 1;

    const Asset<Look>& GetLook() const { return _look; }
    /// Sets the look. Without one, the panel shows nothing.
    void SetLook(Asset<Look> look);
    /// An unknown name is logged with the panel's place, and changes nothing.
    void SetLook(std::string_view name);

    void Paint(Painter& painter, const PaintState& state) override;
    float PreferredWidth() override { return _look ? _look->Size.x : 0; }
    float PreferredHeight(float /*width*/) override { return _look ? _look->Size.y : 0; }

private:
    Asset<Look> _look;

    BOOST_DESCRIBE_CLASS(Panel, (Graphic), (FillAmount), (), (_look))
};

}  // namespace engine
