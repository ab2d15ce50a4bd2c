#include "game/interface/overlays/ConnectionBlocker.h"

#include "engine/scene/ComponentClass.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"

namespace game {

COMPONENT(ConnectionBlocker)

void ConnectionBlocker::SetUp(bool isUp) {
    _isUp = isUp;
    CanvasGroup* group = GetNode()->GetOrAdd<CanvasGroup>();
    group->BlocksPointer = isUp;
    GetNode()->SetActive(true);

    _fade.Stop();
    const auto show = [group](float opacity) { group->Opacity = opacity; };
    _fade = Tween(group, group->Opacity, isUp ? 1.0f : 0.0f, DB::UiSettings().PopupOpenFadeTime, show);
    _fade.OnComplete([this] { GetNode()->SetActive(_isUp); });
}

}  // namespace game
