#include "game/story/narrative/UINarrativeBar.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/RectFrame.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/paint/Shape.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/documents/Quests.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/LevelManager.h"
#include "game/interface/Fades.h"
#include "game/interface/ShowCopies.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/bars/UIProgressBar.h"
#include "game/people/CharacterManager.h"
#include "game/story/conversation/ConversationManager.h"
#include "game/story/narrative/NarrativeManager.h"
#include "game/tutorial/LessonNames.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

constexpr float LingerSeconds = 1;

/// Where so many points stand on the bar, from 0 to 1.
float ShareOfArc(int points) {
    const cfg::NarrativeMilestone* last = NarrativeManager::instance->GetLastMilestone();
    return last && last->CurrencyRequirement > 0 ? static_cast<float>(points) / last->CurrencyRequirement : 1;
}

/// The player's points, as far as the next milestone.
int PointsToShow() {
    const cfg::NarrativeMilestone* next = NarrativeManager::instance->GetNextMilestoneToPlay();
    return next ? std::min(NarrativeManager::Progress(), next->CurrencyRequirement) : 0;
}

/// The bar would cover the title of whatever is open, and the number of a new level.
bool IsStageTaken() {
    return ConversationManager::instance->IsConversationActive() || CharacterManager::instance->ShowHeroInProgress() ||
           NarrativeManager::instance->IsOpeningChapter() || LevelManager::instance->IsCelebrating() ||
           UIManager::instance->GetTop();
}

/// Within its parent, from the left.
void PutAtShare(Node* node, float share) {
    RectFrame& frame = RectFrame::Of(node);
    frame.SetAnchoredPosition({share * RectFrame::Of(node->Parent()).Width(), frame.AnchoredPosition().y});
}

}  // namespace

COMPONENT(UINarrativeBar)

void UINarrativeBar::Initialize() {
    UIBase::Initialize();
    _moveGroup->SetLocalPosition(_hidePosition);
    SetOpacity(_moveGroup, 0);
    NarrativeManager& story = *NarrativeManager::instance;
    story.OnBarCanMove.Add(this, &UINarrativeBar::HandleNarrativeProgressReceived);
    story.OnBarReset.Add(this, &UINarrativeBar::HandleBarReset);
    EventAggregator::instance->OnPlayerControlReceived.AddOnce(this, &UINarrativeBar::FillAtStart);
    EventAggregator::instance->OnConversationStart.Add(this, &UINarrativeBar::HideBar);
    EventAggregator::instance->OnActivateOverlay.Add(this, [this] {
        // The lesson on the story goes on explaining the bar once a popup has closed.
        if (TutorialManager::instance->IsActive(Lessons::Narrative))
            return;
        HideBar();
        // One that was still filling comes again later.
        if (_filling.IsRunning())
            HandleNarrativeProgressReceived();
    });
}

void UINarrativeBar::FillAtStart() {
    ShowFill(ShareOfArc(PointsToShow()));
    if (NarrativeManager::instance->CutscenePending())
        NextFrameCall(this, [this] { HandleNarrativeProgressReceived(); });
}

void UINarrativeBar::HandleBarReset() {
    ShowFill(0);
    HandleNarrativeProgressReceived();
}

void UINarrativeBar::HandleNarrativeProgressReceived() {
    _filling.Stop();
    _filling = StartRoutine(this, Fill());
}

Routine UINarrativeBar::Fill() {
    if (IsStageTaken()) {
        HideBar();
        co_await Until([] { return !IsStageTaken(); });
    }
    if (!NarrativeManager::instance->GetNextMilestoneToPlay()) {
        HideBar();
        co_return;
    }
    // The lesson on the story shows the bar itself, and no milestone plays before its end.
    if (!TutorialManager::instance->IsActive(Lessons::Narrative))
        OpenBar();
    UpdateBubbleCounter();
    if (!TutorialManager::instance->IsInactiveOrCompleted(Lessons::Narrative))
        co_return;

    co_await Seconds(0.1f);
    _progressFx->SetActive(true);
    StopTweens(_bar);
    Tween(_bar.Get(), _currentProgress, ShareOfArc(PointsToShow()), _progressTime,
          [this](float share) { ShowFill(share); });
    co_await Seconds(_progressTime);
    _progressFx->SetActive(false);
    CloseIn(LingerSeconds);
    NarrativeManager::instance->TryStartCutscenes();
}

void UINarrativeBar::ShowFill(float share) {
    _currentProgress = share;
    _bar->SetProgress(share, 1, {.IgnoreCaption = true});
    PutAtShare(_progressFx, share);
}

void UINarrativeBar::BumpIcon() {
    FinishTweens(Icon()->GetNode());
    PunchScale(this, Icon()->GetNode(), Vec3(0.25f), 0.4f, 3);
}

// Coming and going

void UINarrativeBar::OpenBar() {
    const cfg::NarrativeArc* arc = NarrativeManager::instance->GetCurrentArc();
    if (!arc || IsStageTaken())
        return;
    _chapter->SetTerm("NarrativeBar_chapter", {std::to_string(arc->Order + 1)});
    _title->SetTerm(arc->CreditsLocale);
    UpdateDelimiters();
    UpdateBubbleCounter();
    _timerClose.Cancel();
    ToggleCanvasGroup(true);
}

bool UINarrativeBar::IsActive() const {
    return NarrativeManager::instance->IsBarShown;
}

void UINarrativeBar::CloseIn(float seconds) {
    _timerClose.Cancel();
    _timerClose = DelayedCall(this, seconds, [this] { HideBar(); });
}

void UINarrativeBar::HideBar() {
    _timerClose.Cancel();
    ToggleCanvasGroup(false);
}

void UINarrativeBar::ToggleCanvasGroup(bool isOn) {
    if (isOn) {
        _moveGroup->SetActive(true);
        UIManager::instance->OnHideHud.Raise();
    }
    if (std::exchange(NarrativeManager::instance->IsBarShown, isOn) == isOn)
        return;
    StopTweens(_moveGroup);
    Fade(_moveGroup, _moveGroup, isOn ? 1 : 0, _fadeTime);
    const RunningTween slide =
        TweenLocalPosition(this, _moveGroup, isOn ? _showPosition : _hidePosition, _moveTime).With(Ease::OutBack);
    if (isOn)
        return;
    slide.OnComplete([this] {
        _moveGroup->SetActive(false);
        if (!ConversationManager::instance->HudStateLock)
            UIManager::instance->OnBringHudBack.Raise();
    });
}

// Milestones

void UINarrativeBar::UpdateDelimiters() {
    const auto& milestones = NarrativeManager::instance->GetCurrentArc()->Milestones;
    const int next = NarrativeManager::instance->MilestoneToPlayIndex();
    // The last milestone is the end of the bar, and needs no mark.
    const auto marks = ShowCopies(*_delimiterPrototype, *_delimiterParent, std::max<size_t>(milestones.size(), 1) - 1);
    for (int index = 0; index < std::ssize(marks); ++index) {
        Shape& mark = *marks[index];
        mark.SetColor(index == next ? _currentDelimiter : index < next ? _pastDelimiter : _inactiveDelimiter);
        mark.Frame().SetSize(index == next ? _wideDelimiter : _narrowDelimiter);
        PutAtShare(mark.GetNode(), ShareOfArc(milestones[index].CurrencyRequirement));
    }
}

void UINarrativeBar::UpdateBubbleCounter() {
    const cfg::NarrativeMilestone* milestone = NarrativeManager::instance->GetNextMilestoneToPlay();
    if (!milestone)
        return;
    _progressCount->SetText(GroupDigits(PointsToShow()) + "/" + GroupDigits(milestone->CurrencyRequirement));
    PutAtShare(_currentMilestoneTransform, ShareOfArc(milestone->CurrencyRequirement));
}

}  // namespace game
