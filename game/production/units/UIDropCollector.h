#pragma once

#include "game/interface/ClickControl.h"
#include "game/production/recipes/FarmDragAndDropableBase.h"

namespace engine {
class Image;
}

namespace game {

/// The basket that the player sweeps over ripe crops or animals. It is never dropped on anything, and only tells where
/// it is. `<Use template="UI/Production/DropPanel" term="…"/>` brings it on its panel, as `_dropCollector`.
class UIDropCollector : public FarmDragAndDropableBase, public IDropable, public GiftHolder {
public:
    Event<> OnDropCollectorStartDrag;
    Event<const PointerEvent&> OnDropCollectorDrag;
    /// Raised at the end of every drag, also of one that was cancelled.
    Event<> OnDropCollectorEndDrag;

    /// Shows or hides the basket with its panel.
    void SetActive(bool value) { _dropPanel->SetActive(value); }
    void StopDragWithEvent() { CancelDrag(); }
    /// Shakes the basket, as something has fallen into it.
    void PlayCatch();

    Image* Icon() const;
    Node* TutorialHandParent() const { return _tutorialHandParent; }
    bool HasGift() const override { return true; }

private:
    void Created() override;
    void HandleDrag(const PointerEvent& event) override { OnDropCollectorDrag.Raise(event); }
    bool CanBeDroppedOn(IDropTarget& /*target*/, const PointerEvent& /*event*/) override { return false; }
    void DropOn(IDropTarget& /*target*/, const PointerEvent& /*event*/) override {}

    Ref<Image> _icon;
    Ref<Node> _dropPanel, _tutorialHandParent;

    BOOST_DESCRIBE_CLASS(UIDropCollector, (FarmDragAndDropableBase), (), (), (_icon, _dropPanel, _tutorialHandParent))
};

}  // namespace game
