#pragma once

#include <vector>

#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/interface/controls/bars/UIProgressBar.h"
#include "game/interface/controls/buttons/UISpeedupButton.h"
#include "game/production/FactoryContent.h"
#include "game/production/ProductPlace.h"

namespace game {

/// The upper half of the factory window: the worker, the current task with the queue, and the finished products.
class FarmMixQueueSlot : public UIBase {
public:
    Ref<FarmMixQueueSlotItem> CurrentTask;

    void SetContent(const FactoryContent& factory);

protected:
    void Initialize() override;

private:
    void ShowWorker(const std::optional<FactoryWorkerContent>& worker);
    void ShowCurrentTask(const std::optional<FactoryTaskContent>& task);
    void ShowStorage(const std::vector<ItemAmount>& products);
    void ShowBuySlot(std::optional<int> cost);

    std::vector<Ref<Node>> _hasWorkerGroup, _noWorkerGroup;
    Ref<Image> _workerVisual, _skillIcon;
    Ref<Text> _name, _skillLevel;
    Ref<UIButton> _assignButton, _replaceWorker;

    Ref<Node> _hasTaskObject, _noRecipe;
    Ref<Text> _productName, _timerTextNormal;
    Ref<UIProgressBar> _progress;
    Ref<UISpeedupButton> _buttonConfirmSpeedup;

    Ref<Node> _queueLayout;
    Ref<FarmMixQueueSlotItem> _queueItemPrefab;
    Ref<UIButton> _buySlot;
    Ref<UIItemCell> _nextCost;
    std::vector<Ref<StorageItem>> _storage;

    BOOST_DESCRIBE_CLASS(FarmMixQueueSlot, (UIBase), (CurrentTask), (),
                         (_hasWorkerGroup, _noWorkerGroup, _workerVisual, _skillIcon, _name, _skillLevel, _assignButton,
                          _replaceWorker, _hasTaskObject, _noRecipe, _productName, _timerTextNormal, _progress,
                          _buttonConfirmSpeedup, _queueLayout, _queueItemPrefab, _buySlot, _nextCost, _storage))
};

}  // namespace game
