/*
 * Shows the notice of an update and opens its link on a tap. Until SetContent has given a link a
 * tap does nothing, and the callback follows only if the link could be opened.
 */
#include "game/interface/popups/UIPopupNewVersion.h"

#include "engine/device/Device.h"
#include "engine/scene/ComponentClass.h"
#include "game/core/texts/LocalizationEngine.h"

namespace game {

COMPONENT(UIPopupNewVersion)

void UIPopupNewVersion::Initialize() {
    UIServerPopupBase::Initialize();
    _updateButton->OnClick.Add(this, &UIPopupNewVersion::HandleUpdateButtonClick);
}

void UIPopupNewVersion::SetContent(std::string link, bool canBeClosed, const Localization* title,
                                   const Localization* description, const Localization* button, Callback<> onLinkOpen) {
    _link = std::move(link);
    _onLinkOpen = std::move(onLinkOpen);
    // Passing false doesn't take back a close button that an earlier call has granted.
    AllowClosing(canBeClosed);
    if (title)
        _title->SetText(LocalizationEngine::GetLocalizedTerm(*title));
    if (description)
        _desc->SetText(LocalizationEngine::GetLocalizedTerm(*description));
    if (button)
        _updateButton->SetText(LocalizationEngine::GetLocalizedTerm(*button));
}

void UIPopupNewVersion::HandleUpdateButtonClick() {
    if (!_link.empty() && Device::TryOpenLink(_link))
        _onLinkOpen();
}

}  // namespace game
