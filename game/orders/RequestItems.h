#pragma once

#include "engine/ui/paint/Panel.h"
#include "engine/ui/text/Text.h"
#include "game/interface/ItemAmount.h"
#include "game/interface/controls/ColoredText.h"
#include "game/interface/controls/UIMultiIcon.h"

/// The three ways in which the order board shows an item with a number.
namespace game {

/// A reward on an order's card.
class UIRequestItemSticker : public UIBase {
public:
    /// It is green when the order can be delivered.
    void SetContent(const ItemAmount& reward, bool canDeliver);

private:
    Ref<Image> _icon;
    Ref<Text> _count;

    BOOST_DESCRIBE_CLASS(UIRequestItemSticker, (UIBase), (), (), (_icon, _count))
};

/// Goods that the selected order asks for, as held and needed.
class UIRequestItemBig : public UIBase {
public:
    Ref<UIMultiIcon> Icon;

    void SetContent(const ItemAmount& goods);

private:
    Ref<Panel> _back;
    Ref<ColoredText> _count;
    Ref<Node> _checkMark;

    BOOST_DESCRIBE_CLASS(UIRequestItemBig, (UIBase), (Icon), (), (_back, _count, _checkMark))
};

/// A reward of the selected order.
class UIRequestRewardItem : public UIBase {
public:
    Ref<Text> Count;

    void SetContent(const ItemAmount& reward);

private:
    Ref<UIMultiIcon> _icon;

    BOOST_DESCRIBE_CLASS(UIRequestRewardItem, (UIBase), (Count), (), (_icon))
};

}  // namespace game
