#include "game/community/cleanup/QteDrawManager.h"

#include "engine/draw/Camera.h"
#include "engine/draw/visuals/Mesh.h"
#include "engine/draw/visuals/Particles.h"
#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "game/camera/FarmCamera.h"
#include "game/community/cleanup/QteDrawTarget.h"
#include "game/community/cleanup/RubMask.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/core/time/TimeManager.h"
#include "game/farm/effects/EffectsManager.h"
#include "game/interface/UIManager.h"

namespace game {
namespace {

/// In tiles, so that the same strokes clean the same ground at any zoom, on any screen.
constexpr Vec2 DefaultBrushSize{3};
constexpr float StampsPerBrush = 8, TilesPerScrub = 4;
constexpr float FocusSeconds = 0.3f, DirtFadeSeconds = 0.5f, IdleSecondsBeforeHint = 5;

}  // namespace

/// One cleaning. The locks on camera and clicks are its own, and end with it.
class QteDrawManager::Cleaning : public Object {
public:
    explicit Cleaning(QteDrawTarget& target)
        : _target(&target),
          _brushSize(target.CustomBrushSize == Vec2(0) ? DefaultBrushSize : target.CustomBrushSize),
          _drawMask(target.MaskOfDirt()) {
        FarmCamera::Lock(this);
        UIManager::instance->SetBlockEverything(this, true);
        FarmCamera::LookAt(target.GetEffectAnchor()->Position(), false, false);
        TimeManager::instance->DelayedCall(this, FocusSeconds, [this] { StartQte(); });
    }

private:
    void StartQte() {
        _cleanEffect = Instantiate("Qte/fx_cleaning_stars");
        _cleanEffect->SetLocalScale(Vec3(_brushSize.x / DefaultBrushSize.x));
        _cleanHint = Instantiate("Prefabs/Hints/cleanhint2", UIManager::instance->OverlayRoot);
        EventAggregator::instance->OnFrameTick.Add(this, &Cleaning::UpdateBrush);
        EventAggregator::instance->OnSecondTick.Add(this, &Cleaning::CheckCompletion);
    }

    void UpdateBrush(float deltaTime) {
        if (Input::WentDown()) {
            _draw = true;
            _prevPosition.reset();
            Particles::PlayAll(*_cleanEffect);
            _cleanHint->SetActive(false);
        }
        if (_draw && Input::IsHeld())
            Draw();
        else if ((_showHintTimer -= deltaTime) < 0)
            _cleanHint->SetActive(true);
        if (Input::WentUp()) {
            _draw = false;
            Particles::StopAll(*_cleanEffect);
            _showHintTimer = IdleSecondsBeforeHint;
        }
    }

    void Draw() {
        const auto ground = GroundPoint(FarmCamera::Instance->EngineCamera()->ScreenToRay(Input::PointerPosition()));
        if (!ground)
            return;
        const Vec2 finger{ground->x, ground->z};
        const Vec2 before = std::exchange(_prevPosition, finger).value_or(finger);
        for (const Vec2& stamp : RubMask::StampsAlong(before, finger, _brushSize.x / StampsPerBrush))
            _drawMask.Stamp(_target->PlaceOnDirt(OnGround(stamp)), _brushSize / _target->DirtSize());
        _target->ShowRubbed(_drawMask);

        _cleanEffect->SetPosition(*ground);
        if ((_tilesToScrub -= glm::distance(before, finger)) < 0) {
            _tilesToScrub = TilesPerScrub;
            SoundEngine::PlaySound("clean_rub");
        }
    }

    void CheckCompletion() {
        if (_drawMask.Reaches(_target->CompletionMark))
            BeginFinishingQte();
    }

    void BeginFinishingQte() {
        EventAggregator::instance->OnFrameTick.Remove(this, &Cleaning::UpdateBrush);
        EventAggregator::instance->OnSecondTick.Remove(this, &Cleaning::CheckCompletion);
        _cleanEffect->Destroy();
        _cleanHint->Destroy();
        EffectsManager::instance->CreateEffect(ParticleEffectType::CleanCompleted,
                                               {.Parent = _target->GetEffectAnchor()});
        SoundEngine::PlaySound("clean_done");
        _target->FadeDirt(DirtFadeSeconds);
        TimeManager::instance->DelayedCall(this, DirtFadeSeconds, [this] { FinishQte(); });
    }

    void FinishQte() {
        instance->_cleaning.Reset();
        _target->FinishQte();
    }

    Ref<QteDrawTarget> _target;
    Vec2 _brushSize;
    RubMask _drawMask;
    Ref<Node> _cleanEffect, _cleanHint;
    bool _draw = false;  // only a press that began during the cleaning rubs
    std::optional<Vec2> _prevPosition;
    float _showHintTimer = IdleSecondsBeforeHint;
    float _tilesToScrub = 0;
};

QteDrawManager::QteDrawManager() = default;
QteDrawManager::~QteDrawManager() = default;

void QteDrawManager::Initialize(PlayerState& /*state*/) {
    UIManager::instance->AddActivity(Activity::MiniGame, this, [this] { return IsCleaning(); });
}

void QteDrawManager::BeginStartingQte(QteDrawTarget& target) {
    if (!IsCleaning())
        _cleaning = Make<Cleaning>(target);
}

}  // namespace game
