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

void QteDrawTarget::ShowRubbed(const std::function<float(Vec3)>& rubbedAt) {
    const Mat4& place = _dirt->GetNode()->WorldMatrix();
    const Vec2 size = _dirt->Size();
    const Bitmap dirty = _dirty->Unpacked();
    _dirt->SetTexture(Texture::Paint("rubbed dirt", _dirty->Width(), _dirty->Height(), [&](Vec2 pixel) {
        const Vec2 share{pixel.x / _dirty->Width(), 1 - pixel.y / _dirty->Height()};
        Color color = dirty.At(static_cast<int>(pixel.x), static_cast<int>(pixel.y));
        if (color.A > 0)
            color.A *= 1 - rubbedAt(place * Vec4(OnGround((share - _dirt->Pivot) * size), 1));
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
