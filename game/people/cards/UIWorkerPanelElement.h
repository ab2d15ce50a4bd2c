#pragma once

#include "game/core/EventPayloads.h"
#include "game/interface/UIBase.h"

namespace game {

class UIButton;

/// A card of the panel in which a building's worker is chosen. The panel says which one is selected.
class UIWorkerPanelElement : public UIBase, public ClickHandler {
public:
    /// None on a card that shows no worker.
    Ref<FarmWorker> Data;
    Event<UIWorkerPanelElement*> OnItemClicked;

    void ToggleSelected(bool selected);
    /// Scrolls it into view.
    void Focus();
    /// Unless the last one still sounds.
    void PlayClickSound();

    void OnPointerClick(const PointerEvent& event) override;

protected:
    virtual void ToggleSelectedInternal(bool /*isSelected*/) {}
    void Animate(std::string_view trigger);

private:
    bool _canPlaySound = true;

    BOOST_DESCRIBE_CLASS(UIWorkerPanelElement, (UIBase), (), (), ())
};

/// Leads to the candidates, or to a new house when no bed is free: "UI/People/InviteCard".
class UIInviteWorker : public UIWorkerPanelElement {
    void Initialize() override;

    Ref<UIButton> _inviteButton;

    BOOST_DESCRIBE_CLASS(UIInviteWorker, (UIWorkerPanelElement), (), (), (_inviteButton))
};

}  // namespace game
