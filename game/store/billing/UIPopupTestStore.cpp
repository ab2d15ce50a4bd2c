#include "game/store/billing/UIPopupTestStore.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(UIPopupTestStore)

void UIPopupTestStore::Initialize() {
    UIPopupBase::Initialize();
    _payButton->OnClick.Add(this, [this] {
        Answer(true);
        Close();
    });
    _cancelButton->OnClick.Add(this, [this] { Close(); });
    OnDeactivationStarted.Add(this, [this] { Answer(false); });
}

void UIPopupTestStore::SetContent(std::string_view price, Callback<bool> onAnswer) {
    _price->SetText(price);
    _onAnswer = std::move(onAnswer);
}

void UIPopupTestStore::Answer(bool isAccepted) {
    std::exchange(_onAnswer, {})(isAccepted);
}

}  // namespace game
