#pragma once

#include "engine/core/Callback.h"
#include "engine/ui/text/Text.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/overlays/UIPopupBase.h"

namespace game {

/// The test store's question. Closed in any other way than by its green button, the answer is no.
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
