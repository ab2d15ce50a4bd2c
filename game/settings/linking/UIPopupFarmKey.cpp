#include "game/settings/linking/UIPopupFarmKey.h"

#include "engine/device/Device.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/text/TextInput.h"
#include "game/core/SoundEngine.h"
#include "game/settings/linking/FarmKey.h"

namespace game {

COMPONENT(UIPopupFarmKey)

void UIPopupFarmKey::Initialize() {
    UIPopupBase::Initialize();
    _copyButton->OnClick.Add(this, &UIPopupFarmKey::Copy);
    _otherKeyButton->OnClick.Add(this, &UIPopupFarmKey::AskForOtherKey);
    _connectButton->OnClick.Add(this, &UIPopupFarmKey::Connect);
    _key->OnSubmitted.Add(this, &UIPopupFarmKey::Connect);
}

void UIPopupFarmKey::SetContent(const std::string& ownKey, Callback<std::string> onConnect) {
    _key->SetText(ownKey);
    _hint->SetTerm("FarmKey_keep");
    _onConnect = std::move(onConnect);
}

void UIPopupFarmKey::AskForOtherKey() {
    _key->SetText("");
    _key->Focus();
    _hint->SetTerm("FarmKey_enter");
}

void UIPopupFarmKey::Copy() {
    if (const std::optional<std::string> key = FarmKey::Read(_key->GetText())) {
        Device::SetClipboard(*key);
        _hint->SetTerm("FarmKey_copied");
    }
}

void UIPopupFarmKey::Connect() {
    const std::optional<std::string> key = FarmKey::Read(_key->GetText());
    if (!key) {
        SoundEngine::PlaySound("not_enough_things");
        return _hint->SetTerm("FarmKey_wrong");
    }
    Close();
    std::exchange(_onConnect, {})(*key);
}

}  // namespace game
