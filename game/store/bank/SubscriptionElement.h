#pragma once

#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/overlays/UIPopupBase.h"

namespace cfg {
struct Subscriptions;
}

namespace game {

/// A subscription's card in the bank: on sale, with a reward to collect, or waiting for the next.
class SubscriptionElement : public UIBase {
public:
    /// The unlock that remembers that the player has been to the bank, and so has seen the subscriptions.
    static constexpr const char* FirstShownUnlockKey = "first_shown_subscription";

    /// Shows a subscription, which must have a state.
    void SetContent(const cfg::Subscriptions& item);

private:
    void UpdateView();

    Ref<Node> _canBuyView, _activeView, _canCollectView, _waitingView;
    Ref<Text> _caption, _totalReward, _collected;
    std::vector<Ref<Text>> _oneReward, _timers;
    Ref<Image> _icon;
    Ref<UIButton> _buyButton, _getRewardButton, _tooltipButton;
    const cfg::Subscriptions* _item = nullptr;

    BOOST_DESCRIBE_CLASS(SubscriptionElement, (UIBase), (), (),
                         (_canBuyView, _activeView, _canCollectView, _waitingView, _caption, _totalReward, _collected,
                          _oneReward, _timers, _icon, _buyButton, _getRewardButton, _tooltipButton))
};

/// Explains a subscription, and sells it unless it is running.
class SubscriptionTooltip : public UIPopupBase {
public:
    void SetContent(const cfg::Subscriptions& item);

private:
    void Initialize() override;
    void Opened() override;
    void UpdateView();

    Ref<Text> _title, _description, _totalReward, _oneReward;
    Ref<UIButton> _buyButton;
    const cfg::Subscriptions* _item = nullptr;

    BOOST_DESCRIBE_CLASS(SubscriptionTooltip, (UIPopupBase), (), (),
                         (_title, _description, _totalReward, _oneReward, _buyButton))
};

}  // namespace game
