#include "game/orders/orbs/OrderBoardOrbs.h"

#include "engine/core/Random.h"
#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/configuration/documents/Values.h"
#include "game/core/EventAggregator.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/display/RoomWithinDisplay.h"

namespace game {

COMPONENT(UIOrbOrderBoard)
COMPONENT(UIOrbOrderBoardCompleted)

void UIOrbOrderBoard::SetOccasion(Occasions value) {
    _iconCheck->SetActive(value == Occasions::Orders);
    _iconMail->SetActive(value == Occasions::Mail);
}

void UIOrbOrderBoard::Show(Cause cause) {
    UIWorldAttachableForMoving::Show(cause);
    if (cause == Cause::Owner)
        Play("appear");
}

void UIOrbOrderBoard::Hide(Cause cause) {
    if (cause == Cause::Owner && GetNode()->IsActiveInTree())
        Play("disappear");
    else
        UIWorldAttachableForMoving::Hide(cause);
}

void UIOrbOrderBoard::Play(std::string_view trigger) {
    _animator->ResetTrigger("appear");
    _animator->ResetTrigger("disappear");
    _animator->SetTrigger(trigger);
}

void UIOrbOrderBoard::HideAnimationEnd() {
    if (!IsVisible())
        GetNode()->SetActive(false);
}

void UIOrbOrderBoardCompleted::Initialize() {
    UIWorldAttachableForMoving::Initialize();
    EventAggregator::instance->OnSomeOverlayActivate.Add(this, &UIOrbOrderBoardCompleted::HideAnim);
    _place = RectFrame::Of(_animator).AnchoredPosition();
    SetShown(_animator, false);
}

void UIOrbOrderBoardCompleted::UpdatePosition() {
    UIWorldAttachableForMoving::UpdatePosition();
    KeepWithinDisplay(*GetNode(), *_animator->GetNode());
}

void UIOrbOrderBoardCompleted::ShowAnim(bool aboveCall) {
    const std::vector<cfg::StringElement>& texts = DB::UiSettings().CheeringTexts;
    if (texts.empty())
        return;
    _hiding.Cancel();
    _text->SetTerm(texts[Random::Shared().Range(0, static_cast<int>(texts.size()))].String);
    RectFrame::Of(_animator).SetAnchoredPosition(_place + Vec2(0, aboveCall ? _callHeight : 0));
    SetShown(_animator, true);
    _animator->ResetTrigger("Hide");
    _animator->SetTrigger("Show");
}

bool UIOrbOrderBoardCompleted::IsSpeaking() const {
    return _animator->CurrentState() == "cheer";
}

void UIOrbOrderBoardCompleted::HideAnim() {
    constexpr float Seconds = 0.5f;
    if (!_animator->GetNode()->IsActive() || _hiding.IsPending())
        return;
    _animator->SetTrigger("Hide");
    _hiding = DelayedCall(this, Seconds, [this] { SetShown(_animator, false); });
}

}  // namespace game
