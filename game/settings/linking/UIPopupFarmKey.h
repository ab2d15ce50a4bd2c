#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "game/interface/overlays/UIPopupBase.h"

namespace engine {
class Text;
class TextInput;
}  // namespace engine

namespace game {

/// Shows this device's farm key, and takes another's in its place.
class UIPopupFarmKey : public UIPopupBase {
public:
    /// `onConnect` gets a sound key, as the popup closes.
    void SetContent(const std::string& ownKey, Callback<std::string> onConnect);

private:
    void Initialize() override;
    void AskForOtherKey();
    void Copy();
    void Connect();

    Ref<TextInput> _key;
    Ref<Text> _hint;
    Ref<UIComponentBase> _copyButton;
    Ref<UIComponentBase> _otherKeyButton;
    Ref<UIComponentBase> _connectButton;
    Callback<std::string> _onConnect;

    BOOST_DESCRIBE_CLASS(UIPopupFarmKey, (UIPopupBase), (), (),
                         (_key, _hint, _copyButton, _otherKeyButton, _connectButton))
};

}  // namespace game
