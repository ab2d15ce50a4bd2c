#pragma once

#include "engine/motion/clips/Animator.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/interface/controls/bars/ProgressBar.h"
#include "game/interface/popups/UiUserId.h"

namespace game {

/// The loading screen. It has no mind of its own: the loader drives it, and hangs its popups below it.
class PreloaderScreen : public Component {
public:
    /// The one loading screen; empty once it has faded out.
    static inline Ref<PreloaderScreen> Instance;

    Node* PopupsRoot() const { return _popupsRoot; }

    void Show() { SetShown(true); }
    void Hide() { SetShown(false); }
    /// Shows the bar, and the id by which support knows the player.
    void ShowInfo();
    void SetProgress(float progress) { _progressIndicator->SetProgress(progress); }

    void ShowCreateUser() { ShowStatus("Loading_create_user"); }
    void ShowRegisterUser() { ShowStatus("Loading_register_user"); }
    void ShowEnterToServer() { ShowStatus("Loading_enter_to_server"); }
    void ShowUnableAuthenticate() { ShowStatus("Loading_unable_to_authenticate"); }
    void ShowGetProgress() { ShowStatus("Loading_game_progress"); }
    void ShowLoading() { ShowStatus("Loading_anything"); }

    /// Clears the status: a popup says why the loading has stopped.
    void ShowStopped() { ShowStatus(""); }

    void ShowInternetNotAvailableMessage() { SetProgress(1); }
    void ShowVersionMismatchMessage() { SetProgress(1); }

private:
    void Created() override { Instance = this; }
    void SetShown(bool isShown);
    void ShowStatus(std::string_view term) { _loadingMessageNoLocalize->SetTerm(term); }
    /// Called by the clip that fades it out.
    void TimelineHide();
    void UnloadTexture();

    Ref<Text> _loadingMessageNoLocalize;
    Ref<ProgressBar> _progressIndicator;
    Ref<UiUserId> _uiUserId;
    Ref<Image> _splashImage;
    Ref<Node> _popupsRoot;

    BOOST_DESCRIBE_CLASS(PreloaderScreen, (Component), (), (),
                         (_loadingMessageNoLocalize, _progressIndicator, _uiUserId, _splashImage, _popupsRoot,
                          TimelineHide))
};

}  // namespace game
