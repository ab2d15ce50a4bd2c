/*
 * Sets up the popups that hold the game up, with closing forbidden until AllowClosing is called
 * with true.
 */
#include "game/interface/popups/UIServerPopupBase.h"

#include "game/network/ConnectivityManager.h"

namespace game {

void UIServerPopupBase::Initialize() {
    CustomCanvasSorting = true;
    UIPopupBase::Initialize();
    CanBeClosed = false;
    for (UIComponentBase* button : GetNode()->GetAllBelow<UIComponentBase>(Search::All))
        button->AlwaysAvailable = true;
    // Brings the close button and `IsIgnoreMissClick` in line with `_mayBeDismissed` from the
    // start.
    AllowClosing(false);
}

void UIServerPopupBase::AllowClosing(bool canBeClosed) {
    _mayBeDismissed |= canBeClosed;
    _closeButton->Show(_mayBeDismissed);
    IsIgnoreMissClick = !_mayBeDismissed;
}

void UIServerPopupBase::HandleClose() {
    if (ConnectivityManager::instance)
        ConnectivityManager::instance->FinalizeAll();
    Close();
}

}  // namespace game
