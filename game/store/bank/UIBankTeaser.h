#pragma once

#include "engine/motion/Tween.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

/// A button of the heads-up display that pops up while the bank has something to give away: "UI/Hud/BankTeaser".
class UIBankTeaser : public UIBase {
    void Initialize() override;
    void Refresh();
    void Pop(bool isShown);
    static void HandleClick();

    Ref<UIButton> _toBankButton;
    Ref<Node> _newOptionsGroup, _freeOptionsGroup;
    RunningTween _pop;
    bool _isActive = false;

    BOOST_DESCRIBE_CLASS(UIBankTeaser, (UIBase), (), (), (_toBankButton, _newOptionsGroup, _freeOptionsGroup))
};

}  // namespace game
