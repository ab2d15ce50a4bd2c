/*
 * Runs a developer window with two pages, which a devkey opens. Initialize connects the buttons
 * and shows the first page and the current language. A language button only tells
 * LocalizationEngine; the buttons get their colours from ShowLanguage, which listens for the
 * engine's change, so they also follow a change made elsewhere. GalleryFinger is a separate
 * component that shows a button as pressed.
 */
#include "engine/scene/ComponentClass.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/developer/devkeys/Devkey.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/UISwitchableContainer.h"
#include "game/interface/controls/buttons/UIToggleGroup.h"

namespace game {
namespace {

/// Holds the button on its node down.
class GalleryFinger : public Component {
    void Enabled() override { GetNode()->Get<ButtonFace>()->SetPressed(true); }

    BOOST_DESCRIBE_CLASS(GalleryFinger, (Component), (), (), ())
};
COMPONENT(GalleryFinger)

/// For developers: all controls in all their states on one page, and things to try out on another.
class UIWindowGallery : public UIWindowBase {
    void Initialize() override {
        UIWindowBase::Initialize();
        // The page is 0 or 1, so the subtraction flips it. A third page would need another way to
        // step.
        _turnPage->OnClick.Add(this, [this] { ShowPage(1 - _page); });
        ShowPage(0);

        for (size_t index = 0; index < _languages.size(); ++index) {
            // A button's place in the list is the language it sets, so the list and the enum must
            // keep the same order.
            _languages[index]->OnClick.Add(
                this, [index] { LocalizationEngine::SetLanguage(static_cast<LocalizationLanguage>(index)); });
        }
        LocalizationEngine::OnLanguageChanged().Add(this, &UIWindowGallery::ShowLanguage);
        // The subscription tells of later changes, so the first colouring needs a call of its own.
        ShowLanguage();

        _tabs->GraphicalSelect(0);
    }

    void ShowPage(int page) {
        _page = page;
        _pages->SetActiveByIndex(page);
        // The button names the page it leads to, not the one shown: on page 0 it offers the things
        // to try out.
        _turnPage->SetTerm(page == 0 ? "Gallery_try_out" : "Gallery_all_parts");
    }

    void ShowLanguage() {
        const auto current = static_cast<size_t>(LocalizationEngine::CurrentLanguage());
        for (size_t index = 0; index < _languages.size(); ++index)
            _languages[index]->SetColor(index == current ? ButtonColor::Orange : ButtonColor::Blue);
    }

    Ref<UISwitchableContainer> _pages;
    Ref<UIButton> _turnPage;
    std::vector<Ref<UIButton>> _languages;  // in the order of `LocalizationLanguage`
    Ref<UIToggleGroup> _tabs;
    int _page = 0;

    BOOST_DESCRIBE_CLASS(UIWindowGallery, (UIWindowBase), (), (), (_pages, _turnPage, _languages, _tabs))
};
REQUIRED(UIWindowGallery, _languages)
COMPONENT(UIWindowGallery)

const Devkey gallery("Windows", "Gallery", [] { UIManager::instance->EnqueueWindow<UIWindowGallery>(); });

}  // namespace
}  // namespace game
