#pragma once

#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/overlays/PrevWindow.h"
#include "game/store/billing/OfferData.h"

namespace game {

/// Stands for an offer of the server on the heads-up display, and counts its time down.
class UIOfferIcon : public UIButton {
public:
    OfferData Data;
    Event<> OnTimeEnd;
    /// What the player has opened or paged to doesn't open by itself any more.
    bool WasSeen = false;

    /// With `showDialog` its window opens by itself, a little after its banner has come.
    void SetContent(const OfferData& offer, bool showDialog);
    /// As soon as the screen is free.
    void TryOpenDialog();
    void OpenDialog(bool fromClick, PrevWindow source);

protected:
    void Initialize() override;
    virtual void OpenOfferWindow(PrevWindow source);
    virtual void UpdateView();

    Ref<Text> _timerTextNormal;

private:
    void Tick();

    OptionalRef<Image> _offerBack;
    /// Hidden where the offer's picture has words of its own.
    OptionalRef<Node> _textOverlay;

    BOOST_DESCRIBE_CLASS(UIOfferIcon, (UIButton), (), (_timerTextNormal), (_offerBack, _textOverlay))
};

/// Shows what the piggy bank holds, in place of the time.
class UIOfferPiggyIcon : public UIOfferIcon {
    void Initialize() override;
    void OpenOfferWindow(PrevWindow source) override;
    void UpdateView() override;

    Ref<Node> _emptyPiggy, _halffullPiggy, _fullPiggy, _offerBadge;
    Ref<Text> _offerText;

    BOOST_DESCRIBE_CLASS(UIOfferPiggyIcon, (UIOfferIcon), (), (),
                         (_emptyPiggy, _halffullPiggy, _fullPiggy, _offerBadge, _offerText))
};

}  // namespace game
