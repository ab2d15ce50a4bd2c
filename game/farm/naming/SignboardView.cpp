#include "game/farm/naming/SignboardView.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/TextPicture.h"
#include "game/farm/SceneManager.h"
#include "game/farm/naming/UIWindowCityName.h"
#include "game/farm/views/Touches.h"
#include "game/interface/UIManager.h"
#include "game/settings/GameSettingsManager.h"

namespace game {

COMPONENT(SignboardView)

void SignboardView::Created() {
    GameSettingsManager& settings = *GameSettingsManager::instance;
    settings.OnCityNameChanged.Add(this, &SignboardView::Show);
    const std::string& name = settings.CityName();
    Show(name != settings.DefaultCityName() ? name : _ownText);
}

void SignboardView::Show(const std::string& name) {
    constexpr float PixelsPerTile = 160;
    _lettering->SetTexture(PaintText(name, *_style, Vec2(_lettering->Width, _lettering->Height) * PixelsPerTile));
}

void SignboardView::OnPointerClick(const PointerEvent& /*event*/) {
    if (!TouchCounts(*GetNode()))
        return;
    if (SceneManager::instance->CurrentGameMode() == GameMode::Game)
        UIManager::instance->EnqueueWindow<UIWindowCityName>(PrevWindow::MainScreen);
    else
        BringCarriedToTouch();
}

}  // namespace game
