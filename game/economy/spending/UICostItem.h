#pragma once

#include "engine/ui/paint/Panel.h"
#include "game/economy/items/UIResourceItem.h"
#include "game/interface/controls/ColoredText.h"

namespace game {

/// One part of a cost as "4/6", with a tick or a way to get the rest: "UI/Spending/CostItem".
class UICostItem : public UIResourceItem {
public:
    /// Long numbers take two lines.
    bool WrapDelimiter = true;
    bool IgnoreBuyButton = false;
    bool IgnoreFindButton = false;
    /// For the row of the houses.
    std::function<int()> CountHouses;
    /// From either button.
    Event<UICostItem*> OnResourceBuyClick;

    /// What it shows for so many finished houses.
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
    std::string _enoughResourceBack = "cell-enough", _noResourceBack = "cell";

    BOOST_DESCRIBE_CLASS(UICostItem, (UIResourceItem), (WrapDelimiter, IgnoreBuyButton, IgnoreFindButton), (),
                         (_checkIcon, _coloredCount, _resourceButton, _findButton, _back, _enoughResourceBack,
                          _noResourceBack))
};

}  // namespace game
