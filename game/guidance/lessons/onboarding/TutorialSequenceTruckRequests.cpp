/*
 * Leads the player through a first delivery from the order board. Initialize keeps the board's
 * view and listens for overlays, so that a level-up window is handled whichever part is running.
 * The first part supplies the goods, opens the request window and waits until a request is
 * completed; the parts after it let the level-up pass and wait for a clear screen. Progress is
 * read from the live window and the request count, so nothing but the board is stored.
 */
#include "game/configuration/DB.h"
#include "game/configuration/documents/Requests.h"
#include "game/core/EventAggregator.h"
#include "game/economy/SpeedupManager.h"
#include "game/economy/rewards/UIWindowLevelUp.h"
#include "game/farm/SceneManager.h"
#include "game/guidance/lessons/Steps/Farm.h"
#include "game/guidance/lessons/Steps/Gifts.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/orders/OrderBoardView.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/orders/window/UIWindowRequestList.h"
#include "game/tutorial/TutorialManager.h"

namespace game {

/// The first order on the board.
class TutorialSequenceTruckRequests : public AbstractTutorialSequence {
    void Initialize() override {
        const auto boards = SceneManager::instance->GetObjectViewsByType<OrderBoardView>();
        // The list must not be empty when `front` is called below. One completed request is enough
        // to make the lesson needless.
        if (boards.empty() || IsDelivered())
            return Finish();
        _board = boards.front();
        DefaultLocks();
        SpeedupManager::instance->AllFree = false;
        TutorialManager::instance->ShowHUDGroup(HUDGroups::HUDGroupBase);
        EventAggregator::instance->OnActivateOverlay.Add(this, &TutorialSequenceTruckRequests::ShowWayOutOfLevelUp);
    }

    void CreateSequence() override {
        const auto board = [this] { return _board.Get(); };
        // An open request window is as good a start as a screen without overlays, since it is
        // where the lesson is heading.
        Part("Start")
            .When([] { return Window() || !HasActiveOverlay(); },
                  [] { GiveWhatIsMissing(DB::instance->GameData.GetPredefinedRequest("requestTutorial").Items); })
            .LookAt(board)
            .Talk("Tutorial/Oscar_orders")
            .Then(OpenBuilding, board, "Tutorial_orders_4", Window)
            .Do([] {
                // No null check is needed here, because the step before lasts until `Window`
                // returns something.
                Window()->SelectRequest();
                SendEvent("Interface_board_open", TutorialType::Basic);
            })
            .Then(
                Lead, [this] { return Deliver(); }, IsDelivered)
            .Do([this] {
                // Here the window may be gone, as the delivery or the player can have closed it.
                if (UIWindowRequestList* window = Window()) {
                    LetClose(window);
                    window->Close();
                }
            });
        LevelUpPart();
        Part("Finish").Until([] { return !HasActiveOverlay(); }).After(1.5f, [] {
            SendEvent("Tutorial_RequestCompleted", TutorialType::Basic);
        });
    }

    /// This is the player's first level-up, whose button he has never seen.
    void ShowWayOutOfLevelUp(UIOverlayBase* overlay) {
        // The cast gives null for other overlays, which are left alone.
        if (const auto* celebration = dynamic_cast<UIWindowLevelUp*>(overlay))
            PointAt(celebration->ButtonOk());
    }

    static Ref<UIWindowRequestList> Window() { return UIManager::instance->GetTop<UIWindowRequestList>(); }
    // Counts requests of any kind: at 0 the lesson goes on, and from 1 both the delivery step and,
    // at the start, the whole lesson count as done.
    static bool IsDelivered() { return BoardRequestsManager::instance->CompletedRequests() > 0; }

    // If the player closes the window before he delivers, the hand returns to the board to have it
    // opened again.
    NextMove Deliver() const {
        return Window() ? NextMove::TapFromCenter(Window()->AcceptButton(), "Tutorial_orders_6")
                        : NextMove::Tap(_board, "Tutorial_orders_4");
    }

    Ref<OrderBoardView> _board;
};
LESSON(TutorialSequenceTruckRequests)

}  // namespace game
