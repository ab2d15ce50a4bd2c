#include "game/settings/portraits/UIProfilePortrait.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/CanvasGroup.h"
#include "game/configuration/AssetLoads.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/configuration/documents/Quests.h"
#include "game/interface/Fades.h"
#include "game/settings/portraits/ProfilePortraitsManager.h"

namespace game {

COMPONENT(UIProfilePortrait)

void UIProfilePortrait::SetContent(const cfg::Portrait& portrait) {
    const ProfilePortraitsManager& portraits = *ProfilePortraitsManager::instance;
    GetNode()->GetOrAdd<CanvasGroup>()->Greyscale = portraits.PortraitAvailable(portrait.Id) ? 0 : 1;
    SetPortraitBackground(portraits.GetBackgroundColor(portrait.Id));
    GetProfilePortraitIconAsync(portrait, this,
                                [this](Asset<Texture> picture) { SetPortraitImage(std::move(picture)); });
}

void UIProfilePortrait::SetPortraitImage(Asset<Texture> picture) {
    if (!picture)
        return;
    if (!_image->GetTexture())
        Fade(this, GetNode(), 1, DB::UiSettings().PortraitItemImageAppearanceTime);
    _image->SetTexture(std::move(picture));
}

void UIProfilePortrait::SetPortraitBackground(BackgroundColor color) {
    _background->SetLook(color == BackgroundColor::Blue    ? "portrait-blue"
                         : color == BackgroundColor::Green ? "portrait-green"
                                                           : "portrait-yellow");
}

}  // namespace game
