#pragma once

#include "engine/core/Callback.h"
#include "engine/ui/text/Text.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/overlays/UIPopupBase.h"

namespace game {

/// The question that the test store asks before a purchase. Only the green button says yes; closing the popup says no.
class UIPopupTestStore : public UIPopupBase {
public:
    void SetContent(std::string_view price, Callback<bool> onAnswer);

private:
    void Initialize() override;
    void Answer(bool isAccepted);

    Ref<Text> _price;
    Ref<UIButton> _payButton, _cancelButton;
    Callback<bool> _onAnswer;

    BOOST_DESCRIBE_CLASS(UIPopupTestStore, (UIPopupBase), (), (), (_price, _payButton, _cancelButton))
};

}  // namespace game
