#include "game/farm/visuals/Props.h"

#include "engine/draw/visuals/Body.h"
#include "engine/draw/visuals/Particles.h"
#include "engine/input/Input.h"
#include "engine/scene/ComponentClass.h"
#include "game/core/SoundEngine.h"
#include "game/farm/effects/EffectsManager.h"
#include "game/farm/views/Touches.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"

namespace game {

COMPONENT(FarmMaterialSwitcher)
COMPONENT(FarmTeaser)
COMPONENT(PlayParticleOnEnable)
COMPONENT(QTEDialRotateReturn)
COMPONENT(FarmDestroyPuddle)

void FarmMaterialSwitcher::OnPointerClick(const PointerEvent& /*event*/) {
    if (_readyToRenovate && TouchCounts(*GetNode()))
        SetDefaultMaterial();
}

void FarmMaterialSwitcher::SetDefaultMaterial() {
    constexpr float SecondsApart = 0.1f;
    _readyToRenovate = false;
    float delay = 0;
    for (Body* body : GetNode()->GetAllBelow<Body>()) {
        DelayedCall(body, delay, [body] {
            SoundEngine::PlaySound("building_repair");
            EffectsManager::instance->CreateEffect(ParticleEffectType::BuildCompleted,
                                                   {.Parent = body->GetNode(), .Scale = Vec3(2)});
        });
        DelayedCall(body, delay += SecondsApart, [body] { body->Shaded = false; });
    }
}

void FarmMaterialSwitcher::SetOldMaterial() {
    for (Body* body : GetNode()->GetAllBelow<Body>())
        body->Shaded = true;
}

void FarmTeaser::OnPointerClick(const PointerEvent& /*event*/) {
    if (TouchCounts(*GetNode()))
        UIHelper::ShowBubbleInfoWorld(GetNode()->Position(), "Menu_will_be_available_later_message");
}

void PlayParticleOnEnable::Enabled() {
    if (auto* particles = GetNode()->Get<Particles>())
        particles->Play();
    if (DisableAfter >= 0)
        DelayedCall(WhileActive(), DisableAfter, [this] { GetNode()->SetActive(false); });
}

void QTEDialRotateReturn::Started() {
    _rotationStart = GetNode()->Rotation();
}

void QTEDialRotateReturn::Update(float deltaTime) {
    const float share = Input::WentDown() ? 1 : std::min(deltaTime * ReturnSpeed, 1.0f);
    GetNode()->SetRotation(Blend(GetNode()->Rotation(), _rotationStart, share));
}

void FarmDestroyPuddle::Started() {
    GetNode()->DestroyAfter(2);
}

}  // namespace game
