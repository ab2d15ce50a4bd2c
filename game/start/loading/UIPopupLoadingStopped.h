#pragma once

#include <string_view>

#include "engine/ui/text/Text.h"
#include "game/interface/popups/UIServerPopupBase.h"

namespace game {

/// Says why the game cannot start, and offers to try again or to leave.
class UIPopupLoadingStopped : public UIServerPopupBase {
public:
    /// `term` is the key of a sentence for the player; `detail` is for whoever helps them, and may be empty.
    void Open(std::string_view term, std::string_view detail);

private:
    void Initialize() override;

    Ref<Text> _reason;
    Ref<Text> _detail;
    Ref<UIComponentBase> _quitButton;
    Ref<UIComponentBase> _retryButton;

    BOOST_DESCRIBE_CLASS(UIPopupLoadingStopped, (UIServerPopupBase), (), (),
                         (_reason, _detail, _quitButton, _retryButton))
};

}  // namespace game
