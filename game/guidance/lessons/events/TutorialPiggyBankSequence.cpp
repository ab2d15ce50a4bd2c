#include "game/configuration/DB.h"
#include "game/guidance/lessons/events/WindowSteps.h"
#include "game/store/bank/UIWindowPiggyBank.h"

namespace game {

/// Shows where the piggy bank explains itself, once at most.
class TutorialPiggyBankSequence : public AbstractTutorialSequence {
    void Initialize() override {
        UseSettings(DB::instance->GameData.TutorialPiggyBank());
        // After a restart, its window is gone.
        if (IsAfterReload() || !NeedWaitForOverlay())
            return Finish();
        DefaultLocks();
    }

    void CreateSequence() override {
        Part("PiggyTutor").Then(AwaitWindow(_window));
        Part("Complete")
            .Then(
                Press, [this] { return _window->HelpButton.Get(); }, 0);
    }

    Ref<UIWindowPiggyBank> _window;
};

LESSON(TutorialPiggyBankSequence)

}  // namespace game
