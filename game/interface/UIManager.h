#pragma once

#include "game/core/BaseManager.h"

namespace game {

class UIBase;
class UIOverlayBase;

/// Opens, queues and closes the windows.
class UIManager : public BaseManager<UIManager> {
public:
    /// The visible overlay on top; none while the farm is free.
    UIOverlayBase* GetTop() const;
    /// The same among those that blur what is behind them.
    UIOverlayBase* GetTopWithBlur() const;
    bool IsDevkeysVisible() const;
    /// Every element tells when it is pressed.
    void SetInput(UIBase* element);
};

}  // namespace game
