/*
 * Offers the languages as copies of one button and applies the one that is tapped. SetContent
 * gives each button a callback into Choose, which switches the language, tells the listeners and
 * fades the panel out.
 */
#include "game/settings/window/UIPopupLanguageChange.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/CanvasGroup.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/interface/Fades.h"
#include "game/interface/ShowCopies.h"

namespace game {

COMPONENT(LanguageButtonItem)
COMPONENT(UIPopupLanguageChange)

void LanguageButtonItem::SetContent(const Language& language, Callback<LocalizationLanguage> onChosen) {
    _code = language.Code;
    _onChosen = std::move(onChosen);
    const bool isCurrent = _code == LocalizationEngine::CurrentLanguage();
    _flag->SetPicture(language.Image);
    _name->SetText(language.Name);
    _name->SetStyle(isCurrent ? "number-enough" : "number");
    _selectedMark->SetActive(isCurrent);
}

void LanguageButtonItem::PointerClicked() {
    UIButton::PointerClicked();
    _onChosen(_code);
}

void UIPopupLanguageChange::SetContent(const std::vector<Language>& languages) {
    const auto buttons = ShowCopies(*_buttonPrefab, *_buttonPrefab->GetNode()->Parent(), languages.size());
    for (size_t i = 0; i < buttons.size(); ++i)
        buttons[i]->SetContent(languages[i], {this, [this](LocalizationLanguage code) { Choose(code); }});
}

void UIPopupLanguageChange::SetVisibility(bool value) {
    constexpr float FadeDuration = 0.4f;
    // A fade that is still running would pull the opacity the other way.
    _fade.Stop();
    _fade = Fade(this, GetNode(), value ? 1 : 0, FadeDuration);
    // Switches at once while the opacity lags behind, and serves as the panel's state: IsVisible
    // is already false while the panel fades out, and a fading panel takes no taps.
    GetNode()->Get<CanvasGroup>()->BlocksPointer = value;
}

bool UIPopupLanguageChange::IsVisible() const {
    return GetNode()->Get<CanvasGroup>()->BlocksPointer;
}

void UIPopupLanguageChange::Choose(LocalizationLanguage code) {
    // The language must change before the event, since listeners read the current one to redraw
    // themselves.
    LocalizationEngine::SetLanguage(code);
    OnLanguageChanged.Raise();
    SetVisibility(false);
}

}  // namespace game
