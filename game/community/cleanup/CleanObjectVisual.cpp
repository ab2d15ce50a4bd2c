/*
 * Shows one neglected object on the farm and leads it from interactable through cleaning to a
 * reward waiting to be collected. `Init` must run first, as the other methods read the state and
 * configuration it sets. A click opens the character menu, the assigned hero's task starts the
 * cleaning, and the timer orb then offers a speed-up. The visual asks `CleanObjectsController` to
 * start, speed up or collect, and redraws itself from the shared `State`.
 */
#include "game/community/cleanup/CleanObjectVisual.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/Roster.h"
#include "game/community/cleanup/CleanObjectsController.h"
#include "game/community/cleanup/UIOrbCleanEventTimer.h"
#include "game/configuration/documents/Leaderboards.h"
#include "game/core/SoundEngine.h"
#include "game/farm/SceneManager.h"
#include "game/farm/effects/EffectsManager.h"
#include "game/farm/views/Touches.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/interface/flights/FlyAnimationsManager.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/jobs/JobPlaces.h"

namespace game {

COMPONENT(CleanObjectVisual)

void CleanObjectVisual::Init(CleanObjectsController& event, CleanObjectState& state, std::vector<ItemPileState> reward,
                             const cfg::EventCleanObject& config) {
    // The event, the state and the configuration are kept as pointers, so they must outlive the
    // use of this object. They are set before `Kind` and `Label` are called below, which read
    // `_cfg`.
    _event = &event;
    State = &state;
    _reward = std::move(reward);
    _cfg = &config;
    GetNode()->SetName(fmt::format("Neglected {}", Kind().Id));
    GetNode()->SetPosition({state.X, 0, state.Z});

    _timerOrb = UIManager::instance->CreateOrb<UIOrbCleanEventTimer>(_orbAnchor);
    _timerOrb->SetContent(nullptr, {this, [this] { SpeedUp(); }}, Label(), {GetNode()});
    _timerOrb->SetReward(_reward);
    _timerOrb->OnReadyClick.Add(this, &CleanObjectVisual::Click);
    SetTimer();
    ShowStatus();
    // Joins last, when the state and the configuration that a hero target answers from are in
    // place.
    Roster<IHeroTarget>::Join(this);
}

void CleanObjectVisual::Destroyed() {
    // Covers a node that is destroyed without `Remove`. After `Remove` the object has left the
    // roster already.
    Roster<IHeroTarget>::Leave(this);
}

const cfg::CleanEventObjectType& CleanObjectVisual::Kind() const {
    return *_cfg->ObjectType;
}

bool CleanObjectVisual::HasLooks(const std::string& kind) const {
    // A kind named `goat` needs both `goat/Sad` and `goat/Saved`, because `ShowStatus` switches
    // between children of these names.
    return _skins && _skins->Find(kind + "/Sad") && _skins->Find(kind + "/Saved");
}

void CleanObjectVisual::ShowStatus() {
    // Only a finished object looks saved; it stays sad while it is being cleaned. The orb is
    // hidden until cleaning starts, then shows the timer, and at the end the reward.
    const bool isSaved = State->Status == CleanObjectStatus::WaitToCollectReward;
    for (Node* skin : _skins->Children()) {
        skin->SetActive(skin->Name() == Kind().Id);
        for (Node* look : skin->Children())
            look->SetActive(look->Name() == (isSaved ? "Saved" : "Sad"));
    }
    _timerOrb->SetVisibility(isSaved || State->Status == CleanObjectStatus::Cleaning);
    _timerOrb->SetReadyToUnwrap(isSaved);
}

void CleanObjectVisual::SetTimer() {
    // The orb is handed the address of the timer inside `State`, or null while there is none.
    _timerOrb->SetTimer(State->CleanTimer ? &*State->CleanTimer : nullptr);
}

void CleanObjectVisual::CompleteCleaning() {
    ReleaseHero();
    ShowStatus();
    EffectsManager::instance->CreateEffect(ParticleEffectType::CleanCompleted, {.Position = GetNode()->Position()});
}

void CleanObjectVisual::ShowRewardFly() const {
    EffectsManager::instance->CreateEffect(ParticleEffectType::HumanPoof, {.Position = GetNode()->Position()});
    FlyAnimationsManager::instance->RunDropsAnimation(_reward, _orbAnchor->Position(), false,
                                                      {.Type = FlyTypes::GroundDrop});
    FlyAnimationsManager::PlaySound();
}

void CleanObjectVisual::Remove() {
    ReleaseHero();
    Roster<IHeroTarget>::Leave(this);  // at once, since its saved state may go before the frame ends
    // The orb is a node of its own and has to be destroyed separately.
    if (_timerOrb)
        _timerOrb->GetNode()->Destroy();
    GetNode()->Destroy();
}

void CleanObjectVisual::OnPointerClick(const PointerEvent& /*event*/) {
    // In other game modes, and for touches that `TouchCounts` rejects, the click does nothing.
    if (SceneManager::instance->CurrentGameMode() == GameMode::Game && TouchCounts(*GetNode()))
        Click();
}

// Reached from the scene and from the ready orb alike. The status decides what a click means, and
// a status other than these three ignores it.
void CleanObjectVisual::Click() {
    if (State->Status == CleanObjectStatus::Interactable)
        CharacterManager::instance->OpenCharacterMenu(this, false);
    else if (State->Status == CleanObjectStatus::Cleaning)
        _timerOrb->ShowSpeedup();
    else if (State->Status == CleanObjectStatus::WaitToCollectReward)
        Collect();
}

void CleanObjectVisual::SpeedUp() {
    if (_event->TrySpeedUp(*this))
        SoundEngine::PlaySound("worker_pop");
}

void CleanObjectVisual::Collect() {
    SoundEngine::PlaySound("worker_pop");
    // When the controller refuses, the object stays as it is and can be clicked again once there
    // is room.
    if (!_event->TryCollect(*this))
        UIHelper::ShowNotEnoughStorageUI();
}

// The job

std::optional<HeroTaskState> CleanObjectVisual::StartTask(FarmCharacter& /*character*/) {
    // Must come before `ShowStatus`, so that the orb is drawn from the status that the controller
    // has set.
    _event->StartClean(*this);
    ShowStatus();
    return std::nullopt;
}

void CleanObjectVisual::HeroAssigned(FarmCharacter& character) {
    _character = &character;
    SendHeroToWork(character, *this, "feed");
}

void CleanObjectVisual::ReleaseHero() {
    // He watches the timer himself, and may be at another job by now.
    const Ref<FarmCharacter> hero = std::exchange(_character, nullptr);
    // The hero is stopped only if his current cleaning is aimed at this object; otherwise his new
    // job would be cut short.
    if (hero && hero->SaveState->CleanEventInProgress && hero->SaveState->CleanEventInProgress->TargetId == Id())
        hero->FinishCleanEvent();
}

std::string CleanObjectVisual::Label() const {
    return _cfg->Title;
}

std::string CleanObjectVisual::Description() const {
    return _cfg->Description;
}

std::vector<ItemPileState> CleanObjectVisual::Cost() const {
    return ItemPileState::Create(_cfg->Cost);
}

float CleanObjectVisual::TimeToClear() const {
    // Before the cleaning starts this is the full time of the kind, afterwards what is left: of
    // 60, with 20 gone by, 40.
    return State->CleanTimer ? State->CleanTimer->Remaining() : Kind().CleanTimer.count();
}

}  // namespace game
