#include "game/farm/construction/ConstructionSpotView.h"

#include "engine/motion/clips/Animator.h"
#include "engine/scene/Template.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/farm/SceneManager.h"
#include "game/farm/construction/ConstructionOrbs.h"
#include "game/farm/construction/ConstructionVisual.h"
#include "game/farm/effects/EffectsManager.h"
#include "game/farm/models/ConstructionSpot.h"
#include "game/farm/scene/SceneObjectFactory.h"
#include "game/farm/views/Touches.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/interface/finding/FindManager.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

constexpr std::string_view DisappearClipName = "gift_disappear";
/// For how long the paper lies around after that clip.
constexpr float PaperSeconds = 0.5f;
constexpr float SecondsFromSpeedupToUnwrap = 1;
const Vec3 OrbLift{0, 1.5f, 0};

}  // namespace

SCENE_OBJECT(ConstructionSpot, ConstructionSpot, ConstructionSpotView)

void ConstructionSpotView::Initialize(SceneObjectBase& sceneObject, bool initialCreation) {
    SceneObjectView::Initialize(sceneObject, initialCreation);

    _progressOrb = UIManager::instance->CreateOrb<UIOrbBuildingConstruction>(CreateOrbAnchor());
    _progressOrb->SetOffsets({}, OrbLift);
    _progressOrb->SetContent(*this);
    _progressOrb->SetReadyToUnwrap(Spot().IsReady());
    _progressOrb->OnReadyClick.Add(this, [this] { OnPointerClick({}); });
    UpdateOrbVisibility();

    EventAggregator& hub = *EventAggregator::instance;
    hub.OnExpansionUnlocked.Add(this, &ConstructionSpotView::UpdateOrbVisibility);
    _following = hub.OnFrameTick.Add(this, &ConstructionSpotView::FollowTimer);
    ConstructionVisual::Of(*this).Begin(Spot().IsReady(), false);
    ConstructionVisual::Of(*this).SetProgress(static_cast<float>(Spot().Progress()));
    if (initialCreation) {
        PlayStartBuildingSound();
        PlayEffect(ParticleEffectType::BuildingPoof);
    }
}

ConstructionSpot& ConstructionSpotView::Spot() const {
    return dynamic_cast<ConstructionSpot&>(Model());
}

Node* ConstructionSpotView::OrbTransform() const {
    return _progressOrb ? _progressOrb->GetNode() : nullptr;
}

void ConstructionSpotView::UpdateOrbVisibility() {
    if (_progressOrb)
        _progressOrb->SetVisibility(!_buildingCreated && !ReturnExpansion());
}

void ConstructionSpotView::PlayStartBuildingSound() {
    if (std::exchange(_canPlaySound, false))
        SoundEngine::PlaySound(this, "building_repair", [this] { _canPlaySound = true; });
}

void ConstructionSpotView::OnPointerClick(const PointerEvent& event) {
    SceneObjectView::OnPointerClick(event);
    if (!HasModel() || SceneManager::instance->CurrentGameMode() != GameMode::Game || !TouchCounts(*GetNode()) ||
        ReturnExpansion())
        return;
    if (Spot().IsReady())
        return UnwrapBuilding(false);
    _progressOrb->ShowSpeedup();
    PlayStartBuildingSound();
}

void ConstructionSpotView::FollowTimer() {
    ConstructionVisual::Of(*this).SetProgress(static_cast<float>(Spot().Progress()));
    if (!Spot().IsReady())
        return;
    SetReady(false);
    // The first lessons unwrap for the player.
    if (!TutorialManager::instance->IsTutorialCompleted())
        UnwrapBuilding(false);
}

void ConstructionSpotView::ConfirmSpeedUp() {
    if (!HasModel())
        return;
    const ConstructionPayment payment = Spot().TrySpeedUp();
    if (payment == ConstructionPayment::NotDue)
        return;
    _progressOrb->HideSpeedup();
    if (payment == ConstructionPayment::TooExpensive)
        return UIHelper::ShowNotEnoughResourcesUI();
    SetReady(true);
    DelayedCall(this, SecondsFromSpeedupToUnwrap, [this] { UnwrapBuilding(true); });
}

void ConstructionSpotView::SetReady(bool fromSpeedup) {
    _following.Remove();
    _progressOrb->HideSpeedup();
    if (fromSpeedup)
        _progressOrb->ToggleProgress(false);
    else
        _progressOrb->SetReadyToUnwrap(true);

    ConstructionVisual& site = ConstructionVisual::Of(*this);
    site.ToggleWork(false);
    site.EndBuildingAnimation();

    _gift = Instantiate<Animator>("SceneObjects/Gift", OffsetTransform());
    const Vec2 size(GetSize().X, GetSize().Y);
    _gift->GetNode()->SetLocalScale({size.x, std::min(size.x, size.y), size.y});
    RefitModel();
    _gift->SetTrigger("BuildingFinish");
}

void ConstructionSpotView::UnwrapBuilding(bool fromSpeedup) {
    if (!HasModel() || std::exchange(_buildingCreated, true))
        return;
    if (!_gift)
        SetReady(fromSpeedup);
    FindManager::instance->HidePointer();
    GrowSuccessor(_gift->ClipLength(DisappearClipName));
    Spot().Complete(fromSpeedup);
}

void ConstructionSpotView::Remove() {
    _following.Remove();
    _progressOrb->GetNode()->Destroy();
    if (!_buildingCreated)
        return SceneObjectView::Remove();

    const Point size = GetSize();
    Retire();
    _gift->SetTrigger("GiftApply");
    DelayedCall(this, _gift->ClipLength(DisappearClipName), [this, size] {
        SoundEngine::PlaySound("building_unwrap");
        EffectsManager::instance->CreateEffect(
            ParticleEffectType::TrashCleared,
            {.Position = OffsetTransform()->Position(), .Area = Vec2(size.X, size.Y)});
        GetNode()->DestroyAfter(PaperSeconds);
    });
}

}  // namespace game
