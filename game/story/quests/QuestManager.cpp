#include "game/story/quests/QuestManager.h"

#include <algorithm>

#include "game/configuration/DB.h"
#include "game/configuration/documents/Quests.h"
#include "game/core/EventAggregator.h"
#include "game/core/Unasked.h"
#include "game/core/time/TimeManager.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/interface/UIManager.h"
#include "game/player/PlayerState.h"
#include "game/scripting/LuaExtension.h"
#include "game/story/quests/DailyQuests.h"
#include "game/story/quests/QuestItems.h"
#include "game/story/quests/QuestPresentation.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

bool AsksFor(const cfg::Quest& quest, cfg::ConditionType type) {
    return std::ranges::count(quest.Goals, type, &cfg::QuestGoal::Type) > 0;
}

/// A contest's quest can only be done while that contest runs, which is when it may begin.
bool CanBeDoneNow(const SequenceQuestItem& running) {
    const cfg::Quest* quest = DB::instance->GameData.FindQuest(running.Id());
    return !quest || !QuestManager::IsOfContest(*quest) || LuaExtension::IsTrue(quest->UnlockCondition);
}

}  // namespace

QuestManager::QuestManager() = default;
QuestManager::~QuestManager() = default;

void QuestManager::Initialize(PlayerState& state) {
    _state = &state.GameQuestsState;
    _daily = Make<DailyQuests>(*_state);
    _presentation = Make<QuestPresentation>();
    for (const cfg::Quest& quest : DB::instance->GameData.GetQuests()) {
        if (!quest.Disabled)
            _quests.push_back(&quest);
    }
    LoadQuests();
}

/// A saved quest that cannot be built is dropped, and so begins anew from its document. One that can keeps its goals
/// and reward, but the people in it look as they do now.
void QuestManager::LoadQuests() {
    std::erase_if(_state->ActiveSequenceQuests, [this](const auto& entry) {
        const auto& [id, saved] = entry;
        saved->Id = id;
        if (const cfg::Quest* quest = DB::instance->GameData.FindQuest(id); quest && !quest->JournalIcon.empty()) {
            saved->JournalIcon = quest->JournalIcon;
            saved->BigIcon = quest->BigIcon;
        }
        Own<SequenceQuestItem> quest = TryLoadQuest(*saved);
        return !quest || !_active.emplace(id, std::move(quest)).second;
    });
}

void QuestManager::PostInitialize() {
    CheckJournalAvailable();
    CheckUnlocks();
    TimeManager::instance->RepeatCall(this, 2, [this] {
        if (!_unlocking && !LevelManager::instance->LevelUpIsActive())
            LookForUnlocks(true);
    });

    EventAggregator::instance->OnSceneObjectsLoaded.AddOnce(this, &QuestManager::EnableQuestsOnLoad);
    EventAggregator::instance->OnLevelUp.Add(this, &QuestManager::CheckJournalAvailable);
}

/// Quests begin to count once the farm stands: before, their goals would take stock of an empty one.
void QuestManager::EnableQuestsOnLoad() {
    _isFarmLoaded = true;
    _daily->EnableOnLoad();
    for (SequenceQuestItem* quest : ActiveQuests())
        quest->EnableQuest();
}

std::vector<SequenceQuestItem*> QuestManager::ActiveQuests() const {
    std::vector<SequenceQuestItem*> quests;
    for (const auto& [id, quest] : _active)
        quests.push_back(quest.Get());
    return quests;
}

SequenceQuestItem* QuestManager::FindActive(std::string_view questId) const {
    const auto found = _active.find(questId);
    return found != _active.end() ? found->second.Get() : nullptr;
}

bool QuestManager::IsQuestCompleted(std::string_view questId) const {
    return _state->CompletedSequenceQuests.contains(questId);
}

bool QuestManager::IsQuestReadyToComplete(std::string_view questId) const {
    const SequenceQuestItem* quest = FindActive(questId);
    return quest && quest->Completed();
}

SequenceQuestItem* QuestManager::GetQuestToFinalize() const {
    const auto found = std::ranges::find_if(_active, [](const auto& entry) { return entry.second->Completed(); });
    return found != _active.end() ? found->second.Get() : nullptr;
}

// Beginning

void QuestManager::CheckUnlocks() {
    LookForUnlocks(false);
}

/// With `splitUpdate` only a few quests are looked at in each frame.
void QuestManager::LookForUnlocks(bool splitUpdate) {
    if (!Unasked::Quests)
        return;
    _unlocking = true;
    _unlockRunner = 0;
    UnlockedQuestsCheck(splitUpdate);
    _daily->DailyQuestCheck();
}

void QuestManager::UnlockedQuestsCheck(bool splitUpdate) {
    const size_t perFrame = TutorialManager::instance->IsActiveAny() ? 3 : 2;
    const size_t end = splitUpdate ? std::min(_unlockRunner + perFrame, _quests.size()) : _quests.size();
    while (_unlockRunner < end) {
        if (const cfg::Quest& quest = *_quests[_unlockRunner++]; MayBegin(quest))
            PopulateQuest(quest);
    }
    _unlocking = _unlockRunner < _quests.size();
    if (_unlocking)
        TimeManager::instance->NextFrameCall(this, [this] { UnlockedQuestsCheck(true); });
}

bool QuestManager::MayBegin(const cfg::Quest& quest) const {
    return !IsQuestCompleted(quest.Id) && !IsCurrentlyInProgress(quest.Id) && !_broken.contains(quest.Id) &&
           (!quest.Journal || JournalActivated()) && LuaExtension::IsTrue(quest.UnlockCondition);
}

void QuestManager::PopulateQuest(std::string_view id) {
    if (const cfg::Quest* quest = DB::instance->GameData.FindQuest(id))
        PopulateQuest(*quest);
}

void QuestManager::PopulateQuest(const cfg::Quest& document) {
    // One that is being presented has paid, or is about to.
    if (IsQuestCompleted(document.Id) || _presentation->IsPresenting(document.Id))
        return;
    Own<SavedSequenceQuest> saved = SequenceQuestItem::Begin(document);
    Own<SequenceQuestItem> item = TryLoadQuest(*saved);
    if (!item) {
        _broken.insert(document.Id);
        return;
    }
    SequenceQuestItem& quest = *item;
    if (JournalActivated())
        quest.ConvertToJournal();
    DropQuest(document.Id);
    _state->ActiveSequenceQuests[document.Id] = std::move(saved);
    _active[document.Id] = std::move(item);
    StartQuest(quest);
}

void QuestManager::StartQuest(QuestItemBase& quest) {
    if (_isFarmLoaded)
        quest.EnableQuest();
    _presentation->TryShowNextCompleted();  // it may have no goals
    _presentation->TryShowNewQuests();
    EventAggregator::instance->HandleQuestBecomesAvailable(&quest);
}

// Ending

bool QuestManager::GiveQuestReward(QuestItemBase& quest) {
    SavedQuest& saved = quest.Saved();
    if (!quest.Completed() || saved.RewardReceived || saved.reward.empty())
        return false;
    quest.DisableQuest();
    saved.RewardReceived = true;
    for (const ItemPileState& pile : saved.reward)
        InventoryManager::instance->Put(pile.ItemName, pile.Count, false);
    const bool isDaily = dynamic_cast<DailyQuestItem*>(&quest);
    EventAggregator::instance->HandleGetReward(saved.reward,
                                               isDaily ? CurrencySource::DailyQuest : CurrencySource::Quest, saved.Id);
    return true;
}

void QuestManager::FinalizeQuest(QuestItemBase& quest) {
    // Its window may never have opened. No flight follows, so the counters are told.
    if (GiveQuestReward(quest))
        EventAggregator::instance->HandleCurrencyDropAnimationComplete();

    // Out of the lists before anybody hears of its end, but alive until all have.
    const bool isOfTheStory = &quest != _daily->DailyQuest();
    const auto saved = _state->ActiveSequenceQuests.extract(isOfTheStory ? quest.Id() : "");
    const auto item = _active.extract(isOfTheStory ? quest.Id() : "");
    if (isOfTheStory)
        _state->CompletedSequenceQuests.insert(quest.Id());
    quest.Dispose();
    EventAggregator::instance->HandleQuestFinalized(&quest);
}

void QuestManager::ForcedCompletion(std::string_view questId) {
    if (IsQuestReadyToComplete(questId))
        FinalizeQuest(*FindActive(questId));
}

void QuestManager::ForceCompleteQuests() {
    const std::vector<SequenceQuestItem*> quests = ActiveQuests();
    std::for_each(quests.rbegin(), quests.rend(), [this](SequenceQuestItem* quest) { ForcedCompletion(quest->Id()); });
}

void QuestManager::DropQuest(const std::string& id) {
    if (SequenceQuestItem* quest = FindActive(id))
        quest->DisableQuest();
    _active.erase(id);
    _state->ActiveSequenceQuests.erase(id);
}

void QuestManager::ResetLeaderboardQuests() {
    for (const cfg::Quest* quest : _quests) {
        if (!AsksFor(*quest, cfg::ConditionType::LeaderboardCleanObject))
            continue;
        if (!IsQuestReadyToComplete(quest->Id))
            DropQuest(quest->Id);
        _state->CompletedSequenceQuests.erase(quest->Id);
    }
}

bool QuestManager::IsOfContest(const cfg::Quest& quest) {
    using enum cfg::ConditionType;
    return AsksFor(quest, LeaderboardCleanObject) || AsksFor(quest, LeaderboardRequest);
}

// The journal

bool QuestManager::JournalActivated() const {
    return _state->JournalActivated;
}

void QuestManager::CheckJournalAvailable() {
    if (!JournalActivated() && LevelManager::IsUnlocked(DB::instance->GameData.QuestSettings().JournalActivationLevel))
        ActivateJournal();
}

void QuestManager::ActivateJournal() {
    _state->JournalActivated = true;
    for (SequenceQuestItem* quest : ActiveQuests())
        quest->ConvertToJournal();
    UIManager::instance->OnHudButtonsChanged.Raise();
}

std::vector<SequenceQuestItem*> QuestManager::GetJournalQuests() const {
    std::vector<SequenceQuestItem*> quests = ActiveQuests();
    std::erase_if(quests, [](const SequenceQuestItem* quest) {
        return quest->Saved().Type != QuestType::Journal || (!quest->Completed() && !CanBeDoneNow(*quest));
    });
    return quests;
}

int QuestManager::NewQuestsCount() const {
    return static_cast<int>(std::ranges::count_if(
        GetJournalQuests(), [](const SequenceQuestItem* quest) { return !quest->Saved().IsShown; }));
}

}  // namespace game
