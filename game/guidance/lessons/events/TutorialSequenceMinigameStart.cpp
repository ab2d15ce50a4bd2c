/*
 * Takes the player from a button on the HUD through the schedule into the window of today's game,
 * where tokens, tickets and ladder are explained before the start button. The first window
 * supplies the button that opens the second.
 */
#include "game/configuration/DB.h"
#include "game/fair/FairManager.h"
#include "game/fair/windows/LadderStep.h"
#include "game/fair/windows/UIWindowFair.h"
#include "game/fair/windows/UIWindowSchedule.h"
#include "game/guidance/lessons/events/WindowSteps.h"
#include "game/hud/UIHUD.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

/// From the repaired fair to the start of today's game.
class TutorialSequenceMinigameStart : public AbstractTutorialSequence {
    // The values are bubble indices, not the order of showing: TodaysGame is 5 yet comes second,
    // right after FairButton with 0. An entry put in the middle would shift the later ones.
    enum Bubble { FairButton, Tokens, Tickets, Ladder, Start, TodaysGame };

    void Initialize() override {
        UseSettings(DB::instance->GameData.MiniGameStartSequence());
        if (!FairManager::instance->IsFairUnlocked())
            return Finish();
        if (!IsAfterReload())
            SendEvent("Tutorial_FairStart", TutorialType::Extra);
    }

    void CreateSequence() override {
        Part("Start")
            .Then(AwaitFreeScreen)
            .Talk(0)
            .Then(
                OpenWindow(_schWindow), [] { return UIManager::instance->HUD->ButtonMiniGame(); }, FairButton)
            .Do([this] { HoldSchedule(); })
            .Then(
                OpenWindow(_window), [this] { return _schWindow->GetTodayPlayButton(); }, TodaysGame)
            .Explain([this] { return _window->TokenBack(); }, Tokens)
            .Explain([this] { return _window->ButtonTicket(); }, Tickets)
            .Explain([this] { return _window->Progress(); }, Ladder)
            .Then(
                Press, [this] { return _window->ButtonStart(); }, Start);
    }

    void HoldSchedule() {
        // Checked before the next step asks for this button, as without it there is nothing to
        // press.
        if (!_schWindow->GetTodayPlayButton())
            return Finish();
        HoldScrolling(*this, *_schWindow);
    }

    Ref<UIWindowSchedule> _schWindow;
    Ref<UIWindowFair> _window;
};

LESSON(TutorialSequenceMinigameStart)

}  // namespace game
