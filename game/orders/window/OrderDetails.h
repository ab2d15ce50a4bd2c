#pragma once

#include <string>

#include "engine/core/LinkTo.h"
#include "game/interface/UIBase.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class UIRequestItemBig;
class UIRequestRewardItem;
class UIResourceItem;
struct RequestState;

/// One order in full: who asks, for what, and what it pays. The buttons to deliver and remove it are the window's.
class OrderDetails : public UIBase {
public:
    Event<UIResourceItem*> OnGoodsPressed;

    void SetContent(const RequestState& order);

private:
    void ShowRequester(const RequestState& order);
    void ShowGoods(const RequestState& order);

    Ref<Node> _orderGroup, _adGroup;
    Ref<Image> _portrait, _portraitBackground;
    /// The portrait on an order for a video.
    LinkTo<Texture> _adCharacter;
    Ref<Text> _requesterName, _bark;
    /// How many things a neighbour may say: the terms "Orders_bark_1" and following.
    int _barkCount = 1;
    Ref<Node> _itemHolder, _rewardHolder;
    Ref<UIRequestItemBig> _itemPrefab;
    Ref<UIRequestRewardItem> _rewardPrefab;
    Ref<Node> _leaderboardInfo;
    Ref<Text> _leaderboardScore;

    BOOST_DESCRIBE_CLASS(OrderDetails, (UIBase), (), (),
                         (_orderGroup, _adGroup, _portrait, _portraitBackground, _adCharacter, _requesterName, _bark,
                          _barkCount, _itemHolder, _rewardHolder, _itemPrefab, _rewardPrefab, _leaderboardInfo,
                          _leaderboardScore))
};

}  // namespace game
