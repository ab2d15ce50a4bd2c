/*
 * Opens the fair's schedule, explains its first two cards and waits until the second card's game
 * is active. HoldSchedule runs between opening and explaining: it notes that game's id, on which
 * the end of the last step depends, and stops the scrolling.
 */
#include "game/configuration/DB.h"
#include "game/fair/FairManager.h"
#include "game/fair/windows/UIWindowSchedule.h"
#include "game/guidance/lessons/events/WindowSteps.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

/// On a later day of the fair: another day's game can be bought, and this once it is free.
class TutorialSequenceMinigameSchedule : public AbstractTutorialSequence {
    enum Bubble { Today, Later, Free };

    void Initialize() override {
        UseSettings(DB::instance->GameData.MiniGameSheduleSequence());
        if (!IsAfterReload())
            SendEvent("Tutorial_FairScheduleStart", TutorialType::Extra);
    }

    void CreateSequence() override {
        Part("Start").Do([this] { DefaultLocks(); });
        Part("ShowSchedule")
            .When([] { return IsOpen() || !HasBlockingActivities(); }, [this] { Open(); })
            .Then(AwaitWindow(_schWindow))
            .Do([this] { HoldSchedule(); })
            .Explain([this] { return _schWindow->GetCardByIndex(0); }, Today)
            .Explain([this] { return _schWindow->GetCardByIndex(1); }, Later)
            .Tap([this] { return _schWindow->GetCardByIndex(1)->BuyButton(); }, Free, [this] { return IsLaterOn(); });
    }

    static bool IsOpen() { return UIManager::instance->IsTop<UIWindowSchedule>(); }

    void Open() {
        DefaultLocks();
        // The step's condition also lets an open schedule through, and that one is kept instead of
        // being opened again.
        if (!IsOpen())
            FairManager::instance->OpenSchedule();
    }

    void HoldSchedule() {
        const ScheduleCard* later = _schWindow->GetCardByIndex(1);
        _laterGame = later ? later->MiniGameId() : "";
        // A game already active would end the tap at once, with nothing left to show, so the
        // lesson finishes here. The test for the card comes first, and without a card the id isn't
        // looked up.
        if (!later || IsLaterOn())
            return Finish();
        HoldScrolling(*this, *_schWindow);
    }

    /// The player has taken it, or midnight has brought its day.
    bool IsLaterOn() const { return FairManager::instance->IsGameActivated(_laterGame); }

    Ref<UIWindowSchedule> _schWindow;
    std::string _laterGame;
};

LESSON(TutorialSequenceMinigameSchedule)

}  // namespace game
