/*
 * Clears the way for the daily quest, has the HUD present it, then opens its window and explains
 * two highlighted areas in turn. It needs the tutorial enabled and a daily quest at hand,
 * otherwise it finishes before any settings are applied.
 */
#include "game/configuration/DB.h"
#include "game/guidance/lessons/events/WindowSteps.h"
#include "game/hud/UIHUD.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/story/quests/DailyQuests.h"
#include "game/story/quests/QuestManager.h"
#include "game/story/quests/windows/UIProgressNotify.h"
#include "game/story/quests/windows/UIWindowDaily.h"

namespace game {

/// The first daily quest: its button, its goals and its chest.
class TutorialSequenceDaily : public AbstractTutorialSequence {
    enum Bubble { DailyButton, Goals, Chest };
    // The pause between the start of the HUD's presentation and the step that leads to the button,
    // which would otherwise follow at once.
    static constexpr float SecondsOfPresentation = 4.5f;

    void Initialize() override {
        const cfg::DailyTutorialSettings& settings = DB::instance->GameData.DailyTutorialSettings();
        if (!settings.Enabled || !QuestManager::instance->Daily().HasDailyQuest())
            return Finish();
        UseSettings(settings);
        allowLevelup = true;
        if (!IsAfterReload())
            SendEvent("Tutorial_DailyQuestsStart", TutorialType::Extra);
    }

    void CreateSequence() override {
        // The steps capture this pointer by value, because they run after the method has returned
        // and a reference to the local would dangle.
        UIHUD* hud = UIManager::instance->HUD;
        LevelUpPart();
        Part("IconIntroduction").Then(AwaitFreeScreen).Do([hud] { hud->DailyProgressNotify()->Clear(); }).Talk(0);
        Part("Start")
            .Then(AwaitFreeScreen)
            .Do([hud] { hud->PresentDaily(); })
            .After(SecondsOfPresentation)
            .Then(
                OpenWindow(_window), [hud] { return hud->ButtonDailyQuest(); }, DailyButton)
            .Do([hud] { hud->HideDailyShineVFX(); })
            .Explain([this] { return _window->Highlight0(); }, Goals)
            .Explain([this] { return _window->Highlight1(); }, Chest);
        Part("Finish").Do(Reporting("Tutorial_DailyQuestsFinish", TutorialType::Extra));
    }

    Ref<UIWindowDaily> _window;
};

LESSON(TutorialSequenceDaily)

}  // namespace game
