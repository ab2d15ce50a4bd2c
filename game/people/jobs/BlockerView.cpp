#include "game/people/jobs/BlockerView.h"

#include "game/configuration/documents/Characters.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/core/utils/MouseOrTouchInput.h"
#include "game/farm/SceneManager.h"
#include "game/farm/edit/EditSession.h"
#include "game/farm/edit/TilesController.h"
#include "game/farm/effects/EffectsManager.h"
#include "game/farm/orbs/UIOrbBlockerTimer.h"
#include "game/farm/scene/SceneObjectFactory.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/interface/flights/FlyAnimationsManager.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/jobs/FarmBlocker.h"
#include "game/people/jobs/JobPlaces.h"
#include "game/people/orbs/WorkerOrbs.h"
#include "game/player/state/SceneStates.h"

namespace game {
SCENE_OBJECT(Trash, FarmBlocker, BlockerView)

void BlockerView::Initialize(SceneObjectBase& sceneObject, bool initialCreation) {
    SceneObjectView::Initialize(sceneObject, initialCreation);
    _orbAnchor = CreateOrbAnchor();
    for (const cfg::Vector& point : sceneObject.Data().BlockerData->WorkerPoints)
        _workerPoints.emplace_back(CreateAnchor("Worker point", OffsetTransform(), point));
    if (_workerPoints.empty())
        _workerPoints.emplace_back(OffsetTransform());

    Blocker().OnCleared.Add(this, [this] { PlayEffect(ParticleEffectType::TrashCleared); });
    if (Blocker().BlockerState().Done)
        ShowCleared();
}

void BlockerView::Remove() {
    if (_isSelected)
        SelectAsTarget(false);
    if (_timerOrb)
        _timerOrb->GetNode()->Destroy();
    if (_queueOrb)
        _queueOrb->GetNode()->Destroy();
    SceneObjectView::Remove();
}

FarmBlocker& BlockerView::Blocker() const {
    return dynamic_cast<FarmBlocker&>(Model());
}

// What the heroes' menu shows

std::string BlockerView::Label() const {
    return Model().Data().Name;
}

std::string BlockerView::Description() const {
    return Model().Data().Description;
}

std::vector<ItemPileState> BlockerView::Reward() const {
    return Blocker().Reward();
}

std::vector<ItemPileState> BlockerView::Cost() const {
    return ItemPileState::Create(Model().Data().BlockerData->Cost);
}

float BlockerView::TimeToClear() const {
    return Model().Data().BlockerData->TimeToClear.count();
}

int BlockerView::Id() const {
    return Model().Id();
}

void BlockerView::SelectAsTarget(bool selected) {
    _isSelected = selected;
    TilesController& tiles = SceneManager::instance->Edit().TileController();
    if (selected)
        tiles.ShowForBlocker(GetSize(), Model().Position(), Model());
    else
        tiles.SetVisibility(false);
}

// Taps

void BlockerView::HandleClick() {
    if (!HasModel())
        return;
    if (SceneManager::instance->CurrentGameMode() != GameMode::Game)
        return SceneObjectView::HandleClick();

    const cfg::SceneObjectType type = Model().Data().Type;
    const BlockerState& state = Blocker().BlockerState();
    if (state.Done)
        GiveReward(false);
    else if (!state.InWork)
        SceneObjectView::HandleClick();
    else if (_subTask)
        UIHelper::ShowBubbleInfoUi(MouseOrTouchInput::GetCursorPosition(), "Menu_in_queue_message");
    else if (_timerOrb)
        _timerOrb->ShowSpeedup();
    EventAggregator::instance->HandleSceneObjectClick(this, type);
}

void BlockerView::EnterUi() {
    if (!Blocker().BlockerState().InWork)
        CharacterManager::instance->OpenCharacterMenu(this, true);
}

void BlockerView::ExitUi() {
    CloseHeroesMenu();
}

// The job

std::optional<HeroTaskState> BlockerView::StartTask(FarmCharacter& character) {
    HeroTaskState task = Blocker().StartTask(&character);
    task.Timer.SetTarget(character.JobTime(Id(), task.Timer.TargetSeconds()));
    return task;
}

void BlockerView::HeroAssigned(FarmCharacter& character) {
    SendHeroToWork(character, *this, Model().Data().BlockerData->WorkAnimation);
}

void BlockerView::LoadTask(FarmCharacter& handler) {
    if (const auto& task = handler.SaveState->CurrentTask)
        ShowTask(handler, task->Timer, false);
}

void BlockerView::LoadTask(FarmCharacter& handler, const HeroTaskState& task) {
    ShowTask(handler, task.Timer, true);
}

void BlockerView::Done(FarmCharacter& character) {
    if (!Blocker().BlockerState().Done)
        Blocker().Done(&character, false, 0);
    ShowCleared();
}

void BlockerView::SpeedUp() {
    if (HasModel() && _character && Blocker().TrySpeedUp(*_character))
        GiveReward(true);
}

void BlockerView::GiveReward(bool fromSpeedup) {
    SoundEngine::PlaySound("worker_pop");
    // Read first: what has been collected is gone from the farm.
    const std::vector<ItemPileState> reward = Reward();
    const Vec3 place = _orbAnchor->Position();
    const JobRewardResult result = Blocker().TryCollect(fromSpeedup);
    if (result == JobRewardResult::StorageFull)
        return UIHelper::ShowNotEnoughStorageUI();
    if (result != JobRewardResult::Given || reward.empty())
        return;
    FlyAnimationsManager::instance->RunDropsAnimation(reward, place, false, {.Type = FlyTypes::GroundDrop});
    FlyAnimationsManager::PlaySound();
}

// Its orbs

UIOrbBlockerTimer* BlockerView::TimerOrb() const {
    return _timerOrb;
}

void BlockerView::CreateOrb() {
    if (_timerOrb)
        return;
    const auto& reward = Model().Data().BlockerData->Reward;
    const auto& cost = Model().Data().BlockerData->Cost;
    _timerOrb = UIManager::instance->CreateOrb<UIOrbBlockerTimer>(_orbAnchor);
    _timerOrb->SetContent(&_shownTimer, {this, [this] { SpeedUp(); }}, Label(), {GetNode()});
    _timerOrb->SetReward(reward.empty() ? nullptr : &*reward.front().Item);
    if (!cost.empty())
        _timerOrb->SetTool(*cost.front().Item);
    _timerOrb->OnReadyClick.Add(this, &BlockerView::HandleClick);
}

void BlockerView::ShowTask(FarmCharacter& hero, const TimerState& timer, bool isQueued) {
    _character = &hero;
    _shownTimer = timer;
    _subTask = isQueued;
    CreateOrb();
    _timerOrb->SetVisibility(!isQueued);
    if (isQueued && !_queueOrb) {
        _queueOrb = UIManager::instance->CreateOrb<UIOrbWorkerQueue>(_orbAnchor);
        _queueOrb->SetWorker(hero.ChibiData->Id);
    } else if (!isQueued && _queueOrb) {
        _queueOrb->GetNode()->Destroy();
    }
}

void BlockerView::ShowCleared() {
    _shownTimer.ForceComplete();
    CreateOrb();
    _timerOrb->SetVisibility(true);
    _timerOrb->HideSpeedup();
    _timerOrb->SetReadyToUnwrap(true);
}

}  // namespace game
