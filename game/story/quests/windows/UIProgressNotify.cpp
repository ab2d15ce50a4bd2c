#include "game/story/quests/windows/UIProgressNotify.h"

#include <algorithm>

#include "engine/motion/NodeTweens.h"
#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/ContentChecker.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/documents/Tutorials.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/core/time/TimeManager.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/scripting/LuaExtension.h"
#include "game/story/quests/QuestItems.h"
#include "game/story/quests/QuestManager.h"
#include "game/story/quests/windows/UIWindowJournal.h"

namespace game {

COMPONENT(UIDailyProgressNotify)
COMPONENT(UIJournalProgressNotify)

namespace {

constexpr int NoteLength = 25;
constexpr float NoteSeconds = 3, BumpSeconds = 2;

const ContentRule goalsFitIntoTheirNotes([](ContentChecker& check) {
    const auto isCut = [](const std::string& text) {
        return LocalizationEngine::WithLimit(text, NoteLength) != LocalizationEngine::WithoutTags(text);
    };
    for (const cfg::QuestGoal& goal : check.Documents().GetQuestGoals()) {
        const Localization words = LocalizationEngine::GetLocalization(goal.InfoText);
        const std::string texts[] = {words.Ru, words.En, words.De};
        if (const auto* tooLong = std::ranges::find_if(texts, isCut);
            tooLong != std::end(texts) && LocalizationEngine::HasLocale(goal.InfoText))
            check.Report({goal, "InfoText"}, fmt::format("a note cuts '{}' after {} letters", *tooLong, NoteLength));
    }
});

bool IsDaily(QuestItemBase* quest) {
    return dynamic_cast<DailyQuestItem*>(quest);
}

}  // namespace

void UIProgressNotify::Initialize() {
    UIBase::Initialize();
    // A note may wait behind the settings for its turn.
    LocalizationEngine::OnLanguageChanged().Add(this, &UIProgressNotify::ShowTexts);
}

void UIProgressNotify::SetContent(JournalNotifies type, std::string_view term, std::string_view picture) {
    _terms[type] = term;
    ShowTexts();
    Image* icon = type == JournalNotifies::New ? _notifyStepIcon : _notifyDoneIcon;
    icon->SetPicture(picture);
    SetShown(icon, !picture.empty());
}

void UIProgressNotify::ShowTexts() {
    for (const auto& [type, term] : _terms) {
        Text* text = type == JournalNotifies::New ? _notifyStepDesc : _notifyDoneDesc;
        text->SetText(LocalizationEngine::GetTermWithLimit(term, NoteLength));
    }
}

void UIProgressNotify::ShowNotify(JournalNotifies type) {
    if (std::ranges::count(_activeNotifies, type))
        return;
    _activeNotifies.push_back(type);
    TryShowNextNotify();
}

void UIProgressNotify::TryShowNextNotify() {
    if (_activeNotifies.empty() || _next.IsPending())
        return;
    if (!UIManager::instance->HasBlockingActivities())
        return ShowNotifyAnim(std::ranges::min(_activeNotifies));
    _next = TimeManager::instance->DelayedCall(this, 0.25f, [this] {
        _next = {};
        TryShowNextNotify();
    });
}

void UIProgressNotify::ShowNotifyAnim(JournalNotifies type) {
    Animator* note = type == JournalNotifies::New ? _notifyStep : _notifyDone;
    SetShown(note, true);
    note->SetTrigger("Appear");
    if (note->GetNode()->IsActiveInTree())
        SoundEngine::PlaySound("worker_pop");
    _next = TimeManager::instance->DelayedCall(this, NoteSeconds, [this, type] {
        std::erase(_activeNotifies, type);
        HideNotes();
        TryShowNextNotify();
    });
}

void UIProgressNotify::Clear() {
    _activeNotifies.clear();
    HideNotes();
}

void UIProgressNotify::HideNotes() {
    std::exchange(_next, {}).Cancel();
    SetShown(_notifyStep, false);
    SetShown(_notifyDone, false);
}

void UIProgressNotify::StartBumbAnim(bool active) {
    if (!active)
        _bump.Cancel();
    else if (!_bump.IsPending())
        ShowBumb();
}

void UIProgressNotify::ShowBumb() {
    Node* icon = GetNode()->Parent()->Get<UIButton>()->Icon()->GetNode();
    FinishTweens(icon);
    PunchScale(this, icon, Vec3(0.2f), 0.6f, 4);
    _bump = TimeManager::instance->DelayedCall(this, BumpSeconds, [this] { ShowBumb(); });
}

void UIDailyProgressNotify::Initialize() {
    UIProgressNotify::Initialize();
    EventAggregator::instance->OnGoalCompleted.Add(this, &UIDailyProgressNotify::HandleQuestGoalComplete);
}

void UIDailyProgressNotify::HandleQuestGoalComplete(bool questCompleted, QuestItemBase* quest, AbstractGoal* goal) {
    if (!IsDaily(quest))
        return;
    if (!questCompleted)
        SetContent(JournalNotifies::New, goal->Saved().DescriptionTerm, goal->Saved().Icon);
    ShowNotify(questCompleted ? JournalNotifies::GoalDone : JournalNotifies::New);
}

void UIJournalProgressNotify::Initialize() {
    UIProgressNotify::Initialize();
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnQuestBecomesAvailable.Add(this, &UIJournalProgressNotify::HandleNewQuest);
    hub.OnGoalCompleted.Add(this, &UIJournalProgressNotify::HandleQuestGoalComplete);
    hub.OnQuestEnded.Add(this, &UIJournalProgressNotify::HandleQuestComplete);
    hub.OnActivateOverlay.Add(this, [this](UIOverlayBase* overlay) {
        // The journal tells all that the notes would.
        if (dynamic_cast<UIWindowJournal*>(overlay)) {
            HideShining();
            Clear();
        }
    });
}

void UIJournalProgressNotify::HandleNewQuest(QuestItemBase* quest) {
    UIManager::instance->OnHudButtonsChanged.Raise();
    if (const auto* story = dynamic_cast<SequenceQuestItem*>(quest)) {
        _waitForNextNew = false;
        _notifyStepTitle->SetTerm(story->Saved().Title);
        SetContent(JournalNotifies::New, story->Saved().Description, story->Saved().JournalIcon);
        ShowNotify(JournalNotifies::New);
    }
}

void UIJournalProgressNotify::HandleQuestGoalComplete(bool questCompleted, QuestItemBase* quest, AbstractGoal* goal) {
    if (questCompleted || IsDaily(quest))
        return;
    SetContent(JournalNotifies::GoalDone, goal->Saved().DescriptionTerm, goal->Saved().Icon);
    ShowNotify(JournalNotifies::GoalDone);
}

void UIJournalProgressNotify::HandleQuestComplete() {
    if (QuestManager::instance->NewQuestsCount() == 0)
        HideShining();
    UIManager::instance->OnHudButtonsChanged.Raise();
}

void UIJournalProgressNotify::ShowNotifyAnim(JournalNotifies type) {
    UIProgressNotify::ShowNotifyAnim(type);
    if (type != JournalNotifies::New || _shining)
        return;
    _shining = LuaExtension::IsTrue(DB::instance->GameData.QuestSettings().JournalShineCondition);
    if (_shining)
        OnShine.Raise(true);
}

void UIJournalProgressNotify::HideShining() {
    _shining = false;
    OnShine.Raise(false);
}

bool UIJournalProgressNotify::NeedShowArrow() const {
    // The hand would lie on a note.
    return !_waitForNextNew && !HasNotes() && PointerTarget()->IsActiveInTree() &&
           QuestManager::instance->NewQuestsCount() > 0 &&
           LuaExtension::IsTrue(DB::instance->GameData.TutorialSettings().QuestHelperRequirement);
}

void UIJournalProgressNotify::SkipPointer() {
    _waitForNextNew = true;
    ReminderManager::instance->CancelPointer(this);
}

}  // namespace game
