// How the window manager finds the scene's interface and gets it ready for the player.

#include "engine/input/Input.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "game/core/EventAggregator.h"
#include "game/interface/UIManager.h"
#include "game/interface/overlays/ConnectionBlocker.h"
#include "game/interface/overlays/WindowsRootController.h"

namespace game {
namespace {

/// Marks the canvas that holds the roots of the interface.
class UICanvasFront : public Component {
    BOOST_DESCRIBE_CLASS(UICanvasFront, (Component), (), (), ())
};
COMPONENT(UICanvasFront)

Node* RootNamed(const Node& canvas, std::string_view name) {
    Node* root = canvas.FindDeep(name);
    if (!root)
        throw ContentError("{} lacks '{}'", canvas.Path(), name);
    return root;
}

template <class T>
T* ComponentOn(const Node* root) {
    T* component = root->Get<T>();
    if (!component)
        throw ContentError("{} lacks its {}", root->Path(), Views::ClassName(typeid(T)));
    return component;
}

}  // namespace

void UIManager::FindComponents() {
    const Component* front = FindAnywhere<UICanvasFront>();
    if (!front)
        return;
    Guarded("Finding the interface", [&] {
        BaseCanvas = ComponentOn<Canvas>(front->GetNode());
        FindRoots();
        _initialized = true;
        WarmUp();
        EventAggregator::instance->HandleUiInitialized();
    });
    _haveComponentsFound = true;
    EventAggregator::instance->HandleUIComponentsFound();
}

void UIManager::FindRoots() {
    const Node& canvas = *BaseCanvas->GetNode();
    OrbsRoot = RootNamed(canvas, "Orbs Root");
    ContextMenuRoot = RootNamed(canvas, "Context Menu Root");
    OverlayRoot = RootNamed(canvas, "Overlay Root");
    BuildingSlotButtonsRoot = RootNamed(canvas, "Building Slot Buttons Root");
    DialogsRoot = RootNamed(canvas, "Dialogs Root");
    OrbsGroup = ComponentOn<CanvasGroup>(OrbsRoot);
    DialogueGroup = ComponentOn<CanvasGroup>(DialogsRoot);
    _connectionBlocker = ComponentOn<ConnectionBlocker>(RootNamed(canvas, "Connection Blocker"));
    WindowsRoot = ComponentOn<WindowsRootController>(RootNamed(canvas, "Windows Controller"));

    _windowsQueue.Cache.Root = WindowsRoot->RootTransform;
    _contextMenuQueue.Cache.Root = ContextMenuRoot;
    _activatedPopups.Root = WindowsRoot->RootPopupTransform;
}

void UIManager::WarmUp() {
    _windowsToLoad += _windowsQueue.Cache.WarmUp(this, [this] {
        if (--_windowsToLoad == 0)
            EventAggregator::instance->HandleWindowsLoaded();
    });
}

void UIManager::ShowComponents() {
    _hasPlayerControl = true;
    ShowHud();
    if (_initialized)
        StartRoutine(this, WarmUpWhenQuiet());
}

Routine UIManager::WarmUpWhenQuiet() {
    for (const std::string_view name : _windowsQueue.Cache.NamesOf(WindowLoadType::WhenQuiet)) {
        co_await Seconds(1);
        co_await Until([this] { return !HasBlockingActivities() && Input::Touches().empty(); });
        _windowsQueue.Cache.MakeAhead(this, name);
    }
}

}  // namespace game
