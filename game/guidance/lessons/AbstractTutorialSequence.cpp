#include "game/guidance/lessons/AbstractTutorialSequence.h"

#include <algorithm>
#include <utility>

#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "game/camera/FarmCamera.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Tutorials.h"
#include "game/economy/SpeedupManager.h"
#include "game/economy/rewards/UIWindowLevelUp.h"
#include "game/farm/SceneManager.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/pointing/HighlightController.h"
#include "game/orders/orbs/OrderBoardOrbs.h"
#include "game/people/orbs/HeroOrbs.h"
#include "game/story/conversation/ConversationManager.h"
#include "game/story/conversation/ConversationPlayer.h"
#include "game/tutorial/TutorialBubble.h"
#include "game/tutorial/TutorialHand.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

constexpr float DefaultZoomFactor = 1.13f;
constexpr float StartZoomFactor = 1.5f;
constexpr float LessonZoomSeconds = 0.5f;
constexpr float LockedLevelUpSeconds = 3;
/// A tap that comes sooner after a bubble was meant for what was there before.
constexpr float ShortestReading = 0.4f;

std::vector<Node*> NodesOfTargets(const std::vector<LessonTarget>& targets) {
    std::vector<Node*> nodes;
    for (const LessonTarget& target : targets)
        nodes.push_back(target.Place);
    return nodes;
}

/// The hand points beyond the screen's edge, and the player cannot scroll there.
bool IsHandOutOfReach() {
    const TutorialHand* hand = TutorialHand::Instance;
    return hand && !hand->Points().empty() && !Rect{Vec2(0), Screen::Size()}.Contains(hand->Points().front()) &&
           FarmCamera::Instance && FarmCamera::Instance->IsLocked();
}

}  // namespace

AbstractTutorialSequence::AbstractTutorialSequence() {
    Clock::OnTick().Add(this, [this](float deltaTime) {
        // While somebody speaks, a tap anywhere will do.
        if (_awaitsTap || IsConversationPlaying())
            _lockedThings.Release();
        else
            _lockedThings.Update(deltaTime);
    });
    // The locks on clicks and camera end with their owner.
    OnStop([this] {
        SceneManager::instance->LongTapEnabled = true;
        HideArrow();
        TutorialBubble::CleanUp();
        HideHighlight();
        _lockedThings.Release();
        if (_showsFrames)
            HideFrames();
        while (!_keptOpen.empty())
            LetClose(_keptOpen.back().first);
    });
}

void AbstractTutorialSequence::HandleNewPart() {
    _tapWatch.Remove();
    _awaitsTap = _wasTapped = false;
}

bool AbstractTutorialSequence::IsPlayerLockedIn() const {
    const UIManager& interface = *UIManager::instance;
    const UIOverlayBase* top = interface.GetTop();
    // All of these wait for a tap, however long the player takes.
    if (_awaitsTap || IsConversationOpen() || interface.IsBusyWith(Activity::HeroPresentation) ||
        (top && top->ComesUnasked))
        return false;
    return interface.IsEverythingDisabled() || IsHandOutOfReach();
}

void AbstractTutorialSequence::DefaultLocks() {
    SpeedupManager::instance->AllFree |= std::exchange(_wasFree, false);
    SceneManager::instance->LongTapEnabled = false;
    FarmCamera::DecreaseLock(this);
    FarmCamera::Lock(this);
    BlockEverything();
    if (allowLevelup)
        return;
    DelayedCall(this, LockedLevelUpSeconds, [] {
        UIManager& interface = *UIManager::instance;
        if (interface.IsTopWindow<UIWindowLevelUp>() && interface.IsClickDisabled(nullptr) &&
            TutorialManager::instance->IsTutorialCompleted())
            interface.DeactivateTop(true);
    });
}

void AbstractTutorialSequence::UiUnlocks() {
    _wasFree |= std::exchange(SpeedupManager::instance->AllFree, false);
    SceneManager::instance->LongTapEnabled = true;
    ClearClickTargets();
}

void AbstractTutorialSequence::LeaveScreen() {
    UiUnlocks();
    FarmCamera::DecreaseLock(this);
}

void AbstractTutorialSequence::DefaultUnlocks() {
    UiUnlocks();
    for (int locks = FarmCamera::Instance ? FarmCamera::Instance->LockCount() : 0; locks > 0; --locks)
        FarmCamera::DecreaseLock(this);
    ConversationManager::instance->Stop();
    HideBubble();
}

void AbstractTutorialSequence::BlockEverything() {
    ClearClickTargets();  // earlier targets would refuse the block's exceptions
    UIManager::instance->SetBlockEverything(this, true);
}

void AbstractTutorialSequence::SetClickTarget(LessonTarget target) {
    UIManager::instance->SetClickTarget(this, target.Place);
}

void AbstractTutorialSequence::AddClickTargets(const std::vector<LessonTarget>& targets) {
    UIManager::instance->AddClickTargets(this, NodesOfTargets(targets));
}

void AbstractTutorialSequence::ClearClickTargets() {
    UIManager::instance->ClearClickTargets();
}

void AbstractTutorialSequence::SetIgnoreForCurrentBlock(const std::vector<LessonTarget>& targets) {
    UIManager::instance->SetIgnoreForCurrentBlock(NodesOfTargets(targets));
}

void AbstractTutorialSequence::KeepOpen(UIOverlayBase* overlay) {
    if (overlay && std::ranges::none_of(_keptOpen, [&](const auto& kept) { return kept.first == overlay; }))
        _keptOpen.emplace_back(overlay, std::exchange(overlay->IsIgnoreMissClick, true));
}

void AbstractTutorialSequence::LetClose(UIOverlayBase* overlay) {
    const auto kept = std::ranges::find_if(_keptOpen, [&](const auto& each) { return each.first == overlay; });
    if (kept == _keptOpen.end())
        return;
    if (overlay)
        overlay->IsIgnoreMissClick = kept->second;
    _keptOpen.erase(kept);
}

void AbstractTutorialSequence::ShowBubble(std::string_view id) {
    if (const cfg::TutorialBubble* bubble = DB::instance->GameData.Find<cfg::TutorialBubble>(id))
        TutorialBubble::Get().Show(*bubble);
}

void AbstractTutorialSequence::ShowBubbleByIndex(int index) {
    if (index >= 0 && index < std::ssize(_bubbles) && _bubbles[index])
        ShowBubble(_bubbles[index]->Id);
}

void AbstractTutorialSequence::HideBubble() {
    TutorialBubble::Hide();
}

void AbstractTutorialSequence::KeepInView(LessonTarget thing) {
    TutorialBubble& bubble = TutorialBubble::Get();
    Override(&bubble, bubble.AlsoInView, thing.Place);
}

void AbstractTutorialSequence::PlayConversation(std::string_view name) {
    ConversationManager::instance->Play(name);
}

void AbstractTutorialSequence::PlayConversationByIndex(int index) {
    if (index >= 0 && index < std::ssize(_conversations) && !_conversations[index].Value.empty())
        PlayConversation(_conversations[index].Value);
}

TutorialHand& AbstractTutorialSequence::Hand() {
    return TutorialHand::Get();
}

void AbstractTutorialSequence::ShowArrow(LessonTarget target, std::optional<HandAngle> angle) {
    if (!target.Place)
        return;
    Hand().Show(target.Place, angle.value_or(HandAngle::BottomRight));
    Hand().ChangeArrow(!target.Place->Get<SceneObjectView>());
}

void AbstractTutorialSequence::HideArrow() {
    TutorialHand::Hide();
}

void AbstractTutorialSequence::PointAt(LessonTarget target, std::optional<int> bubble, std::optional<HandAngle> angle) {
    SetClickTarget(target);
    HideArrow();
    if (bubble)
        ShowBubbleByIndex(*bubble);
    ShowArrow(target, angle);
    Hand().ComeAfter(ShowHandDelay);
}

void AbstractTutorialSequence::StopPointing() {
    CancelDelayedActions();
    BlockEverything();
    HideArrow();
    HideBubble();
    HideHighlight();
}

void AbstractTutorialSequence::AwaitTap() {
    HandleNewPart();
    _awaitsTap = true;
    _tapWatch = Clock::OnTick().Add(this, [this, since = Clock::Time(), isPressed = false]() mutable {
        // A tap on what covers the bubble doesn't mean that it has been read.
        isPressed |= Input::WentDown() && Clock::Time() - since >= ShortestReading &&
                     !UIManager::instance->IsWaitingForServer() && !TutorialHand::IsLessonCovered();
        _wasTapped |= isPressed && Input::WentUp();
    });
}

void AbstractTutorialSequence::ShowHighlight(LessonTarget target) {
    if (HighlightController::instance)
        HighlightController::instance->EnablePass(target.Place, true);
}

void AbstractTutorialSequence::HideHighlight() {
    if (HighlightController::instance && HighlightController::instance->IsEnabled())
        HighlightController::instance->DisablePass();
}

void AbstractTutorialSequence::ShowFrames() {
    _showsFrames = true;
    UIManager::instance->OnHideHud.Raise();
    ConversationPlayer::Instance->ShowFrames();
}

void AbstractTutorialSequence::HideFrames() {
    _showsFrames = false;
    UIManager::instance->OnBringHudBack.Raise();
    if (!IsConversationOpen())
        ConversationPlayer::Instance->HideFrames();
}

void AbstractTutorialSequence::LookAt(Vec3 position) {
    if (IsAfterReload() && FarmCamera::Instance)
        FarmCamera::Instance->SetPosition(position);
    else
        FarmCamera::LookAt(position, true, false);
}

void AbstractTutorialSequence::ZoomToDefault() {
    FarmCamera::Zoom(DefaultZoomFactor, LessonZoomSeconds, Ease::OutQuad);
}

void AbstractTutorialSequence::StepBack() {
    if (FarmCamera::Instance && FarmCamera::Instance->ZoomFactor() < DefaultZoomFactor)
        ZoomToDefault();
}

void AbstractTutorialSequence::ZoomToStartSequences() {
    FarmCamera::Zoom(StartZoomFactor, LessonZoomSeconds, Ease::OutQuad);
}

bool AbstractTutorialSequence::IsCameraStable() {
    const FarmCamera* camera = FarmCamera::Instance;
    return !camera || !(camera->IsScrollToPosition() || camera->IsZooming() || camera->IsZoomToFactor() ||
                        camera->IsScrollingOrInertia());
}

bool AbstractTutorialSequence::IsConversationPlaying() {
    return ConversationManager::instance->IsConversationPending();
}

bool AbstractTutorialSequence::IsConversationOpen() {
    return ConversationManager::instance->IsOpen();
}

bool AbstractTutorialSequence::IsAnybodyThanking() {
    const Node* orbs = UIManager::instance->OrbsRoot;
    const auto* forOrder = orbs ? orbs->GetBelow<UIOrbOrderBoardCompleted>() : nullptr;
    return (forOrder && forOrder->IsSpeaking()) || (orbs && orbs->GetBelow<UIOrbTaskComplete>());
}

bool AbstractTutorialSequence::HasActiveOverlay() {
    return IsConversationPlaying() || UIManager::instance->IsTop();
}

bool AbstractTutorialSequence::IsLevelUpActive() {
    return UIManager::instance->IsBusyWith(Activity::LevelUp);
}

bool AbstractTutorialSequence::NeedWaitForOverlay() {
    return UIManager::NeedWaitForOverlay();
}

bool AbstractTutorialSequence::HasBlockingActivities() {
    return IsConversationPlaying() || NeedWaitForOverlay() ||
           UIManager::instance->IsBusyWith(Activity::HeroPresentation);
}

}  // namespace game
