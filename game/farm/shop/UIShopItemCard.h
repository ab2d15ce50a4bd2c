#pragma once

#include "engine/motion/Tween.h"
#include "game/core/EventPayloads.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

class CityRatingView;
class UINotify;
class UIWindowShop2;
enum class ActivateResult;
struct ShopOffer;

/// One building in the shop: its picture, the price of the next copy, and what stands in the way of that.
class UIShopItemCard : public UIBase {
public:
    Ref<UIButton> ButtonBuy;
    /// `OnDown` comes when the buy button is pressed, `OnUp` when it is let go or left.
    Event<UIShopItemCard*> OnDown, OnUp;

    /// The entry must sell an object.
    void SetContent(const cfg::ShopItem& item, UIWindowShop2& window);
    const cfg::ShopItem& Content() const { return *_content; }
    void RefreshContent();

    bool IsFirstToBuy() const;
    /// Makes the price green, which only one card of a page has.
    void Recommend();
    /// The arrow of a lesson, until the page is shown anew.
    void SetHighlight(bool isShown) { _tutorialArrow->SetActive(isShown); }
    void BounceLimit();

private:
    void Initialize() override;
    void Enabled() override;

    void ShowPrice();
    void ShowLimit(const ShopOffer& offer);
    void ShowRating(const ShopOffer& offer);
    void ShowBadges(const ShopOffer& offer);
    void Buy();
    void ShowRefusal(ActivateResult refusal);
    void OfferMissingMoney();

    Ref<Image> _picture, _priceIcon;
    Ref<Text> _name, _priceText, _limitText, _levelNeededText;
    Ref<Panel> _paper, _priceBackground;
    Ref<Node> _dimmed, _limit, _limitReached, _levelNeeded, _padlock, _tutorialArrow;
    Ref<CityRatingView> _requiredRating, _ratingReward;
    Ref<UINotify> _newNotify, _questNotify;

    const cfg::ShopItem* _content = nullptr;
    Ref<UIWindowShop2> _window;
    bool _isRecommended = false, _isNew = false;
    RunningTween _bounce;

    BOOST_DESCRIBE_CLASS(UIShopItemCard, (UIBase), (ButtonBuy), (),
                         (_picture, _priceIcon, _name, _priceText, _limitText, _levelNeededText, _paper,
                          _priceBackground, _dimmed, _limit, _limitReached, _levelNeeded, _padlock, _tutorialArrow,
                          _requiredRating, _ratingReward, _newNotify, _questNotify))
};

}  // namespace game
