/*
 * Connects the controls of the settings window to the services behind them. Initialize subscribes
 * to the controls once; Opened and a change of language run RefreshContent, which reads the
 * current values back from the services. The language and notification panels lie inside the
 * window, and opening one closes the other. Logging in or out of the social network first passes a
 * connection check.
 */
#include "game/settings/window/UIWindowSettings.h"

#include "engine/device/Device.h"
#include "engine/scene/ComponentClass.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/core/utils/MouseOrTouchInput.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButtonToggle.h"
#include "game/interface/display/UIHelper.h"
#include "game/interface/popups/Questions.h"
#include "game/interface/popups/UiUserId.h"
#include "game/network/ConnectivityManager.h"
#include "game/network/NetworkEngine.h"
#include "game/network/publisher/PelkoService.h"
#include "game/player/GameSettingsManager.h"
#include "game/settings/SocialEngine.h"
#include "game/settings/notifications/NotificationManager.h"
#include "game/settings/portraits/UIWindowPortraitChange.h"
#include "game/settings/window/UIPopupLanguageChange.h"
#include "game/settings/window/VolumeRegulationItem.h"
#include "game/store/rating/RateManager.h"

namespace game {
namespace {

constexpr float DefaultSoundVolume = 0.5f;
constexpr SocialLinkTypes SocialType = SocialLinkTypes::facebook;

// The buttons appear in this order, and RefreshContent finds the icon of the current language here
// by its code.
const std::vector<Language> Languages = {
    {LocalizationLanguage::en, "emoji/1f1ec-1f1e7", "English"},
    {LocalizationLanguage::ru, "emoji/1f1f7-1f1fa", "Русский"},
    {LocalizationLanguage::de, "emoji/1f1e9-1f1ea", "Deutsch"},
};

}  // namespace

COMPONENT(UIWindowSettings)

void UIWindowSettings::Initialize() {
    UIWindowBase::Initialize();
    InitializePrivacyToggle();
    _languageButton->OnClick.Add(this, &UIWindowSettings::ToggleLanguageSelector);
    _languageSelector->OnLanguageChanged.Add(this, &UIWindowSettings::RefreshContent);
    _socialButton->OnClick.Add(this, &UIWindowSettings::HandleSocialButton);
    _copyUserIdButton->OnClick.Add(this, &UIWindowSettings::CopyUserId);

    // Without a store link there is nothing to open, so the button is hidden.
    _rateButton->Show(!RateManager::StoreLink().empty());
    _rateButton->OnClick.Add(this, [] { Device::TryOpenLink(RateManager::StoreLink()); });
    // The way back for a player who has taken the portrait off the display.
    _portraitButton->OnClick.Add(this, [this] {
        UIManager::instance->EnqueueWindow<UIWindowPortraitChange>(PrevWindow::MainScreen);
        Close();
    });

    _notificationsButton->OnClick.Add(this, &UIWindowSettings::ToggleNotificationsSelector);
    _notificationsCloseButton->OnClick.Add(this, [this] { _notificationsSelector->SetActive(false); });
    for (const NotificationsMode& mode : NotificationsModes()) {
        // The mode is captured by value, because the list that NotificationsModes returns is gone
        // after the loop.
        mode.Toggle->OnStateChanged.Add(this, [this, mode](bool isOn) {
            // Only the toggle that goes on applies its mode. The refresh below runs either way, so
            // that tapping the selected toggle off selects it again: its mode is still in force.
            if (isOn)
                Apply(mode);
            RefreshNotificationToggles();
        });
    }
}

void UIWindowSettings::Opened() {
    EventAggregator::instance->OnNotificationsActivated.Add(WhileOpen(), [this] { RefreshNotificationToggles(); });
    RefreshContent();
}

// Both panels are put away with the window, so that they are not open when it next appears.
void UIWindowSettings::HandleDeactivationStarted() {
    UIWindowBase::HandleDeactivationStarted();
    _languageSelector->SetVisibility(false);
    _notificationsSelector->SetActive(false);
}

void UIWindowSettings::RefreshContent() {
    GameSettingsManager* settings = GameSettingsManager::instance;
    // The volume shown comes from SoundEngine, but a change goes through GameSettingsManager. The
    // default is what the mute button restores when the volume was zero.
    _sfxItem->Load(DefaultSoundVolume, SoundEngine::SfxVolume(),
                   {settings, [settings](float volume) { settings->SetSfxVolume(volume); }});
    _musicItem->Load(DefaultSoundVolume, SoundEngine::MusicVolume(),
                     {settings, [settings](float volume) { settings->SetMusicVolume(volume); }});

    const auto current = std::ranges::find(Languages, LocalizationEngine::CurrentLanguage(), &Language::Code);
    // A language that is not in the list leaves the icon as it was.
    if (current != Languages.end())
        _languageButton->SetIcon(current->Image);
    _languageSelector->SetVisibility(false);
    _userId->Show(true);
    RefreshSocialButton();
    RefreshNotificationToggles();
}

void UIWindowSettings::InitializePrivacyToggle() {
    PelkoService& publisher = PelkoService::Current();
    // The parent is switched, not the toggle alone, so that whatever else stands in that row
    // disappears with it.
    _privacyToggle->GetNode()->Parent()->SetActive(publisher.shouldShowCCPAButton());
    _privacyToggle->GraphicalSelect(publisher.getCurrentCCPAUserPrefrences() == CCPAPreference::Sharing);
    // The service is captured by reference and so has to outlive this window.
    _privacyToggle->OnStateChanged.Add(this, [&publisher](bool isOn) {
        publisher.setUserChangedCCPAPrefrences(isOn ? CCPAPreference::Sharing : CCPAPreference::NotSharing);
    });
}

void UIWindowSettings::ToggleLanguageSelector() {
    _notificationsSelector->SetActive(false);
    // Filled anew on every tap, so that the mark stands on the language that is current now.
    _languageSelector->SetContent(Languages);
    _languageSelector->SetVisibility(!_languageSelector->IsVisible());
}

void UIWindowSettings::CopyUserId() {
    Device::SetClipboard(NetworkEngine::UserId());
    UIHelper::ShowBubbleInfoUi(MouseOrTouchInput::GetCursorPosition(), "userid_copied");
}

std::vector<UIWindowSettings::NotificationsMode> UIWindowSettings::NotificationsModes() const {
    // In each row, whether notifications are enabled at all, then whether the dynamic ones are.
    // The important ones alone are therefore true and false.
    return {{_allNotifications, true, true}, {_importantNotifications, true, false}, {_noNotifications, false, false}};
}

// Closes the language panel first, then reads the modes again, since they may have changed while
// this panel was hidden.
void UIWindowSettings::ToggleNotificationsSelector() {
    _languageSelector->SetVisibility(false);
    _notificationsSelector->SetActive(!_notificationsSelector->IsActive());
    RefreshNotificationToggles();
}

void UIWindowSettings::Apply(const NotificationsMode& mode) {
    NotificationManager::instance->SetDynamicNotificationsEnabled(mode.AreDynamic);
    NotificationManager::instance->SetNotificationsEnabled(mode.AreEnabled, "menu");
}

void UIWindowSettings::RefreshNotificationToggles() {
    const bool areEnabled = NotificationManager::instance->GetNotificationsStatus();
    // Dynamic notifications count as off while all are off. Otherwise a stored pair of disabled
    // and dynamic would match none of the three modes, and no toggle would be selected; this way
    // it becomes false and false, which is _noNotifications.
    const bool areDynamic = areEnabled && NotificationManager::instance->GetDynamicNotificationsStatus();
    for (const NotificationsMode& mode : NotificationsModes())
        mode.Toggle->GraphicalSelect(mode.AreEnabled == areEnabled && mode.AreDynamic == areDynamic);
}

void UIWindowSettings::HandleSocialButton() {
    // LogInOrOut is only the continuation of a successful check. It is bound to WhileOpen(),
    // because it works on this window and its button.
    ConnectivityManager::instance->CheckConnection(WhileOpen(), NetworkEngine::PingRequest, [this] { LogInOrOut(); },
                                                   {}, ConnectionCheckType::OpenDisposable,
                                                   {.BlockGame = true, .ShowRetry = true});
}

// Logging in starts at once, while logging out needs a confirmation. The button is redrawn from
// the actual login state after either answer, so a refusal leaves it as it was.
void UIWindowSettings::LogInOrOut() {
    if (!SocialEngine::IsLoggedIn(SocialType))
        return SocialEngine::Login(this, SocialType, [this] { RefreshSocialButton(); });

    const auto logOut = [this](bool isConfirmed) {
        if (isConfirmed)
            SocialEngine::LogOut(SocialType);
        RefreshSocialButton();
    };
    // The popup may not be available; then nothing is asked and the player stays logged in.
    if (const Ref question = UIManager::instance->ActivatePopup<UiPopupConfirm>(this))
        question->SetContent("fb_logout_confirm", "warning", "disable", "button_cancel", {this, logOut});
}

void UIWindowSettings::RefreshSocialButton() {
    const bool isLoggedIn = SocialEngine::IsLoggedIn(SocialType);
    _socialButton->SetIcon(isLoggedIn ? _loggedInSprite : _loggedOutSprite);
    _socialButton->SetTerm(isLoggedIn ? "Settings_linked" : "Settings_link");
}

}  // namespace game
