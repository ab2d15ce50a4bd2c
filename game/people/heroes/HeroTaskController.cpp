/*
 * Ties one target's task request to its orbs, its hero and its reward. The request itself lives in
 * the state; this class reads it afresh and keeps only what the orbs show: the icon, a copy of the
 * timer and whether the task is queued. A request passes from waiting to being in work to done,
 * and both the orbs and the effect of a tap follow from that. Update() catches up with requests
 * that were created, replaced or finished elsewhere, while the task manager decides on speeding up
 * and rewarding.
 */
#include "game/people/heroes/HeroTaskController.h"

#include "engine/input/Input.h"
#include "game/camera/FarmCamera.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Characters.h"
#include "game/configuration/documents/Heroes.h"
#include "game/core/SoundEngine.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/interface/flights/FlyAnimationsManager.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/HeroTaskManager.h"
#include "game/people/heroes/window/UIContextMenuHeroes.h"
#include "game/people/orbs/HeroOrbs.h"
#include "game/people/orbs/WorkerOrbs.h"

namespace game {
namespace {

const cfg::HeroSpecialization& KindOf(const HeroTaskRequestState& request) {
    return DB::instance->GameData.GetHeroSpecializationBySpecialization(request.Specialization);
}

}  // namespace

HeroTaskController::HeroTaskController(IHeroTaskTarget& target, IHeroTaskState& state)
    : _target(target), _state(state) {}

// Entries can be null, as an orb may have been destroyed on its own before.
void HeroTaskController::Leave() {
    for (Node* orb : _orbs) {
        if (orb)
            orb->Destroy();
    }
}

// The request

std::vector<ItemPileState> HeroTaskController::Cost() const {
    return State() ? State()->RequestItems : std::vector<ItemPileState>();
}

std::vector<ItemPileState> HeroTaskController::Reward() const {
    return State() ? State()->RewardItems : std::vector<ItemPileState>();
}

float HeroTaskController::RequestTime() const {
    return State() ? State()->RequestTime : 0;
}

// Null if there is no request, if its pool is no longer configured, or if the pool lacks the
// phrase. The callers then fall back on the text stored in the request.
const cfg::HeroTaskMessageData* HeroTaskController::MessageData() const {
    const cfg::HeroTaskPool* pool = State() ? DB::instance->GameData.FindHeroTaskPool(State()->CfgId) : nullptr;
    if (!pool)
        return nullptr;
    const auto phrase = std::ranges::find(pool->Phrases, State()->Phrases, &cfg::HeroTaskMessageData::Id);
    return phrase != pool->Phrases.end() ? &*phrase : nullptr;
}

std::string HeroTaskController::Description() const {
    if (const cfg::HeroTaskMessageData* phrase = MessageData())
        return phrase->StartMessage;
    return State() ? State()->StartPhrase : "";
}

// Its orbs

template <class Orb>
Ref<Orb> HeroTaskController::CreateOrb() {
    const Ref<Orb> orb = UIManager::instance->CreateOrb<Orb>(_target.OrbAnchor());
    // Noted down so that Leave() can destroy it and Orb() can find it.
    _orbs.emplace_back(orb->GetNode());
    return orb;
}

// The queue orb is not among the kinds looked for, so a target that shows nothing else yields
// null.
Node* HeroTaskController::Orb() const {
    const auto found = std::ranges::find_if(_orbs, [](const Node* node) {
        const bool isOfRequest =
            node && (node->Get<UIOrbNewTask>() || node->Get<UIOrbTaskTimer>() || node->Get<UIOrbTaskComplete>());
        return isOfRequest && node->Get<UIWorldAttachable>()->IsVisible();
    });
    return found != _orbs.end() ? found->Get() : nullptr;
}

void HeroTaskController::Update() {
    const HeroTaskRequestState* request = State();
    const bool isWaiting = request && !request->InWork && !request->Done;
    if (request && !UIManager::instance->Initialized())
        return;
    // No hero tells of a task that he finished before the game was loaded.
    if (request && request->Done && !_target.TimerOrb)
        ShowTask({}, false);
    // Comparing icons covers both cases: no orb made yet, and a new request of another
    // specialization after the last one.
    if (isWaiting && _shownIcon != request->Specialization)
        CreateNewTaskOrb();
    // The orb is hidden rather than destroyed while a task is in work, and used again for the next
    // request.
    if (_target.NewTaskOrb)
        _target.NewTaskOrb->SetVisibility(isWaiting && !UIManager::instance->IsTopContextMenu<UIContextMenuHeroes>());
}

void HeroTaskController::CreateNewTaskOrb() {
    if (!_target.NewTaskOrb) {
        _target.NewTaskOrb = CreateOrb<UIOrbNewTask>();
        _target.NewTaskOrb->OnClick.Add(this, &HeroTaskController::TaskOrbClick);
    }
    _shownIcon = Specialization();
    _target.NewTaskOrb->SetTaskIcon(*_shownIcon);
}

void HeroTaskController::ShowTask(const TimerState& timer, bool isQueued) {
    const HeroTaskRequestState* request = State();
    if (!request)
        return;
    _subTask = isQueued;
    // The orb is given the address of this copy. The argument itself may be a temporary, as in
    // Update(), and would be gone when the orb reads it.
    _shownTimer = timer;
    // Both orbs are made together, so testing one is enough. Exactly one of them is visible
    // afterwards: the queue orb while the task waits, otherwise the timer.
    if (!_target.TimerOrb) {
        _target.QueueOrb = CreateOrb<UIOrbWorkerQueue>();
        _target.TimerOrb = CreateOrb<UIOrbTaskTimer>();
        _target.TimerOrb->OnClick.Add(this, &HeroTaskController::TaskOrbClick);
        _target.TimerOrb->OnReadyClick.Add(this, &HeroTaskController::TaskOrbClick);
    }
    _target.QueueOrb->SetWorker(request->Hero);
    _target.QueueOrb->SetVisibility(isQueued);

    UIOrbTaskTimer& orb = *_target.TimerOrb;
    orb.SetContent(request->Hero, &_shownTimer, {this, [this] { SpeedUp(); }}, KindOf(*request).IsSpecial);
    orb.SetReward(request->RewardItems);
    orb.SetReadyToUnwrap(timer.IsDone());
    orb.SetVisibility(!isQueued);
}

// The work

HeroTaskState HeroTaskController::StartTask(FarmCharacter& character, int targetId) {
    // There has to be a request: value() throws if there is none.
    HeroTaskRequestState& request = _state.TaskRequest.value();
    request.Done = false;
    request.InWork = true;
    request.Hero = character.ChibiData->Id;

    HeroTaskState task{.TargetId = targetId, .PoolSpec = std::string(NameOf(request.Specialization))};
    // The character has a say in the length, so it can differ from the time that the request
    // names. Only the length is set here.
    task.Timer.SetTarget(character.JobTime(targetId, request.RequestTime));
    return task;
}

void HeroTaskController::LoadTask(FarmCharacter& handler) {
    ShowTask(handler.SaveState->CurrentTask.value().Timer, false);
}

void HeroTaskController::LoadTask(FarmCharacter& /*handler*/, const HeroTaskState& task) {
    ShowTask(task.Timer, true);
}

void HeroTaskController::Done() {
    if (State())
        State()->Done = true;
    if (_target.TimerOrb)
        _target.TimerOrb->SetReadyToUnwrap(true);
}

// The reward follows at once, but only if the speed-up went through.
void HeroTaskController::SpeedUp() {
    if (HeroTaskManager::TrySpeedUp(_target))
        GiveReward(true, true);
}

void HeroTaskController::CancelTask() {
    HeroTaskManager::TryDecline(_state);
}

// The order of the tests matters: a finished task still counts as in work, and one that waits in
// the queue must not offer to be sped up.
void HeroTaskController::TaskOrbClick() {
    if (const HeroTaskRequestState* request = State()) {
        if (!request->InWork)
            _target.Click();
        else if (request->Done)
            GiveReward(false, true);
        else if (_subTask)
            UIHelper::ShowBubbleInfoUi(Input::PointerPosition(), "Menu_in_queue_message");
        else if (_target.TimerOrb)
            _target.TimerOrb->ShowSpeedup();
    }
    // Reached with or without a request, so the target hears of each tap on its orbs.
    _target.SceneObjectClick();
}

// The reward

void HeroTaskController::GiveReward(bool fromSpeedup, bool lookAtTarget) {
    if (!State())
        return;
    // Read first: a request that has been rewarded is gone.
    const HeroTaskRequestState request = *State();
    const std::string thanks = Thanks();
    const JobRewardResult result = HeroTaskManager::TryReward(_target, fromSpeedup);
    if (result == JobRewardResult::NotDone)
        return;
    SoundEngine::PlaySound("worker_pop");
    // Returns before the timer orb is hidden, so the player can tap it again when there is room.
    if (result == JobRewardResult::StorageFull)
        return UIHelper::ShowNotEnoughStorageUI();

    _subTask = false;
    if (_target.TimerOrb)
        _target.TimerOrb->SetVisibility(false);
    const Vec3 start = CanvasPointOver(_target.OrbAnchor()->Position());
    // Without goods nothing flies and no thanks are shown, but the hero's experience still does
    // below.
    if (!request.RewardItems.empty()) {
        FlyAnimationsManager::instance->RunDropsAnimation(request.RewardItems, start, true,
                                                          {.Type = FlyTypes::GroundDrop});
        FlyAnimationsManager::PlaySound();
        if (lookAtTarget)
            ShowThanks(thanks);
    }
    // Taken from the copy, and null if that hero is not there. The reward has been given by then,
    // so only the flight is left out.
    const FarmCharacter* hero = CharacterManager::instance->Get(request.Hero);
    if (hero && lookAtTarget)
        UIContextMenuHeroes::FlyExperience(*hero, start, true);
}

// Reads the request without a test, so the caller has to make sure that there is one, as
// GiveReward() does.
std::string HeroTaskController::Thanks() const {
    const cfg::HeroTaskMessageData* phrase = MessageData();
    return phrase ? std::string(phrase->EndMessage) : State()->EndPhrase;
}

void HeroTaskController::ShowThanks(const std::string& term) const {
    FarmCamera::LookAt(_target.OrbAnchor()->Position() + Vec3(1, 0, 1), false, false);
    // With an empty text the camera still turns to the target, but no orb appears. This orb
    // doesn't go through the controller's CreateOrb(), so Leave() leaves it alone.
    if (!term.empty())
        UIManager::instance->CreateOrb<UIOrbTaskComplete>(_target.OrbAnchor())->SetContent(term);
}

}  // namespace game
