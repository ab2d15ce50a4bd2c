// The last of the first lessons: a quest from the journal, through the kitchen, to the order board.

#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/guidance/lessons/Steps/Factory.h"
#include "game/guidance/lessons/Steps/Gifts.h"
#include "game/guidance/lessons/Steps/Journal.h"
#include "game/hud/UIHUD.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UISpeedupButton.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/orders/window/UIWindowRequestList.h"
#include "game/production/factory/FactoryTable.h"
#include "game/production/factory/FactoryView.h"
#include "game/production/factory/FarmMixQueueSlot.h"
#include "game/production/factory/UIWindowMix.h"
#include "game/production/models/FarmFactory.h"

namespace game {

// The kitchen part supplies the egg if one can still be had, and the order part delivers it.
// FetchEgg and Deliver each look at the windows and the stock anew and return the next gesture, so
// a closed window or an egg taken early just leads to another step. Where no egg is in stock, on
// the table or at work, both parts end without asking for anything.
class TutorialSequenceJournalSecondOrder : public AbstractTutorialSequence {
    static constexpr std::string_view RequestId = "OrderTutorial02";

    void Initialize() override {
        allowLevelup = true;
        _kitchen = Kitchen::View();
        if (!_kitchen)
            return Finish();
        DefaultLocks();
        TakeAllIn(*this);
        UIManager::instance->HUD->EnableAllElements();
        // Listens for whichever request is completed first, and does not check that it is the one
        // of this lesson.
        EventAggregator::instance->OnRequestCompleted.AddOnce(
            this, [] { SendEvent("Basic_Tutorial_Completed", TutorialType::Basic); });
    }

    void CreateSequence() override {
        Part("Start")
            .Do([] { SendEvent("Tutorial_SecondOrderStart", TutorialType::Extra); })
            .Then(FindFirstQuest, "Tutorial_SecondOrder_1", "Tutorial_SecondOrder_2",
                  [] { SendEvent("Tap_journal1", TutorialType::Basic); });
        Part("CollectEgg")
            .Do([this] {
                // Must be noted before the kitchen is visited: once an egg is fetched, HasEgg can
                // no longer tell whether it was there from the start.
                _hasLeftovers = HasEgg();
                if (!IsEggToBeFetched())
                    CompleteSequencePart("CollectEgg");
            })
            .Then(OpenKitchen, "Tutorial_SecondOrder_6")
            .Then(
                Lead, [this] { return FetchEgg(); }, [this] { return !IsEggToBeFetched() && !FactoryWindow(); })
            .Do([] { SendEvent("Tap_button_close", TutorialType::Basic); });
        // Ends when the egg is spent or the request is gone from the board, so a delivery made
        // before a restart is not asked for again.
        Part("Order").Then(
            Lead, [this] { return Deliver(); }, [] { return !IsOrderToBeDelivered(); });
        Part("Finish").Do([] {
            // The board may still be waiting in the queue of windows, and must not open after the
            // lesson.
            UIManager::instance->DeEnqueueWindow<UIWindowRequestList>();
            SendEvent("Tutorial_SecondOrderFinish", TutorialType::Extra);
        });
    }

    static bool HasEgg() { return InventoryManager::instance->Count(Kitchen::ProductId) > 0; }
    static bool IsOrderToBeDelivered() { return HasEgg() && BoardRequestsManager::instance->HasRequest(RequestId); }
    bool IsEggReady() const { return !_kitchen->Building().FinishedProducts().empty(); }
    // An idle kitchen with an empty table cannot yield an egg, so this is false then and the part
    // does not wait for one.
    bool IsEggToBeFetched() const { return !HasEgg() && (IsEggReady() || _kitchen->Building().HasWork()); }

    // For an egg still cooking, the gestures run: open the kitchen, speed up, take the egg from
    // the table, close the window.
    NextMove FetchEgg() const {
        const UIWindowMix* window = FactoryWindow();
        if (!window)
            return NextMove::Tap(_kitchen);
        // The step ends only when the window is closed too, so the last gesture is the close
        // button.
        if (!IsEggToBeFetched())
            return NextMove::Tap(window->GetNode()->FindDeep("_closeButton"));
        // Asked before the speed-up, so a finished egg is taken even while the kitchen works on
        // another.
        if (IsEggReady())
            return NextMove::Tap(window->GetSlot()->Table().FirstStorage(), "Tutorial_SecondOrder_3");
        return NextMove::Tap(window->GetSlot()->ButtonConfirmSpeedup(), "Tutorial_SecondOrder_4");
    }

    NextMove Deliver() {
        auto* board = UIManager::instance->GetTop<UIWindowRequestList>();
        if (!board)
            return NextMove::TapFromCenter(UIManager::instance->HUD->ButtonRequests(),
                                           _hasLeftovers ? "Tutorial_SecondOrder_7" : "Tutorial_SecondOrder_5");
        // Selects the order the first time the board is seen open. Later calls leave the selection
        // alone, so the player's own choice is not overruled on each pass.
        if (!std::exchange(_hasSelectedOrder, true))
            board->SelectRequest(RequestId);
        return NextMove::TapFromCenter(board->AcceptButton());
    }

    Ref<FactoryView> _kitchen;
    bool _hasSelectedOrder = false;
    /// The journal has just asked for an egg, and none needs to be fried.
    bool _hasLeftovers = false;
};
LESSON(TutorialSequenceJournalSecondOrder)

}  // namespace game
