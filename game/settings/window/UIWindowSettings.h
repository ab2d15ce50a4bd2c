/*
 * Declares the settings window: its controls, which the scene description fills in through the
 * described members, and the handlers that connect them to the services. RefreshContent brings the
 * whole view up to date, while the smaller refresh methods redraw one part after a change to it.
 */
#pragma once

#include "engine/core/LinkTo.h"
#include "game/interface/overlays/UIWindowBase.h"

namespace game {

class UIButton;
class UIButtonToggle;
class UIPopupLanguageChange;
class UiUserId;
class VolumeRegulationItem;

/// The player's preferences. It keeps none of them: each control writes through the service that owns it.
class UIWindowSettings : public UIWindowBase {
public:
    void RefreshContent();

private:
    // One choice of the notification panel: a toggle and the two switches that it stands for.
    // Apply writes the switches, and RefreshNotificationToggles compares them with the current
    // ones. The toggle is not owned.
    struct NotificationsMode {
        UIButtonToggle* Toggle;
        bool AreEnabled, AreDynamic;
    };

    void Initialize() override;
    void Opened() override;
    void HandleDeactivationStarted() override;

    void InitializePrivacyToggle();
    void ToggleLanguageSelector();
    void CopyUserId();

    // Builds the rows on each call, so they must not be referred to after the call's result is
    // gone.
    std::vector<NotificationsMode> NotificationsModes() const;
    void ToggleNotificationsSelector();
    void Apply(const NotificationsMode& mode);
    void RefreshNotificationToggles();

    void HandleSocialButton();
    void LogInOrOut();
    void RefreshSocialButton();

    Ref<VolumeRegulationItem> _sfxItem, _musicItem;
    Ref<UIButton> _languageButton, _notificationsButton, _socialButton, _portraitButton, _rateButton, _copyUserIdButton;
    LinkTo<Texture> _loggedInSprite, _loggedOutSprite;
    Ref<UIPopupLanguageChange> _languageSelector;
    // A plain node that is switched on and off at once, unlike _languageSelector, which fades and
    // keeps its own visibility.
    Ref<Node> _notificationsSelector;
    Ref<UIButton> _notificationsCloseButton;
    Ref<UIButtonToggle> _allNotifications, _importantNotifications, _noNotifications, _privacyToggle;
    Ref<UiUserId> _userId;

    BOOST_DESCRIBE_CLASS(UIWindowSettings, (UIWindowBase), (), (),
                         (_sfxItem, _musicItem, _languageButton, _notificationsButton, _socialButton, _portraitButton,
                          _rateButton, _copyUserIdButton, _loggedInSprite, _loggedOutSprite, _languageSelector,
                          _notificationsSelector, _notificationsCloseButton, _allNotifications, _importantNotifications,
                          _noNotifications, _privacyToggle, _userId))
};

}  // namespace game
