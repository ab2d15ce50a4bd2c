/*
 * Shows how far an animal's timer has run and when its product waits, and turns presses and sweeps
 * into a click event for that animal. SetContent binds the animal; a half-second tick then calls
 * Refresh, which hands the timer's progress to SetProgress. Collecting and speeding up both go out
 * through EventAggregator.
 */
#include "game/production/pasture/UIOrbAnimal.h"

#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/drag/SweepTarget.h"
#include "game/configuration/AssetPaths.h"
#include "game/core/EventAggregator.h"
#include "game/interface/controls/DragAndDropable.h"
#include "game/interface/controls/UIMultiIcon.h"
#include "game/interface/controls/buttons/UISpeedupButton.h"
#include "game/player/state/ProductionStates.h"
#include "game/production/models/FarmPasture.h"
#include "game/production/pasture/UIAnimalCollectTarget.h"

namespace game {

COMPONENT(UIOrbAnimal)

void UIOrbAnimal::Initialize() {
    UIOrbProductionUnit::Initialize();
    _dropReadyButton->OnDown.Add(this, &UIOrbAnimal::TryCollect);
    // A sweep is ignored while something is being dragged, so an item carried across the product
    // does not collect it here.
    _dropReadyButton->GetNode()->Add<SweepTarget>()->OnSwept.Add(this, [this](const PointerEvent&) {
        if (!DragAndDropable::IsActive())
            TryCollect();
    });
    Resume();
}

void UIOrbAnimal::SetContent(FarmAnimalView& animal, const cfg::Item& product, const cfg::Item& food) {
    TargetAnimal = &animal;
    GetNode()->SetAsFirstSibling();
    // Ties the button to the animal, so that UIWindowPastureHitRect can find the animal by its
    // product. A later call reuses the component and points it at the new animal.
    _dropReadyButton->GetNode()->GetOrAdd<UIAnimalCollectTarget>()->Animal = &animal;
    _dropReadyIcon->SetContent(&product, 1);
    _foodIcon->SetPicture(GetIconPath(food));
    Refresh();
}

void UIOrbAnimal::Resume() {
    // Drops the earlier subscription, so that a second Resume does not leave two ticks running.
    Pause();
    _refreshing = EventAggregator::instance->OnHalfSecondTick.Add(this, [this](float) { Refresh(); });
}

void UIOrbAnimal::Refresh() {
    if (TargetAnimal)
        SetProgress(TargetAnimal->State().fedTimer.Progress());
}

void UIOrbAnimal::SetProgress(float progressValue) {
    // A waiting animal shows as complete whatever its timer says: progress 0.4 becomes 1.
    // TargetAnimal must be set, which Refresh checks first.
    const bool isReady = TargetAnimal->State().status == AnimalStatus::WaitingForCollect;
    UIOrbProductionUnit::SetProgress(isReady ? 1 : progressValue);
    _animator->SetBool("ShowDrop", isReady);
}

void UIOrbAnimal::HandleFrameTick(float deltaTime) {
    UIOrbProductionUnit::HandleFrameTick(deltaTime);
    ShowTimer(TargetAnimal->State().fedTimer, TargetAnimal->Pasture());
}

void UIOrbAnimal::HandleSpeedUp() {
    EventAggregator::instance->HandleAnimalSpeedUpClick(TargetAnimal);
}

// The exchange stores this frame and returns the one stored before. With a press and a sweep both
// in frame 500, the first compares -1 with 500 and sends the click, the second compares 500 with
// 500 and sends nothing.
void UIOrbAnimal::TryCollect() {
    // A finger that comes down on the product has also swept onto it.
    if (std::exchange(_collectFrame, Clock::FrameNumber()) != Clock::FrameNumber())
        EventAggregator::instance->HandleAnimalClick(TargetAnimal);
}

bool UIOrbAnimal::HasGift() const {
    return TargetAnimal && TargetAnimal->CanCollect();
}

void UIOrbAnimal::PlayFeed() {
    _feedAnim->SetTrigger("Show");
}

void UIOrbAnimal::HideDrop() {
    _animator->SetBool("ShowDrop", false);
}

Node* UIOrbAnimal::FlyIconStartPosition() const {
    return _dropReadyIcon->GetNode();
}

UIButton* UIOrbAnimal::DropReadyButton() const {
    return _dropReadyButton;
}

UIMultiIcon* UIOrbAnimal::DropReadyIcon() const {
    return _dropReadyIcon;
}

}  // namespace game
