#pragma once

#include "engine/motion/Tween.h"
#include "game/interface/UIComponentBase.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class ProgressBar;
class UIRequestItemSticker;
class UISpeedupButton;
struct RequestSlot;
struct RequestState;

/// The card of one place on the order board: the order's rewards, or the time until the next one.
class UIRequestListItem : public UIComponentBase {
public:
    Event<UIRequestListItem*> OnItemClick;

    RequestSlot* Slot() const;
    /// The order that is in the card's slot now; may be null.
    const RequestState* Request() const;
    /// The order that the card shows; may be null, or another than its slot's.
    const RequestState* CachedRequest() const;
    void SetSlot(RequestSlot* slot);
    void Clear() { SetSlot(nullptr); }

    void UpdateContent();
    /// Refreshes only the marks and the bar. The card does so by itself when the storage changes.
    void UpdateCanAccept();
    /// The card has an order, and the storage holds all that it asks for.
    bool IsEnough() const;

    void SetSelected(bool value);
    /// Hangs the card askew if its place is one of the board's corners.
    void SetAngle(int index);
    /// The plate with the order's points in a contest.
    Node* LeaderboardBack() const { return _leaderboardBack; }

    // Nothing calls this at present.

    /// Hangs the card askew by chance, and every second time with its back to the front.
    void RandomizeVisual();

private:
    void Initialize() override;
    void Enabled() override;
    void Disabled() override;
    void PointerClicked() override;

    void HandleSpeedupClick();
    void Appear();
    void UpdateTimer();
    float RestingScale() const { return _isSelected ? _selectedScale : 1; }

    Ref<Node> _turnNode, _scaleNode, _shadow;
    float _selectedScale = 1.2f;
    Vec2 _selectedShadowOffset{0};
    float _selectedShadowScale = 1;

    Ref<Node> _orderGroup, _selectedMark, _completionMark, _readyPin, _stickersParent, _adGroup;
    Ref<UIRequestItemSticker> _stickerPrefab;
    Ref<Image> _portrait;
    Ref<ProgressBar> _progressBar;
    Ref<Node> _leaderboardBack;
    Ref<Text> _leaderboardScore;

    Ref<Node> _emptyGroup;
    Ref<Text> _timerText;
    Ref<UISpeedupButton> _speedupButton;

    Ref<RequestSlot> _slot;
    Ref<const RequestState> _cachedRequest;
    Subscription _ticking, _following;
    RunningTween _scaling;
    bool _isSelected = false;

    BOOST_DESCRIBE_CLASS(UIRequestListItem, (UIComponentBase), (), (),
                         (_turnNode, _scaleNode, _shadow, _selectedScale, _selectedShadowOffset, _selectedShadowScale,
                          _orderGroup, _selectedMark, _completionMark, _readyPin, _stickersParent, _adGroup,
                          _stickerPrefab, _portrait, _progressBar, _leaderboardBack, _leaderboardScore, _emptyGroup,
                          _timerText, _speedupButton))
};

}  // namespace game
