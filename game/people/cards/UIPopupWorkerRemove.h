#pragma once

#include "engine/core/Callback.h"
#include "game/core/EventPayloads.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/overlays/UIPopupBase.h"

namespace game {

/// Asks before a worker leaves a building to go and study.
class UIPopupWorkerRemove : public UIPopupBase {
public:
    void SetContent(const IWorkersTarget& target, Callback<> onAccept);

private:
    void Initialize() override;
    void HandleOkClick();

    Ref<UIButton> _ok, _cancel;
    Ref<Text> _removeLocale;
    Ref<Image> _deviceIcon;
    Callback<> _onAccept;

    BOOST_DESCRIBE_CLASS(UIPopupWorkerRemove, (UIPopupBase), (), (), (_ok, _cancel, _removeLocale, _deviceIcon))
};

}  // namespace game
