#include "game/production/factory/ProductPlace.h"

#include "engine/input/Pick.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/drag/Draggable.h"
#include "game/interface/Fades.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/controls/UIMultiIcon.h"

namespace game {

COMPONENT(FarmMixQueueSlotItem)
COMPONENT(StorageItem)

bool ProductPlace::SetContent(const cfg::Item* item, int count) {
    if (item == _item && count == _count)
        return false;
    _item = item;
    _count = count;
    _currentAnimation.Finish();
    _cell->Show({.State = item ? _takenState : _freeState, .Count = count > 1 ? std::optional(count) : std::nullopt});
    ShowItem(item, count);
    return true;
}

void ProductPlace::ShowItem(const cfg::Item* item, int count) {
    SetShown(_icon, item != nullptr);
    _icon->SetMaterial(std::nullopt);
    _icon->SetContent(item, count);
    SetOpacity(_icon->GetNode(), 1);
}

void ProductPlace::FlyIn(Vec3 from) {
    constexpr float Seconds = 0.4f;
    _currentAnimation.Finish();
    if (!_item || !IsRunning())
        return;
    Node* icon = _icon->GetNode();
    // On its way it passes over whatever stands later in the window.
    Canvas* lift = icon->Get<Canvas>();
    lift->HasOwnOrder = true;
    const Vec3 home = icon->LocalPosition();
    icon->SetPosition(from);
    _isFlyingIn = true;
    _currentAnimation = TweenSequence(this)
                            .Append(TweenLocalPosition(this, icon, home, Seconds).With(Ease::InOutCubic))
                            .AppendCall([this] { _isFlyingIn = false; })
                            .Append(PunchScale(this, icon, Vec3(0.22f), 0.3f, 3))
                            .OnComplete([lift] { lift->HasOwnOrder = false; });
}

void ProductPlace::PopIn() {
    FinishTweens(GetNode());
    GetNode()->SetLocalScale(Vec3(0));
    TweenScale(this, GetNode(), 1, 0.45f).With(Ease::OutBack);
}

void ProductPlace::AnimJump() {
    Node* icon = _icon->GetNode();
    if (_item && !_currentAnimation.IsRunning())
        _currentAnimation = TweenLocalPosition(this, icon, Coordinate::Y, icon->LocalPosition().y + 20, 0.16f).Yoyo(2);
}

void ProductPlace::Disabled() {
    UIBase::Disabled();
    _currentAnimation.Finish();
}

void FarmMixQueueSlotItem::SetRecipePreview(const cfg::Item* item) {
    if (std::exchange(_previewed, item) == item || Item())
        return;
    ShowItem(item, 1);
    _icon->SetMaterial(IconMaterial::Glitter);
    SetOpacity(_icon->GetNode(), 0.55f);
}

void FarmMixQueueSlotItem::SetDimmed(bool isDimmed) {
    if (Item())
        SetOpacity(_icon->GetNode(), isDimmed ? 0.3f : 1);
}

void StorageItem::OnPointerDown(const PointerEvent& event) {
    ProductPlace::OnPointerDown(event);
    HandleSwipe();
}

void StorageItem::OnPointerUp(const PointerEvent& event) {
    ProductPlace::OnPointerUp(event);
    _isTouched = false;
}

void StorageItem::OnPointerEnter(const PointerEvent& event) {
    if (event.IsPressed && !Draggable::Current())
        HandleSwipe();
}

/// A finger that comes down also enters, and is one touch all the same.
void StorageItem::HandleSwipe() {
    if (MayClick(*GetNode()) && !std::exchange(_isTouched, true))
        OnSwipe.Raise(*this);
}

}  // namespace game
