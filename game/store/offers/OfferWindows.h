#pragma once

#include <string>

#include "game/interface/overlays/UIWindowBase.h"
#include "game/store/billing/OfferData.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace cfg {
struct TriggerOffer;
}

namespace game {

class UIButton;
class UIItemTooltip;
class UITextPopup;
class UIWindowOfferPanelBase;

/// A frame that holds the panel of one offer. The way out belongs to the frame, so that it is there whatever the panel.
class OfferWindow : public UIWindowBase {
public:
    static constexpr const char* DefaultPanel = "Prefabs/offers/ui_offer_panel_old";

protected:
    /// Puts the offer's panel into the frame. If this version of the game doesn't have the panel, the default one
    /// stands in.
    void Present(const OfferData& offer, std::string panelPath);
    virtual void BuyItem() = 0;

    Ref<UIWindowOfferPanelBase> _offerPanel;

private:
    Ref<Text> _title;
    Ref<Node> _panelParent;
    Ref<UIItemTooltip> _popup;
    Ref<UITextPopup> _workerInfoPopup;
    std::string _panelPath;

    BOOST_DESCRIBE_CLASS(OfferWindow, (UIWindowBase), (), (), (_title, _panelParent, _popup, _workerInfoPopup))
};

/// Shows an offer of the server, and pages through the others.
class UIWindowOffers : public OfferWindow {
public:
    void SetContent(const OfferData& offerData);

private:
    void Initialize() override;
    void Opened() override;
    void BuyItem() override;
    void UpdateArrows();
    void HandleArrowClick(bool forward);

    Ref<Image> _titleIcon;
    Ref<UIButton> _arrowLeft, _arrowRight;
    OfferData _offer;
    RunningTween _pageFade;

    BOOST_DESCRIBE_CLASS(UIWindowOffers, (OfferWindow), (), (), (_titleIcon, _arrowLeft, _arrowRight))
};

/// Shows an offer for a moment of need. It won't come back soon, so it isn't closed by a stray tap: its buttons come
/// late, and closing it asks first.
class UIWindowTriggerOffers : public OfferWindow {
public:
    void SetContent(const cfg::TriggerOffer& offerData);

private:
    void Opened() override;
    void BuyItem() override;
    void HandleClose() override;
    void ShowButtons();

    const cfg::TriggerOffer* _lastOffer = nullptr;

    BOOST_DESCRIBE_CLASS(UIWindowTriggerOffers, (OfferWindow), (), (), ())
};

}  // namespace game
