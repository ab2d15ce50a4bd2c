#pragma once

#include "game/interface/UIBase.h"
#include "game/player/ItemPileState.h"

namespace engine {
class Animator;
class Text;
}  // namespace engine

namespace game {

class UIMultiIcon;
class UISalesTruckLane;

/// A box of a waiting truck, which asks for a pile of one good: "UI/Trucks/Box".
class SalesBoxIcon : public UIBase {
public:
    /// Where a pointing hand belongs.
    Ref<Node> TutorialAnchor;
    /// Raised as the box is pressed, whether or not its lane then does anything.
    Event<> OnClick;

    void SetContent(int index, UISalesTruckLane* parent, const ItemPileState& pile, int exp);
    int Index() const { return _index; }
    const ItemPileState& Pile() const { return _pile; }
    /// The experience that filling the box pays.
    int Exp() const { return _exp; }
    /// The place from which the pay flies.
    Node* IconTransform() const;

    void SetEmpty();
    void SetFilled(bool animated);
    /// Drops the box into the hold, or takes it out.
    void ToggleBox(bool isOn, bool animated);
    void DropBox(bool animated);

    void OnPointerDown(const PointerEvent& event) override;

    // Nothing calls this at present.

    void CollectBox() { ToggleBox(false, true); }

private:
    void Enabled() override;
    void Disabled() override;
    void UpdateQuantityLook();

    Ref<Animator> _animator;
    Ref<UIMultiIcon> _icon, _dropIcon;
    Ref<Text> _quantity;
    Ref<Node> _readyMark;

    int _index = 0;
    Ref<UISalesTruckLane> _parent;
    ItemPileState _pile;
    int _exp = 0;
    Subscription _watchingStock;

    BOOST_DESCRIBE_CLASS(SalesBoxIcon, (UIBase), (TutorialAnchor), (),
                         (_animator, _icon, _dropIcon, _quantity, _readyMark))
};

/// A box of a truck that is back, which a press or a swipe unloads: "UI/Trucks/Reward".
class SalesBoxReward : public UIBase {
public:
    /// Where a pointing hand belongs.
    Ref<Node> TutorialAnchor;

    void SetContent(UISalesTruckLane* parent, int index, const ItemPileState& pile);
    int Index() const { return _index; }
    /// The place from which the reward flies.
    Node* IconTransform() const;
    void ToggleReward(bool isOn, bool animated);

    void OnPointerDown(const PointerEvent& event) override;

    // Nothing calls this at present.

    /// Shows or hides the board with the reward's count.
    void ToggleTable(bool isOn, bool animated);

private:
    void Initialize() override;
    void Collect();

    Ref<Animator> _animator;
    Ref<UIMultiIcon> _icon;
    Ref<Text> _quantity;

    int _index = 0;
    Ref<UISalesTruckLane> _parent;

    BOOST_DESCRIBE_CLASS(SalesBoxReward, (UIBase), (TutorialAnchor), (), (_animator, _icon, _quantity))
};

}  // namespace game
