/*
 * Draws the goods that a truck's box asks for and the reward that it brings, and passes clicks on
 * to the lane by index. Neither part changes the storage or the truck itself; that is left to the
 * lane. SetContent must come before the first click, as it stores the lane that gets it. While
 * enabled, a request box also follows the storage to keep its number and mark right.
 */
#include "game/orders/trucks/window/SalesBoxes.h"

#include "engine/core/Strings.h"
#include "engine/input/Input.h"
#include "engine/input/Pick.h"
#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/drag/SweepTarget.h"
#include "engine/ui/text/Text.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/InventoryItemsEvent.h"
#include "game/economy/InventoryManager.h"
#include "game/interface/controls/UIMultiIcon.h"
#include "game/orders/trucks/window/UISalesTruckLane.h"

namespace game {
namespace {

// Without animation the state starts at 1.0, its end, so the final pose shows at once.
void PlayOrSkip(Animator& animator, std::string_view state, bool animated) {
    animator.Play(state, animated ? 0.0f : 1.0f);
}

}  // namespace

COMPONENT(SalesBoxIcon)

void SalesBoxIcon::SetContent(int index, UISalesTruckLane* parent, const ItemPileState& pile, int exp) {
    _index = index;
    _parent = parent;
    _pile = pile;
    _exp = exp;
    _icon->SetContent(pile.Item(), 1);
    _dropIcon->SetContent(pile.Item(), 1);
    _quantity->SetText("x" + GroupDigits(pile.Count));
    // The storage's event tells only of later changes, so a new pile needs its first look here.
    UpdateQuantityLook();
}

Node* SalesBoxIcon::IconTransform() const {
    return _dropIcon->GetNode();
}

void SalesBoxIcon::SetEmpty() {
    _animator->Play("BoxEmpty");
}

void SalesBoxIcon::SetFilled(bool animated) {
    // The still pose is a state of its own here, not the end of the moving one as in PlayOrSkip.
    _animator->Play(animated ? "BoxFill" : "BoxFilled");
}

void SalesBoxIcon::ToggleBox(bool isOn, bool animated) {
    if (isOn)
        DropBox(animated);
    else
        PlayOrSkip(*_animator, "BoxFlyOff", animated);
}

void SalesBoxIcon::DropBox(bool animated) {
    _animator->Play(animated ? "BoxFlyIn" : "BoxReady");
}

void SalesBoxIcon::OnPointerDown(const PointerEvent& event) {
    UIBase::OnPointerDown(event);
    if (!MayClick(*GetNode()))
        return;
    // Listeners hear of the click before the lane acts on it.
    OnClick.Raise();
    _parent->HandleBoxClicked(_index);
}

void SalesBoxIcon::Enabled() {
    // The subscription is kept so that Disabled can end it. Changes to other items are ignored.
    _watchingStock =
        EventAggregator::instance->OnInventoryItemsChanged.Add(this, [this](const InventoryItemsEvent& change) {
            if (EqualsIgnoringCase(change.ItemId, _pile.ItemName))
                UpdateQuantityLook();
        });
}

void SalesBoxIcon::Disabled() {
    UIBase::Disabled();
    _watchingStock.Remove();
}

void SalesBoxIcon::UpdateQuantityLook() {
    // The whole pile must be there: with 5 asked for, 4 in the storage look short and 5 enough.
    const bool isEnough = InventoryManager::instance->Count(_pile.ItemName) >= _pile.Count;
    _quantity->SetStyle(isEnough ? "number-enough" : "number-short");
    _readyMark->SetActive(isEnough);
}

COMPONENT(SalesBoxReward)

void SalesBoxReward::Initialize() {
    UIBase::Initialize();
    GetNode()->GetOrAdd<SweepTarget>()->OnSwept.Add(this, [this] {
        // A finger that is pressed down on the reward also sweeps onto it, and must not count twice.
        if (!Input::WentDown())
            Collect();
    });
}

void SalesBoxReward::SetContent(UISalesTruckLane* parent, int index, const ItemPileState& pile) {
    _parent = parent;
    _index = index;
    _icon->SetContent(pile.Item(), 1);
    _quantity->SetText("x" + GroupDigits(pile.Count));
}

Node* SalesBoxReward::IconTransform() const {
    return _icon->GetNode();
}

void SalesBoxReward::ToggleReward(bool isOn, bool animated) {
    PlayOrSkip(*_animator, isOn ? "RewardAppear" : "RewardDisappear", animated);
}

void SalesBoxReward::ToggleTable(bool isOn, bool animated) {
    PlayOrSkip(*_animator, isOn ? "TableOn" : "TableOff", animated);
}

void SalesBoxReward::OnPointerDown(const PointerEvent& event) {
    UIBase::OnPointerDown(event);
    if (MayClick(*GetNode()))
        Collect();
}

void SalesBoxReward::Collect() {
    // A press and a sweep meet here. Nothing in this class remembers that the reward was taken, so
    // each call reaches the lane.
    _parent->HandleRewardClicked(_index);
}

}  // namespace game
