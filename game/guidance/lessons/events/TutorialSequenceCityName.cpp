/*
 * Moves the view to the signboard, points at it and waits until the naming window is on top. A
 * scene without a signboard ends the lesson at the start.
 */
#include "engine/scene/Scene.h"
#include "game/farm/naming/SignboardView.h"
#include "game/farm/naming/UIWindowCityName.h"
#include "game/guidance/lessons/events/WindowSteps.h"

namespace game {

/// Leads to the signboard, where the player names the town.
class TutorialSequenceCityName : public AbstractTutorialSequence {
    void Initialize() override {
        _signboardView = FindAnywhere<SignboardView>();
        if (!_signboardView)
            Finish();
    }

    void CreateSequence() override {
        Part("Start")
            .Then(AwaitFreeScreen)
            .Do(ZoomToDefault)
            .LookAt([this] { return _signboardView; })
            .Do([this] {
                PointAt(_signboardView);
                ShowBubble("Tutorial_Conversation_Naming");
                SendEvent("Arrow_to_city", TutorialType::CityName);
            })
            .When([] { return UIManager::instance->IsTop<UIWindowCityName>(); }, [this] { HandOver(); });
    }

    // Runs right after the window was found on top, which is what lets GetTop be used without a
    // null test. A call from elsewhere would need one.
    void HandOver() {
        UIManager::instance->GetTop<UIWindowCityName>()->OpenKeyboard();
        SendEvent("Finish_city_name", TutorialType::CityName);
    }

    Ref<SignboardView> _signboardView;
};

LESSON(TutorialSequenceCityName)

}  // namespace game
