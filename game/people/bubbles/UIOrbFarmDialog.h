#pragma once

#include "game/interface/orbs/OrbKinds.h"

namespace engine {
class Text;
}

namespace game {

/// The bubble with what somebody on the farm says in passing. It stands to the left or the right of the speaker, and
/// destroys itself when it is hidden: by a tap, by its owner, or as the speaker leaves the screen.
class UIOrbFarmDialog : public UIWorldAttachableForMoving {
public:
    void SetContent(std::string_view term);
    void SetLeft(bool isLeft);
    void HideBubble();
    void UpdatePosition() override;

    // Nothing calls these at present.

    /// Sets the width at which the text wraps.
    void SetPreferredWidth(float width);
    bool IsLeft() const { return _isLeft; }

private:
    void Initialize() override;
    void Disabled() override;
    Vec3 GetWorldSpaceOffset() const override;

    Ref<Node> _backLayout, _tail;
    Ref<Text> _text;
    bool _isLeft = true;

    BOOST_DESCRIBE_CLASS(UIOrbFarmDialog, (UIWorldAttachableForMoving), (), (), (_backLayout, _tail, _text))
};

}  // namespace game
