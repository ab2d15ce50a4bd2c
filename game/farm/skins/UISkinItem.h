#pragma once

#include "game/core/EventPayloads.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

/// One look in the menu of a building's looks.
class UISkinItem : public UIButton {
public:
    void SetContent(const cfg::BuildingSkin& skin, bool isUnlocked);
    const cfg::BuildingSkin& Skin() const { return *_skin; }

    /// Shows whether the look is new, which it is only once, and whether it has to be bought.
    void UpdateNotifies();
    /// Marks the look that the building wears.
    void SetCurrent(bool isCurrent);
    /// Marks the look that the player is trying on.
    void SetSelected(bool isSelected);

private:
    void ResetItem();
    void UpdateBuyButton();

    Ref<Image> _houseIcon;
    Ref<Node> _newNotify, _buyNotify, _skinLocked, _currentNotify, _animationTransform;
    const cfg::BuildingSkin* _skin = nullptr;

    BOOST_DESCRIBE_CLASS(UISkinItem, (UIButton), (), (),
                         (_houseIcon, _newNotify, _buyNotify, _skinLocked, _currentNotify, _animationTransform))
};

}  // namespace game
