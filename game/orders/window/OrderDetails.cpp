#include "game/orders/window/OrderDetails.h"

#include "engine/scene/ComponentClass.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Leaderboards.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/items/UIRequestRewardItem.h"
#include "game/interface/ShowCopies.h"
#include "game/interface/controls/Sprites.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/orders/window/RequestItems.h"
#include "game/player/state/OrderStates.h"

namespace game {

COMPONENT(OrderDetails)

void OrderDetails::SetContent(const RequestState& order) {
    const bool isAd = IsAd(&order);
    _adGroup->SetActive(isAd);
    _orderGroup->SetActive(!isAd);
    SetShown(_portraitBackground, !isAd);
    if (isAd)
        _portrait->SetPicture(_adCharacter);
    else
        ShowRequester(order);
    ShowGoods(order);
    ShowCopies(*_rewardPrefab, *_rewardHolder, InOrderOfShowing(order.RewardItems));

    const cfg::LeaderboardRequestSettings* contest = BoardRequestsManager::RequestHasLeaderboardScore(order);
    _leaderboardInfo->SetActive(contest != nullptr);
    if (contest)
        _leaderboardScore->SetTerm("Orders_contest_points", {GroupDigits(contest->LeaderboardScore)});
}

void OrderDetails::ShowRequester(const RequestState& order) {
    const cfg::Worker& neighbour = DB::instance->GameData.GetWorker(order.Requester);
    _portrait->SetPicture(GetListIconPath(neighbour));
    _portraitBackground->SetPicture("Sprites/Orders/" + order.RequesterBg);
    _requesterName->SetTerm(neighbour.NameLocale);
    // The words are derived from the order and not drawn, so that it keeps them.
    const size_t mood = std::hash<std::string>{}(order.Requester + std::to_string(order.ActualValue));
    _bark->SetTerm(fmt::format("Orders_bark_{}", mood % _barkCount + 1));
}

void OrderDetails::ShowGoods(const RequestState& order) {
    const std::vector<ItemPileState> goods(order.RequestItems.rbegin(), order.RequestItems.rend());
    for (UIRequestItemBig* cell : ShowCopies(*_itemPrefab, *_itemHolder, goods)) {
        cell->OnDragStart.RemoveAll(this);
        cell->OnDragStart.Add(this, [this](UIResourceItem* pressed) { OnGoodsPressed.Raise(pressed); });
    }
}

}  // namespace game
