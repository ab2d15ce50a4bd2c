#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/motion/Tween.h"
#include "game/core/utils/ComponentObjectPool.h"
#include "game/interface/UIBase.h"
#include "game/interface/controls/UICounterEffect.h"

namespace engine {
class Image;
}

namespace game {

struct InventoryItemsEvent;

/// Shows how much the player has of one item, and counts to each new amount. A gain that has a flight shows only when
/// that lands, and one that is announced without `UpdateView` waits for the next flight.
class CountPanel : public UIBase {
public:
    /// Raised by the kinds of counter whose icon can be clicked.
    Event<> OnIconClick;
    Event<> OnChangedWithoutFlight;

    /// The id of the counted item. Empty for a counter that shows nothing.
    virtual std::string_view ItemName() const = 0;
    Image* Icon() const { return _icon; }
    /// The number that can be read now, also in the middle of counting.
    int ShownCount() const { return _shownCount; }

    /// Shows what the inventory holds: at once if `onInit`, else by counting.
    void UpdateView(bool onInit);
    /// Changes the number. `delay` is for an animated change, which begins in the next frame at the earliest.
    void SetCountText(int count, float delay, bool animated);
    /// Leaves to a flight whatever has changed in this frame. The caller calls the answer when the flight lands.
    virtual Callback<> ExpectFlight();
    /// Pops up by how much `count` exceeds the number shown, or the count of a pop-up that is still there.
    void ShowCounterEffect(int count, float delay = 0);

    /// The number that follows `current` on the way to `target`: large steps first, then ever smaller ones.
    static int NextCount(int current, int target);

    // Nothing calls this at present.

    /// Lets all counters of an item count to what the inventory holds.
    static void UpdatePanelWithItemId(std::string_view id);

protected:
    void ShowCount(int count);
    void Initialize() override;
    void Enabled() override { UpdateView(false); }

    /// Called when a flight has landed on any counter.
    virtual void TryUpdateView() {}
    virtual bool ShouldUpdateView(const InventoryItemsEvent& /*change*/) const { return true; }
    virtual void AnimateIcon();
    /// Called when the counting has arrived.
    virtual void HandleCountAnimChange() {}
    virtual std::string TextFor(int count) const;

    Ref<Image> _icon;

private:
    void CheckItems(const InventoryItemsEvent& change);
    /// What the player has, without the gains that still fly here.
    int ArrivedCount() const;
    void CountTo(int target);
    void PopUpGain(int from, int to);
    UICounterEffect* CreateEffect() const;

    Ref<Text> _countText;
    /// Where gains pop up. Without it, none do.
    OptionalRef<Node> _counterEffectContainer;
    CounterEffectAlign _counterEffectAlign = CounterEffectAlign::Left;
    bool _shouldAnimateIcon = true;

    ComponentObjectPool<UICounterEffect> _counterEffectPool{[this] { return CreateEffect(); }};
    RunningTween _counting;
    PendingCall _catchingUp;
    std::vector<std::weak_ptr<int>> _gainsOnTheirWay;
    int _shownCount = 0;
    int _target = 0;  // where the counting ends
    int _previousUpdatedAmount = 0;
    bool _hasBeenUpdated = false;

    BOOST_DESCRIBE_CLASS(CountPanel, (UIBase), (), (_icon),
                         (_countText, _counterEffectContainer, _counterEffectAlign, _shouldAnimateIcon))
};

}  // namespace game
