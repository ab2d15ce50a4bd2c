#include "engine/draw/Sprite.h"
#include "engine/input/Pointer.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/TextPicture.h"
#include "game/farm/SceneManager.h"
#include "game/farm/naming/UIWindowCityName.h"
#include "game/farm/views/Touches.h"
#include "game/interface/UIManager.h"
#include "game/settings/GameSettingsManager.h"

namespace game {

/// The sign with the town's name. A tap on it lets the player choose another.
class SignboardView : public Component, public ClickHandler {
    void Created() override {
        GameSettingsManager& settings = *GameSettingsManager::instance;
        settings.OnCityNameChanged.Add(this, &SignboardView::Show);
        const std::string& name = settings.CityName();
        Show(name != settings.DefaultCityName() ? name : _ownText);
    }

    void Show(const std::string& name) {
        constexpr float PixelsPerTile = 160;
        _lettering->SetTexture(PaintText(name, *_style, Vec2(_lettering->Width, _lettering->Height) * PixelsPerTile));
    }

    void OnPointerClick(const PointerEvent& /*event*/) override {
        if (!TouchCounts(*GetNode()))
            return;
        if (SceneManager::instance->CurrentGameMode() == GameMode::Game)
            UIManager::instance->EnqueueWindow<UIWindowCityName>(PrevWindow::MainScreen);
        else
            BringCarriedToTouch();
    }

    Ref<Sprite> _lettering;
    Asset<TextStyle> _style;
    /// Until the player has chosen a name.
    std::string _ownText;

    BOOST_DESCRIBE_CLASS(SignboardView, (Component), (), (), (_lettering, _style, _ownText))
};

COMPONENT(SignboardView)

}  // namespace game
