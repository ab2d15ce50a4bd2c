#include "game/production/views/ProductionOrb.h"

#include <algorithm>

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/core/texts/GroupDigits.h"
#include "game/interface/Fades.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/controls/UIMultiIcon.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/production/models/FarmFactory.h"

namespace game {

COMPONENT(ProductionOrbItem)
COMPONENT(ProductionOrb)

void ProductionOrbItem::SetContent(const ItemPileState& product, bool animated) {
    constexpr int MostBounces = 3;
    const ItemPileState before = std::exchange(_data, product);
    GetNode()->SetActive(true);
    _icon->SetContent(product.Item(), 1);
    _badge->SetActive(product.Count > 1);
    _counter->SetText(GroupDigits(product.Count));
    if (!animated || before == product)
        return;
    _motion.Finish();
    if (before.ItemName != product.ItemName)
        Show();
    else
        StartBounce(std::min(std::abs(product.Count - before.Count), MostBounces));
}

void ProductionOrbItem::Clear() {
    _data = {};
    GetNode()->SetActive(false);
}

void ProductionOrbItem::Show() {
    _icon->GetNode()->SetLocalScale(Vec3(0));
    _motion = TweenScale(this, _icon->GetNode(), 1, 0.5f).With(Ease::OutBack);
}

void ProductionOrbItem::StartBounce(int count) {
    _motion = TweenScale(this, _icon->GetNode(), 1.3f, 0.1f).Yoyo(2 * count);
}

std::vector<ItemPileState> ProductionOrb::GetProductsCountById(const ProductionObjectBase& building) {
    std::vector<ItemPileState> products;
    // Only on a factory's table can one place hold several.
    if (const auto* factory = dynamic_cast<const FarmFactory*>(&building)) {
        for (const FinishedProductWrapper& place : factory->Table())
            ItemPileUtils::AddRewardToPileList(products, ItemPileState{place.ItemId, place.Count});
    } else {
        for (const std::string& itemId : building.FinishedProducts())
            ItemPileUtils::AddRewardToPileList(products, ItemPileState{itemId, 1});
    }
    return products;
}

void ProductionOrb::Refresh(const ProductionObjectBase& building, bool animated) {
    const std::vector<ItemPileState> products = GetProductsCountById(building);
    const bool hadProducts = std::exchange(_hasProducts, !products.empty());
    if (!_hasProducts && animated) {
        if (hadProducts)
            Hide();
        return;
    }
    _hiding.Stop();
    SetOpacity(_button->GetNode(), 1);
    _button->GetNode()->SetLocalScale(Vec3(1));
    SetShown(_button, _hasProducts);
    for (size_t i = 0; i < _items.size(); ++i) {
        if (i < products.size())
            _items[i]->SetContent(products[i], animated);
        else
            _items[i]->Clear();
    }
}

void ProductionOrb::Hide() {
    constexpr float Seconds = 0.3f;
    Node* bubble = _button->GetNode();
    _hiding = TweenSequence(this)
                  .Append(Fade(this, bubble, 0, Seconds))
                  .Join(TweenScale(this, bubble, 0, Seconds))
                  .OnComplete([this] {
                      SetShown(_button, false);
                      std::ranges::for_each(_items, &ProductionOrbItem::Clear);
                  });
}

}  // namespace game
