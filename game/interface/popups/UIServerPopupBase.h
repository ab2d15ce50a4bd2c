#pragma once

#include "game/interface/overlays/UIPopupBase.h"

namespace game {

/// A popup by which the server holds the game up, also on the loading screen. It lies over everything else, its
/// buttons work whatever is locked, and only its close button closes it: that gives up the attempts that wait.
class UIServerPopupBase : public UIPopupBase {
protected:
    void Initialize() override;
    void HandleClose() override;
    /// Shows or hides the close button. Once the popup has had one, it keeps it.
    void AllowClosing(bool canBeClosed);

private:
    bool _mayBeDismissed = false;

    BOOST_DESCRIBE_CLASS(UIServerPopupBase, (UIPopupBase), (), (), ())
};
REQUIRED(UIServerPopupBase, _closeButton)

}  // namespace game
