#pragma once

#include <string>
#include <vector>

#include "game/people/hiring/HireCards.h"
#include "game/people/window/UIWorkerWindowView.h"

namespace game {

class HouseLimitView;
struct HireResult;

/// The page of the workers' window with the candidates. The rules are `WorkerHire`'s.
class UIHireWorkersView : public UIWorkerWindowView {
public:
    void Activate(const FarmHouse* currentHouse, Callback<> onBackClick) override;
    void UpdateItems() override;

    /// The building that lacks somebody. Its window opens again after a hire.
    Ref<SceneObjectBase> ReturnBuilding;
    /// Names the object that the shop shows again after a hire. With an empty id, the shop stays closed.
    void SetShopReturnTarget(std::string id) { _shopReturnObject = std::move(id); }
    UIPremiumWorkerItem* PremiumWorker() const { return _premiumItem; }

    // For the cards

    void HandleItemClick(UIWorkerHireItem& item);
    void HandleRefreshClick(UIWorkerHireItem& item);
    void HandleSpeedUpClick(UIWorkerHireItem& item);

    // Nothing calls this at present.

    /// The card of a slot. Null unless it is in view.
    UIWorkerHireItem* GetSlotByIndex(int index) const;

private:
    void Initialize() override;
    void Enabled() override;

    void UpdatePremiumHireItem();
    void UpdateRefreshTimer();
    void ShowLimitHint();

    void HandlePremiumBuyClick();
    /// The house for which the window was opened, if any.
    std::optional<int> HouseToFill() const;
    /// Presents the new worker, or shows what the candidate still takes.
    void ShowResult(const HireResult& result, const std::optional<ItemPileState>& price);
    void OnBuyApproved();

    Ref<UIScrollList> _scrollList;
    Ref<UIPremiumWorkerItem> _premiumItem;
    Ref<Text> _refreshTimer;
    Ref<HouseLimitView> _houseLimit;
    Ref<UISimpleTextPopup> _houseLimitTooltip;
    Ref<UIButton> _buttonBack;

    std::vector<Own<WorkerHireScrollData>> _slots;
    std::string _shopReturnObject;

    BOOST_DESCRIBE_CLASS(UIHireWorkersView, (UIWorkerWindowView), (), (),
                         (_scrollList, _premiumItem, _refreshTimer, _houseLimit, _houseLimitTooltip, _buttonBack))
};

}  // namespace game
