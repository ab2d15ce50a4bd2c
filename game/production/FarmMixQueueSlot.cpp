#include "game/production/FarmMixQueueSlot.h"

#include "engine/scene/ComponentClass.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/core/NotYet.h"
#include "game/core/time/TimeUtils.h"
#include "game/interface/ShowCopies.h"
#include "game/interface/controls/Sprites.h"

namespace game {

COMPONENT(FarmMixQueueSlot)

void FarmMixQueueSlot::Initialize() {
    UIBase::Initialize();
    for (UIButton* button : {_assignButton.Get(), _replaceWorker.Get()})
        button->OnClick.Add(this, [] { NotYet("people: choose a factory's worker"); });
    _buttonConfirmSpeedup->OnClick.Add(this, [] { NotYet("production: finish the current task now"); });
    _buySlot->OnClick.Add(this, [] { NotYet("production: buy a place in the queue"); });
}

void FarmMixQueueSlot::SetContent(const FactoryContent& factory) {
    ShowWorker(factory.Worker);
    ShowCurrentTask(factory.Task);
    ShowCopies(*_queueItemPrefab, *_queueLayout, factory.Queue);
    ShowBuySlot(factory.NextPlaceCost);
    ShowStorage(factory.FinishedProducts);
}

void FarmMixQueueSlot::ShowWorker(const std::optional<FactoryWorkerContent>& worker) {
    for (Node* node : _hasWorkerGroup)
        node->SetActive(worker.has_value());
    for (Node* node : _noWorkerGroup)
        node->SetActive(!worker);
    if (!worker)
        return;
    _workerVisual->SetPicture(worker->Portrait);
    _name->SetTerm(worker->NameTerm);
    _skillIcon->SetPicture(GetIconPath(*worker->Skill));
    _skillLevel->SetText(std::to_string(worker->SkillLevel));
}

void FarmMixQueueSlot::ShowCurrentTask(const std::optional<FactoryTaskContent>& task) {
    _hasTaskObject->SetActive(task.has_value());
    _noRecipe->SetActive(!task);
    CurrentTask->SetContent(task ? task->Product : ItemAmount());
    if (!task)
        return;
    _productName->SetTerm(task->Product.Item->Name);
    _progress->SetProgress(task->Progress, 1, {.IgnoreCaption = true});
    _timerTextNormal->SetText(TimeUtils::GetTimeCaption(task->SecondsLeft));
    _buttonConfirmSpeedup->SetPrice(task->SpeedupPrice);
}

void FarmMixQueueSlot::ShowBuySlot(std::optional<int> cost) {
    SetShown(_buySlot, cost.has_value());
    _buySlot->GetNode()->SetAsLastSibling();
    const cfg::Item& gem = *DB::CurrencySettings().HardCurrencyItem;
    _nextCost->Show({.State = CellState::ForSale, .Icon = GetIconPath(gem), .Count = cost});
}

void FarmMixQueueSlot::ShowStorage(const std::vector<ItemAmount>& products) {
    for (size_t i = 0; i < _storage.size(); ++i)
        _storage[i]->SetContent(i < products.size() ? products[i] : ItemAmount());
}

}  // namespace game
