#include "game/story/narrative/NarrativeManager.h"

#include <spdlog/spdlog.h>

#include "engine/script/Script.h"
#include "game/configuration/DB.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Quests.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/core/utils/Sequences.h"
#include "game/economy/InventoryItemsEvent.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/economy/rewards/RewardPopups.h"
#include "game/interface/UIManager.h"
#include "game/interface/overlays/WindowsRootController.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/scripting/LuaRegistrator.h"
#include "game/story/conversation/ConversationManager.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

constexpr float PauseAfterMilestone = 1;
/// Longer than points take to fly to the bar and fill it.
constexpr float PatienceWithTheBar = 4;

/// Asks for each activity by itself: the story that waits counts among the `HasBlockingActivities`.
bool IsScreenFreeForStory() {
    const UIManager& interface = *UIManager::instance;
    const auto isBusyWith = [&](Activity activity) { return interface.IsBusyWith(activity); };
    return GameController::Instance->PlayerControl && !interface.GetTop() && interface.QueueCount() == 0 &&
           !WindowsRootController::IsAdHiderVisible() && !ConversationManager::instance->IsConversationActive() &&
           std::ranges::none_of(
               std::array{Activity::Building, Activity::HeroPresentation, Activity::MiniGame, Activity::Unveiling},
               isBusyWith);
}

/// A milestone waits for the end of a running lesson, and a lesson that has yet to begin waits for the milestone.
bool IsLessonRunning() {
    return TutorialManager::instance && TutorialManager::instance->Current();
}

int IndexOfMilestone(const cfg::NarrativeArc& arc, std::string_view id) {
    return FindIndex(arc.Milestones, [&](const cfg::NarrativeMilestone& milestone) { return milestone.Id == id; });
}

const LuaRegistrator narrativeFunctions([](Script& script) {
    script.Register("arcCompleted", [](std::string id) { return NarrativeManager::instance->IsArcCompleted(id); });
    script.Register("narrative", [] {
        NarrativeManager::instance->Activate();
        NarrativeManager::instance->Start();
    });
});

}  // namespace

void NarrativeManager::Initialize(PlayerState& state) {
    _state = &state.NarrativeState;
    EventAggregator& hub = *EventAggregator::instance;
    OnNewCutscenesAdded.Add(this, [&hub] { hub.HandleActivityStart(); });
    // A level that was reached meanwhile is celebrated before anything else.
    OnCutsceneDone.Add(this, [] { LevelManager::instance->ShowLevelUpWindow(); });
    OnCutsceneDone.Add(this, [&hub] { hub.HandleActivityEnd(); });

    // An update of the game may have taken away what a save still waits for.
    const cfg::NarrativeArc* arc = GetCurrentArc();
    std::erase_if(_state->QueuedMilestones, [arc](const NarrativeQueueState& queued) {
        const bool isLost = !arc || IndexOfMilestone(*arc, queued.MilestoneId) < 0;
        if (isLost)
            spdlog::warn("The story has no milestone '{}' any more", queued.MilestoneId);
        return isLost;
    });
    if (_state->IsActive || arc)
        Start();
}

void NarrativeManager::Activate() {
    _state->IsActive = true;
}

void NarrativeManager::Start() {
    if (std::exchange(_started, true))
        return;
    EventAggregator::instance->OnInventoryItemsChanged.Add(this, [this](const InventoryItemsEvent& change) {
        if (change.ItemId == InventoryManager::NarrativeProgress().Id &&
            change.Type != InventoryItemsEvent::EventType::ItemRemoved)
            EnqueueReachedMilestones();
    });
    const cfg::NarrativeArc* arc = GetCurrentArc();
    if (!arc)
        return StartNextArc();
    if (_state->IsTitleDue && !arc->CreditsLocale.empty())
        StartRoutine(this, ShowCredits(*arc));
    // An arc that has become shorter still needs its last milestone played, or it would never end.
    if (_state->QueuedMilestones.empty())
        _state->CurrentMilestone = std::clamp<int>(_state->CurrentMilestone, 0, std::ssize(arc->Milestones) - 1);
    EnqueueReachedMilestones();
}

// Arcs

void NarrativeManager::StartNextArc() {
    const cfg::NarrativeArc* next = nullptr;
    for (const cfg::NarrativeArc& arc : DB::instance->GameData.GetNarrativeArcs()) {
        const bool isToCome = !_state->PreviousArcOrder || arc.Order > *_state->PreviousArcOrder;
        if (isToCome && (!next || arc.Order < next->Order))
            next = &arc;
    }
    _state->CurrentArc = next ? next->Id : "";
    if (!next)
        return;
    _state->CurrentMilestone = 0;
    _state->IsTitleDue = !next->CreditsLocale.empty();
    if (_state->IsTitleDue)
        StartRoutine(this, ShowCredits(*next));
    OnBarReset.Raise();
    SoundEngine::PlaySound("narrative_reset");
    EnqueueReachedMilestones();
}

Routine NarrativeManager::ShowCredits(const cfg::NarrativeArc& arc) {
    UIManager& interface = *UIManager::instance;
    _isOpeningChapter = true;
    interface.SetBlockEverything(this, false);
    co_await Until(IsScreenFreeForStory);
    if (interface.Initialized()) {
        interface.ShowCredits(LocalizationEngine::GetTerm(arc.CreditsLocale),
                              LocalizationEngine::GetTerm("NarrativeBar_chapter", arc.Order + 1));
    }
    co_await Until([&interface] { return !interface.IsTopCredits(); });
    _state->IsTitleDue = false;
    _isOpeningChapter = false;
    AnnounceIfDone();
}

// Milestones

void NarrativeManager::EnqueueReachedMilestones() {
    const cfg::NarrativeArc* arc = GetCurrentArc();
    if (!arc)
        return;
    bool hasNewCutscene = false;
    while (const cfg::NarrativeMilestone* milestone = ElementAt(arc->Milestones, _state->CurrentMilestone)) {
        if (Progress() < milestone->CurrencyRequirement)
            break;
        _state->QueuedMilestones.push_back({milestone->Id});
        ++_state->CurrentMilestone;
        hasNewCutscene |= !milestone->CutsceneReward.empty();
    }
    WatchQueue();
    if (hasNewCutscene)
        OnNewCutscenesAdded.Raise();
}

void NarrativeManager::WatchQueue() {
    _watching.Stop();
    if (!_isPlaying && !_state->QueuedMilestones.empty())
        _watching = StartRoutine(this, StartUnasked());
}

/// Points may come without a flight, and then the bar knows nothing. Yet much else waits for the queue.
Routine NarrativeManager::StartUnasked() {
    for (float freeFor = 0; freeFor < PatienceWithTheBar;) {
        co_await NextFrame();
        freeFor += Clock::DeltaTime();
        if (!MayPlayMilestone()) {
            co_await WaitForTurn();
            freeFor = 0;
        }
    }
    TryStartCutscenes();
}

bool NarrativeManager::MayPlayMilestone() const {
    return IsScreenFreeForStory() && !IsOpeningChapter() && !IsLessonRunning();
}

Routine NarrativeManager::WaitForTurn() {
    if (!IsLessonRunning())
        UIManager::instance->SetBlockEverything(this, false);  // the player must be able to close what is in the way
    co_await Until([this] { return MayPlayMilestone(); });
}

void NarrativeManager::TryStartCutscenes() {
    if (_isPlaying || _state->QueuedMilestones.empty())
        return;
    _isPlaying = true;
    _watching.Stop();
    StartRoutine(this, PlayMilestone());
}

Routine NarrativeManager::PlayMilestone() {
    UIManager& interface = *UIManager::instance;
    if (!MayPlayMilestone())
        co_await WaitForTurn();
    interface.SetBlockEverything(this, true);
    const cfg::NarrativeArc& arc = *GetCurrentArc();
    const cfg::NarrativeMilestone& milestone =
        arc.Milestones[IndexOfMilestone(arc, _state->QueuedMilestones.front().MilestoneId)];

    if (!milestone.CutsceneReward.empty()) {
        SoundEngine::PlaySound("narrative_milestone");
        ConversationManager::instance->Play(milestone.CutsceneReward);
        co_await Until([] { return !ConversationManager::instance->IsConversationActive(); });
    }
    FinishMilestone(arc, milestone);
    if (interface.GetOpenPopup<UILootBoxReward>()) {
        interface.SetBlockEverything(this, false);
        co_await Until([&interface] { return !interface.GetOpenPopup<UILootBoxReward>(); });
        interface.SetBlockEverything(this, true);
    }
    co_await Seconds(PauseAfterMilestone);
    GoOnAfter(arc, milestone);
}

void NarrativeManager::FinishMilestone(const cfg::NarrativeArc& arc, const cfg::NarrativeMilestone& milestone) {
    _state->QueuedMilestones.pop_front();
    if (&milestone == GetLastMilestone()) {
        _state->PreviousArcOrder = arc.Order;
        _state->CurrentArc.clear();
        InventoryManager::instance->Take(InventoryManager::NarrativeProgress(),
                                         std::min(milestone.CurrencyRequirement, Progress()));
    }

    const std::string sourceId = fmt::format("{}_{}", arc.Order, IndexOfMilestone(arc, milestone.Id));
    const RewardObject reward(ItemPileState::Create(milestone.Reward));
    if (reward.HasItems() && milestone.BigReward) {
        RewardManager::instance->AddReward(reward, CurrencySource::Narrative, sourceId);
        if (UIManager::instance->Initialized())
            UILootBoxReward::Unpack(reward);
    } else if (reward.HasItems()) {
        constexpr float SecondsApart = 0.1f;
        const Node* orbs = UIManager::instance->OrbsRoot;
        RewardManager::instance->GiveRewardFromBubble(reward.ItemsRewards, orbs ? orbs->Position() : Vec3(0), true,
                                                      SecondsApart, CurrencySource::Narrative, sourceId);
    }
    EventAggregator::instance->HandleMilestoneCompleted(milestone.CutsceneReward);
}

void NarrativeManager::GoOnAfter(const cfg::NarrativeArc& arc, const cfg::NarrativeMilestone& milestone) {
    _isPlaying = false;
    if (!GetCurrentArc()) {
        EventAggregator::instance->HandleArcCompleted(&arc);
        StartNextArc();
    } else if (CutscenePending() || Progress() > milestone.CurrencyRequirement) {
        WatchQueue();
        OnBarCanMove.Raise();
    }
    AnnounceIfDone();
}

void NarrativeManager::AnnounceIfDone() {
    if (CutscenePending())
        return;
    UIManager::instance->SetBlockEverything(this, false);
    OnCutsceneDone.Raise();
}

// Where the story stands

bool NarrativeManager::CutscenePending() const {
    // A scene that waits for a lesson isn't pending: the lesson may itself wait until nothing is.
    const bool isMilestoneDue = _isPlaying || (_state && !_state->QueuedMilestones.empty());
    return _isOpeningChapter || (isMilestoneDue && !IsLessonRunning());
}

bool NarrativeManager::IsArcCompleted(std::string_view id) const {
    const cfg::NarrativeArc* arc = DB::instance->GameData.FindNarrativeArc(id);
    return arc && _state->PreviousArcOrder >= arc->Order;
}

const std::string& NarrativeManager::CurrentArc() const {
    return _state->CurrentArc;
}

const cfg::NarrativeArc* NarrativeManager::GetCurrentArc() const {
    return DB::instance->GameData.FindNarrativeArc(CurrentArc());
}

const cfg::NarrativeMilestone* NarrativeManager::GetLastMilestone() const {
    return game::GetLastMilestone(GetCurrentArc());
}

int NarrativeManager::MilestoneIndex() const {
    return _state->CurrentMilestone;
}

int NarrativeManager::MilestoneToPlayIndex() const {
    return MilestoneIndex() - static_cast<int>(_state->QueuedMilestones.size());
}

const cfg::NarrativeMilestone* NarrativeManager::GetNextMilestoneToPlay() const {
    const cfg::NarrativeArc* arc = GetCurrentArc();
    return arc ? ElementAt(arc->Milestones, MilestoneToPlayIndex()) : nullptr;
}

int NarrativeManager::Progress() {
    return InventoryManager::instance->Count(InventoryManager::NarrativeProgress());
}

bool NarrativeManager::IsFirstArcCreditsShown() const {
    return _state->FirstArcCreditsShown;
}

void NarrativeManager::SetFirstCreditShown() {
    _state->FirstArcCreditsShown = true;
}

}  // namespace game
