#include "engine/app/Application.h"
#include "engine/device/Preferences.h"
#include "engine/scene/ComponentClass.h"
#include "game/developer/devkeys/Devkey.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/player/GameController.h"
#include "game/player/save/SaveEngine.h"

namespace game {

/// For developers, in the settings window: makes the next start the device's first, and quits.
class RemoveAllDataButton : public UIButton {
    void Initialize() override {
        UIButton::Initialize();
        Show(Devkey::AreAllowed);
    }

    void PointerClicked() override {
        UIButton::PointerClicked();
        GameController::Instance->IsDetached = true;  // or quitting would save the farm again
        SaveEngine::Delete();
        Preferences::RemoveAll();
        Application::Quit();
    }

    BOOST_DESCRIBE_CLASS(RemoveAllDataButton, (UIButton), (), (), ())
};
COMPONENT(RemoveAllDataButton)

}  // namespace game
