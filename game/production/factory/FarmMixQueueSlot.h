#pragma once

#include <string>
#include <vector>

#include "game/interface/controls/DragAndDropable.h"
#include "game/player/ItemPileState.h"
#include "game/production/factory/ProductPlace.h"

namespace cfg {
struct Recipe;
}

namespace engine {
class Graphic;
}

namespace game {

class FactoryTable;
class FarmFactory;
class UIButton;
class UIProgressBar;
class UISpeedupButton;

/// The upper half of the factory window: the current task, the queue and the table. Recipes are dropped on it.
///
/// It shows what the model says, at most once a frame and only after a change. Products that have moved on fly to their
/// new places.
class FarmMixQueueSlot : public UIBase, public IDropTarget {
public:
    Ref<FarmMixQueueSlotItem> CurrentTask;

    void SetContent(FarmFactory& factory);
    /// Queues the recipe, whose product flies in from a `Node::Position`; or says what stands in the way, and offers
    /// the remedy. `bought` lists ingredients that the player has just bought for it.
    void HandleRecipeDrop(const cfg::Recipe& recipe, Vec3 from, const std::vector<ItemPileState>& bought = {});

    UISpeedupButton* ButtonConfirmSpeedup() const { return _buttonConfirmSpeedup; }
    UIButton* BuySlot() const { return _buySlot; }
    /// Shows what the next place costs now.
    void UpdateBuySlot();
    FactoryTable& Table() const { return *_table; }
    /// The place at which a dropped recipe would land. Null in a full queue.
    FarmMixQueueSlotItem* FirstFreePlace() const;

private:
    void Initialize() override;
    void Update(float deltaTime) override;
    bool CanBeDropped(IDropable& droppable, const PointerEvent& event) override;
    void ReceiveDrop(IDropable& droppable, const PointerEvent& event) override;

    void OfferIngredients(const cfg::Recipe& recipe, Vec3 from);
    void OfferRoomInQueue();
    void ShowSpeedup(std::string_view customDescription, bool showBuyCurrency);
    void Speedup(const std::string& taskId);

    void RefreshView(bool animated);
    void RebuildQueue();
    void MoveQueue();
    void UpdateElementsVisibility();
    void UpdateTimer();
    void UpdateRecipeDragging();
    /// The place with this number: 0 is the current task's, and the queue follows. Null beyond the last.
    FarmMixQueueSlotItem* Place(int number) const;
    std::string TaskId() const;

    Ref<Node> _hasTaskObject, _noRecipe, _recipeGroup, _noSpaceGroup, _pauseIcon, _dropGlow;
    Ref<Text> _productName;
    Ref<UIProgressBar> _progress;
    Ref<Graphic> _progressFill;
    Ref<UISpeedupButton> _buttonConfirmSpeedup;
    Ref<Node> _queueLayout;
    Ref<FarmMixQueueSlotItem> _queueItemPrefab;
    Ref<UIButton> _buySlot;
    Ref<UIItemCell> _nextCost;
    Ref<FactoryTable> _table;

    Ref<FarmFactory> _factory;
    Subscription _followingFactory;
    bool _isStale = false;
    std::vector<FarmMixQueueSlotItem*> Queue;  // never destroyed, only hidden
    std::string _shownTaskId;
    int _shownPlaceCount = 0;

    BOOST_DESCRIBE_CLASS(FarmMixQueueSlot, (UIBase), (CurrentTask), (),
                         (_hasTaskObject, _noRecipe, _recipeGroup, _noSpaceGroup, _pauseIcon, _dropGlow, _productName,
                          _progress, _progressFill, _buttonConfirmSpeedup, _queueLayout, _queueItemPrefab, _buySlot,
                          _nextCost, _table))
};

}  // namespace game
