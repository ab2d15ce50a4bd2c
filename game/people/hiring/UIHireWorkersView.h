#pragma once

#include <string>
#include <vector>

#include "game/people/hiring/HireCards.h"
#include "game/people/window/UIWorkerWindowView.h"

namespace game {

class HouseLimitView;
struct HireTerms;

/// The page with the candidates. The rules are `WorkerHire`'s.
class UIHireWorkersView : public UIWorkerWindowView {
public:
    void Activate(const FarmHouse* currentHouse, Callback<> onBackClick) override;
    void UpdateItems() override;

    /// After a hire the player is shown back to this object in the shop. Empty is none.
    void SetShopReturnTarget(std::string id) { _shopReturnObject = std::move(id); }
    /// None unless it is in view.
    UIWorkerHireItem* GetSlotByIndex(int index) const;
    UIPremiumWorkerItem* PremiumWorker() const { return _premiumItem; }

    // For the cards

    void HandleItemClick(UIWorkerHireItem& item);
    void HandleRefreshClick(UIWorkerHireItem& item);
    void HandleSpeedUpClick(UIWorkerHireItem& item);

private:
    void Initialize() override;
    void Enabled() override;

    void UpdatePremiumHireItem();
    void UpdateRefreshTimer();
    void ShowLimitHint();

    void HandlePremiumBuyClick();
    /// Says that no bed is free, and leads to a house.
    void RefuseForLimit();
    HireTerms Terms() const;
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
