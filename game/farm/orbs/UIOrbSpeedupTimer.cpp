#include "game/farm/orbs/UIOrbSpeedupTimer.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/input/Pick.h"
#include "engine/motion/NodeTweens.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/core/time/TimeUtils.h"
#include "game/economy/SpeedupManager.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/display/RoomWithinDisplay.h"
#include "game/player/TimerState.h"
#include "game/tutorial/TutorialManager.h"

namespace game {

void UIOrbSpeedupTimer::Initialize() {
    UIOrbAbstractForBuilding::Initialize();
    _ownPriority = Priority;
    _buttonConfirmSpeedup->OnClick.Add(this, &UIOrbSpeedupTimer::HandleSpeedupClick);
    _buttonReady->OnClick.Add(this, [this] { OnReadyClick.Raise(); });
    OnClick.Add(this, [this] {
        if (_targetTimer && _inProgress->IsActive())
            ShowSpeedup();
    });
    _buttonConfirmSpeedup->SetCurrencyIcon(GetIconPath(SpeedupManager::SpeedupItem()));
    ToggleCompleted(false);
    HideTutorialHand();
    HideSpeedup();
}

void UIOrbSpeedupTimer::SetContent(const TimerState* targetTimer, Callback<> handleSpeedup,
                                   std::string_view speedupHint, const std::vector<Node*>& additionalTargets) {
    _targetTimer = targetTimer;
    _onSpeedupConfirmed = std::move(handleSpeedup);
    _additionalTargets.assign(additionalTargets.begin(), additionalTargets.end());
    _additionalTargets.emplace_back(GetNode());
    _title->SetTerm(speedupHint);
    SetShown(_title, !speedupHint.empty());
    HideSpeedup();
    UpdateProgress();
}

float UIOrbSpeedupTimer::Progress() const {
    return _targetTimer ? _targetTimer->Progress() : 0;
}

float UIOrbSpeedupTimer::GetTimeLeft() const {
    return _targetTimer ? _targetTimer->Remaining() : 0;
}

void UIOrbSpeedupTimer::SetReadyToUnwrap(bool value) {
    if (value)
        HideSpeedup();
    ToggleProgress(!value);
    ToggleCompleted(value);
}

void UIOrbSpeedupTimer::UpdateByFrameTick(float deltaTime) {
    UIOrbAbstractForBuilding::UpdateByFrameTick(deltaTime);
    UpdateProgress();
    UpdateMissclickForSpeedup();
}

void UIOrbSpeedupTimer::UpdatePosition() {
    UIOrbAbstractForBuilding::UpdatePosition();
    if (_speedupObject->IsActive())
        KeepWithinDisplay(*GetNode(), *_speedupObject);
}

void UIOrbSpeedupTimer::UpdateProgress() {
    if (!_targetTimer || !_inProgress->IsActiveInTree())
        return;
    UpdateVisualTimer(GetTimeLeft());
    if (_speedupObject->IsActive())
        _buttonConfirmSpeedup->SetPrice(SpeedupManager::GetPriceVisual(GetTimeLeft()));
}

bool UIOrbSpeedupTimer::DoShowProgress() const {
    return Progress() > 0 && Progress() < 1;
}

void UIOrbSpeedupTimer::UpdateVisualTimer(float secondsLeft) {
    const std::string caption = TimeUtils::GetTimeCaption(secondsLeft);
    for (Text* text : _timerText)
        text->SetText(caption);
    for (Graphic* fill : _timerFill)
        SetFillAmount(*fill, DoShowProgress() ? Progress() : 0);
}

// The offer to finish at once

void UIOrbSpeedupTimer::ShowSpeedup() {
    _offerFrame = Clock::FrameNumber();
    if (_speedupObject->IsActive())
        return;
    _speedupObject->SetActive(true);
    OnShowSpeedup();
    UpdateProgress();
}

void UIOrbSpeedupTimer::HideSpeedup() {
    if (!_speedupObject->IsActive())
        return;
    _speedupObject->SetActive(false);
    OnHideSpeedup();
}

void UIOrbSpeedupTimer::OnShowSpeedup() {
    _timerObject->SetActive(false);
    PopIn(*_speedupObject);
    UpdatePriority();
}

void UIOrbSpeedupTimer::OnHideSpeedup() {
    _timerObject->SetActive(true);
    PopIn(*_timerObject);
    UpdatePriority();
}

void UIOrbSpeedupTimer::ToggleCompleted(bool doShow) {
    _completed->SetActive(doShow);
    UpdatePriority();
}

/// What is ready lies over what isn't. The offer is large, and would lie under the bubbles of the houses before it.
void UIOrbSpeedupTimer::UpdatePriority() {
    const int priority = _ownPriority + (_speedupObject->IsActive() ? 2 : _completed->IsActive() ? 1 : 0);
    if (std::exchange(Priority, priority) != priority)
        UIManager::instance->SortOrbs();
}

void UIOrbSpeedupTimer::PopIn(Node& face) {
    StopTweens(&face);
    face.SetLocalScale(Vec3(0.5f));
    TweenScale(this, &face, 1.0f, DB::UiSettings().PopupOpenScaleTime).With(Ease::OutBack);
}

void UIOrbSpeedupTimer::ShowTutorialHand() {
    ShowSpeedup();
    _tutorialHand->SetActive(true);
}

void UIOrbSpeedupTimer::UpdateMissclickForSpeedup() {
    if (!_speedupObject->IsActive() || !Input::WentDown() || Clock::FrameNumber() == _offerFrame)
        return;
    if (_tutorialHand->IsActive() || TutorialManager::instance->IsTeaching())
        return;
    const std::vector<Hit> hits = Pick(Input::PointerPosition());
    const auto isPressed = [&](const Node* area) { return area && hits.front().Target->IsWithin(area); };
    if (hits.empty() || std::ranges::none_of(_additionalTargets, isPressed))
        HideSpeedup();
}

void UIOrbSpeedupTimer::HandleSpeedupClick() {
    if (_targetTimer)
        SpeedupManager::instance->ShowSpeedupConfirm([this] { return GetTimeLeft(); },
                                                     {this, [this] { _onSpeedupConfirmed(); }});
}

}  // namespace game
