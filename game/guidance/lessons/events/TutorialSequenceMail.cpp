/*
 * Leads from the order board to the mailbox and its first reward, then plays a closing
 * conversation. RaiseFlag comes first because it checks that there are a board and stored mail;
 * the steps after it use _view unchecked. The last part does nothing but wait for the conversation
 * to end.
 */
#include "game/community/MailManager.h"
#include "game/community/mail/MailViews.h"
#include "game/community/mail/UIWindowMail.h"
#include "game/economy/rewards/RewardPopups.h"
#include "game/guidance/lessons/events/WindowSteps.h"
#include "game/hud/UIHUD.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/orders/OrderBoardView.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/orders/orbs/OrderBoardOrbs.h"

namespace game {

/// The first parcel.
class TutorialSequenceMail : public AbstractTutorialSequence {
    void Initialize() override {
        _view = BoardRequestsManager::BoardWorldView();
        UIManager::instance->HUD->UpdateButtonsVisibility();
    }

    void CreateSequence() override {
        Part("Take")
            .Then(AwaitFreeScreen)
            .Do([this] { RaiseFlag(); })
            .LookAt([this] { return _view; })
            .Do([this] {
                PointAt(_view->Orb);
                AddClickTargets({_view});
                ShowBubble("Tutorial_post_1");
            })
            .Then(AwaitWindow(_window))
            .Do([this] { PointAtParcel(); })
            .When([] { return UIManager::instance->IsTop<UILootBoxReward>(); },
                  [this] {
                      // The reward is on top, so the parcel has been taken. The pointer, the hold
                      // on the mail window and the click targets all go, because the next step
                      // waits until no overlay is left and the player has to close them.
                      StopPointing();
                      LetClose(_window);
                      ClearClickTargets();
                  })
            .When([] { return !HasActiveOverlay(); },
                  [this] { PlayConversation("Tutorial/Tutorial_conversation_post"); });
        Part("Finish").Until([] { return !IsConversationPlaying(); });
    }

    /// Only while there is new mail does the board open the mailbox.
    void RaiseFlag() {
        MailManager& mail = *MailManager::instance;
        if (!_view || mail.StoredItemsCount() == 0)
            return Finish();
        // Parcels can be stored while the flag is down, in which case the mail is announced once
        // more.
        if (!mail.HasNewMail)
            mail.HandleNewMail();
    }

    void PointAtParcel() {
        const UIMailRewardItem* parcel = _window->GetFirstRewardItem();
        if (!parcel)
            return Finish();
        PointAt(parcel->TakeButton());
        ShowBubble("Tutorial_post_2");
    }

    Ref<OrderBoardView> _view;
    Ref<UIWindowMail> _window;
};

LESSON(TutorialSequenceMail)

}  // namespace game
