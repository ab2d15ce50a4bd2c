#pragma once

#include <string_view>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/motion/Tween.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/core/texts/Localization.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

/// A language as it is offered: named in itself, so that its speakers find it whatever the game speaks now.
struct Language {
    LocalizationLanguage Code;
    std::string_view Image;
    std::string_view Name;
};

/// The button of one language.
class LanguageButtonItem : public UIButton {
public:
    void SetContent(const Language& language, Callback<LocalizationLanguage> onChosen);

private:
    void PointerClicked() override;

    Ref<Image> _flag;
    Ref<Text> _name;
    Ref<Node> _selectedMark;
    LocalizationLanguage _code{};
    Callback<LocalizationLanguage> _onChosen;

    BOOST_DESCRIBE_CLASS(LanguageButtonItem, (UIButton), (), (), (_flag, _name, _selectedMark))
};

/// The choice of languages: a panel within the settings window, of which the window manager knows nothing.
class UIPopupLanguageChange : public UIBase {
public:
    /// The player has chosen a language; it may be the one that the game has already.
    Event<> OnLanguageChanged;

    void SetContent(const std::vector<Language>& languages);
    void SetVisibility(bool value) override;
    bool IsVisible() const override;

private:
    void Choose(LocalizationLanguage code);

    Ref<LanguageButtonItem> _buttonPrefab;
    RunningTween _fade;

    BOOST_DESCRIBE_CLASS(UIPopupLanguageChange, (UIBase), (), (), (_buttonPrefab))
};

}  // namespace game
