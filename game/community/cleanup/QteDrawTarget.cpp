#include "game/community/cleanup/QteDrawTarget.h"

#include "engine/draw/textures/Texture.h"
#include "engine/draw/visuals/Mesh.h"
#include "engine/motion/Tween.h"
#include "engine/scene/ComponentClass.h"
#include "game/farm/views/Touches.h"

namespace game {

COMPONENT(QteDrawTarget)

void QteDrawTarget::SetDirty() {
    _dirt->SetTexture(_dirty);
    _dirt->Opacity = 1;
    _dirt->GetNode()->SetActive(true);
}

RubMask QteDrawTarget::MaskOfDirt() const {
    const Bitmap picture = _dirty->Unpacked();
    return RubMask([&](Vec2 place) {
        const Vec2 pixel = Vec2(place.x, 1 - place.y) * _dirty->Size();
        return picture.At(static_cast<int>(pixel.x), static_cast<int>(pixel.y)).A >= 0.5f;
    });
}

Vec2 QteDrawTarget::PlaceOnDirt(Vec3 groundPoint) const {
    const Vec3 onPicture = glm::inverse(_dirt->GetNode()->WorldMatrix()) * Vec4(groundPoint, 1);
    return Vec2(onPicture.x, onPicture.z) / _dirt->Size() + _dirt->Pivot;
}

void QteDrawTarget::ShowRubbed(const RubMask& mask) {
    const Bitmap picture = _dirty->Unpacked();
    _dirt->SetTexture(Texture::Paint("rubbed dirt", _dirty->Width(), _dirty->Height(), [&](Vec2 pixel) {
        Color color = picture.At(static_cast<int>(pixel.x), static_cast<int>(pixel.y));
        if (color.A > 0)
            color.A *= 1 - mask.At({pixel.x / _dirty->Width(), 1 - pixel.y / _dirty->Height()});
        return color;
    }));
}

void QteDrawTarget::FadeDirt(float seconds) {
    Tween(this, 1.0f, 0.0f, seconds, [this](float opacity) { _dirt->Opacity = opacity; });
}

void QteDrawTarget::FinishQte() {
    StopTweens(this);
    _dirt->GetNode()->SetActive(false);
    OnCleaned.Raise();
}

void QteDrawTarget::OnPointerClick(const PointerEvent& /*event*/) {
    if (TouchCounts(*GetNode()))
        OnClick.Raise();
}

}  // namespace game
