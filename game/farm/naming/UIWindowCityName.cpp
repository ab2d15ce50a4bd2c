/*
 * Runs the window in which the player types the town's name. The button and the keyboard's submit
 * both lead to Accept, which leaves the decision to TryNameTown and either closes the window or
 * shows the refusal.
 */
#include "game/farm/naming/UIWindowCityName.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/farm/naming/TownName.h"
#include "game/player/GameSettingsManager.h"

namespace game {

COMPONENT(UIWindowCityName)

void UIWindowCityName::Initialize() {
    UIWindowBase::Initialize();
    _okButton->OnClick.Add(this, &UIWindowCityName::Accept);
    _inputName->OnSubmitted.Add(this, [this] { Accept(); });
    // The refusal applies to the text as it was sent, so the first edit takes it back.
    _inputName->OnEdited.Add(this, [this] { ShowRejected(false); });
    _inputName->OnFocusChanged.Add(this, [this](bool isFocused) {
        // Leaving an emptied line brings back the chosen name, if there is one.
        if (!isFocused && _inputName->GetText().empty())
            ShowChosenName();
    });
}

void UIWindowCityName::Opened() {
    ShowRejected(false);
    ShowChosenName();
}

void UIWindowCityName::ShowChosenName() {
    GameSettingsManager& settings = *GameSettingsManager::instance;
    _inputName->SetText(settings.HasChosenName() ? settings.CityName() : "");
}

void UIWindowCityName::FrameUpdate(float /*deltaTime*/) {
    constexpr float Lift = 200, Seconds = 0.3f;
    const bool isOpen = Keyboard::CoversScreen();
    // The exchange stores the new state and compares it with the old one, so the movement starts
    // once per change and not in every frame.
    if (std::exchange(_keyboardIsOpened, isOpen) != isOpen)
        TweenLocalPosition(this, _windowAnimationRoot, Coordinate::Y, isOpen ? Lift : 0, Seconds);
}

void UIWindowCityName::ShowRejected(bool isRejected) {
    _inputName->Label().SetStyle(isRejected ? _profanity : _accepted);
    _hint->SetTerm(isRejected ? "Town_name_refused" : "Town_name_hint");
}

void UIWindowCityName::Accept() {
    // An unchanged or blank name closes the window just as a new one does.
    if (TryNameTown(_inputName->GetText()) == NamingResult::Rude)
        ShowRejected(true);
    else
        Close();
}

}  // namespace game
