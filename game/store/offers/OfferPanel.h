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
    /// Shows the thing if it is a hero or a building, and returns whether it is.
    bool TryPresent(const ItemPileState& pile);
    void Present(const WorkerOfferStats& worker, UITextPopup& tooltip);

private:
    void Describe(const GameDataItemWrapper& thing, std::string_view kindTerm);
    void ShowBenefits(const cfg::SceneObject& object);

    Ref<Node> _thing, _workerCard, _communalCaptionObject;
    Ref<Image> _icon;
    Ref<Text> _name, _kind, _communalCount;
    /// Cells for the rating that a building brings, and for what it makes. What doesn't fit into the cells is left out.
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
    /// Raised when any of the panel's cells is pressed.
    Event<UIResourceItem*> OnItemClick;

    /// Shows an offer; one without an end has no countdown. The tooltip explains the icons of a worker.
    void SetContent(const OfferData& offer, UITextPopup& tooltip);
    /// Shows a price in the game's own money, in place of the store's price.
    void SetLocalPrice(const cfg::ItemPile& price);
    UIButton& ButtonBuy() const { return *_buttonBuy; }

private:
    void Initialize() override;
    void CollectParts(std::vector<Object*>& parts) override;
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
