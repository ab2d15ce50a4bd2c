#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "game/interface/ClickControl.h"
#include "game/interface/orbs/UIWorldAttachableChild.h"
#include "game/player/ItemPileState.h"

namespace engine {
class Text;
}

namespace game {

class ProductionObjectBase;
class UIButton;
class UIMultiIcon;

/// One kind of product in a `ProductionOrb`. It grows in when the kind is new, and bounces when there is more of it.
class ProductionOrbItem : public Component {
public:
    void SetContent(const ItemPileState& product, bool animated);
    void Clear();

private:
    void Show();
    void StartBounce(int count);

    Ref<UIMultiIcon> _icon;
    Ref<Node> _badge;
    Ref<Text> _counter;
    ItemPileState _data;
    RunningTween _motion;

    BOOST_DESCRIBE_CLASS(ProductionOrbItem, (Component), (), (), (_icon, _badge, _counter))
};

/// The row of products that wait over a building. It shows as many kinds as its template has places for.
class ProductionOrb : public UIWorldAttachableChild, public GiftHolder {
public:
    /// How many of each product wait to be collected, in the order in which the kinds first occur.
    static std::vector<ItemPileState> GetProductsCountById(const ProductionObjectBase& building);

    void Refresh(const ProductionObjectBase& building, bool animated);
    bool HasProducts() const { return _hasProducts; }
    bool HasGift() const override { return HasProducts(); }
    UIButton* Button() const { return _button; }

private:
    void Hide();

    Ref<UIButton> _button;
    std::vector<Ref<ProductionOrbItem>> _items;
    bool _hasProducts = false;
    RunningTween _hiding;

    BOOST_DESCRIBE_CLASS(ProductionOrb, (UIWorldAttachableChild), (), (), (_button, _items))
};

}  // namespace game
