#include "game/farm/visuals/ShadedView.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(ShadedView)

void ShadedView::UpdateShade(bool shade) {
    if (std::exchange(_shade, shade) == shade)
        return;
    if (_busySign)
        _busySign->SetActive(shade);
    for (Visual* view : _views) {
        if (view)
            view->Shaded = shade;
    }
}

}  // namespace game
