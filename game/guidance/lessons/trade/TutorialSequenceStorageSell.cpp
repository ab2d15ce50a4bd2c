#include "game/configuration/DB.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/storage/UIWindowInventory.h"
#include "game/economy/storage/UIWindowSaleFromInventory.h"
#include "game/guidance/lessons/events/WindowSteps.h"
#include "game/guidance/lessons/trade/StorageLesson.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

/// Shows how to make room in the barn, by selling one piece of a good.
class TutorialSequenceStorageSell : public StorageLesson {
    enum Bubble { Slot = 1, Sell };

    void Initialize() override {
        const cfg::TutorialSell& settings = DB::instance->GameData.TutorialSell();
        UseSettings(settings);
        _sellItemData = settings.SellItem;
        if (!settings.Enabled || Stock() == 0)
            return Finish();
        CatchUpWithWindow();
        if (!IsAfterReload())
            SendEvent("Tutorial_SellFromBarn", TutorialType::Extra);
    }

    void CreateSequence() override {
        OpenStorageParts();
        InStorage("Sell")
            .Do([this] {
                if (Stock() == 0)
                    return Finish();
                _window->ScrollToItem(*_sellItemData);
            })
            .Tap([this] { return SlotButton(); }, Slot, [this] { return _window->SaleWindow->IsVisible(); })
            .Do([this] { OfferOne(); })
            .Then(
                Press, [this] { return _window->SaleWindow->SaleButton(); }, Sell)
            .After(1, [this] {
                SendEvent("Tutorial_SellFromBarnComplete", TutorialType::Extra);
                PlayConversationByIndex(0);
            });
    }

    int Stock() const { return InventoryManager::instance->Count(*_sellItemData); }

    UIButton* SlotButton() const {
        const UIInventoryItemSlot* slot = _window->GetSlot(*_sellItemData);
        return slot ? slot->Button() : nullptr;
    }

    void OfferOne() {
        UIWindowSaleFromInventory* sale = _window->SaleWindow;
        sale->ChangeCount(-Stock());
        Override(sale, sale->CloseOnMissclick, false);
    }

    const cfg::Item* _sellItemData = nullptr;
};

LESSON(TutorialSequenceStorageSell)

}  // namespace game
