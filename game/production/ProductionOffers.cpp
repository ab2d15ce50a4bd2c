/*
 * Turns a building's refusals into messages for the player, and opens the popups that sell a
 * further queue slot, field cell or animal. The offers take the same path: ask the building what
 * is for sale, open a popup, fill it with the price, and hand it a callback from `PurchaseOf`.
 * Opening an offer costs nothing; the building's own `TryBuy` method runs when the popup calls
 * that callback.
 */
#include "game/production/ProductionOffers.h"

#include "game/configuration/documents/SceneObjects.h"
#include "game/economy/spending/UIPopupSlotBuy.h"
#include "game/economy/spending/UIWindowResourcesBuy.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/production/models/FarmFactory.h"
#include "game/production/models/FarmField.h"
#include "game/production/models/FarmPasture.h"

namespace game {
namespace {

/// The purchase as a popup wants it: false if it is too dear. With the building gone there is nothing to pay.
template <class Building>
std::function<bool()> PurchaseOf(Building& building, ProductionResult (Building::*tryBuy)()) {
    // The popup may outlive the building, so the callback holds a `Ref` and tests it before each
    // call.
    return [seller = Ref(&building), tryBuy] {
        // `CannotPay` is the one answer that gives false. `SoldOut`, for instance, gives true just
        // as `Done` does, so true alone doesn't prove that something was bought.
        return !seller || (seller.Get()->*tryBuy)() != ProductionResult::CannotPay;
    };
}

}  // namespace

bool ShowRefusal(ProductionResult result) {
    switch (result) {
        case ProductionResult::NoWorker: UIHelper::ShowNoWorkerUI(); break;
        case ProductionResult::QueueFull:
        case ProductionResult::CellNotFree: UIHelper::ShowQueueIsFullUI(); break;
        case ProductionResult::MissingItems: UIHelper::ShowNotEnoughIngredientsUI(); break;
        case ProductionResult::StorageFull: UIHelper::ShowNotEnoughStorageUI(); break;
        case ProductionResult::CannotPay: UIHelper::ShowNotEnoughResourcesUI(); break;
        // `NotMadeHere`, `LevelTooLow`, `NothingReady`, `NotRunning`, `SoldOut` and `AlreadyTold`
        // show no message, but still count as refusals below.
        default: break;
    }
    return result != ProductionResult::Done;
}

void OfferQueueSlot(FarmFactory& factory) {
    if (!factory.Slot().CanBuySlot())
        return;
    if (const Ref popup = UIManager::instance->ActivatePopup<UIPopupSlotBuy>())
        popup->SetContent(factory.NextSlotCost(), PurchaseOf(factory, &FarmFactory::TryBuySlot));
}

void OfferCell(FarmField& field, UIWindowBase* parent) {
    const cfg::ItemPile* price = field.GetCellPrice();
    // A null price means that no cell is for sale, and then no popup is even asked for. The one
    // test covers both that case and a popup that didn't open.
    if (const Ref popup = price ? UIManager::instance->ActivatePopup<UIWindowResourcesBuy>(parent) : nullptr) {
        popup->SetContent({GameDataItemWrapper::Of(*field.Data().FieldData)}, ResourceType::FieldCells,
                          PrevWindow::FieldView, ItemPileState::Create(*price));
        popup->TryBuy = PurchaseOf(field, &FarmField::TryBuyCell);
    }
}

void OfferAnimal(FarmPasture& pasture, UIWindowBase* parent) {
    const cfg::ItemPile* price = pasture.GetAnimalBuyPrice();
    if (const Ref popup = price ? UIManager::instance->ActivatePopup<UIWindowResourcesBuy>(parent) : nullptr) {
        const AnimalDataContainer& animal = pasture.AnimalData();
        popup->SetContent({GameDataItemWrapper::OfAnimal(animal.Id, animal.AnimalName, animal.AnimalDescription)},
                          ResourceType::Animals, PrevWindow::FarmPasture, ItemPileState::Create(*price));
        popup->TryBuy = PurchaseOf(pasture, &FarmPasture::TryBuyAnimal);
    }
}

}  // namespace game
