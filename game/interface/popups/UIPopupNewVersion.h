#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/ui/text/Text.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/popups/UIServerPopupBase.h"

namespace game {

struct Localization;

/// Says that there is a newer version of the game, and leads to it.
class UIPopupNewVersion : public UIServerPopupBase {
public:
    /// Sets the link and the texts; a text that is null stays as it is. `onLinkOpen` is called once the link has been
    /// opened. Only web addresses are.
    void SetContent(std::string link, bool canBeClosed, const Localization* title, const Localization* description,
                    const Localization* button, Callback<> onLinkOpen);
    void ToggleButton(bool active) { _updateButton->SetEnabled(active); }

private:
    void Initialize() override;
    void HandleUpdateButtonClick();

    Ref<UIButton> _updateButton;
    Ref<Text> _title;
    Ref<Text> _desc;
    std::string _link;
    Callback<> _onLinkOpen;

    BOOST_DESCRIBE_CLASS(UIPopupNewVersion, (UIServerPopupBase), (), (), (_updateButton, _title, _desc))
};

}  // namespace game
