#include "game/people/bubbles/UIOrbFarmDialog.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/RectFrame.h"
#include "engine/ui/text/Text.h"
#include "game/interface/display/RoomWithinDisplay.h"

namespace game {
namespace {

constexpr float BubbleMotionSeconds = 0.25f;
/// From the bubble's corner to its tail.
constexpr float TailInset = 72;
/// In canvas units. A bubble that has to stand farther from its speaker would point at somebody else.
constexpr float TailReach = 60;

}  // namespace

COMPONENT(UIOrbFarmDialog)

void UIOrbFarmDialog::Initialize() {
    UIWorldAttachableForMoving::Initialize();
    OnClick.Add(this, &UIOrbFarmDialog::HideBubble);
    SetLeft(true);
    GetNode()->SetLocalScale(Vec3(0));
    TweenScale(this, GetNode(), 1.0f, BubbleMotionSeconds).With(Ease::OutBack);
}

void UIOrbFarmDialog::SetContent(std::string_view term) {
    _text->SetTerm(term);
}

void UIOrbFarmDialog::SetPreferredWidth(float width) {
    RectFrame& frame = RectFrame::Of(_backLayout.Get());
    frame.SetSizeLimits(frame.MinSize(), {width, 0});
}

void UIOrbFarmDialog::SetLeft(bool isLeft) {
    _isLeft = isLeft;
    RectFrame& frame = RectFrame::Of(_backLayout.Get());
    frame.SetPivot({isLeft ? 1 : 0, 0});
    frame.SetAnchoredPosition({isLeft ? TailInset : -TailInset, frame.AnchoredPosition().y});
    UpdatePosition();
}

void UIOrbFarmDialog::UpdatePosition() {
    UIWorldAttachableForMoving::UpdatePosition();
    if (!_backLayout)  // hidden off the screen, and a hidden bubble is gone
        return;
    const Vec3 atSpeaker = GetNode()->LocalPosition();
    KeepWithinDisplay(*GetNode(), *_backLayout);
    _tail->SetActive(glm::distance(atSpeaker, GetNode()->LocalPosition()) < TailReach);
}

Vec3 UIOrbFarmDialog::GetWorldSpaceOffset() const {
    return _isLeft ? _worldOffset : _worldOffset * Vec3(-1, 1, -1);
}

void UIOrbFarmDialog::HideBubble() {
    StopTweens(this);
    TweenScale(this, GetNode(), 0.0f, BubbleMotionSeconds).With(Ease::InBack).OnComplete([this] {
        GetNode()->Destroy();
    });
}

void UIOrbFarmDialog::Disabled() {
    UIWorldAttachableForMoving::Disabled();
    GetNode()->Destroy();
}

}  // namespace game
