/*
 * Builds a window of buttons from the registered keys, grouped by category, and adds some keys of
 * its own. The window reads the key list once, when it is initialized, while its status line is
 * written anew whenever it is enabled. Two small components open it through the UI manager, one by
 * keyboard and one by click, and both heed the same permission flag. Pressing a button hides the
 * window and then runs the key's action.
 */
#include "engine/input/Input.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/core/CheatManager.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/developer/devkeys/Devkey.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/overlays/CreditsWindow.h"
#include "game/start/GameRunner.h"

namespace game {
namespace {

/// A button for each `Devkey`. It is no overlay: it lies over whatever is open, and leaves that as it is.
class DevkeysWindow : public UIBase {
    void Initialize() override {
        UIBase::Initialize();
        _closeButton->OnClick.Add(this, &DevkeysWindow::Hide);

        std::string_view category;
        Node* buttons = nullptr;
        for (const Devkey* key : Devkey::All()) {
            // Compares the previous category with the new one while storing the new one. For Game,
            // Game, Language it yields an empty name, Game, Game, so headings are added at the
            // first and third key. This needs the list sorted by category, and categories that are
            // not empty, or there would be no parent for the buttons.
            if (std::exchange(category, key->Category) != key->Category)
                buttons = AddCategory(category);
            AddButton(*key, buttons);
        }
    }

    /// Returns the node that its buttons belong below.
    Node* AddCategory(std::string_view name) {
        Node* category = _categoryPrefab->Clone();
        category->GetBelow<Text>()->SetText(name);
        category->SetActive(true);
        return category->Find("Buttons");
    }

    void AddButton(const Devkey& key, Node* parent) {
        UIButton* button = _buttonPrefab->Clone(parent)->Get<UIButton>();
        button->GetNode()->SetName(std::string(key.Name));
        button->SetText(key.Name);
        button->Show(true);
        // The key is held by reference, so it must live as long as the button, as the static keys
        // do. Hiding comes first, so that the window does not lie over what the action shows.
        button->OnClick.Add(this, [this, &key] {
            Hide();
            key.Action();
        });
    }

    void Enabled() override {
        _statusLabel->SetText(fmt::format("Quick shop: {}. Time lock off: {}.", CheatManager::ShopTimeDecreased,
                                          CheatManager::DisableTimeLock));
    }

    void Hide() { SetVisibility(false); }

    Ref<UIComponentBase> _closeButton;
    Ref<Node> _categoryPrefab;
    Ref<Node> _buttonPrefab;
    /// What the scripts and keys have switched.
    Ref<Text> _statusLabel;

    BOOST_DESCRIBE_CLASS(DevkeysWindow, (UIBase), (), (), (_closeButton, _categoryPrefab, _buttonPrefab, _statusLabel))
};
COMPONENT(DevkeysWindow)

/// Put into the scene, it lets F1 show and hide the window.
class DevkeysKey : public Component {
    void Update(float /*deltaTime*/) override {
        if (!Devkey::AreAllowed || !Input::KeyWentDown("F1"))
            return;
        if (UIManager::instance->IsDevkeysVisible())
            UIManager::instance->HideDevkeys();
        else
            UIManager::instance->ShowDevkeys();
    }

    BOOST_DESCRIBE_CLASS(DevkeysKey, (Component), (), (), ())
};
COMPONENT(DevkeysKey)

/// For testers without a keyboard: put into the scene, it opens the window. Players never see it.
class DevkeysButton : public Component, public ClickHandler {
    // The flag is read once here, so it must be set before the button starts; F1 checks it at
    // every update instead.
    void Started() override { GetNode()->SetActive(Devkey::AreAllowed); }
    void OnPointerClick(const PointerEvent& /*event*/) override { UIManager::instance->ShowDevkeys(); }

    BOOST_DESCRIBE_CLASS(DevkeysButton, (Component), (), (), ())
};
COMPONENT(DevkeysButton)

void BlockForAWhile() {
    // Nothing is really awaited: the blocker goes up at once and a delayed call takes it down
    // after 3 seconds.
    UIManager::instance->SetConnectionBlocker(true);
    DelayedCall(UIManager::instance, 3, [] { UIManager::instance->SetConnectionBlocker(false); });
}

// Constructing the array registers the keys. Actions are plain function pointers, so the lambdas
// can capture nothing; they look up the managers when pressed, not during static construction.
const Devkey keys[] = {
    {"Game", "Restart", GameRunner::Restart},
    {"Game", "Free the clock", [] { GameRunner::Instance->DebugHandleTimeLock(); }},
    {"Game", "Quick shop", [] { CheatManager::ShopTimeDecreased = !CheatManager::ShopTimeDecreased; }},
    {"Game", "Wait for server", BlockForAWhile},
    {"Windows", "Credits", [] { UIManager::instance->EnqueueWindow<CreditsWindow>(); }},
    {"Language", "English", [] { LocalizationEngine::SetLanguage(LocalizationLanguage::en); }},
    {"Language", "German", [] { LocalizationEngine::SetLanguage(LocalizationLanguage::de); }},
    {"Language", "Russian", [] { LocalizationEngine::SetLanguage(LocalizationLanguage::ru); }},
};

}  // namespace
}  // namespace game
