/*
 * Leads from the button on the HUD into the bank and to its free offer, and ends when that is
 * taken. The offer is looked up after the window has opened, since the window provides it, and
 * both the tap and its end condition then use the stored element.
 */
#include "game/configuration/DB.h"
#include "game/configuration/documents/Store.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/guidance/lessons/events/WindowSteps.h"
#include "game/hud/UIHUD.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/store/bank/BankCards.h"
#include "game/store/bank/BoostCountPanel.h"
#include "game/store/bank/UIWindowBank.h"

namespace game {

/// The bank's gift of the day.
class TutorialSequenceBankGift : public AbstractTutorialSequence {
    enum Bubble { Counter, Gift };
    static constexpr TutorialType Kind = TutorialType::FreeBonus;

    void Initialize() override {
        UseSettings(DB::instance->GameData.BankGift());
        allowLevelup = true;
    }

    void CreateSequence() override {
        // Who has just opened the game looks round first.
        const float secondsToLook = IsAfterReload() ? 3 : 1;
        LevelUpPart();
        Part("Take")
            .Then(AwaitFreeScreen)
            .Do(Reporting("FreeBonusStart", Kind))
            .After(secondsToLook, Reporting("FingerToBank", Kind))
            .Then(
                OpenWindow(_window), [] { return UIManager::instance->HUD->BoostCountPanel(); }, Counter)
            .Do([this] { LayOutGift(); })
            .Do(Reporting("DialogWindow", Kind))
            .Tap([this] { return _freeElement->FreeButton; }, Gift, [this] { return IsTaken(); })
            .Do([] {
                SendEvent("FingerForFree", Kind);
                SendEvent("CurrencyCollected", Kind);
            });
    }

    /// Who has had today's gets another.
    void LayOutGift() {
        _freeElement = _window->GetFirstFree();
        if (!_freeElement)
            return Finish();
        // The tap in CreateSequence ends as soon as IsTaken holds, so an offer already taken has
        // to be reset first, or the step would be over before the player touched anything.
        if (IsTaken()) {
            RewardManager::instance->ResetFreeOption(_freeElement->Data->Id);
            _freeElement->UpdateView();
        }
        SendEvent("BankOpen", Kind);
    }

    // A missing element counts as taken, so the tap can't wait for an offer that is gone.
    // LayOutGift therefore tests for it separately first.
    bool IsTaken() const { return !_freeElement || RewardManager::instance->FreeRewardTaken(_freeElement->Data->Id); }

    Ref<UIWindowBank> _window;
    Ref<BankFreeOptionElement> _freeElement;
};

LESSON(TutorialSequenceBankGift)

}  // namespace game
