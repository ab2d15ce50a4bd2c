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
    /// True when the player has seen the offer's window. It doesn't open by itself any more then.
    bool WasSeen = false;

    /// Shows an offer. With `showDialog` its window opens by itself, a little after its banner has been loaded.
    void SetContent(const OfferData& offer, bool showDialog);
    /// Opens the offer's window as soon as the screen is free.
    void TryOpenDialog();
    void OpenDialog(bool fromClick, PrevWindow source);
    /// Whether some offer's window has opened by itself today, on the player's calendar.
    static bool HasAnyOpenedToday();

protected:
    void Initialize() override;
    virtual void OpenOfferWindow(PrevWindow source);
    virtual void UpdateView();

    Ref<Text> _timerTextNormal;

private:
    void Tick();

    OptionalRef<Image> _offerBack;
    /// Words on the icon, which are hidden if the offer's picture has words of its own.
    OptionalRef<Node> _textOverlay;

    BOOST_DESCRIBE_CLASS(UIOfferIcon, (UIButton), (), (_timerTextNormal), (_offerBack, _textOverlay))
};

/// The icon of the piggy bank, which shows the gems in it in place of the time.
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
