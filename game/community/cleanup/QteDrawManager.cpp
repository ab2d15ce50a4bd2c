#include "game/community/cleanup/QteDrawManager.h"

#include "engine/draw/Screen.h"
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

constexpr Vec2 DefaultBrushSize{0.16f};
/// What a piece of dirt takes of the screen's height at the usual zoom: brushes are sized for that. They grow with the
/// dirt, so that a cleaning takes as many strokes at any zoom, on any screen.
constexpr float UsualDirtHeight = 0.2f;
constexpr float FocusSeconds = 0.3f, DirtFadeSeconds = 0.5f, IdleSecondsBeforeHint = 5;
constexpr float PixelsPerScrub = 260;

/// From the world to shares of the smallest rectangle of the screen that holds a box.
class ScreenFrame {
public:
    explicit ScreenFrame(const Bounds& box) {
        const Camera& camera = *FarmCamera::Instance->EngineCamera();
        _toClip = camera.Projection() * camera.View();
        Vec2 far = _corner = OnScreen(box.Min);
        for (int i = 1; i < 8; ++i) {
            const Vec2 point = OnScreen(glm::mix(box.Min, box.Max, glm::bvec3(i & 1, i & 2, i & 4)));
            _corner = glm::min(_corner, point);
            far = glm::max(far, point);
        }
        _size = far - _corner;
    }

    Vec2 OfPixel(Vec2 pixel) const { return (pixel / Screen::Size() - _corner) / _size; }
    Vec2 OfPoint(Vec3 point) const { return (OnScreen(point) - _corner) / _size; }

private:
    Vec2 OnScreen(Vec3 point) const {
        const Vec4 clip = _toClip * Vec4(point, 1);
        return Vec2(clip) / clip.w * 0.5f + 0.5f;
    }

    Mat4 _toClip;
    Vec2 _corner, _size;
};

}  // namespace

/// One cleaning. The locks on camera and clicks are its own, and end with it.
class QteDrawManager::Cleaning : public Object {
public:
    explicit Cleaning(QteDrawTarget& target)
        : _target(&target), _brushSize(target.CustomBrushSize == Vec2(0) ? DefaultBrushSize : target.CustomBrushSize) {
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
            _prevPosition = Input::PointerPosition();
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
        // Measured anew each time: the camera may still be on its way, and the window may change its size.
        const ScreenFrame frame(_target->GetDrawBounds());
        const Vec2 brush = _brushSize / UsualDirtHeight;
        const Vec2 finger = Input::PointerPosition();
        for (const Vec2& stamp : RubMask::StampsAlong(_prevPosition, finger))
            _drawMask.Stamp(frame.OfPixel(stamp), brush);
        _target->ShowRubbed([&](Vec3 point) { return _drawMask.At(frame.OfPoint(point)); });

        if (const auto point = GroundPoint(FarmCamera::Instance->EngineCamera()->ScreenToRay(finger)))
            _cleanEffect->SetPosition(*point);
        if ((_pixelsToScrub -= glm::distance(_prevPosition, finger)) < 0) {
            _pixelsToScrub = PixelsPerScrub;
            SoundEngine::PlaySound("clean_rub");
        }
        _prevPosition = finger;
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
    Vec2 _prevPosition{0};
    float _showHintTimer = IdleSecondsBeforeHint;
    float _pixelsToScrub = 0;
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
