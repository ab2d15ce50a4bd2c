#pragma once

#include "game/core/EventPayloads.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

/// One look in the menu of a building's looks.
class UISkinItem : public UIButton {
public:
    void SetContent(const cfg::BuildingSkin& skin, bool isUnlocked);
    const cfg::BuildingSkin& Skin() const { return *_skin; }

    /// A look is marked as new only the first time.
    void UpdateNotifies();
    /// The building wears it.
    void SetCurrent(bool isCurrent);
    /// The player is trying it on.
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
