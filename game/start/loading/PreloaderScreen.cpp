#include "game/start/loading/PreloaderScreen.h"

#include "engine/scene/ComponentClass.h"
#include "game/core/AssetBundleLoader.h"

namespace game {

COMPONENT(PreloaderScreen)

void PreloaderScreen::ShowInfo() {
    _progressIndicator->GetNode()->SetActive(true);
    _uiUserId->GetNode()->SetActive(true);
    _uiUserId->Show(false);
}

void PreloaderScreen::SetShown(bool isShown) {
    GetNode()->Get<Animator>()->SetBool("Shown", isShown);
    GetNode()->Get<CanvasGroup>()->BlocksPointer = isShown;
}

void PreloaderScreen::TimelineHide() {
    UnloadTexture();
    GetNode()->Destroy();
}

void PreloaderScreen::UnloadTexture() {
    AssetBundleLoader::Unload(_splashImage->GetTexture());
    _splashImage->SetPicture("");
}

}  // namespace game
