#pragma once

#include "game/interface/UIBase.h"

namespace game {

/// A part of an orb. It shows while its owner wants it to and the window manager shows orbs of its type.
class UIWorldAttachableChild : public UIBase {
public:
    void SetVisibility(bool value) override;
    /// Whether the owner wants the part to show. Its class may be hidden all the same.
    bool IsVisible() const override { return _cachedVisible; }
    void SetVisibleByType(bool isVisible);

private:
    bool _cachedVisible = true;
    bool _isVisibleByType = true;

    BOOST_DESCRIBE_CLASS(UIWorldAttachableChild, (UIBase), (), (), ())
};

}  // namespace game
