#pragma once

#include <vector>

#include "engine/core/Callback.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/settings/portraits/UIProfilePortrait.h"

namespace game {

/// One portrait of the window's list, with its marks for "new" and "chosen".
class UIPortraitListItem : public UIButton {
public:
    void SetContent(const cfg::Portrait& portrait, Callback<const cfg::Portrait&> onTapped);

private:
    void PointerClicked() override;

    Ref<UIProfilePortrait> Portrait;
    Ref<Node> _newSign, _selectedSign;
    const cfg::Portrait* _data = nullptr;
    Callback<const cfg::Portrait&> _onTapped;

    BOOST_DESCRIBE_CLASS(UIPortraitListItem, (UIButton), (), (), (Portrait, _newSign, _selectedSign))
};

/// One group of the window's list: the portraits that are earned, or those that aren't. An empty group is hidden.
class UIPortraitGroup : public UIBase {
public:
    void SetContent(const std::vector<const cfg::Portrait*>& portraits, const Callback<const cfg::Portrait&>& onTapped);

private:
    Ref<UIPortraitListItem> _itemPrefab;

    BOOST_DESCRIBE_CLASS(UIPortraitGroup, (UIBase), (), (), (_itemPrefab))
};

}  // namespace game
