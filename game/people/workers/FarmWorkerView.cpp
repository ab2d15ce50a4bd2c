/*
 * Shows one worker on the farm: his poses, walks, orbs, effects and greetings. Init must come
 * first, since it ties the figure to its worker and makes the animations that the other calls use.
 * Orders from the worker set an animation and steer the walker, while touches travel the other
 * way, back to the worker. Clicks and level-ups arrive through the event hub, which serves all
 * figures, so each handler checks whether its own worker is meant. A figure that has been placed
 * or teleported is flagged, and Update later moves it aside if somebody already stands there.
 */
#include "game/people/workers/FarmWorkerView.h"

#include "engine/draw/visuals/Particles.h"
#include "engine/input/Collider.h"
#include "engine/motion/NodeTweens.h"
#include "engine/navigation/NavMeshSurface.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Roster.h"
#include "game/configuration/documents/Characters.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/core/time/TimeManager.h"
#include "game/farm/effects/EffectsManager.h"
#include "game/interface/UIManager.h"
#include "game/interface/orbs/ResourceOrbs.h"
#include "game/people/bubbles/FarmBubbleDialogManager.h"
#include "game/people/figures/CharacterSpineAnimation.h"
#include "game/people/orbs/WorkerOrbs.h"
#include "game/people/walking/NavMeshWalker.h"
#include "game/people/workers/BuildingObjectBase.h"
#include "game/people/workers/FarmWorker.h"

namespace game {
namespace {

constexpr float EffectDelay = 0.1f, CelebrationSeconds = 3;
constexpr float GreetingSeconds = 1.6f, BounceSeconds = 0.35f;
constexpr int BounceVibrations = 6;
// Thinner sideways while taller, so that he seems to stretch.
const Vec3 Bounce{-0.08f, 0.16f, -0.08f};
/// Between two who stand side by side.
constexpr float ElbowRoom = 0.8f;

// The animation names that a move command may carry. For a name that is not listed, Run chooses by
// the icon instead.
constexpr std::pair<std::string_view, AnimationType> Gaits[] = {
    {"feed", AnimationType::RunFeed},
    {"feed_02", AnimationType::RunFeedPerk},
    {"walk", AnimationType::Walking},
};

struct WorkAnimations {
    cfg::SceneObjectType Building;
    AnimationType Working, Resting;
};
// What Work shows for each type of building, with and without something to do. A factory looks the
// same in both cases.
constexpr WorkAnimations Trades[] = {
    {cfg::SceneObjectType::Factory, AnimationType::Device_Working, AnimationType::Device_Working},
    {cfg::SceneObjectType::Pasture, AnimationType::Pasture_Working, AnimationType::Pasture_Resting},
    {cfg::SceneObjectType::Field, AnimationType::Field_Working, AnimationType::Field_Resting},
};

}  // namespace

COMPONENT(FarmWorkerView)

FarmWorkerView::FarmWorkerView() = default;
FarmWorkerView::~FarmWorkerView() = default;

void FarmWorkerView::Init(FarmWorker& worker) {
    // Set before the rest, because Idle below and the orb's content both read the worker.
    _worker = &worker;
    // Must exist before the call of Idle, which sets the first pose.
    _characterAnimations = Make<CharacterSpineAnimation>(
        *GetNode(), *worker.Data().Chibi, CharacterEffects{_fxSmoke, _fxAbility, _fxLevelUp, _fxLevelUpFireworks});
    _walker->FreeWalk = false;
    _needsRoom = true;
    Idle();

    EventAggregator::instance->OnWorkerClicked.Add(this, &FarmWorkerView::InstanceOnOnWorkerClicked);
    EventAggregator::instance->OnWorkerLevelUp.Add(this, [this](const FarmWorker* trained, const auto&...) {
        if (trained == _worker)
            HandleTrained();
    });
    // While the farm is arranged, a touch on him is meant for the building behind him.
    EventAggregator::instance->OnGameModeChanged.Add(
        this, [this](GameMode mode) { GetNode()->Get<Collider>()->TakesPointer = mode == GameMode::Game; });
    // A figure can be made before the interface is ready; the orb then waits for the event.
    if (UIManager::instance->Initialized())
        CreateInteractOrb();
    else
        EventAggregator::instance->OnUiInitialized.Add(this, &FarmWorkerView::CreateInteractOrb);
}

void FarmWorkerView::CreateInteractOrb() {
    // Keeps a second call from making a second orb.
    if (InteractOrb)
        return;
    InteractOrb = UIManager::instance->CreateOrb<UIOrbWorkerInteract>(GetNode());
    InteractOrb->SetContent(_worker);
    InteractOrb->SetVisibility(false);
}

// The roster is what MakeRoom searches, so a disabled figure takes up no room.
void FarmWorkerView::Enabled() {
    Roster<FarmWorkerView>::Join(this);
}

void FarmWorkerView::Disabled() {
    Roster<FarmWorkerView>::Leave(this);
}

void FarmWorkerView::Destroyed() {
    // The interface manager made these orbs, so they are destroyed here by hand. Either may be
    // null if it was never needed.
    for (const UIBase* orb : std::initializer_list<const UIBase*>{InteractOrb, _uiOrbItemDelivering}) {
        if (orb)
            orb->GetNode()->Destroy();
    }
}

void FarmWorkerView::Update(float deltaTime) {
    // Before Init there is neither a worker nor an animation to update.
    if (!_worker)
        return;
    _characterAnimations->Update(deltaTime);
    // Waits until there is a mesh to stand on. Figures settle one at a time: the first keeps his
    // place, and the next sees him there and steps aside.
    if (_needsRoom && NavMeshSurface::Current()) {
        _needsRoom = false;
        MakeRoom();
    }
}

// Standing and working

void FarmWorkerView::Stand(AnimationType type) {
    // Ends a walk under way, or he would glide on in a standing pose.
    if (_walker->State() == NavMeshWalker::WalkState::Walk)
        _walker->ResetWalker();
    _walker->FaceCamera();
    SetState(type);
}

// Employment is asked first, so the tutorial's plain pose applies to free workers only. A free
// worker who is not yet activated calls for attention.
void FarmWorkerView::Idle() {
    if (_worker->OnWork())
        Stand(AnimationType::NoWorkBuilding);
    else if (_worker->NeedTutorialIdle)
        Stand(AnimationType::Idle);
    else
        Stand(_worker->SaveState().activated ? AnimationType::NoWork : AnimationType::Attention);
}

void FarmWorkerView::AttentionIdle() {
    Stand(AnimationType::Attention);
}

void FarmWorkerView::Work() {
    // For a free worker the cast gives null and no trade matches, so his pose stays as it is. The
    // same holds for a type of building that is not in the table.
    const auto* building = dynamic_cast<const BuildingObjectBase*>(_worker->BuildingTarget());
    for (const WorkAnimations& trade : Trades) {
        if (building && building->Data().Type == trade.Building)
            Stand(building->HasWork() ? trade.Working : trade.Resting);
    }
}

// Walking

void FarmWorkerView::Run(Vec3 point, std::string_view icon, std::string_view gait) {
    // A known gait wins over the icon: "feed" gives RunFeed with or without one. An empty gait is
    // not in the table, so the icon decides between empty hands and a package.
    const auto known = std::ranges::find(Gaits, gait, &std::pair<std::string_view, AnimationType>::first);
    if (known != std::end(Gaits))
        SetState(known->second);
    else
        SetState(icon.empty() ? AnimationType::RunEmpty : AnimationType::RunPackage);
    _walker->MoveTo(point);
}

bool FarmWorkerView::IsReachTarget() const {
    return _walker->IsReachTarget();
}

void FarmWorkerView::Teleport(Vec3 position) {
    // The old walk is dropped before the jump, so that it cannot lead him away from the new place.
    _walker->ResetWalker();
    _walker->Warp(position);
    _needsRoom = true;
}

// Moves a free, standing worker aside if his place is taken. It tries four directions at 0.8, then
// 1.6, then 2.4 units, and takes the first place that is on the mesh and vacant. If none of the
// twelve will do, he stays where he is.
void FarmWorkerView::MakeRoom() {
    const auto isVacant = [this](Vec3 place) {
        return std::ranges::none_of(Roster<FarmWorkerView>::All(), [&](const FarmWorkerView* other) {
            // Somebody who has not settled yet is ignored, as he will look for room himself. The
            // limit is 0.72 and not the full 0.8, so that two who were placed exactly 0.8 apart do
            // not count as crowded through rounding.
            return other != this && !other->_needsRoom &&
                   glm::distance(other->GetNode()->Position(), place) < ElbowRoom * 0.9f;
        });
    };
    const Vec3 position = GetNode()->Position();
    if (_worker->OnWork() || _walker->HasPath() || isVacant(position))
        return;
    for (const float steps : {1, 2, 3}) {
        for (const Vec3& side : {Axis::Right, -Axis::Right, Axis::Forward, -Axis::Forward}) {
            const Vec3 place = position + side * steps * ElbowRoom;
            if (NavMeshSurface::Current()->Contains(place) && isVacant(place))
                return _walker->Warp(place);
        }
    }
}

void FarmWorkerView::ClearPath() {
    _walker->ResetWalker();
}

void FarmWorkerView::MoveToLastPosition() {
    _walker->MoveToLastPosition();
}

void FarmWorkerView::Pause() {
    // Must be read before Stand, which replaces the current animation with Idle.
    _storedAnimation = _characterAnimations->CurrentState;
    _walker->Stop();
    Stand(AnimationType::Idle);
    DisableDeliveryOrb();
}

void FarmWorkerView::Resume(bool moveToLastPosition) {
    // None means that no pose was stored, so the present one stays.
    if (_storedAnimation != AnimationType::None)
        SetState(_storedAnimation);
    if (moveToLastPosition)
        MoveToLastPosition();
    else
        ClearPath();  // a command that waits for the end of a stopped walk would wait for ever
}

// Effects and touches

void FarmWorkerView::TogglePerk(bool hasPerk) {
    // The perk's look has a track of its own, so it can be put on and taken off without changing
    // the pose.
    if (hasPerk)
        _characterAnimations->PlayAnimation("small_pupils", TrackPerk);
    else
        _characterAnimations->ClearAnimation(TrackPerk);
    _perkEffects->SetActive(hasPerk);
}

void FarmWorkerView::ShowDeliveryOrb(std::string_view icon) {
    // The orb is made when it is first needed and then kept. While the interface is not ready, the
    // request is dropped and not made up for later.
    if (!_uiOrbItemDelivering && UIManager::instance->Initialized())
        _uiOrbItemDelivering = UIManager::instance->CreateOrb<UIOrbItemDelivering>(GetNode());
    if (!_uiOrbItemDelivering)
        return;
    _uiOrbItemDelivering->SetSprite(icon);
    _uiOrbItemDelivering->SetVisibility(true);
    _uiOrbItemDelivering->AppearAnimation();
}

void FarmWorkerView::DisableDeliveryOrb() {
    if (_uiOrbItemDelivering)
        _uiOrbItemDelivering->SetVisibility(false);
}

// Knows about the delivery orb alone; for other types the answer is false.
bool FarmWorkerView::IsShowingInfo(InfoType type) const {
    return type == InfoType::DeliveryOrb && _uiOrbItemDelivering && _uiOrbItemDelivering->IsVisible();
}

void FarmWorkerView::ShowNodeEffect() {
    if (!_fxShowNode)
        return;
    _fxShowNode->GetNode()->SetActive(true);
    _fxShowNode->Play();
}

void FarmWorkerView::ShowParticle(bool show, SpecialParticles type, Node* building, const std::string& icon) {
    _characterAnimations->ShowSpecialEffect(show, type, building, icon);
}

// Plays a show after a short delay, once no overlay covers the farm. If one is open, it waits for
// the overlays to close and then starts again, delay included, because another may have opened by
// then.
void FarmWorkerView::ShowOnceInSight(void (FarmWorkerView::*show)()) {
    TimeManager::instance->DelayedCall(this, EffectDelay, [this, show] {
        if (UIManager::instance->GetTop())
            EventAggregator::instance->OnAllOverlaysDeactivated.AddOnce(this, [this, show] { ShowOnceInSight(show); });
        else
            (this->*show)();
    });
}

void FarmWorkerView::ShowCreateNewEffect() {
    ShowOnceInSight(&FarmWorkerView::Appear);
}

void FarmWorkerView::Appear() {
    EffectsManager::instance->CreateEffect(ParticleEffectType::HumanPoof,
                                           {.Position = GetNode()->Position() + Vec3(0, 0.2f, 0)});
    Greet();
}

void FarmWorkerView::HandleTrained() {
    // Several levels in a row are one reason to celebrate.
    if (!std::exchange(_hasNewLevel, true))
        ShowOnceInSight(&FarmWorkerView::Celebrate);
}

void FarmWorkerView::Celebrate() {
    // Lowered before the show, so that a level gained from now on queues a celebration of its own.
    _hasNewLevel = false;
    ShowParticle(true, SpecialParticles::LevelUp);
    ShowParticle(true, SpecialParticles::LevelUpFireworks);
    Greet();
    TimeManager::instance->DelayedCall(this, CelebrationSeconds, [this] {
        ShowParticle(false, SpecialParticles::LevelUp);
        ShowParticle(false, SpecialParticles::LevelUpFireworks);
    });
}

void FarmWorkerView::InstanceOnOnWorkerClicked(FarmWorker* clicked) {
    if (clicked != _worker)
        return;
    Greet();
    FarmBubbleDialogManager::instance->ShowBubbleDialog(*GetNode(), clicked->Data());
}

// Shared by clicks, first appearance and level-ups.
void FarmWorkerView::Greet() {
    SoundEngine::PlaySound("worker_pop");
    // Ends a bounce that is still running, so that the new one starts from his normal size and
    // quick taps do not leave him misshapen.
    _bounce.Finish();
    _bounce = PunchScale(this, GetNode(), Bounce, BounceSeconds, BounceVibrations);
    // He waves only when he has no path, so the greeting does not break into a walk.
    if (!_walker->HasPath())
        _characterAnimations->Interject("hand_wave", GreetingSeconds);
}

// The view decides nothing about touches; the worker judges whether he takes them.
void FarmWorkerView::OnPointerDown(const PointerEvent& /*event*/) {
    _worker->OnPointerDown();
}

void FarmWorkerView::OnPointerUp(const PointerEvent& /*event*/) {
    _worker->OnPointerUp();
}

void FarmWorkerView::OnPointerClick(const PointerEvent& /*event*/) {
    _worker->OnPointerClick();
}

}  // namespace game
