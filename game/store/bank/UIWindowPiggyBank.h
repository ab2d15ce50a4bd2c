#pragma once

#include "engine/ui/text/Text.h"
#include "game/interface/controls/bars/UIProgressBar.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/overlays/UIPopupBase.h"
#include "game/store/billing/OfferData.h"

namespace game {

/// Shows how full the piggy bank is, and sells it.
class UIWindowPiggyBank : public UIWindowBase {
public:
    Ref<UIButton> HelpButton;

    /// Shows the offer by which the server sells the piggy bank at present.
    void SetContent(const OfferData& offerData);

private:
    void Initialize() override;
    void Opened() override;
    void PerSecondUpdate(float /*deltaTime*/) override { UpdateTime(); }
    void UpdateFullness();
    void UpdateTime();
    void HandleArrowClick(bool forward);

    Ref<UIProgressBar> _bar;
    Ref<RectFrame> _barRect, _minSum;
    Ref<Node> _maxSum, _fullPig, _inProgressPig, _warningIcon, _clockIcon;
    Ref<Text> _minSumCaption, _maxSumCaption, _accumulated, _description, _timeLeft;
    Ref<UIButton> _buy, _notEnoughOk, _arrowLeft, _arrowRight;
    OfferData _offerData;

    BOOST_DESCRIBE_CLASS(UIWindowPiggyBank, (UIWindowBase), (HelpButton), (),
                         (_bar, _barRect, _minSum, _maxSum, _fullPig, _inProgressPig, _warningIcon, _clockIcon,
                          _minSumCaption, _maxSumCaption, _accumulated, _description, _timeLeft, _buy, _notEnoughOk,
                          _arrowLeft, _arrowRight))
};

/// Explains how the piggy bank fills.
class UIPopupPiggyHint : public UIPopupBase {
public:
    void SetContent(const PiggyBankData& data);

private:
    Ref<Text> _requestAdd, _truckAdd, _taskAdd, _mainTutorial;

    BOOST_DESCRIBE_CLASS(UIPopupPiggyHint, (UIPopupBase), (), (), (_requestAdd, _truckAdd, _taskAdd, _mainTutorial))
};

}  // namespace game
