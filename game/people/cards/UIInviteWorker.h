#pragma once

#include "game/people/cards/UIWorkerPanelElement.h"

namespace game {

/// The last card of the panel, which leads to the candidates, or to a new house when no bed is free. Its template is
/// "UI/People/InviteCard".
class UIInviteWorker : public UIWorkerPanelElement {
public:
    /// The building that lacks somebody. Its window opens again after a hire.
    Ref<SceneObjectBase> Building;

    UIButton* AssignButton() const override { return _inviteButton; }

private:
    void Initialize() override;

    Ref<UIButton> _inviteButton;

    BOOST_DESCRIBE_CLASS(UIInviteWorker, (UIWorkerPanelElement), (), (), (_inviteButton))
};

}  // namespace game
