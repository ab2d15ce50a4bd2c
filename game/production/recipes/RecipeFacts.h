#pragma once

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace cfg {
struct Recipe;
}

namespace engine {
class Text;
}

namespace game {

class FarmMixInfoSlot;

/// What a recipe's card and its popup both say: the production time, the ingredients, and how much of the product is in
/// stock.
class RecipeFacts : public Component {
public:
    /// Shows the recipe. Its time is multiplied by `workerTimeMod`.
    void SetContent(const cfg::Recipe& recipe, float workerTimeMod);

private:
    void Created() override;
    void Enabled() override { RefreshCounters(); }
    void RefreshCounters();

    Ref<Text> _time, _inStock;
    Ref<Node> _recipeParent, _freeCaption;
    Ref<FarmMixInfoSlot> _infoItemPrefab;
    /// The first shows while some of the product is in stock, the second while all ingredients are.
    OptionalRef<Node> _counter, _readyIcon;
    const cfg::Recipe* _data = nullptr;

    BOOST_DESCRIBE_CLASS(RecipeFacts, (Component), (), (),
                         (_time, _inStock, _recipeParent, _freeCaption, _infoItemPrefab, _counter, _readyIcon))
};

}  // namespace game
