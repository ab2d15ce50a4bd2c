#include "game/production/factory/FarmMixQueueSlot.h"

#include "engine/input/Input.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Production.h"
#include "game/core/SoundEngine.h"
#include "game/core/time/TimeUtils.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/SpeedupManager.h"
#include "game/economy/spending/MissingItems.h"
#include "game/interface/ShowCopies.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/controls/bars/UIProgressBar.h"
#include "game/interface/controls/buttons/UISpeedupButton.h"
#include "game/interface/flights/FlyAnimationsManager.h"
#include "game/interface/overlays/UIWindowBase.h"
#include "game/production/ProductionOffers.h"
#include "game/production/factory/FactoryTable.h"
#include "game/production/models/FarmFactory.h"
#include "game/production/recipes/FarmMixResultIcon.h"
#include "game/production/views/CollectedFlights.h"

namespace game {

COMPONENT(FarmMixQueueSlot)

void FarmMixQueueSlot::Initialize() {
    UIBase::Initialize();
    _buttonConfirmSpeedup->OnClick.Add(this, [this] { ShowSpeedup("", true); });
    _buySlot->OnClick.Add(this, [this] {
        if (_factory)
            OfferQueueSlot(*_factory);
    });
}

void FarmMixQueueSlot::SetContent(FarmFactory& factory) {
    _factory = &factory;
    _followingFactory.Remove();
    _followingFactory = factory.OnChanged.Add(this, [this] { _isStale = true; });
    _table->SetContent(factory);
    RefreshView(false);
}

// What the player asks for

bool FarmMixQueueSlot::CanBeDropped(IDropable& droppable, const PointerEvent& /*event*/) {
    return dynamic_cast<FarmMixResultIcon*>(&droppable) != nullptr;
}

void FarmMixQueueSlot::ReceiveDrop(IDropable& droppable, const PointerEvent& /*event*/) {
    const auto& icon = dynamic_cast<FarmMixResultIcon&>(droppable);
    HandleRecipeDrop(icon.Data(), icon.GetNode()->Position());
}

FarmMixQueueSlotItem* FarmMixQueueSlot::FirstFreePlace() const {
    return Place(_factory->Slot().TakenSlots());
}

void FarmMixQueueSlot::HandleRecipeDrop(const cfg::Recipe& recipe, Vec3 from,
                                        const std::vector<ItemPileState>& bought) {
    if (!_factory)
        return;
    const ProductionResult result = _factory->TryQueue(recipe, bought);
    if (ShowRefusal(result)) {
        if (result == ProductionResult::QueueFull)
            OfferRoomInQueue();
        else if (result == ProductionResult::MissingItems)
            OfferIngredients(recipe, from);
        return;
    }
    RefreshView(true);
    if (FarmMixQueueSlotItem* place = Place(_factory->Slot().TakenSlots() - 1))
        place->FlyIn(from);
    FlyAnimationsManager::PlaySound();
}

void FarmMixQueueSlot::OfferIngredients(const cfg::Recipe& recipe, Vec3 from) {
    const auto retry = [this, &recipe, from, factory = _factory,
                        missing = InventoryManager::instance->GetMissingResources(recipe.Content)] {
        if (factory == _factory)
            HandleRecipeDrop(recipe, from, missing);
    };
    OfferMissing(recipe.Content, {.Type = ResourceType::ProductionResources,
                                  .From = PrevWindow::Device,
                                  .Parent = GetNode()->GetAbove<UIWindowBase>(),
                                  .Retry = {this, retry},
                                  .WithBubble = false});
}

void FarmMixQueueSlot::OfferRoomInQueue() {
    if (_factory->Slot().CanBuySlot())
        OfferQueueSlot(*_factory);
    else if (_factory->SpeedupPrice() > 0)  // a free one asks no question: the day's only one would be gone
        ShowSpeedup("Menu_confirm_speedup_full_queue_desc", false);
}

void FarmMixQueueSlot::ShowSpeedup(std::string_view customDescription, bool showBuyCurrency) {
    if (!_factory || !_factory->Task())
        return;
    // The question is about this task, and ends with it: the next one has its own price.
    const std::string taskId = TaskId();
    const auto timeLeft = [this, taskId] { return TaskId() == taskId ? _factory->TimeLeft() : 0; };
    const auto price = [this](int usual) { return _factory ? _factory->ProcessSpeedupPrice(usual) : usual; };
    SpeedupManager::instance->ShowSpeedupConfirm(timeLeft, {this, [this, taskId] { Speedup(taskId); }},
                                                 _factory->FreeFinishedProductionSlots() > 0, customDescription,
                                                 showBuyCurrency, price);
}

void FarmMixQueueSlot::Speedup(const std::string& taskId) {
    if (TaskId() != taskId)
        return;
    const Collected collected = _factory->TrySpeedup();
    if (!ShowRefusal(collected.Result))
        FlyToStorage(collected, CurrentTask->GetNode()->Position(), true);
}

// What is shown

void FarmMixQueueSlot::Update(float /*deltaTime*/) {
    if (!_factory)
        return;
    if (_isStale)
        RefreshView(true);
    UpdateTimer();
    UpdateRecipeDragging();
}

std::string FarmMixQueueSlot::TaskId() const {
    return _factory && _factory->Task() ? _factory->Task()->UniqueId : "";
}

FarmMixQueueSlotItem* FarmMixQueueSlot::Place(int number) const {
    if (number == 0)
        return CurrentTask;
    return number > 0 && number <= std::ssize(Queue) ? Queue[number - 1] : nullptr;
}

void FarmMixQueueSlot::RefreshView(bool animated) {
    _isStale = false;
    const std::string taskBefore = std::exchange(_shownTaskId, TaskId());
    const int placesBefore = std::exchange(_shownPlaceCount, _factory->Slot().TotalQueueSlots());
    RebuildQueue();
    UpdateBuySlot();
    UpdateElementsVisibility();
    UpdateTimer();
    if (!animated)
        return;
    LayOutNow(_queueLayout);
    _table->Refresh(CurrentTask->GetNode()->Position());
    const bool hasTaskEnded = !taskBefore.empty() && taskBefore != _shownTaskId;
    if (hasTaskEnded)
        MoveQueue();
    for (int number = placesBefore; number < _shownPlaceCount; ++number)
        Place(number)->PopIn();
    if (hasTaskEnded || placesBefore < _shownPlaceCount)
        SoundEngine::PlaySound("factory_pop");
}

/// The current task's place is one of those that the factory has.
void FarmMixQueueSlot::RebuildQueue() {
    const FarmDeviceSlotState& slot = _factory->Slot();
    CurrentTask->SetContent(_factory->Product());
    Queue = ShowCopies(*_queueItemPrefab, *_queueLayout, static_cast<size_t>(std::max(slot.TotalQueueSlots() - 1, 0)));
    for (size_t i = 0; i < Queue.size(); ++i) {
        const cfg::Recipe* recipe = i < slot.Queue.size() ? DB::instance->GameData.FindRecipe(slot.Queue[i]) : nullptr;
        Queue[i]->GetNode()->SetName(fmt::format("Place {}", i + 1));
        Queue[i]->SetContent(recipe ? &*recipe->Result : nullptr);
        Queue[i]->ToggleShine(static_cast<int>(i) + 1 >= slot.CurrentQueueSlots);
    }
}

void FarmMixQueueSlot::MoveQueue() {
    for (int number = 0; Place(number + 1); ++number)
        Place(number)->FlyIn(Place(number + 1)->GetNode()->Position());
}

void FarmMixQueueSlot::UpdateBuySlot() {
    SetShown(_buySlot, _factory->Slot().CanBuySlot());
    _buySlot->GetNode()->SetAsLastSibling();
    _nextCost->Show({.State = CellState::ForSale,
                     .Icon = GetIconPath(InventoryManager::HardCurrency()),
                     .Count = _factory->NextSlotCost()});
}

void FarmMixQueueSlot::UpdateElementsVisibility() {
    const cfg::Item* product = _factory->Product();
    const bool isPaused = product && !_factory->HasWorker();
    const bool lacksSpace = _factory->IsBlocked() && _factory->HasWorker();
    _hasTaskObject->SetActive(product != nullptr);
    _noRecipe->SetActive(!product);
    _noSpaceGroup->SetActive(lacksSpace);
    _recipeGroup->SetActive(!lacksSpace);
    _pauseIcon->SetActive(isPaused);
    CurrentTask->SetDimmed(isPaused);
    ShowSprite(_progressFill, _factory->WorkerHasPerk() ? "fill-progress" : "fill-time");
    if (product)
        _productName->SetTerm(product->Name);
}

void FarmMixQueueSlot::UpdateTimer() {
    if (!_factory->Task())
        return;
    _progress->SetProgress(_factory->Progress(), 1, {.IgnoreCaption = true});
    _progress->SetCaption(TimeUtils::GetTimeCaption(_factory->TimeLeft()));
    _buttonConfirmSpeedup->SetPrice(_factory->SpeedupPrice());
    _buttonConfirmSpeedup->SetEnabled(!_table->AwaitsProduct());
}

void FarmMixQueueSlot::UpdateRecipeDragging() {
    const auto* icon = dynamic_cast<FarmMixResultIcon*>(Draggable::Current());
    const bool isOver = icon && Draggable::TargetAt(Input::PointerPosition()) == this;
    _dropGlow->SetActive(icon != nullptr);
    const int firstFree = _factory->Slot().TakenSlots();
    for (int number = 0; Place(number); ++number)
        Place(number)->SetRecipePreview(isOver && number == firstFree ? &*icon->Data().Result : nullptr);
}

}  // namespace game
