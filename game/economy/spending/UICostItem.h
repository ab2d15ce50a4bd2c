#pragma once

#include "engine/core/LinkTo.h"
#include "engine/ui/paint/Panel.h"
#include "game/economy/items/UIResourceItem.h"
#include "game/interface/controls/ColoredText.h"

namespace game {

/// One part of a cost as "4/6", with a tick or a way to get the rest: "UI/Spending/CostItem".
class UICostItem : public UIResourceItem {
public:
    /// Breaks long numbers after the slash: "1234/" above "5678".
    bool WrapDelimiter = true;
    bool IgnoreBuyButton = false;
    bool IgnoreFindButton = false;
    /// Gives the number of finished houses, for the row that asks for houses.
    std::function<int()> CountHouses;
    /// Raised by the button that buys what is missing, and by the one that finds it.
    Event<UICostItem*> OnResourceBuyClick;

    /// The content of the row that asks for so many finished houses.
    static GameDataItemWrapper Communal(int count);

    void RefreshCount() override;
    int GetCurrentCount() const;
    bool IsCommunal() const;
    bool IsCurrency() const;

private:
    void Initialize() override;

    Ref<Node> _checkIcon;
    Ref<ColoredText> _coloredCount;
    Ref<UIButton> _resourceButton, _findButton;
    Ref<Panel> _back;
    LinkTo<Graphic> _enoughResourceBack = "cell-enough", _noResourceBack = "cell";

    BOOST_DESCRIBE_CLASS(UICostItem, (UIResourceItem), (WrapDelimiter, IgnoreBuyButton, IgnoreFindButton), (),
                         (_checkIcon, _coloredCount, _resourceButton, _findButton, _back, _enoughResourceBack,
                          _noResourceBack))
};

}  // namespace game
