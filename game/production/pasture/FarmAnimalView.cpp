/*
 * Turns the state of one animal in the pasture's model into a loop, orbs and a response to taps.
 * UpdateStatus asks the model anew each time and keeps no copy of the status. Initialize has to
 * come first, because the pasture and index it stores are what the model is asked with. The orbs
 * may come later or not at all, so code that shows them checks for the main orb. An open window
 * and being within reach together decide whether the animal takes taps.
 */
#include "game/production/pasture/FarmAnimalView.h"

#include <algorithm>

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "game/configuration/documents/Items.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/farm/effects/EffectsManager.h"
#include "game/farm/orbs/TimeOrbs.h"
#include "game/interface/UIManager.h"
#include "game/production/models/FarmPasture.h"
#include "game/production/pasture/BeesVisual.h"
#include "game/production/pasture/FarmAnimalVisual.h"
#include "game/production/pasture/UIOrbAnimal.h"

namespace game {

COMPONENT(FarmAnimalView)

void FarmAnimalView::Initialize(FarmPasture& pasture, int index, std::string_view skin) {
    _pasture = &pasture;
    _index = index;
    _visual->SetSkin(skin);
    UpdateStatus();
    // Orbs hang on the interface's root. An animal made before the interface has been found gets
    // its orbs later, from an event that is heard once.
    if (UIManager::instance->HaveComponentsFound())
        CreateOrbs();
    else
        EventAggregator::instance->OnUIComponentsFound.AddOnce(this, &FarmAnimalView::CreateOrbs);
}

void FarmAnimalView::CreateOrbs() {
    if (!UIManager::instance->OrbsRoot)
        return;
    const AnimalDataContainer& data = _pasture->AnimalData();
    _mainOrb = UIManager::instance->CreateOrb<UIOrbAnimal>(GetNode());
    _mainOrb->GetNode()->SetName(GetNode()->Name() + " Orb");
    _mainOrb->SetOffsets(_orbWorldOffset, Vec2(0));
    _mainOrb->SetContent(*this, *data.ProductionItem, *data.FoodItem->Item);
    _zoomInOrb = UIManager::instance->CreateOrb<UIOrbZoomInTimer>(GetNode());
    _zoomInOrb->SetOffsets(_timerOrbWorldOffset, Vec2(0));
    // The orb gets the address of the timer inside the saved state, so State has to return a
    // reference, not a copy.
    _zoomInOrb->SetTargetTimer(&State().fedTimer);
    UpdateOrbsVisibility();
}

void FarmAnimalView::Destroyed() {
    if (_mainOrb)
        _mainOrb->GetNode()->Destroy();
    if (_zoomInOrb)
        _zoomInOrb->GetNode()->Destroy();
}

FarmPasture& FarmAnimalView::Pasture() const {
    return *_pasture;
}

AnimalSaveState& FarmAnimalView::State() const {
    return _pasture->Animal(_index);
}

bool FarmAnimalView::CanCollect() const {
    return _pasture->CanCollect(_index);
}

void FarmAnimalView::UpdateStatus() {
    _visual->PlayAnim(LoopForStatus());
    // The bees take the same loop as the animal, so those of a fed animal without a worker sleep
    // too.
    if (InProgressEffect && State().status == AnimalStatus::Fed)
        InProgressEffect->Show(LoopForStatus());
    else if (InProgressEffect)
        InProgressEffect->Hide();
    UpdateOrbsVisibility();
}

std::string_view FarmAnimalView::LoopForStatus() const {
    // The order decides: a ready product shows even when nobody works here, and without a worker
    // even a fed animal sleeps.
    if (CanCollect())
        return "ready";
    if (!_pasture->HasWorker())
        return "sleep";
    return State().status == AnimalStatus::Fed ? "eat" : "idle";
}

void FarmAnimalView::HandleWindowOpenChange(bool isOpened) {
    _cachedWindowOpened = isOpened;
    _visual->SetColliderEnable(isOpened);
    UpdateOrbsVisibility();
}

void FarmAnimalView::UpdateOrbsVisibility() {
    Interactable = _cachedWindowOpened && !_isOutOfReach;
    // CreateOrbs makes both orbs in one go, so this check covers the zoom-in orb as well.
    if (!_mainOrb)
        return;
    _mainOrb->Refresh();
    if (!Interactable)
        _mainOrb->SetTimerUIGroupVisible(false, true);
    _mainOrb->SetVisibility(Interactable);
    // The two orbs take turns: this one shows the time of a fed animal only while no pasture
    // window is open.
    _zoomInOrb->SetVisibility(State().status == AnimalStatus::Fed && !_cachedWindowOpened);
}

void FarmAnimalView::SetOutOfReach(bool isOutOfReach) {
    _isOutOfReach = isOutOfReach;
    UpdateOrbsVisibility();
}

void FarmAnimalView::ShowSpawnAnim() {
    constexpr float FallHeight = 20, FallSeconds = 1;
    SetOutOfReach(true);
    Node* body = _visual->GetNode();
    // Only the body is lifted. This node stays on the ground, so the landing effect appears at the
    // right spot.
    body->SetLocalPosition({0, FallHeight, 0});
    TweenLocalPosition(this, body, Coordinate::Y, 0, FallSeconds).With(Ease::InQuad).OnComplete([this, body] {
        EffectsManager::instance->CreateEffect(ParticleEffectType::AnimalLand, {.Position = GetNode()->Position()});
        SoundEngine::PlaySound(Sound);
        ShakeScale(this, body, Vec3(0.2f), 0.5f, 2, 10);
        SetOutOfReach(false);
    });
}

void FarmAnimalView::HandleAnimalTapped() {
    // The flag is set here and cleared when the hop ends. PlayTap also reports a hop that is cut
    // short, for example by PlayFed, so the flag can't stay set.
    if (std::exchange(_showingTapFeedBack, true))
        return;
    _visual->PlayTap([this] { _showingTapFeedBack = false; });
    SoundEngine::PlaySound(Sound);
}

void FarmAnimalView::PlayFed() {
    _visual->PlayTap();
    if (Interactable && _mainOrb)
        _mainOrb->PlayFeed();
}

void FarmAnimalView::ApplyUpgrade(std::string skin) {
    constexpr float UntilPopupHasGone = 0.25f, ShowSeconds = 1.8f;
    SetOutOfReach(true);
    // The products over its neighbours would hide the show.
    UIManager* interface = UIManager::instance;
    interface->SetOrbsVisibleByType("UIOrbAnimal", false);
    // This call belongs to the interface and not to the animal, so the orbs come back even if the
    // animal is destroyed during the show.
    DelayedCall(interface, ShowSeconds, [interface] { interface->SetOrbsVisibleByType("UIOrbAnimal", true); });
    DelayedCall(this, ShowSeconds, [this] { SetOutOfReach(false); });

    const auto change = [this, skin = std::move(skin)] {
        EffectsManager::instance->CreateEffect(ParticleEffectType::AnimalUpgrade, {.Position = GetNode()->Position()});
        SoundEngine::PlaySound("reward");
        _visual->SetSkin(skin);
    };
    // The skin changes when the hop is over, not when it starts.
    DelayedCall(this, UntilPopupHasGone, [this, change] { _visual->PlayTap(change); });
}

void FarmAnimalView::DebugClick() {
    const std::vector<std::string> skins = _visual->GetSkins();
    // The search needs sorted names, which GetSkins delivers by counting up with two digits. After
    // "hen_02" comes "hen_03", and after the last one the first again.
    const auto next = std::ranges::upper_bound(skins, _visual->CurrentSkin());
    _visual->SetSkin(next != skins.end() ? *next : skins.front());
}

void FarmAnimalView::ScaleCollider(float scale) {
    _visual->ScaleCollider(scale);
}

}  // namespace game
