#pragma once

#include <string_view>

#include "engine/ui/text/Text.h"
#include "game/interface/overlays/UIPopupBase.h"

// Popups that only tell something.

namespace game {

/// A popup that says what its template says. Several templates may have this class: ask for one by its name.
class UiPopupText : public UIPopupBase {
protected:
    void Initialize() override;

private:
    Ref<UIComponentBase> _okButton;

    BOOST_DESCRIBE_CLASS(UiPopupText, (UIPopupBase), (), (), (_okButton))
};

/// Says why nothing can be bought just now.
class UIPopupBankError : public UiPopupText {
public:
    enum class BankErrorType { NetworkError, BillingInitializationError };
    BOOST_DESCRIBE_NESTED_ENUM(BankErrorType, NetworkError, BillingInitializationError)

    /// Says that the device has no network.
    static void ShowOffline();
    /// Sets the message by its key. Call it after the popup was activated, which brings back its usual text.
    void SetContent(std::string_view message, BankErrorType errorType);
    void SetVisibility(bool value) override;

private:
    Ref<Text> _text;

    BOOST_DESCRIBE_CLASS(UIPopupBankError, (UiPopupText), (), (), (_text))
};

}  // namespace game
