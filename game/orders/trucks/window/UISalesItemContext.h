#pragma once

#include "engine/core/Callback.h"
#include "game/interface/tooltips/UITooltipBase.h"
#include "game/player/ItemPileState.h"

namespace engine {
class Text;
}

namespace game {

class SalesBoxIcon;
class UIButton;
class UIMultiIcon;

/// The popup over a truck's box: its good, how much of it is there, the pay, and the button that loads it.
class UISalesItemContext : public UIItemPopup {
public:
    /// A press beside the popup closes it. A lesson switches that off with `Override`.
    bool CloseOnMissclick = true;
    Ref<UIButton> FillButton;

    void Show(SalesBoxIcon& view, Callback<> onFillClick);
    using UIItemPopup::Show;
    void Hide() override;

private:
    void Initialize() override;
    void ListenMissclicks(float deltaTime) override;
    void UpdateCounts();

    Ref<UIMultiIcon> _icon;
    Ref<Text> _count, _experience, _coins;
    Ref<Node> _coinsGroup;

    ItemPileState _pile;
    Callback<> _onFillClick;

    BOOST_DESCRIBE_CLASS(UISalesItemContext, (UIItemPopup), (CloseOnMissclick, FillButton), (),
                         (_icon, _count, _experience, _coins, _coinsGroup))
};

}  // namespace game
