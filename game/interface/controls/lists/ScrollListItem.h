#pragma once

#include "game/interface/UIBase.h"

namespace game {

/// An entry of a `UIScrollList`. The window or the saved state holds it.
class IScrollListItemData : public Object {
public:
    /// True when the player has had the entry before their eyes for a while.
    bool Seen = false;
};

/// A row or card of a `UIScrollList`, which shows one entry after the other as the list scrolls.
class ScrollListItem : public UIBase {
public:
    IScrollListItemData* BaseData() const { return _baseData; }

    /// Shows an entry. An override calls its base first.
    virtual void SetContent(IScrollListItemData* data);
    /// Says whether the player can see the entry now. After some time of that, it counts as seen.
    virtual void SetObservable(bool value);
    void SetTimeToSee(float seconds) { _timeToSee = seconds; }
    void CancelDelayed() { _delayedSeen.Cancel(); }

protected:
    virtual void HandleElementSeen();
    void Disabled() override;

private:
    Ref<IScrollListItemData> _baseData;
    float _timeToSee = 0;
    PendingCall _delayedSeen;

    BOOST_DESCRIBE_CLASS(ScrollListItem, (UIBase), (), (), ())
};

}  // namespace game
