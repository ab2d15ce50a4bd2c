#pragma once

#include "game/interface/overlays/UIOverlayBase.h"

namespace game {

/// An overlay that waits like a window, but goes before those that wait. Its template is "UI/ContextMenus/<class>".
class UIContextMenuBase : public UIOverlayBase {
public:
    void Close() override;

    BOOST_DESCRIBE_CLASS(UIContextMenuBase, (UIOverlayBase), (), (), ())
};

}  // namespace game
