#pragma once

#include "game/core/EventPayloads.h"
#include "game/interface/UIBase.h"

namespace game {

class UIButton;

/// A card of the panel in which a building's worker is chosen. The panel says which one is selected.
class UIWorkerPanelElement : public UIBase, public ClickHandler {
public:
    /// The worker whom the card shows. Null on one that shows nobody.
    Ref<FarmWorker> Data;
    Event<UIWorkerPanelElement*> OnItemClicked;

    void ToggleSelected(bool selected);
    /// Scrolls the card into view.
    void Focus();
    /// Plays the sound of a tap, unless the last one still sounds.
    void PlayClickSound();

    /// What the player presses to have the card's worker here, or to find one.
    virtual UIButton* AssignButton() const = 0;

    void OnPointerClick(const PointerEvent& event) override;

protected:
    virtual void ToggleSelectedInternal(bool /*isSelected*/) {}
    void Animate(std::string_view trigger);

private:
    bool _canPlaySound = true;

    BOOST_DESCRIBE_CLASS(UIWorkerPanelElement, (UIBase), (), (), ())
};

}  // namespace game
