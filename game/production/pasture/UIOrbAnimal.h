#pragma once

#include "game/core/EventPayloads.h"
#include "game/interface/ClickControl.h"
#include "game/production/units/UIOrbProductionUnit.h"

namespace engine {
class Animator;
class Image;
}  // namespace engine

namespace game {

class UIButton;
class UIMultiIcon;

/// Shows an animal's product when that is ready. A press on it, or a finger that sweeps across, collects it.
class UIOrbAnimal : public UIOrbProductionUnit, public GiftHolder {
public:
    Ref<FarmAnimalView> TargetAnimal;

    void SetContent(FarmAnimalView& animal, const cfg::Item& product, const cfg::Item& food);
    /// Shows the animal as it is now. The orb also does so by itself, twice a second.
    void Refresh();
    void SetProgress(float progressValue) override;
    bool HasGift() const override;
    void PlayFeed();
    void Pause() { _refreshing.Remove(); }
    void Resume();

    UIButton* DropReadyButton() const;
    UIMultiIcon* DropReadyIcon() const;

    // Nothing calls these at present.

    void HideDrop();
    Node* FlyIconStartPosition() const;

private:
    void Initialize() override;
    /// A pen full of baskets would hide the animals. An open timer has to be read, however far away it is.
    bool ShrinksWithTheFarm() const override { return !TimerGroup()->IsActive(); }
    /// The basket stays over its own animal.
    bool MakesRoom() const override { return false; }
    void HandleFrameTick(float deltaTime) override;
    void HandleSpeedUp() override;
    void TryCollect();

    Ref<Animator> _animator, _feedAnim;
    Ref<Image> _foodIcon;
    Ref<UIButton> _dropReadyButton;
    Ref<UIMultiIcon> _dropReadyIcon;

    Subscription _refreshing;
    int64_t _collectFrame = -1;

    BOOST_DESCRIBE_CLASS(UIOrbAnimal, (UIOrbProductionUnit), (), (),
                         (_animator, _feedAnim, _foodIcon, _dropReadyButton, _dropReadyIcon))
};

}  // namespace game
