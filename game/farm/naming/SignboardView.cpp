/*
 * Paints the town's name into a texture for the sign and opens the naming window on a tap. The
 * lettering is a picture and not live text, so it is painted once on creation and again whenever
 * the name or the language changes.
 */
#include "game/farm/naming/SignboardView.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/TextPicture.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/farm/naming/UIWindowCityName.h"
#include "game/farm/views/Touches.h"
#include "game/interface/UIManager.h"
#include "game/player/GameSettingsManager.h"

namespace game {

COMPONENT(SignboardView)

void SignboardView::Created() {
    GameSettingsManager::instance->OnCityNameChanged.Add(this, &SignboardView::Show);
    LocalizationEngine::OnLanguageChanged().Add(this, &SignboardView::Show);
    Show();
}

std::string SignboardView::Name() const {
    GameSettingsManager& settings = *GameSettingsManager::instance;
    return settings.HasChosenName() ? settings.CityName() : LocalizationEngine::GetTerm(_ownTerm);
}

void SignboardView::Show() {
    constexpr float PixelsPerTile = 160;
    // The sprite's size is in tiles: 3 by 1 gives a picture of 480 by 160 pixels.
    _lettering->SetTexture(PaintText(Name(), *_style, Vec2(_lettering->Width, _lettering->Height) * PixelsPerTile));
}

void SignboardView::OnPointerClick(const PointerEvent& /*event*/) {
    if (TapIsFor(*GetNode()))
        UIManager::instance->EnqueueWindow<UIWindowCityName>(PrevWindow::MainScreen);
}

}  // namespace game
