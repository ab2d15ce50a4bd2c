#include "game/people/bubbles/FarmBubbleDialogManager.h"

#include "engine/core/Strings.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Characters.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/core/time/DateUtils.h"
#include "game/core/utils/Sequences.h"
#include "game/interface/UIManager.h"
#include "game/people/bubbles/FarmGrandmaView.h"
#include "game/people/bubbles/UIOrbFarmDialog.h"
#include "game/player/PlayerState.h"
#include "game/scripting/Phrases.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

constexpr float UsualLifetime = -1;
constexpr float PauseInWindows = 2;

float InSeconds(cfg::Duration cfg::BubbleDialogSettings::*setting) {
    return DateUtils::SecondsIn(DB::BubbleDialogSettings().*setting);
}

}  // namespace

void FarmBubbleDialogManager::Initialize(PlayerState& state) {
    _state = &state.BubblePoolState;
    _lastDialogTimeStamp = Clock::Time();
    EventAggregator::instance->OnSomeOverlayActivate.Add(this, &FarmBubbleDialogManager::EndSmallTalk);
    EventAggregator::instance->OnConversationStart.Add(this, &FarmBubbleDialogManager::EndSmallTalk);
    EventAggregator::instance->OnTutorialCompleted.Add(this, &FarmBubbleDialogManager::StartDialogs);
    if (TutorialManager::instance->IsTutorialCompleted())
        StartDialogs();
}

// Remarks

const cfg::BubbleMessageData* FarmBubbleDialogManager::SelectBubbleMessageFromPools(const Pools& pools) {
    if (pools.empty())
        return nullptr;
    const cfg::BubblePool& pool = *pools[Random::Shared().Range(0, static_cast<int>(pools.size()))];
    return DrawUnusedPhrase(pool.Phrases, _state->UsedPoolItems[pool.Id]);
}

int FarmBubbleDialogManager::GetWordCount(std::string_view text) {
    constexpr std::u32string_view Blanks = U" \t\r\n\u00A0\u2009\u202F";
    int words = 0;
    for (bool isInWord = false; !text.empty();) {
        const bool isLetter = Blanks.find(TakeCharacter(text)) == Blanks.npos;
        words += isLetter && !isInWord;
        isInWord = isLetter;
    }
    return words;
}

auto FarmBubbleDialogManager::TryBeginRemark(const Pools& pools, float pauseAfter) -> std::optional<Remark> {
    const cfg::BubbleMessageData* phrase =
        Clock::Time() >= _remarksHeldUntil ? SelectBubbleMessageFromPools(pools) : nullptr;
    if (!phrase)
        return std::nullopt;
    const float seconds = static_cast<float>(GetWordCount(LocalizationEngine::GetTerm(phrase->Message))) *
                          InSeconds(&cfg::BubbleDialogSettings::TimePerWord);
    _lastDialogTarget = DialogTarget::Cutscene;
    _lastDialogTimeStamp = Clock::Time();
    _remarksHeldUntil = Clock::Time() + seconds + pauseAfter;
    return Remark{phrase->Message, seconds};
}

void FarmBubbleDialogManager::ShowRemark(Node& speaker, const Pools& pools) {
    if (const auto remark = TryBeginRemark(pools, InSeconds(&cfg::BubbleDialogSettings::DialogDelay)))
        AssignDialogueBubble(speaker, remark->Term, remark->Seconds);
}

void FarmBubbleDialogManager::ShowBubbleDialog(Node& speaker, const cfg::Worker& worker) {
    ShowRemark(speaker, worker.BubblePool);
}

void FarmBubbleDialogManager::ShowBubbleDialog(Node& speaker, const cfg::ChibiCharacter& character) {
    ShowRemark(speaker, character.BubblePool);
}

auto FarmBubbleDialogManager::TryBeginRemark(const cfg::Worker& worker) -> std::optional<Remark> {
    return TryBeginRemark(worker.BubblePool, PauseInWindows);
}

void FarmBubbleDialogManager::ShowCutsceneDialog(Node& speaker, std::string_view term, float seconds) {
    _lastDialogTarget = DialogTarget::Cutscene;
    _remarksHeldUntil = Clock::Time() + seconds;
    AssignDialogueBubble(speaker, term, seconds);
    _sceneDialog = _currentDialog;
}

// The one bubble

void FarmBubbleDialogManager::AssignDialogueBubble(Node& speaker, std::string_view term, float seconds) {
    HideCurrentBubble();
    _lastDialogTimeStamp = Clock::Time();
    if (!UIManager::instance->OrbsRoot)
        return;
    Node* anchor = speaker.Find("Speech");
    _currentDialog = UIManager::instance->CreateOrb<UIOrbFarmDialog>(anchor ? anchor : &speaker);
    if (!_currentDialog)
        return;
    _currentDialog->SetContent(term);
    // It opens towards the middle of the screen.
    _currentDialog->SetLeft(_currentDialog->GetNode()->Position().x > UIManager::instance->OrbsRoot->Position().x);
    _delayedRemoveBubble =
        DelayedCall(this, seconds < 0 ? InSeconds(&cfg::BubbleDialogSettings::BubbleLifetime) : seconds,
                    [this] { HideCurrentBubble(); });
}

void FarmBubbleDialogManager::HideCurrentBubble() {
    _delayedRemoveBubble.Cancel();
    if (!_currentDialog)
        return;
    _previousDialog = std::exchange(_currentDialog, nullptr);
    _previousDialog->HideBubble();
}

void FarmBubbleDialogManager::EndSmallTalk() {
    if (_currentDialog != _sceneDialog)
        HideCurrentBubble();
}

// The grandmother

void FarmBubbleDialogManager::StartDialogs() {
    EventAggregator::instance->OnHalfSecondTick.RemoveAll(this);
    EventAggregator::instance->OnHalfSecondTick.Add(this, &FarmBubbleDialogManager::HandleHalfSecondTick);
}

void FarmBubbleDialogManager::HandleHalfSecondTick() {
    const float silence = std::max(InSeconds(&cfg::BubbleDialogSettings::GrannyTriggerDelay),
                                   InSeconds(&cfg::BubbleDialogSettings::DialogDelay));
    if (Clock::Time() > std::max(_lastDialogTimeStamp + silence, _remarksHeldUntil) && FarmGrandmaView::Instance &&
        !UIManager::instance->HasBlockingActivities())
        GetGrandmaDialog(*FarmGrandmaView::Instance->GetNode());
}

void FarmBubbleDialogManager::GetDialog(Node& speaker, DialogTarget target, bool ignoreLock) {
    if (target == DialogTarget::Grandma && (ignoreLock || !NewBubblesLocked()))
        GetGrandmaDialog(speaker);
}

void FarmBubbleDialogManager::GetGrandmaDialog(Node& grandma) {
    if (_lastDialogTarget == DialogTarget::Grandma && _currentDialog) {
        _lastDialogTarget = DialogTarget::None;
        return HideCurrentBubble();
    }
    const auto& messages = DB::instance->GameData.GetGrannyBubbleMessages();
    if (const cfg::GrannyBubbleMessage* message = GetRandomItem(messages)) {
        _lastDialogTarget = DialogTarget::Grandma;
        AssignDialogueBubble(grandma, message->Message, UsualLifetime);
    }
}

}  // namespace game
