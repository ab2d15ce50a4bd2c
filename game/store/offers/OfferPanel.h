#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/economy/items/UIResourceItem.h"
#include "game/store/billing/OfferData.h"

namespace game {

class UITextPopup;
class UIWorkerHireInfo;

/// Presents the hero, building or worker of an offer: "UI/Offers/Showcase".
class OfferShowcase : public UIBase {
public:
    /// False for what is neither a hero nor a building.
    bool TryPresent(const ItemPileState& pile);
    void Present(const WorkerOfferStats& worker, UITextPopup& tooltip);

private:
    void Describe(const GameDataItemWrapper& thing, std::string_view kindTerm);
    void ShowBenefits(const cfg::SceneObject& object);

    Ref<Node> _thing, _workerCard, _communalCaptionObject;
    Ref<Image> _icon;
    Ref<Text> _name, _kind, _communalCount;
    /// The rating that a building brings, and what it makes. Those beyond these cells are left out.
    std::vector<Ref<UIResourceItem>> _benefits;
    Ref<UIWorkerHireInfo> _workerInfo;

    BOOST_DESCRIBE_CLASS(OfferShowcase, (UIBase), (), (),
                         (_thing, _workerCard, _communalCaptionObject, _icon, _name, _kind, _communalCount, _benefits,
                          _workerInfo))
};

/// What an offer's window shows within its frame. The templates below "Prefabs/offers" differ in what stands before the
/// banner: a `_showcase`, the first of the goods as `_mainItem`, or nothing.
class UIWindowOfferPanelBase : public UIBase {
public:
    /// Any of its cells is pressed.
    Event<UIResourceItem*> OnItemClick;

    /// An offer without an end has no countdown. The tooltip is for a worker's icons.
    void SetContent(const OfferData& offer, UITextPopup& tooltip);
    /// In place of the store's price.
    void SetLocalPrice(const cfg::ItemPile& price);
    UIButton& ButtonBuy() const { return *_buttonBuy; }

private:
    void Initialize() override;
    void SetPrice(const OfferData& offer);
    void SetReward(const OfferData& offer, UITextPopup& tooltip);
    void SetBanner(const OfferData& offer);
    void SetTimer(const OfferData& offer);
    void ListenToCells();

    Ref<Image> _bannerImage, _localPrice;
    Ref<Text> _description, _priceText, _priceOldText, _percentOfferText, _timerCaption;
    Ref<Node> _animatedObjectParent, _rewardsGroup, _rewardsRow, _pernectObject, _timer;
    Ref<UIResourceItem> _itemView;
    Ref<UIButton> _buttonBuy;
    OptionalRef<UIResourceItem> _mainItem;
    OptionalRef<OfferShowcase> _showcase;

    std::string _defaultBanner;
    Ref<Node> _currentAnimatedObject;
    /// Owns the countdown and the downloads, so that none of them reaches the next offer.
    Own<Object> _whileShown;

    BOOST_DESCRIBE_CLASS(UIWindowOfferPanelBase, (UIBase), (), (),
                         (_bannerImage, _localPrice, _description, _priceText, _priceOldText, _percentOfferText,
                          _timerCaption, _animatedObjectParent, _rewardsGroup, _rewardsRow, _pernectObject, _timer,
                          _itemView, _buttonBuy, _mainItem, _showcase))
};

}  // namespace game
